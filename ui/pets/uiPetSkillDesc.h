#pragma once
// What a skill of the selected companion does, and what its next level would.
#include "actors/Steps.h"
#include "ui/framework/uiPage.h"

namespace game {

enum ePetSkill { ActiveSkill, GeniusSkill, SoulSkill };

class uiPetSkillDesc : public uiPage {
public:
    void Show(uint skill);
    void UpdatePage() override;

private:
    struct Text {
        Ref<Sprite> icon = {};
        std::string name = {}, kind = {}, level = {}, now = {}, next = {}, needs = {};  // next "": this is the last
    };
    void OnLoad() override;
    Text DescribeSkill(bool isSoul) const;
    Text DescribeGenius() const;
    uint _skill = 0;
};

}
