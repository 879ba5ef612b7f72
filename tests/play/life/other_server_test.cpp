// At a server that isn't the game's own, which knows fewer modes and tells less, the game settles alone what nobody
// keeps there.
#include "adventures/animal_requests.h"
#include "adventures/board/ui_panel_animal_dungeon.h"
#include "engine/services.h"
#include "events/places/place_story.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "production/storehouse/hero_items.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "server/events/calendar.h"
#include "server/heroes/heroes.h"
#include "shops/catalogue.h"
#include "shops/package_offers.h"
#include "shops/season_shop_requests.h"
#include "shops/season_shop_tables.h"
#include "shops/store_purchases.h"
#include "shops/time_sale_requests.h"
#include "shops/ui_cash_store.h"
#include "tests/play/among_neighbours.h"
#include "town/people/people_requests.h"

namespace
{

using namespace quillhaven;

constexpr int staff = 3, soup = 1, wheel = 615, token = 953;
constexpr const char* ownModes[] = {"sethitem", "sellhitem", "usestrstone", "expandstrstone", "storeoffer"};

class AtAnotherServer : public InTown
{
protected:
    AtAnotherServer()
    {
        changeAccount([](Account& player) {
            player.level = 12;
            player.cash = 100;
            player.part<Heroes>().weapons = {staff, staff};
            player.part<Heroes>().powerItems = {{soup, 2}};
            player.materials[token] = 10;
            player.town.units[9000] = {.guid = 9000, .kind = wheel, .x = 26, .z = 45};
            player.town.units[9001] = {.guid = 9001, .kind = townShop, .x = 13, .z = 45};
        });
        const Json nothing = Json::array(), twoStaffs{{staff, 2}};
        server.faults.play({.members = {{"ours", 0}}}, "uinfo");
        server.faults.play({.members = {{"slots", 0}}}, "mystrstone");
        server.faults.play({.members = {{"data", twoStaffs}}}, "myhitem");
        server.faults.play({.members = {{"choice", ""}}}, "lstate");
        for (const char* mode :
             {"saveactivity", "myta", "getlevelpass", "buyseasonshop", "rouletteinfo", "threeevent", "npcstore"})
            server.faults.play({.members = {{"data", nothing}}}, mode);
        enter();
        server.takeReceived();
    }

    void openHall()
    {
        closeAll();
        const auto hall = OpenScreen<UIPanelTrainingMainScript>();
        hall->ShowHeroAllTab(true);
        player->wait(1);
        hall->ShowHeroInfo(My<HeroList>().userHeroAllData.front().index);
        player->wait(0.5);
    }

    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }
};

TEST_F(AtAnotherServer, GearAndGoodsOfTheStoreAreBookedWithoutIt)
{
    constexpr int fewGems = 101;
    struct Priced : Store
    {
        StorePrice price(std::string_view) const override { return {"$1"}; }
    };
    openHall();
    tap("Gear");
    const int64_t coins = gold();
    tap("Sell");
    tap("TranningPopup/buttons/okBtn");
    EXPECT_EQ(gold(), coins + 120);
    EXPECT_EQ(My<HeroItems>().userAccessoryInvenList.size(), 1u);

    openHall();
    tap("Strengthen");
    tap("Tonics");
    for (const int price : {0, 10})
    {
        const int64_t before = cash();
        tap("HeroPowerManPanel/buySlotBtn");
        tap("TranningPopup/buttons/okBtn");
        EXPECT_EQ(cash(), before - price);
    }
    EXPECT_EQ(UserDataManager::Instance()->Have_PowerItemSlot(), 20);
    tap("Hearty soup");
    tap("powerItemUseButton");
    EXPECT_EQ(PowerItemInvenDataByIndex(soup).item_count, 1);
    closeAll();

    const int64_t before = cash();
    services().store = std::make_unique<Priced>();
    DeliverBoughtOffer(fewGems);
    player->wait(1);
    EXPECT_EQ(cash(), before + 4);
    for (const auto& request : server.takeReceived())
        for (const std::string mode : ownModes)
            EXPECT_EQ(request.json.find('"' + mode + '"'), request.json.npos) << request.json;
}

TEST_F(AtAnotherServer, NobodyIsOfferedWhatItWouldNeverHearOf)
{
    constexpr int fewGems = 101, startersBasket = 1001, battlePass = 1040, levelPass = 1070, wagon = 1201;
    for (const char* lure : {"gPiggyBankBtn", "starterPackageObj", "periodPackageAniObj"})
        EXPECT_FALSE(world().find(lure)) << lure;
    const Purse before = purse();
    for (const int offer : {fewGems, startersBasket, battlePass, levelPass, wagon})
    {
        EXPECT_EQ(StorePriceText(offer), "Not here") << offer;
        DeliverBoughtOffer(offer);
        player->wait(1);
        EXPECT_FALSE(IsOpen(e_UiPanel_PopupPackageBuy)) << offer;
    }
    EXPECT_EQ(purse(), before);
    OpenScreen<UICashStore>()->StartNormalPackageStore();
    player->wait(1);
    show("store-elsewhere");
    EXPECT_TRUE(player->sees("Not here"));
    EXPECT_FALSE(player->sees("First time"));
    EXPECT_FALSE(player->sees("Packages"));
    tap("card");
    EXPECT_FALSE(IsOpen(e_UiPanel_CashStoreBuyPopup));
}

