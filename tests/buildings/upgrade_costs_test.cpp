#include "buildings/upgrades/upgrade_costs.h"

#include "data/cash_prices.h"
#include "data/game_data_manager.h"
#include "net/db_send_manager.h"
#include "production/storehouse/material_stock.h"
#include "shops/hv_cash_popup.h"
#include "tests/ui/screens.h"
#include "town/units/field_unit_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

constexpr int gold = HVCashPopupItem::gold, wood = 31, stone = 32, house = 20, manor = 23;

class Costs : public Screens
{
protected:
    Costs()
    {
        materialAllData.loadText(R"([{"material_index": 31, "cash": 2}, {"material_index": 32, "cash": 5}])");
        _fieldUnit_DB.loadText(R"({"fieldunit": [{"unit_index": 20}, {"unit_index": 23, "upgrading": 1}]})");
        upgradeAllData.loadText(R"([
            {"index": 23, "level": 1, "user_lvl": 5, "merge_unit_index": 20,
             "up_material_info": [["", 9999, 500, 0, 0, 0], ["", 31, 4, 0, 0, 0]]},
            {"index": 23, "level": 2}])");
        My<CashPrices>().transNeedGoldCashStandard = 100;
        GameDataManager::Instance()->materialAllInvenData = {{wood, 4}};
        user->SetGold(500, false);
        user->SetCash(30, false);
        user->UserLevel() = 5;
        raised->guid = "7";
        raised->unit_index = manor;
        raised->upgrade_max_level = 2;
        place(house);
    }

    static void place(int kind)
    {
        const auto unit = std::make_shared<FieldUnit>();
        unit->unit_index = kind;
        unit->guid = std::to_string(kind);
        FieldUnitManager::Instance()->_fieldUnitList.push_back(unit);
    }

    void cover(const NeededItems& needed)
    {
        CoverCosts(MissingOf(needed), *raised, [this] { ++wentOn; });
    }

    Ref<UserDataManager> user = UserDataManager::Instance();
    FieldUnitPtr raised = std::make_shared<FieldUnit>();
    int wentOn = 0;
};

TEST_F(Costs, ALevelNeedsThePlayerTheGoodsAndTheHouse)
{
    EXPECT_TRUE(IsReadyToUpgrade(*raised));
    const struct
    {
        const char* lacking;
        std::function<void()> take, giveBack;
    } cases[] = {
        {"player's level", [&] { user->UserLevel() = 4; }, [&] { user->UserLevel() = 5; }},
        {"gold", [&] { user->AddGold(-1, false); }, [&] { user->AddGold(1, false); }},
        {"wood",
         [] {
             GameDataManager::Instance()->materialAllInvenData = {{wood, 3}};
         },
         [] {
             GameDataManager::Instance()->materialAllInvenData = {{wood, 4}};
         }},
        {"house", [] { FieldUnitManager::Instance()->FieldUnitByIndex(house)->pro_state = BUILDING_STATE_START; },
         [] { FieldUnitManager::Instance()->FieldUnitByIndex(house)->pro_state = PRODUCT_STATE_NONE; }},
        {"next level", [&] { raised->level = 2; }, [&] { raised->level = 1; }},
    };
    for (const auto& [lacking, take, giveBack] : cases)
    {
        take();
        EXPECT_FALSE(IsReadyToUpgrade(*raised)) << lacking;
        giveBack();
        EXPECT_TRUE(IsReadyToUpgrade(*raised)) << lacking;
    }
}

TEST_F(Costs, WhatIsMissingHasItsPriceAndAHouseHasNone)
{
    user->SetGold(250, false);
    GameDataManager::Instance()->materialAllInvenData = {{wood, 1}};
    const NeededItems missing = MissingOf(raised->_upgrade_DB().up_material_info);
    ASSERT_EQ(missing.size(), 2u);
    EXPECT_EQ(missing[0].value, 250);
    EXPECT_EQ(missing[1].value, 3);
    EXPECT_EQ(CashFor(missing), 3 + 3 * 2);
}

TEST_F(Costs, GoOnAtOnceWhenAllIsThere)
{
    cover({{gold, 500}, {wood, 4}});
    EXPECT_EQ(wentOn, 1);
    EXPECT_FALSE(isOpen(e_UiPanel_HVCash));
}

TEST_F(Costs, LeadToTheStoreForGoldAlone)
{
    cover({{gold, 501}, {wood, 4}});
    EXPECT_TRUE(isOpen(e_UiPanel_PopupLackGoldCash));
    EXPECT_FALSE(isOpen(e_UiPanel_HVCash));
    EXPECT_EQ(wentOn, 0);
}

TEST_F(Costs, OfferTheRestForCash)
{
    cover({{gold, 600}, {wood, 4}, {stone, 3}});
    const auto popup = FindOpenScreen<UIPanelHVCashPopupScript>();
    ASSERT_TRUE(popup);
    EXPECT_EQ(wentOn, 0);
    popup->OkBtnClickCallback({}); // the server has sold it
    EXPECT_EQ(wentOn, 1);
    EXPECT_EQ(user->GetGold(), 600);
    EXPECT_EQ(MaterialInvenCountByIndex(stone), 3);
    EXPECT_EQ(user->GetCash(), 30 - 1 - 15);
}

} // namespace
