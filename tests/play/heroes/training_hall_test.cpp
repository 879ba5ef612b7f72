#include "engine/text.h"
#include "heroes/hero_requests.h"
#include "heroes/hero_tables.h"
#include "heroes/training/inn_hero_man_wrap_content.h"
#include "heroes/training/train_hero_info_panel_script.h"
#include "heroes/training/training_item_panels.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "production/storehouse/hero_items.h"
#include "production/storehouse/inventory.h"
#include "server/heroes/heroes.h"
#include "tests/play/bad_day.h"

namespace
{

using namespace quillhaven;

// What the training hall does with heroes, their gear and money, the server does, too.
class TrainingHall : public InTown
{
protected:
    // A new player who may train: with two guards, an archer, a farmer, a baker and a scholar.
    void begin(int64_t gold = 5000, int64_t cash = 100)
    {
        server.change(UserDataManager::Instance()->UserGuid(), [=](Account& player) {
            player.level = 8;
            player.gold = gold;
            player.cash = cash;
            player.part<Heroes>() = {};
            for (const int kind : {1, 1, 2, 3, 4, 6})
                player.part<Heroes>().add(kind, 1, true);
            player.part<Heroes>().owned.at(1).weapons = {Shield, 0, Bow};
            player.part<Heroes>().owned.at(2).weapons = {Staff};
            player.part<Heroes>().owned.at(3).weapons = {Bow};
            player.part<Heroes>().weapons = {Bow, Staff};
            player.part<Heroes>().powerItems = {{Soup, 2}, {Apple, 2}};
        });
        enter();
        open();
    }

    void open()
    {
        hall = OpenScreen<UIPanelTrainingMainScript>();
        hall->ShowHeroAllTab(true);
        player->wait(1);
        hall->ShowHeroInfo(My<HeroList>().userHeroAllData.front().index);
        player->wait(0.5);
    }

    enum
    {
        Shield = 1,
        Bow,
        Staff,
        Soup = 1,
        Apple = 4,
    };

    struct State
    {
        int64_t gold, cash;
        int slots;
        std::vector<std::array<int, 5>> heroes; // index, kind, grade, points, lock
        std::vector<int> gear;                  // what they carry, what nobody does, and the soup
        bool operator==(const State&) const = default;
        friend void PrintTo(const State& s, std::ostream* out)
        {
            *out << s.gold << " gold, " << s.cash << " cash, " << s.slots << " slots";
            for (const auto& [index, kind, grade, points, lock] : s.heroes)
                *out << ", " << index << " (" << kind << "): " << grade << " stars " << points
                     << (lock ? " locked" : "");
            *out << ", gear";
            for (const int thing : s.gear)
                *out << ' ' << thing;
        }
    };
    static State state()
    {
        const auto user = UserDataManager::Instance();
        const int slots = user->Have_HeroSlot() + user->Have_PowerItemSlot();
        State state{user->GetGold(), user->GetCash(), slots, {}, {}};
        for (const s_UserHeroData& hero : My<HeroList>().userHeroAllData)
        {
            state.heroes.push_back({hero.index, hero.heroIndex, hero.grade, hero.point, hero.lock_hero});
            state.gear.insert(state.gear.end(), hero.accessoryList.begin(), hero.accessoryList.end());
        }
        std::ranges::sort(state.heroes);
        std::vector<int> stored;
        for (const s_AccessoryInvenData& weapon : My<HeroItems>().userAccessoryInvenList)
            stored.push_back(weapon.accessor_index);
        std::ranges::sort(stored);
        state.gear.insert(state.gear.end(), stored.begin(), stored.end());
        state.gear.push_back(PowerItemInvenDataByIndex(Soup).item_count);
        return state;
    }

    static std::vector<int> things(const State& state)
    {
        std::vector<int> things = state.gear;
        std::ranges::sort(things);
        std::erase(things, 0);
        return things;
    }

    void agree() { tap("TranningPopup/buttons/okBtn"); }
    void mixLast() // who are the last of their trade
    {
        EXPECT_TRUE(player->sees("You have no other Farmer!\nYou have no other Baker!"));
        tap("UIPanelHVPopupNew/defaultGroup/okBtn");
        player->wait(3);
    }

