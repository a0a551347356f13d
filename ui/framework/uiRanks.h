#pragma once
// Lists of players by rank, and the line of the player himself.
#include "engine/widgets.h"
#include "net/SocialRecords.h"
#include "net/eRankType.h"

namespace game {

using namespace engine;

class uiRankCell : public ListRow {
public:
    void Show(const _stRankPlayerBase& who, uint uRank, eRankType type);  // uRank: from 1; 0, NONE: not among them
    void ShowMine(eRankType type);

private:
    void ScrollCellIndex(int idx) override;
    Ref<Image> _imgMedal = Bind("medal"), _imgFace = Bind("face/icon");
    Ref<SceneObject> _tfOn = Bind("on"), _tfGrade = Bind("grade"), _tfRank = Bind("text(Rank)");
    Ref<Label> _txtName = Bind("text(Name)"), _txtBelow = Bind("text(Below)"), _txtValue = Bind("text(Value)");
};

class uiRanks : public Component {
public:
    void Show(eRankType type);  // what the server has told of it
    void OnSelect(std::function<void(const _stRankPlayerBase& who)> call) { _onSelect = std::move(call); }  // the first is chosen at once

private:
    friend class uiRankCell;
    struct Entry {
        Shared<_stRankPlayerBase> who;
        uint rank;
    };
    void OnDisable() override { _eType = -1; }  // it begins at its top when it is seen again
    void Select(int idx);
    std::vector<Entry> _entries;
    int _eType = -1;  // an eRankType
    int _idxSelect = 0;
    std::function<void(const _stRankPlayerBase&)> _onSelect;
};

}
