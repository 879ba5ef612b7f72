// The player's wardrobe, against the local server. PICTURES=/tmp ./test ClothesShopping keeps pictures there.
#include "server/wardrobe.h"

#include "custom/closet/ui_panel_char_customize.h"
#include "custom/custom_item_prefab.h"
#include "custom/hv_char_customize_manager.h"
#include "engine/ui/label.h"
#include "rewards/field_drop_item_prefab.h"
#include "tests/play/bad_day.h"
#include "tests/play/told_events.h"
#include "town/people/citizen_controller.h"
#include "town/people/figures.h"
#include "tutorial/tutorial_manager.h"

namespace
{

using namespace quillhaven;

constexpr int woman = 17, wildflower = 133, dress = 134, sunny = 7, fair = 8;
constexpr int flowerCrown = 12, scarf = 19, man = 16, headband = 131;

class ClothesShopping : public InTown
{
public:
    ClothesShopping() // of a woman who has a second headscarf
        : InTown([](Account& account) {
              account.level = 7;
              account.profilePicture = 2;
              account.gold = 3000;
              account.cash = 170;
              Wardrobe& clothes = account.part<Wardrobe>();
              clothes = {.sex = 2};
              for (const int kind : {woman, wildflower, dress, sunny})
                  clothes.add(kind, true);
              clothes.add(fair);
              clothes.add(scarf);
          })
    {}

    void open()
    {
        tap("Customize_Button");
        player->waitToSee("Your clothes");
        player->wait(0.7);
    }

    void tryCrown()
    {
        open();
        tap("toggleShop");
        tap("Flower crown");
        tap("applyBtn");
    }

    void tryOutfit()
    {
        open();
        tap("toggleShop");
        tap("Outfits");
        tap("Madam Mayor");
        tap("applyBtn");
    }

    void choose()
    {
        open();
        tap("Headscarf");
    }

    void chooseToSell()
    {
        open();
        tap("sellBtnObj");
        tap("Headscarf");
        tap("sellBtn");
    }

    // All but the last touch, which it answers.
    const char* prepare(const std::string& mode)
    {
        if (mode == "charchange")
        {
            choose();
            return "Wear this";
        }
        if (mode == "charsell")
        {
            chooseToSell();
            return "UIPanelCustomSell/body/applyBtn";
        }
        mode == "charbuy" ? tryCrown() : tryOutfit();
        return "UIPanelCustomBuy/body/applyBtn";
    }

    static std::set<int> worn()
    {
        std::set<int> kinds;
        for (const int kind : HVCharCustomizeManager::Instance()->userCharCustomData.GetListIndex())
            kinds.insert(kind);
        return kinds;
    }

