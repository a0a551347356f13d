#pragma once
// What a piece of equipment gives, line by line, as its description shows it.
#include "actors/Item.h"
#include "engine/assets.h"

namespace game {

struct ItemLine {
    std::string title = {};  // a heading, or what stands below it:
    Ref<Sprite> icon = {};
    std::string name = {}, value = {};
    Color color = White;
};

struct ItemLines {
    std::vector<ItemLine> lines;
    std::string skill;  // a sentence
    RoleAttr sum;
};
ItemLines DescribeGear(const Item& item, bool bWorn);  // worn: with what was done to its place

}