TEST_F(AtAnotherServer, TalksAndStoriesGiveThoughItSaysNothing)
{
    constexpr int greeting = 6, gift = 50, heroes = 4;
    const int64_t before = gold();
    OpenScreen<UIConv>()->StartOpenConv(greeting, CONV_NIGHT_ACTION_NONE);
    player->wait(1);
    listen();
    EXPECT_EQ(gold(), before + gift);
    closeAll();

    server.change(me, [](Account& account) { account.part<Heroes>().offer({{9, 1, 1}, {9, 2, 1}}); });
    const size_t known = My<HeroList>().userHeroAllData.size();
    WithSession().start(OfferStoryReward(heroes));
    player->waitUntil([] { return IsOpen(e_UiPanel_DGReward); }, 10, "the choice");
    player->wait(1);
    tap("slot2/itemGroup/itemTexture");
    tap("townSkinBtn");
    player->wait(5);
    EXPECT_FALSE(IsOpen(e_UiPanel_DGReward));
    EXPECT_EQ(My<HeroList>().userHeroAllData.size(), known + 1);
}

TEST_F(AtAnotherServer, PassesAndShopsGiveWhatTheyPromise)
{
    constexpr int coinsForTokens = 4;
    const Purse after = purse() + Purse{.gold = 500 + 2000, .materials = {{token, -10}}};
    tap("gLevelPassBtn");
    player->wait(1);
    tap("freeSlot/takeBtn");
    player->wait(2);
    BuySeasonShopItem(_SeasonShopDataList.find(coinsForTokens), nullptr);
    player->wait(3);
    EXPECT_EQ(purse(), after);
    expectAgreement();
}

TEST_F(AtAnotherServer, ASaleThatWasBoughtIsReported)
{
    constexpr int shortSale = 13, tools = 7, price = 28;
    const Json bought{price, "991231235959", {{5, hammer, 5}}};
    server.faults.play({.members = {{"retcd", 0}, {"data", bought}}}, "buypkgtimesale");
    expectRefused("buypkgtimesale");
    My<PackageOffers>().timeSaleTimeData._index = tools;
    const int64_t before = cash();
    DBSend_BuyTimeSalePackage(shortSale, tools);
    player->wait(3);
    EXPECT_EQ(cash(), before - price);
    EXPECT_EQ(asked("checkstatus"), 1);
}

TEST_F(AtAnotherServer, TheBoardHasABushForEachReward)
{
    const Json rewards(9, Json{1, 0, 100, 0}), none = Json::array();
    const Json board{"20991231000000", 1, 3, 0, none, 1, none, rewards, none, none, 0};
    server.faults.play({.members = {{"data", board}}}, "animaldungeon");
    DBSend_GetUserAnimalDungeonInfo(1, true);
    player->wait(1);
    int bushes = 0;
    for (const auto& bush : FindOpenScreen<UIPanelAnimalDungeon>()->object().child("boardBack/stageList")->children())
        bushes += bush->active();
    EXPECT_EQ(bushes, 9);
}

TEST_F(AtAnotherServer, TheFairAddsItsPresentToWhatPeoplePay)
{
    constexpr int postwoman = 1, herKind = 4;
    const OperationEvent fair = operationEventAt(Folder("content/tables"), utcNow() + 14 * 24h);
    setUtcNow(fair.start + 2min);
    enter();
    server.faults.play({.members = {{"gift", 0}}}, "mtrlpeoplereward");
    DBSend_MtrlPeople(postwoman);
    player->wait(1);
    const s_VipAskData wish = CitizenManager::Instance()->GetVipData(postwoman).vipAskData;
    ASSERT_GT(wish.amount, 0);
    server.change(me, [&](Account& account) { account.materials[wish.mtrl] += wish.amount; });
    const int before = MaterialInvenCountByIndex(fair.material);
    DBSend_MtrlPeopleReward(postwoman, false, herKind);
    player->wait(2);
    EXPECT_EQ(MaterialInvenCountByIndex(fair.material), before + 1);
}

TEST_F(AtAnotherServer, NobodyPromisesOrAsksForWhatNeverComes)
{
    EXPECT_FALSE(world().find("threeDayEvent"));
    FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(wheel));
    player->wait(1);
    EXPECT_TRUE(player->sees("The wheel is resting."));
    closeAll();
    player->wait(60);
    for (const auto& request : server.takeReceived())
        for (const std::string mode : {"myta", "npcstore"})
            EXPECT_EQ(request.json.find('"' + mode + '"'), request.json.npos) << request.json;
}

} // namespace