    struct Action
    {
        const char* name;
        const char* mode;
        std::function<void()> act;
        Purse change = {};
        int heroes = 0; // how many more there are then
    };
    // With Bran, the first guard.
    const std::vector<Action> actions{
        {"says goodbye", "sellhero", [this] { tap("HeroSellButton"), agree(); }, {.gold = 50}, -1},
        {"is locked", "herolock", [this] { tap("heroUnLockButton"), agree(); }},
        {"gets more neighbours", "expandslot", [this] { tap("buySlotBtn"), agree(); }, {.cash = -10}},
        {"learns from the baker",
         "heropointup",
         [this] { tap("Strengthen"), tap("Baker"), tap("HeroReinforcePanel/useBtn"), agree(); },
         {.gold = -50},
         -1},
        {"rises with the other guard",
         "herogradeup",
         [this] { tap("Raise the grade"), hall->AddGradeHeroInfo(2), tap("HeroGradePanel/useBtn"), agree(); },
         {},
         -1},
        {"sees three others mixed",
         "heromixup",
         [this] { tap("Swap"), tap("Archer"), tap("Farmer"), tap("Baker"), tap("mixBtn"), mixLast(); },
         {.gold = -900},
         -2},
    };
    const std::vector<Action> gear{
        {"carries a staff", "sethitem", [this] { tap("Gear"), tap("Glowing staff"), agree(); }},
        {"takes a bow for his shield", "sethitem", [this] { tap("Gear"), tap("Box1"), tap("Yew bow"), agree(); }},
        {"lays down what he holds", "sethitem", [this] { tap("Gear"), tap("Box1"), tap("Put away"); }},
        {"sees the best of the rest sold", "sellhitem", [this] { tap("Gear"), tap("Sell"), agree(); }, {.gold = 120}},
        {"has soup", "usestrstone",
         [this] { tap("Strengthen"), tap("Tonics"), tap("Hearty soup"), tap("powerItemUseButton"); }},
        {"gets more room for soup", "expandstrstone",
         [this] { tap("Strengthen"), tap("Tonics"), tap("HeroPowerManPanel/buySlotBtn"), agree(); }},
    };

