#pragma once
// What a score of the world's duels stands for: a league, its emblem, and stars on the way to the next.
#include "uiStars.h"

namespace game {

class uiWpvpGrade : public Component {
public:
    void Show(uint32_t uScore);

private:
    Ref<Image> _imgEmblem = Bind("emblem");
    Ref<Label> _txtName = Bind("text(League)");
    Ref<uiStars> _stars = Bind("stars");
};

}
