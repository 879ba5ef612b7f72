// What the building shop offers, and what a new level adds to it.
#include "core/game_time_manager.h"
#include "engine/json.h"
#include "quests/levels/new_contents.h"
#include "tests/ui/screens.h"
#include "town/units/field_unit_manager.h"
#include "town/units/shop_tabs.h"
#include "user/records/hero_works.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

class ShopOffers : public Screens
{
protected:
    struct Offer
    {
        int unit, tab;
        const char* levels = "1";
        int shop = 1;
        const char *from = "", *until = "";
    };

    static void sell(const std::vector<Offer>& offers)
    {
        Json rows = Json::array(), kinds = Json::array();
        for (const auto& [unit, tab, levels, shop, from, until] : offers)
        {
            Json row = Json::array_t(57, 0);
            row[0] = unit;
            row[3] = tab;
            row[8] = levels;
            row[18] = shop;
            row[50] = from;
            row[51] = until;
            rows.push_back(std::move(row));
            kinds.push_back({{"unit_index", unit}, {"group", unit}});
        }
        _fieldUnit_DB.loadText(Json{{"fieldunit", kinds}}.dump());
        _fieldUnitShop_DB.loadText(rows.dump());
    }

    static std::vector<int> listed(int tab)
    {
        std::vector<int> units;
        for (const auto* offer : FieldUnitManager::BuildingList(tab))
            units.push_back(offer->unit_index);
        return units;
    }

    Ref<FieldUnitManager> units = FieldUnitManager::Instance();
};

TEST_F(ShopOffers, StandInTheirTabs)
{
    const char *spring = "260301000000", *summer = "260601000000";
    sell({{1, Houses},
          {2, MergeHouses},
          {3, Roads},
          {4, Parks},
          {5, SeasonBuildings, "1", 1, spring, summer},
          {6, Houses, "1", 0},
          {7, 0}});
    using Units = std::vector<int>;
    EXPECT_EQ(listed(Houses), Units{1});
    EXPECT_EQ(listed(AllHouses), (Units{1, 2}));
    const std::pair<const char*, Units> season[] = {
        {spring, {}}, {"260301000001", {5}}, {"260531235959", {5}}, {summer, {}}};
    for (const auto& [now, open] : season)
    {
        SCOPED_TRACE(now);
        GameTimeManager::Instance()->g_ServerTime = readInstant(now);
        EXPECT_EQ(listed(SeasonBuildings), open);
        EXPECT_EQ(listed(AllDecorations).size(), 2 + open.size());
    }
    const auto levels = FieldUnitManager::GetLabLevelGroupUniByGroup(2, 99, 3);
    EXPECT_EQ(levels.size(), 3u);
    EXPECT_EQ(levels.back().unitList, Units{5});
}

TEST_F(ShopOffers, AreNewAtTheLevelThatBringsOneMore)
{
    sell({{1, Houses, "1,5,10"}, {2, Houses, "20"}});
    const struct
    {
        int level, most;
        bool isNew;
    } cases[] = {{7, 2, false}, {10, 3, true}, {11, 3, false}};
    for (const auto& [level, most, isNew] : cases)
    {
        SCOPED_TRACE(level);
        const auto opened = units->LevelUpBuildingNameInfoList(level);
        const FieldUnitShopData_DB& house = _fieldUnitShop_DB.find(1);
        EXPECT_EQ(house.buildMaxCount, most);
        EXPECT_EQ(house.new_state, isNew);
        EXPECT_EQ(std::ranges::count(opened, 0, &s_StructNameInfo::str_type), isNew);
    }
    _fieldUnitShop_DB.change(1)->buildCount = 1;
    EXPECT_EQ(std::ranges::count(units->LevelUpBuildingNameInfoList(10), 0, &s_StructNameInfo::str_type), 1)
        << "one more may stand beside it";

    UserDataManager::Instance()->UserLevel() = _fieldUnitShop_DB.change(1)->user_lv = 10;
    for (const auto& [standing, isNew] : {std::pair(2, true), {3, false}})
    {
        _fieldUnitShop_DB.change(1)->buildCount = standing;
        units->LevelUpBuildingNameInfoList(10);
        EXPECT_EQ(_fieldUnitShop_DB.find(1).new_state, isNew);
        _fieldUnitShop_DB.change(1)->new_state = 0;
        units->LevelUpBuildingNameList(10, false);
        EXPECT_EQ(_fieldUnitShop_DB.find(1).new_state, isNew);
    }
}

} // namespace