    std::string headInTown()
    {
        const auto people = CitizenManager::Instance();
        people->SetVisibleMyNpc(true);
        player->wait(0.1);
        for (const auto& each : people->GetCitizenGroup()->getBelow<CitizenController>())
            if (each->CharIndex == PlayerCharacter)
                return each->object().child("Head")->get<FigurePart>()->picture;
        return "nobody";
    }
};

TEST_F(ClothesShopping, IsBoughtWornAndSold)
{
    open();
    show("closet");
    tap("toggleShop");
    show("shop");
    tap("Headscarf"); // the player has one
    tap("applyBtn");
    EXPECT_TRUE(player->sees("You have one of these. Buy anyway?"));
    show("again");
    tap("UIPanelCustomBuy/body/exitBtn");
    player->wait(0.5);
    tap("Flower crown");
    show("crown");
    tap("applyBtn");
    show("bill");
    tap("UIPanelCustomBuy/body/applyBtn");
    player->wait(0.7);
    show("bought");
    player->wait(3);
    EXPECT_EQ(gold(), 1500);
    EXPECT_EQ(UserDataManager::Instance()->GetCustomMileage(), 5);
    EXPECT_EQ(worn(), (std::set{woman, flowerCrown, dress, sunny}));
    EXPECT_TRUE(headInTown().starts_with("head_flower_crown")) << headInTown();

    tap("toggleInven");
    tap("Wildflower");
    tap("Wear this");
    EXPECT_EQ(worn(), (std::set{woman, wildflower, dress, sunny}));
    tap("sellBtnObj");
    tap("Flower crown");
    tap("Headscarf");
    show("selling");
    tap("sellBtn");
    show("sold");
    const auto sum = FindOpenPanel(e_UiPanel_CustomSell)->child("body/Prices/goldGroup/goldLabel");
    EXPECT_EQ(sum->get<Label>()->text, "170");
    tap("UIPanelCustomSell/body/applyBtn");
    player->wait(3);
    EXPECT_EQ(gold(), 1670);

    // A man, too
    const auto face = [] { return UserDataManager::Instance()->ProfileIndex(); };
    EXPECT_EQ(face(), 2);
    tap("toggleMale");
    show("man");
    EXPECT_TRUE(player->sees("100"));
    tap("buyBtn");
    player->wait(2);
    EXPECT_EQ(UserDataManager::Instance()->GetCash(), 70);
    EXPECT_TRUE(worn().contains(headband));
    show("him");
    closeAll();
    EXPECT_TRUE(headInTown().starts_with("head_lad")) << headInTown();
    expectAgreement();
    const auto before = worn();
    enter();
    EXPECT_EQ(worn(), before);
    EXPECT_EQ(face(), 1) << "everywhere they look like themselves";
    expectAgreement();

    open();
    tap("toggleFemale");
    tap("Wear this");
    EXPECT_EQ(face(), 2);
    closeAll();
}

TEST_F(ClothesShopping, TwoThingsForPointsArePaidTogether)
{
    constexpr int feather = 1001, points = 18 + 26;
    for (const int owned : {points - 1, points})
    {
        changeAccount([owned](Account& account) { account.costumeMileage = owned; });
        enter();
        open();
        tap("toggleShop");
        tap("Quilla's feather");
        tap("toggleBody");
        tap("Letter writer's coat");
        tap("applyBtn");
        tap("UIPanelCustomBuy/body/applyBtn");
        player->wait(3);
        EXPECT_EQ(player->sees("You need more style points."), owned < points);
        EXPECT_EQ(worn().contains(feather), owned == points);
    }
    expectAgreement();
}

TEST_F(ClothesShopping, IsBookedEvenIfTheClosetHasClosedMeanwhile)
{
    const ToldEvents& told = hearEvents();
    player->tap(prepare("charbuy"));
    UiManager::Instance()->HideAllActiveUiObject();
    player->wait(3);
    EXPECT_EQ(told.valueOf("MILEAGE_GET", "Mileage_Get_Index"), flowerCrown);
    EXPECT_EQ(UserDataManager::Instance()->GetCustomMileage(), 5);
    EXPECT_TRUE(headInTown().starts_with("head_flower_crown")) << headInTown();
    expectAgreement();
}

TEST_F(ClothesShopping, SkinsAreTriedOnWhileSellingToo)
{
    const auto marked = [] {
        std::vector<bool> marks;
        for (const auto& skin : FindOpenPanel(e_UiPanel_CharCustomize)->child("skinItemArr")->children())
            if (skin->active())
                marks.push_back(skin->child("Select_Sprite")->active());
        return marks;
    };
    open();
    EXPECT_EQ(marked(), (std::vector{true, false}));
    tap("sellBtnObj");
    player->tap(*FindOpenPanel(e_UiPanel_CharCustomize)->child("skinItemArr")->child(size_t(1)));
    EXPECT_EQ(marked(), (std::vector{false, true}));
    tap("sellCancelBtnObj");
    EXPECT_EQ(marked(), (std::vector{false, true}));
}

// Before other clothes are put on, they bring what they have earned.
TEST_F(ClothesShopping, WhatHeadAndBodyHaveEarnedFlies)
{
    constexpr int knightsArmour = 14;
    changeAccount([](Account& account) {
        Wardrobe& clothes = account.part<Wardrobe>();
        clothes.items.clear();
        for (const int kind : {woman, flowerCrown, knightsArmour, sunny})
            clothes.add(kind, true);
        clothes.add(fair);
    });
    enter();
    setUtcNow(utcNow() + 24h);
    enter();
    player->wait(2);
    open();
    player->tap(*FindOpenPanel(e_UiPanel_CharCustomize)->child("skinItemArr")->child(size_t(1)));
    tap("Wear this");
    size_t flying = 0;
    for (int frames = 0; frames < 40; ++frames)
    {
        if (const auto flight = world().first<FieldDropItemPrefab>())
            flying = std::max(flying, flight->object().parent()->getBelow<FieldDropItemPrefab>().size());
        player->wait(0.05);
    }
    EXPECT_EQ(flying, 2u);
    expectAgreement();
}

// As much as a day brings, however long nobody takes it.
TEST_F(ClothesShopping, WhatTheyHaveEarnedWaits)
{
    changeAccount([](Account& account) {
        Wardrobe& clothes = account.part<Wardrobe>();
        clothes.items.clear();
        for (const int kind : {woman, flowerCrown, dress, sunny})
            clothes.add(kind, true);
    });
    enter();
    const Purse before = purse();
    setUtcNow(utcNow() + 72h);
    enter();
    player->wait(2);
    CitizenManager::Instance()->CollectMyNpcSkillReward();
    player->wait(5);
    EXPECT_EQ(purse(), before + Purse{.gold = 24 * 30});
    expectAgreement();
}

TEST_F(ClothesShopping, AHeadThatNobodyKnowsIsLeftOut)
{
    changeAccount([](Account& account) {
        for (auto& [key, costume] : account.part<Wardrobe>().items)
            if (costume.kind == wildflower)
                costume.kind = 9999; // of another version of the game
    });
    enter();
    show("headless");
    open();
    expectAgreement();
}

TEST_F(ClothesShopping, AsksBeforeWhatWasTriedOnIsLeft)
{
    open();
    tap("toggleShop");
    tap("Outfits");
    tap("First snow");
    show("outfit");
    tap("toggleInven");
    tap("Buy"); // too dear
    tap("UIPanelCustomBuy/body/applyBtn");
    EXPECT_TRUE(IsOpen(e_UiPanel_PopupLackGoldCash));
    player->pressBack();
    player->wait(1);
    tap("UIPanelCustomBuy/body/exitBtn");
    tap("toggleInven");
    tap("Leave");
    EXPECT_TRUE(player->sees("Your clothes"));
    EXPECT_EQ(worn(), (std::set{woman, wildflower, dress, sunny}));
    closeAll();
    expectAgreement();
}

TEST_F(ClothesShopping, AnOutfitComesWithAnotherSkin)
{
    open();
    tap("toggleShop");
    tap("Outfits");
    tap("Madam Mayor");
    player->tap(*FindOpenPanel(e_UiPanel_CharCustomize)->child("skinItemArr")->child(size_t(1)));
    player->wait(0.5);
    tap("applyBtn");
    tap("UIPanelCustomBuy/body/applyBtn");
    player->wait(3);
    EXPECT_EQ(worn(), (std::set{woman, 1041, 1042, fair}));
    EXPECT_EQ(UserDataManager::Instance()->GetCash(), 75);
    expectAgreement();
}

// A lesson in which the first body is a gift.
TEST_F(ClothesShopping, IsTaughtStepByStep)
{
    Json lesson = Json::array();
    for (const char* action :
         {"ShopBtnClick", "CustomClothTab", "Custom1", "CustomBuyBtn", "CustomBuyOk", "ExitButton"})
    {
        const int place = int(lesson.size()) + 1, isLast = place == 6;
        lesson.push_back({90000 + place, 900, place, 1,      action, 1, 0, "0",    "0", "0", {0, 0}, 0, 0, 0,
                          {0, 0},        0,   0,     isLast, 0,      0, 0, {0, 0}, 0,   "",  "",     0, ""});
    }
    tutorialAllData.loadText(lesson.dump());
    server.change(me, [](Account& account) { account.tutorial = {TutorialManager::UnderWay, 900, 1, 0}; });
    open();
    TutorialManager::Instance()->TutorialStartByIndex(90001);
    player->wait(0.5);
    FindOpenScreen<UIPanelCharCustomize>()->StartUIPanelCharCustomize();
    player->wait(1);
    const auto value = [] { return TutorialManager::Instance()->tutorialData.value; };

    tap("exitBtn"); // not yet
    tap("toggleMale");
    tap("goldObj");
    tap("applyBtn");
    EXPECT_EQ(value(), "ShopBtnClick");
    tap("toggleShop");
    tap("toggleBody");
    EXPECT_EQ(value(), "Custom1");
    show("lesson");
    const auto cell = [](size_t place) {
        return FindOpenPanel(e_UiPanel_CharCustomize)->getBelow<CustomItemPrefab>().at(place);
    };
    player->tap(cell(1)->object());
    EXPECT_EQ(value(), "Custom1") << "the first one is meant";
    player->tap(cell(0)->object());
    player->wait(0.5);
    tap("applyBtn");
    show("gift");
    tap("UIPanelCustomBuy/body/exitBtn");
    tap("UIPanelCustomBuy/body/applyBtn");
    player->wait(3);
    EXPECT_EQ(value(), "ExitButton");
    EXPECT_EQ(gold(), 3000) << "it was a gift";
    EXPECT_FALSE(worn().contains(dress));
    tap("exitBtn");
    EXPECT_FALSE(IsOpen(e_UiPanel_CharCustomize));
    EXPECT_FALSE(TutorialManager::Instance()->TutorialState());
    expectAgreement();
}

using ClothesShoppingOnABadDay = OnABadDay<ClothesShopping>;

TEST_P(ClothesShoppingOnABadDay, CostsWhatItCosts)
{
    const std::map<std::string, std::pair<Purse, int>> changes{// and points for the mileage
                                                               {"charbuy", {{.gold = -1500}, 5}},
                                                               {"charsetbuy", {{.cash = -95}, 19}},
                                                               {"charsell", {{.gold = 20}, 0}},
                                                               {"charchange", {}}};
    const auto& [change, points] = changes.at(day.mode);
    const Purse before = purse();
    const char* const last = prepare(day.mode);
    spoil([&] { tap(last); });
    player->wait(3);
    if (day.ending == BadDay::Late)
        expectAgreement();
    enter();
    expectAllOrNothing(before, before + change);
    EXPECT_EQ(UserDataManager::Instance()->GetCustomMileage(), purse() != before ? points : 0);
    server.change(me, [](Account& account) {
        std::set<int> kinds;
        for (const auto& [key, costume] : account.part<Wardrobe>().items)
            if (costume.isWorn)
                kinds.insert(costume.kind);
        EXPECT_EQ(worn(), kinds);
    });
}
INSTANTIATE_TEST_SUITE_P(Asking, ClothesShoppingOnABadDay,
                         badDaysOf("charbuy", "charsetbuy", "charsell", "charchange"));

} // namespace