    Ref<UIPanelTrainingMainScript> hall;
};

TEST_F(TrainingHall, BothSidesKnowWhatHasChanged)
{
    for (const Action& action : actions)
    {
        SCOPED_TRACE(std::string("Bran ") + action.name);
        begin();
        const State before = state();
        const Purse owned = purse();
        action.act();
        player->wait(8);
        const State after = state();
        EXPECT_NE(after, before);
        EXPECT_EQ(purse(), owned + action.change);
        EXPECT_EQ(after.heroes.size(), before.heroes.size() + size_t(action.heroes));
        EXPECT_EQ(things(after), things(before)) << "gear stays when its bearer leaves";
        enter();
        EXPECT_EQ(state(), after);
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(TrainingHall, GearStaysWhereItWasPut)
{
    begin();
    for (const Action& action : gear)
    {
        SCOPED_TRACE(std::string("Bran ") + action.name);
        const State before = state();
        action.act();
        player->wait(2);
        EXPECT_NE(state(), before);
        closeAll();
        open();
    }
    const State after = state();
    enter();
    EXPECT_EQ(state(), after);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(TrainingHall, TheListCountsWhatHeroesCarry)
{
    begin();
    gear[0].act();
    show("gear");
    tap("heroesBtn");
    const s_UserHeroData bran = My<HeroList>().userHeroAllData.front();
    std::vector<std::string> shown;
    for (const auto& row : hall->object().getBelow<InnHeroManPrefabScript>())
        if (row->heroUserIndex == bran.index && row->object().active())
            shown.push_back(row->object().child("atkLabel")->get<Label>()->text);
    EXPECT_EQ(shown, std::vector{"+" + toText(bran.point + PowerOfAccessories(bran))});
}

TEST_F(TrainingHall, TheBackKeyEndsOneThingAfterTheOther)
{
    const auto isOpen = [](const char* part) { return bool(engine::world().find(part)); };
    begin();
    tap("HeroSellButton");
    player->pressBack();
    EXPECT_FALSE(isOpen("TranningPopup"));

    actions[4].act();
    player->wait(2);
    player->pressBack();
    EXPECT_TRUE(isOpen("TranningPopupEffect")) << "the feast has just begun";
    player->wait(3);
    player->pressBack();
    EXPECT_FALSE(isOpen("TranningPopupEffect"));
    EXPECT_TRUE(player->sees("My heroes"));
    EXPECT_EQ(hall->GetCurHeroAtkPoint(), 80) << "Bran, who has risen";

    tap("Swap");
    player->pressBack();
    EXPECT_TRUE(player->sees("My heroes"));
    player->pressBack();
    player->wait(0.5);
    EXPECT_FALSE(IsOpen(e_UiPanel_Training));
}

TEST_F(TrainingHall, TheFeastEndsWhereTheHallCloses)
{
    begin();
    actions[4].act();
    player->wait(2);
    UiManager::Instance()->AllPanelClose(); // as when an event ends
    player->wait(1);
    EXPECT_FALSE(IsOpen(e_UiPanel_Training));
    open();
    EXPECT_FALSE(engine::world().find("TranningPopupEffect"));
    closeAll();
}

// An offer elsewhere may end just then, and all screens close.
TEST_F(TrainingHall, NobodyPaysForAMixThatIsInterrupted)
{
    begin();
    const State before = state();
    const int64_t earned = goldEarned();
    tap("Swap"), tap("Archer"), tap("Farmer"), tap("Baker"), tap("mixBtn");
    tap("UIPanelHVPopupNew/defaultGroup/okBtn");
    EXPECT_LT(gold(), before.gold);
    UiManager::Instance()->CloseUIExceptMain();
    player->wait(3);
    EXPECT_EQ(state(), before);
    EXPECT_EQ(goldEarned(), earned);
    expectAgreement();
}

TEST_F(TrainingHall, AsksBeforeARareHeroIsMixed)
{
    constexpr int mage = 5;
    begin();
    changeAccount([](Account& account) {
        for (int i = 0; i < 3; ++i)
            account.part<Heroes>().add(mage, 1, true);
    });
    enter();
    open();
    const size_t before = state().heroes.size();
    tap("Swap");
    EXPECT_FALSE(player->sees("Grade 0"));
    const auto offer = [this](const s_UserHeroData& hero, const char* answer) {
        hall->AddMixHeroInfo(hero.index);
        player->wait(0.5);
        EXPECT_TRUE(player->sees("This hero is rare."));
        tap(answer);
        player->wait(0.5);
    };
    for (const s_UserHeroData& hero : std::vector(My<HeroList>().userHeroAllData))
        if (hero.heroIndex == mage)
        {
            offer(hero, "UIPanelHVPopupNew/defaultGroup/cancelBtn");
            EXPECT_EQ(GetUserHeroDataByUserIndex(hero.index).target_slot, 0);
            offer(hero, "UIPanelHVPopupNew/defaultGroup/okBtn");
            EXPECT_EQ(GetUserHeroDataByUserIndex(hero.index).target_slot, 1);
        }
    tap("mixBtn");
    EXPECT_FALSE(IsOpen(e_UiPanel_HVPopupNew));
    player->wait(6);
    EXPECT_EQ(state().heroes.size(), before - 2);
}

TEST_F(TrainingHall, ExplainsWhatItDoesWithHeroes)
{
    begin();
    for (const auto& [menu, explanation] : {std::pair("Strengthen", "Who can teach"), {"Swap", "Tap three heroes"}})
    {
        tap(menu);
        tap("guideBtn");
        player->wait(1);
        EXPECT_TRUE(player->sees(explanation));
        tap("skipBtn");
        player->wait(1);
        show(std::string("guide-") + menu);
        player->pressBack();
        player->wait(0.5);
        tap("BackMoveBtn");
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(TrainingHall, MixingCostsMoreWithEachStar)
{
    begin();
    changeAccount([](Account& account) {
        for (auto& [number, hero] : account.part<Heroes>().owned)
            hero.grade = 3;
    });
    enter();
    open();
    const Purse before = purse();
    tap("Swap"), tap("Archer"), tap("Farmer"), tap("Baker");
    EXPECT_TRUE(player->sees("2700"));
    tap("mixBtn");
    mixLast();
    player->wait(5);
    EXPECT_EQ(purse(), before + Purse{.gold = -2700});
    EXPECT_EQ(My<HeroList>().userHeroAllData.back().grade, 4);
    expectAgreement();
}

TEST_F(TrainingHall, ATonicFillsAStarAndNoMore)
{
    const auto bran = [] {
        const s_UserHeroData hero = My<HeroList>().userHeroAllData.front();
        return std::pair(hero.grade, hero.point);
    };
    begin();
    tap("Strengthen");
    tap("Tonics");
    tap("Golden apple");
    EXPECT_TRUE(player->sees("+60")) << "of 120: the grade ends at 80";
    show("tonic");
    tap("powerItemUseButton");
    player->wait(3);
    EXPECT_EQ(bran(), std::pair(1, 80));
    EXPECT_FALSE(engine::world().find("powerItemUseButton"));
    tap("Hearty soup");
    tap("powerItemUseButton");
    EXPECT_TRUE(player->sees("all that this grade can teach"));
    show("enough");
    agree();
    player->wait(1);
    EXPECT_TRUE(engine::world().find("HeroGradePanel"));
    enter();
    EXPECT_EQ(bran(), std::pair(1, 80));
    EXPECT_EQ(PowerItemInvenDataByIndex(Soup).item_count, 2);
}

// Nobody has anything to teach them, and only a twin leads on.
TEST_F(TrainingHall, WhoHasLearntAllIsLedToTheNextGrade)
{
    begin();
    changeAccount([](Account& account) { account.part<Heroes>().owned.at(1).points = 80; });
    enter();
    open();
    tap("Strengthen");
    tap("Baker");
    show("all-learnt");
    EXPECT_TRUE(player->sees("all for this grade"));
    tap("HeroReinforcePanel/useBtn");
    agree();
    EXPECT_TRUE(world().find("HeroGradePanel"));
}

// Another server may say no more than "done", or who has come. If it says more, that counts.
TEST_F(TrainingHall, BooksWhatItHasShown)
{
    constexpr int gatherer = 9, somebodyNew = 9999;
    begin();
    const Purse before = purse();
    server.faults.play({.members = {{"data", Json::array()}}}, "heropointup");
    actions[3].act();
    player->wait(8);
    EXPECT_EQ(purse(), before + actions[3].change);
    const State after = state();
    enter();
    EXPECT_EQ(state(), after);

    begin();
    server.faults.end();
    server.faults.play({.members = {{"data", {1, 66, 0, 40, 1}}}}, "heropointup"); // it reckons otherwise
    actions[3].act();
    player->wait(8);
    EXPECT_EQ(hall->GetCurHeroAtkPoint(), 66);
    EXPECT_EQ(gold(), before.gold - 40);

    begin();
    server.faults.play({.members = {{"data", {0, gatherer}}}}, "heromixup");
    actions[5].act();
    player->wait(3);
    EXPECT_TRUE(player->sees(GetCharAllDataByCharIndex(gatherer).name));
    EXPECT_EQ(My<HeroList>().userHeroAllData.back().grade, 1);

    begin();
    server.faults.end();
    server.faults.play({.members = {{"data", {0, somebodyNew}}}}, "heromixup");
    actions[5].act();
    player->wait(3);
    EXPECT_FALSE(world().find("TranningPopupEffect")) << "nobody can be shown";
}

TEST_F(TrainingHall, TheLastStarIsWhereTrainingEnds)
{
    begin();
    changeAccount([](Account& account) {
        Hero& bran = account.part<Heroes>().owned.at(1);
        bran.grade = 4;
        bran.points = 575;
    });
    enter();
    open();
    actions[3].act();
    player->wait(12);
    EXPECT_TRUE(player->sees("My heroes"));
    EXPECT_FALSE(hall->object()
                     .getBelow<TrainHeroInfoPanelScript>()
                     .front()
                     ->object()
                     .child("heroDetails/heroPowerUpButton")
                     ->get<Button>()
                     ->enabled());
    const s_UserHeroData bran = My<HeroList>().userHeroAllData.front();
    EXPECT_EQ(std::pair(bran.grade, bran.point), std::pair(5, 580));
    enter();
    EXPECT_EQ(My<HeroList>().userHeroAllData.front().point, 580);
}

TEST_F(TrainingHall, WhoHoldsACardReadsItAndChoosesNobody)
{
    begin();
    tap("Strengthen");
    const auto isChosen = [] { return GetUserHeroDataByUserIndex(5).target_slot; }; // the baker
    player->hold("Baker", 1);
    player->wait(0.5);
    EXPECT_FALSE(isChosen());
    tap("Baker");
    EXPECT_TRUE(isChosen());
    show("teacher");
    player->hold("Baker", 1);
    player->wait(0.5);
    EXPECT_TRUE(isChosen());
}

TEST_F(TrainingHall, AQuestionEndsWithItsSession)
{
    begin();
    tap("HeroSellButton");
    show("goodbye");
    EXPECT_TRUE(player->sees("Send this hero away?"));
    server.faults.play(garbage, "herolock");
    DBSend_GetLockHero(1, 1);
    player->waitToSee("try again later", 10);
    server.faults.end();
    beginAnew();
    open();
    EXPECT_FALSE(player->sees("Send this hero away?"));
}

class TrainingHallOnABadDay : public OnABadDay<TrainingHall>
{
protected:
    // Each day spoils another action.
    void sufferWith(const std::vector<Action>& spoilt)
    {
        const Action& action = spoilt[day.number % spoilt.size()];
        SCOPED_TRACE(std::string("Bran ") + action.name);
        begin();
        const State before = state();
        const Purse owned = purse();
        const auto isDone = [&] {
            expectAgreement();
            const bool isDone = state() != before;
            EXPECT_EQ(purse(), isDone ? owned + action.change : owned);
            EXPECT_EQ(state().heroes.size(), before.heroes.size() + size_t(isDone ? action.heroes : 0));
            return isDone;
        };
        day.mode = action.mode;
        spoil(action.act);
        enter();
        if (isDone())
            return;
        open();
        action.act();
        player->wait(8);
        EXPECT_TRUE(isDone());
    }
};

TEST_P(TrainingHallOnABadDay, NothingIsPaidTwice)
{
    sufferWith(actions);
}

TEST_P(TrainingHallOnABadDay, NoGearIsLost)
{
    sufferWith(gear);
}

INSTANTIATE_TEST_SUITE_P(Asking, TrainingHallOnABadDay, badDaysOf());

} // namespace
