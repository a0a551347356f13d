#pragma once
// Goods side by side, each with its price: in the shop, and on offer for a day.
#include "data/ShopData.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiGoods : public Component {
public:
    using Goods = std::vector<Row<const ShopData>>;  // an empty one is an empty place
    void Show(Goods goods, Ref<Sprite> currency = {});  // none: coins or diamonds, as each says
    const Row<const ShopData>& At(int idx) const { return game::At(_goods, idx); }
    Ref<Sprite> GetCurrency() const { return _currency; }

private:
    Goods _goods;
    Ref<Sprite> _currency;
    Ref<ListView> _list = Get<ListView>();
};

}
