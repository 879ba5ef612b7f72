#include "shops/orders/order_boards.h"

#include <algorithm>

#include "data/game_data_manager.h"
#include "engine/random.h"
#include "social/market/market_tables.h"
#include "social/town_shop/social_shop_manager.h"
#include "town/units/field_unit_manager.h"

namespace quillhaven
{

const TownEnds whaleOfTownEnds{{[] { SocialShopManager::Instance()->ReloadData(); }}};

void SocialShopManager::ReloadData()
{
    My<OrderBoards>().whaleShopNum = 0;
}

int SocialShopManager::DragonAniKeySet() const
{
    const auto& orders = FieldUnitManager::Instance()->_fieldSellproductList_DB;
    const auto brings = [&](int dragon) {
        return std::ranges::any_of(orders, [=](const auto& order) { return order.second.npc_ani_key == dragon; });
    };
    std::vector<int> dragons, free;
    for (const s_DragonShopAniData* dragon : dragonShopAniAllData.rows())
        (brings(dragon->index) ? dragons : free).push_back(dragon->index);
    return anyOf(free.empty() ? dragons : free);
}

// How hard the orders of the dragon's board are.

double GameDataManager::Dragonshop_level_difficulty() const
{
    const auto level = size_t(My<OrderBoards>().dragonshop_level);
    return level < dragonshop_level_difficulty.size() ? dragonshop_level_difficulty[level] : 0;
}

void GameDataManager::Set_dragonshop_level_difficulty()
{
    int& level = My<OrderBoards>().dragonshop_level;
    level = level + 1 < int(dragonshop_level_difficulty.size()) ? level + 1 : 0;
}

} // namespace quillhaven
