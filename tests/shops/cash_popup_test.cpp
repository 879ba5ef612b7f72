#include "shops/hv_cash_popup.h"

#include "core/game_time_manager.h"
#include "data/cash_prices.h"
#include "data/game_data_manager.h"
#include "production/storehouse/material_tables.h"
#include "shops/package_offers.h"
#include "shops/package_tables.h"
#include "shops/ui_time_sale.h"
#include "tests/core/label_texts.h"
#include "tests/ui/screens.h"
#include "town/units/material_requests.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

using Popup = UIPanelHVCashPopupScript;
using Lines = std::vector<std::string>;

constexpr int gold = HVCashPopupItem::gold;

class CashPopup : public Screens
{
protected:
    CashPopup()
    {
        setTexts({{69, "Gold"}, {80, "Open"}, {89, "OK"}, {1027, "No gold"}, {1028, "No gems"}, {50102, "Sure"}});
        materialAllData.loadText(R"([{"material_index": 1, "name": "Wheat"}, {"material_index": 2, "name": "Egg"}])");
        cash_instant_List.loadText("[[1, 60, 2, 3], [2, 600, 8, 9]]");
        GameDataManager::Instance()->materialAllInvenData = {{1, 4}};
        UserDataManager::Instance()->SetCash(10, false);
        UserDataManager::Instance()->SetGold(50, false);
    }

    // Opens it anew, with callbacks that note what they hear.
    void ask(const std::function<void(Popup&)>& start)
    {
        popup = OpenScreen<Popup>(e_UiPanel_HVCash);
        start(*popup);
        popup->OkBtnClickCallback = [this](const auto&) { heard.push_back("yes"); };
        popup->CancelBtnClickCallback = [this](const auto&) { heard.push_back("closed"); };
        player.wait(0.35);
    }
    Lines hear()
    {
        player.wait(0.4);
        return std::exchange(heard, {});
    }
    bool shows(const char* widget) const { return popup->object().child("body/" + std::string(widget))->active(); }

    Ref<Popup> popup;
    Lines heard;
};

TEST_F(CashPopup, ShowsWhatItCosts)
{
    const struct
    {
        std::function<void(Popup&)> start;
        const char* price;
    } cases[] = {
        {[](Popup& p) { p.StartCashPopupSlotOpen(FIELD_FACTORY_V3, "7", 1, 6, 3); }, "6 Open"},
        {[](Popup& p) { p.StartCashPopupDungeonStage("Woods", 61); }, "9"},
        {[](Popup& p) { p.StartCashPopupDungeonStageDelayTime("Woods", 60); }, "2"},
        {[](Popup& p) { p.StartCashPopupLackGold(3); }, "1"},
        {[](Popup& p) { p.StartCashPopUpHeroHotelRefresh(7); }, "7"},
        {[](Popup& p) { p.StartCouponSucess(); }, "OK"},
        {[](Popup& p) {
             p.StartCashPopupMaterials({{1, 2}, {2, 12}, {gold, 70}}, 4);
         },
         "4"},
    };
    for (const auto& [start, price] : cases)
    {
        ask(start);
        EXPECT_TRUE(player.sees(price)) << price;
    }
    for (const char* text : {"Wheat", "Egg", "Gold", "X 2", "X 12", "X 70"})
        EXPECT_TRUE(player.sees(text)) << text;
    EXPECT_EQ(popup->object().child("body/Window")->get<Sprite>()->width, 910);
    EXPECT_EQ(Get_Mtrl_List_Count(), 2);
    player.pressBack();
    EXPECT_EQ(Get_Mtrl_List_Count(), 0);
}

TEST_F(CashPopup, TellsTheAnswerOnce)
{
    const auto refresh = [](Popup& p) { p.StartCashPopUpMarketOrNpcShop(Popup::eCashMarketOrNpcShop::MARKET_MAP, 5); };
    ask(refresh);
    player.tap("okBtn");
    popup->OkBtnClick();
    EXPECT_EQ(hear(), (Lines{"yes", "closed"}));

    ask(refresh);
    player.pressBack();
    popup->OkBtnClick();
    EXPECT_EQ(hear(), Lines{"closed"});
    EXPECT_FALSE(isOpen(e_UiPanel_HVCash));

    ask(refresh);
    tap({0, 100});
    EXPECT_EQ(hear(), Lines{});
    tap({-700, 0}); // beside it
    EXPECT_EQ(hear(), Lines{"closed"});

    ask(refresh);
    popup->OkBtnClickCallback = [&](const auto&) { refresh(*popup); }; // the next question
    player.tap("okBtn");
    player.wait(0.5);
    EXPECT_TRUE(isOpen(e_UiPanel_HVCash));

    popup->ExitBtnClick(false);
    ask(refresh); // before it has closed
    EXPECT_EQ(hear(), Lines{"closed"});
    EXPECT_TRUE(isOpen(e_UiPanel_HVCash));
}

