// The player's wardrobe, against the local server. PICTURES=/tmp ./test ClothesShopping keeps pictures there.
#include "server/wardrobe.h"

#include "custom/hv_char_customize_manager.h"
#include "tests/play/bad_day.h"
#include "town/people/citizen_controller.h"
#include "town/people/figures.h"

namespace
{

using namespace quillhaven;

constexpr int woman = 17, wildflower = 133, dress = 134, sunny = 7, fair = 8;
constexpr int flowerCrown = 12, scarf = 19, man = 16, headband = 131;

class ClothesShopping : public InTown
{
protected:
    ClothesShopping() // of a woman who has a second headscarf
    {
        changeAccount([](Account& account) {
            account.level = 7;
            account.gold = 3000;
            account.cash = 170;
            Wardrobe& clothes = account.part<Wardrobe>();
            clothes = {.sex = 2};
            for (const int kind : {woman, wildflower, dress, sunny})
                clothes.add(kind, true);
            clothes.add(fair);
            clothes.add(scarf);
        });
        enter();
    }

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

    void chooseToSell()
    {
        open();
        tap("sellBtnObj");
        tap("Headscarf");
        tap("sellBtn");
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
    show("selling");
    tap("sellBtn");
    show("sold");
    tap("UIPanelCustomSell/body/applyBtn");
    player->wait(3);
    EXPECT_EQ(gold(), 1650);

    // A man, too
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
    tap("Put it back");
    EXPECT_TRUE(player->sees("Your clothes"));
    EXPECT_EQ(worn(), (std::set{woman, wildflower, dress, sunny}));
    closeAll();
    expectAgreement();
}

using ClothesShoppingOnABadDay = OnABadDay<ClothesShopping>;

TEST_P(ClothesShoppingOnABadDay, CostsWhatItCosts)
{
    const bool sells = day.mode == "charsell";
    sells ? chooseToSell() : tryCrown();
    spoil([&] { tap(sells ? "UIPanelCustomSell/body/applyBtn" : "UIPanelCustomBuy/body/applyBtn"); });
    player->wait(3);
    if (day.ending == BadDay::Late)
        expectAgreement();
    enter();
    expectAgreement();
}
INSTANTIATE_TEST_SUITE_P(Asking, ClothesShoppingOnABadDay, badDaysOf("charbuy", "charsell"));

} // namespace
