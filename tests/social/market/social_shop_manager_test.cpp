#include "social/town_shop/social_shop_manager.h"

#include "buildings/shop/seasonal_buildings.h"
#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "quests/mission_kinds.h"
#include "quests/quest_manager.h"
#include "shops/orders/order_boards.h"
#include "social/market/market_tables.h"
#include "tests/engine/ui/touch_screen.h"
#include "town/units/field_unit_manager.h"
#include "town/units/unit_tables.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

struct ShopManagerTest : TouchScreen
{
    const Instant now = *toInstant({2026, 12, 23, 12, 0, 0});
    Ref<UIMain> hud = ScreenOf<UIMain>(UiManager::Instance()->GetUiMain());
    Ref<FieldUnitManager> town = FieldUnitManager::Instance();
    Ref<SocialShopManager> shop = SocialShopManager::Instance();

    ShopManagerTest() { GameTimeManager::Instance()->g_ServerTime = now; }
};

TEST_F(ShopManagerTest, MarksWhoeverWantsMoreThanThereIs)
{
    const auto row = add(R"({"children": [{"name": "0"}, {"name": "1", "Sprite": {}}, {"name": "2"}, {"name": "3"},
                             {"name": "4"}]})");
    const auto marksOf = [&](int material) {
        shop->SocialMarketNeedMtrlChk(material, row->children());
        std::string shown;
        for (const auto& mark : row->children())
            if (mark->activeSelf())
                shown += mark->name;
        return shown;
    };
    constexpr int wheat = 1, corn = 2, held = 5;
    GameDataManager::Instance()->materialAllInvenData = {{wheat, held}, {corn, held}};
    hud->todayMission = add("{}");
    hud->battlePass = add("{}");
    EXPECT_EQ(marksOf(wheat), "");

    const std::vector<s_Order_material_info> order{{wheat, held + 1}, {corn, held}};
    const int gathering = int(eMissionKind::HARVESTING_SPECIAL_COUNT);
    town->_fieldSellproductList_DB = {{1, {.order_material_info = order, .noticeCompletTime = now}}};
    town->elephantshop_DB = {{302, {1, order}}};
    town->_whaleShopProduct_DB.order_material_info = order;
    My<OrderBoards>().whaleShopNum = 77;
    QuestManager::Instance()->todayMissionData.mission_list = {
        {.mission_kind = gathering, .mission_value = wheat, .mission_amount = 3}};
    QuestManager::Instance()->battlePassData.normal_mission_list = {
        {.mission_kind = gathering, .mission_value = wheat, .mission_amount = 3, .mission_time_str = "0"}};
    game.frame(0.1); // until then the lists are as they were
    EXPECT_EQ(marksOf(wheat), "01234");
    EXPECT_EQ(row->child(1)->get<Sprite>()->spriteName, "friend_elephant2");
    EXPECT_EQ(row->position(), vec3(-65, -60, 0));
    EXPECT_EQ(row->child(4)->position(), vec3(33, -58, 0)) << "the pass comes before the day's mission";
    EXPECT_EQ(row->child(3)->position(), vec3(98, -58, 0));
    EXPECT_EQ(marksOf(corn), "");
}

TEST_F(ShopManagerTest, SendsADragonWhoIsFree)
{
    dragonAniData.loadText(R"({"dragon_ani": [{"index": 1}, {"index": 2}, {"index": 3}, {"index": 100}]})");
    const auto drawn = [&] {
        std::set<int> dragons;
        for (int i = 0; i < 200; ++i)
            dragons.insert(shop->DragonAniKeySet());
        return dragons;
    };
    const std::set<int> all{1, 2, 3};
    EXPECT_EQ(drawn(), all);
    town->_fieldSellproductList_DB = {{1, {.npc_ani_key = 1}}, {2, {.npc_ani_key = 2}}};
    EXPECT_EQ(drawn(), std::set{3});
    town->_fieldSellproductList_DB[3].npc_ani_key = 3;
    EXPECT_EQ(drawn(), all);
}

TEST_F(ShopManagerTest, TellsTheBuildingShopWhenASeasonChanges)
{
    _fieldUnitShop_DB.loadText("[]");
    int told = 0;
    My<SeasonalBuildings>().seasonBuildOpenCount = 3;
    shop->SeasonBuildChk();
    EXPECT_EQ(My<SeasonalBuildings>().seasonBuildOpenCount, 3) << "nobody listens";
    My<SeasonalBuildings>().SeasonBuildChkCallback = [&] { ++told; };
    shop->SeasonBuildChk();
    shop->SeasonBuildChk();
    EXPECT_EQ(told, 1);
}

} // namespace