TEST_F(CashPopup, LeadsToTheStoreWhoeverCantPay)
{
    const std::pair<std::function<void(Popup&)>, const char*> cases[] = {
        {[](Popup& p) { p.StartCashPopUpHeroHotelRefresh(11); }, "No gems"},
        {[](Popup& p) {
             p.StartCashPopupMaterials({{1, 2}}, 11);
         },
         "No gems"},
        {[](Popup& p) {
             p.StartGoldPopupMaterials({{1, 2}}, 51);
         },
         "No gold"},
    };
    for (const auto& [start, message] : cases)
    {
        ask(start);
        player.tap("okBtn");
        EXPECT_TRUE(player.sees(message));
        EXPECT_EQ(hear(), Lines{"closed"});
        player.pressBack();
        EXPECT_EQ(screens->ActivePanelCount(), 0);
    }
    TutorialManager::Instance()->tutorialState = true; // which pays for its steps
    TutorialManager::Instance()->tutorialData.value = "PopupOk";
    ask([](Popup& p) { p.StartCashPopupDungeonStage("Woods", 1000); });
    EXPECT_TRUE(shows("okBtn/freeLabelObj"));
    UserDataManager::Instance()->SetCash(0, false);
    player.tap("okBtn");
    EXPECT_EQ(hear(), (Lines{"yes", "closed"}));
}

TEST_F(CashPopup, AStagesPriceSinksWhileItIsAsked)
{
    ask([](Popup& p) { p.StartCashPopupDungeonStage("Woods", 61); });
    popup->CashByRemainderTimeSet(60);
    EXPECT_TRUE(player.sees("3"));
    ask([](Popup& p) { p.StartCashPopUpHeroHotelRefresh(7); });
    popup->CashByRemainderTimeSet(60);
    EXPECT_TRUE(player.sees("7"));
}

TEST_F(CashPopup, TheFogAsksTwiceBeforeItTakesCash)
{
    gAllPackageDataList.loadText(
        R"([{"index": 2, "package_type": 3, "Tap_Type": 1, "package_name": "Basket", "package_product": [],
             "start_lv": 4}])");
    UserDataManager::Instance()->UserLevel() = 4;
    PackageLinkData.loadText("[[2, 2]]");
    gTimeSaleDataList.loadText(R"([[1, 1, 2, 2, "", ""]])");
    My<PackageOffers>().timeSaleTimeData = {
        ._index = 2, ._type = 1, ._state = 1, .timesale_endTime = GameTimeManager::Instance()->g_ServerTime + 1h};
    ask([](Popup& p) { p.StartFogAreaPopupMaterials({{1, 3}, {2, 1}, {gold, 40}}, 5); });
    EXPECT_TRUE(player.sees("/3") && player.sees("/1") && player.sees("40"));
    EXPECT_TRUE(player.sees("Basket"));
    EXPECT_TRUE(isOpen(e_UiPanel_TimeSale));
    player.tap("okBtn");
    EXPECT_FALSE(shows("okBtn"));
    EXPECT_EQ(hear(), Lines{});
    player.tap("Sure");
    EXPECT_EQ(hear(), (Lines{"yes", "closed"}));
    EXPECT_EQ(screens->ActivePanelCount(), 0);

    My<PackageOffers>().timeSaleTimeData = {};
    ask([](Popup& p) { p.StartFogAreaPopupMaterials({{1, 3}}, 0); }); // all is there
    EXPECT_FALSE(shows("packageBtn"));
    EXPECT_FALSE(isOpen(e_UiPanel_TimeSale));
    player.tap("okBtn");
    EXPECT_EQ(hear(), (Lines{"yes", "closed"}));
}

} // namespace
