// The inn: whoever pays gets heroes, and nobody pays twice.
#include "data/game_data_manager.h"
#include "events/gifts/event_gacha.h"
#include "heroes/inn/hv_gacha_manager.h"
#include "heroes/inn/ui_panel_hero_hotel_script.h"
#include "heroes/user_heroes.h"
#include "production/storehouse/inventory.h"
#include "server/heroes/heroes.h"
#include "server/heroes/inn.h"
#include "tests/play/bad_day.h"
#include "tests/play/last_second.h"
#include "tests/play/videos.h"

namespace
{

using namespace quillhaven;

class AtTheInn : public InTown
{
protected:
    AtTheInn() { arrive(); }

    void arrive(int64_t mileage = 0) // with money, and old enough for all that there is
    {
        const int64_t number = UserDataManager::Instance()->UserGuid();
        player.reset();
        server.change(number, [mileage](Account& account) {
            account.level = 8;
            account.gold = 10'000;
            account.cash = 1'000;
            account.part<Heroes>().slots = 30;
            Inn& inn = account.part<Inn>();
            inn.mileage = int(mileage);
            inn.sale = {{.kind = 3}, {.kind = 4}, {.kind = 9}, {.kind = 7}};
            inn.saleEnd = toText(utcNow() + 4h);
        });
        enter();
    }

    enum Tab
    {
        News = -1,
        Boxes,
        FirstEvent,
    };
    void openInn(Tab tab)
    {
        bringVideos(*player);
        OpenScreen<UIPanelHeroHotelScript>()->StartHeroHotel(tab);
        player->waitToSee("Draw");
        player->wait(1);
    }

    // Presses both buttons of a draw, waits for the heroes and sends the stage away.
    void draw(const std::string& button)
    {
        tap(button + "/btn");
        tap(button + "/okBtn");
        leaveStage();
    }
    void leaveStage()
    {
        player->wait(2);
        for (const e_UiPanel screen : {e_UiPanel_HeroHotelReward, e_UiPanel_HeroHotelRewardEff})
            UiManager::Instance()->CloseUiPanelGameObj(FindOpenPanel(screen));
        player->wait(0.5);
    }

    struct State
    {
        int64_t gold, cash, mileage, heroes;

        bool operator==(const State&) const = default;
        friend std::ostream& operator<<(std::ostream& out, const State& state)
        {
            return out << state.gold << " gold, " << state.cash << " gems, " << state.mileage << " mileage, "
                       << state.heroes << " heroes";
        }
    };
    static State state()
    {
        const auto user = UserDataManager::Instance();
        return {user->GetGold(), user->GetCash(), user->GetGachaMileage(),
                int64_t(My<HeroList>().userHeroAllData.size())};
    }
};

TEST_F(AtTheInn, DrawsHeroesForTheirPrice)
{
    const struct
    {
        const char* button;
        State change;
    } draws[] = {
        {"goldOneBtn", {-200, 0, 0, 1}}, {"goldTenBtn", {-750, 0, 0, 5}},
        {"cashOneBtn", {0, -20, 5, 1}},  {"cashTenBtn", {0, -50, 25, 5}}, // the first one
        {"cashTenBtn", {0, -75, 25, 5}},
    };
    openInn(Boxes);
    for (const auto& [button, change] : draws)
    {
        SCOPED_TRACE(button);
        const State before = state();
        draw(button);
        EXPECT_EQ(state(), (State{before.gold + change.gold, before.cash + change.cash, before.mileage + change.mileage,
                                  before.heroes + change.heroes}));
    }
    const State after = state();
    enter();
    EXPECT_EQ(state(), after) << "the server knows it, too";
}

// Another one each week, in turn: one has heroes as its prizes, one what beautifies a town.
TEST_F(AtTheInn, DrawsThePrizesOfEvents)
{
    const auto event = [] { return HVGachaManager::Instance()->GetActiveEventGachaList().at(0); };
    const auto prizes = [] { return state().heroes + BuildingInvenCount(); };
    std::set<std::string> events;
    for (int week = 0; week < 2; ++week)
    {
        openInn(Boxes);
        const std::string name = event().eventName;
        SCOPED_TRACE(name);
        events.insert(name);
        tap(name);
        show(name);
        tap("eventGachaDetailBtn");
        show(name + " prizes");
        player->pressBack();
        player->wait(0.5);
        for (const auto& [button, count, price] :
             {std::tuple{"eventGachaOnceBtn", 1, 30}, {"eventGachaFiveBtn", 5, 120}})
        {
            const State before = state();
            const int64_t had = prizes();
            const int drawsToBest = event().remainingCount;
            draw(button);
            EXPECT_EQ(event().remainingCount, (drawsToBest - count + 9) % 10 + 1) << "after the best it begins anew";
            EXPECT_EQ(state().cash, before.cash - price);
            EXPECT_EQ(state().mileage, before.mileage + count * 5);
            EXPECT_GE(prizes(), had + count);
        }
        const std::pair after{state(), prizes()};
        enter();
        EXPECT_EQ(std::pair(state(), prizes()), after) << "the server knows it, too";
        setUtcNow(utcNow() + 7 * 24h);
        enter();
    }
    EXPECT_EQ(events.size(), 2u);
}

TEST_F(AtTheInn, DrawsNothingForWhoIsShortOfMoney)
{
    openInn(Boxes);
    UserDataManager::Instance()->SpendGold(9'900);
    const State before = state();
    server.takeReceived();
    tap("goldOneBtn/btn");
    tap("goldOneBtn/okBtn");
    EXPECT_TRUE(IsOpen(e_UiPanel_PopupLackGoldCash));
    EXPECT_EQ(state(), before);
    EXPECT_EQ(asked("buygacha"), 0);
}

TEST_F(AtTheInn, OpensWithTheLatestEvent)
{
    openInn(News);
    EXPECT_TRUE(engine::world().find("eventGachaTapObj"));
    EXPECT_FALSE(player->sees("Golden chest")) << "though something is free there";
}

TEST_F(AtTheInn, BringsHeroesBeyondTheSlots)
{
    changeAccount([](Account& account) {
        auto& heroes = account.part<Heroes>();
        while (heroes.hasRoomFor(1))
            heroes.add(1, 1);
    });
    enter();
    openInn(Boxes);
    draw("goldTenBtn");
    tap("freeCashBtn");
    leaveStage();
    tap("Hire");
    tap("heroBuyBtn");
    tap("heroBuyOKBtn");
    player->wait(1);
    EXPECT_EQ(EmptyHeroSlot(), -7);
    expectAgreement();
}

TEST_F(AtTheInn, TellsTheChances)
{
    openInn(Boxes);
    tap("Chances");
    show("chances");
    EXPECT_TRUE(player->sees("85% common"));
}

TEST_F(AtTheInn, GivesAHeroForAVideoAndForFullMileage)
{
    arrive(100);
    const State before = state();
    openInn(Boxes);
    tap("freeGoldBtn");
    leaveStage();
    tap("freeGoldBtn"); // the next one takes an hour
    leaveStage();
    EXPECT_EQ(state(), (State{before.gold, before.cash, 100, before.heroes + 1}));
    EXPECT_FALSE(HVGachaManager::Instance()->FreeGoldGacha());
    tap("mileageBtn");
    leaveStage();
    EXPECT_EQ(state(), (State{before.gold, before.cash, 0, before.heroes + 2}));

    setUtcNow(utcNow() + 1h);
    player->wait(1);
    tap("freeGoldBtn");
    leaveStage();
    const State after = state();
    EXPECT_EQ(after.heroes, before.heroes + 3);
    enter();
    EXPECT_EQ(state(), after);
}

TEST_F(AtTheInn, HiresOutWhoLooksForWork)
{
    openInn(Boxes);
    tap("Hire");
    const std::vector<s_InnSellHeroData> offered = HVGachaManager::Instance()->InnSellHeroList;
    ASSERT_EQ(offered.size(), 4u);
    const State before = state();
    tap("heroBuyBtn");
    EXPECT_TRUE(player->sees("You have Tansy"));
    tap("hero3");
    tap("heroBuyBtn");
    EXPECT_TRUE(player->sees("Yes, hire"));
    tap("hero2");
    const auto figure = engine::world().find("heroPosition")->child(size_t(0));
    const float facing = figure->angles().y;
    player->drag("heroTouchObj", engine::vec2(60, 0));
    EXPECT_NE(figure->angles().y, facing) << "seen from all sides";
    tap("heroBuyBtn");
    tap("heroBuyOKBtn");
    player->wait(1);
    EXPECT_EQ(state(), (State{before.gold - offered[1].gold, before.cash - offered[1].cash, 0, before.heroes + 1}));
    EXPECT_EQ(My<HeroList>().userHeroAllData.back().heroIndex, offered[1].heroIndex);
    EXPECT_TRUE(HVGachaManager::Instance()->InnSellHeroList[1].isSoldOut);

    tap("resetListAdBtn"); // a video calls others
    player->wait(1);
    EXPECT_FALSE(HVGachaManager::Instance()->InnSellHeroList[1].isSoldOut);
    tap("resetListBtn"); // the next one takes a while, but gems don't
    tap("okBtn");
    player->wait(1);
    EXPECT_LT(state().cash, before.cash);
    const State after = state();
    enter();
    EXPECT_EQ(state(), after);
}

// Nobody has asked for them while the player was too young.
TEST_F(AtTheInn, HiresOutToWhoHasJustComeOfAge)
{
    changeAccount([](Account& account) { account.level = GameDataManager::dgShotcoutBtnLevel - 1; });
    enter();
    openInn(Boxes);
    tap("Hire");
    EXPECT_TRUE(HVGachaManager::Instance()->InnSellHeroList.empty());
    closeAll();
    for (int looks = 0; looks < 5; ++looks) // away from the game, and back
    {
        player->wait(10);
        HVGachaManager::Instance()->StartResetInnHeroTimer();
    }
    ++UserDataManager::Instance()->UserLevel();
    openInn(Boxes);
    tap("Hire");
    player->wait(1);
    EXPECT_EQ(HVGachaManager::Instance()->InnSellHeroList.size(), 4u);
}

// Another server may name no time at which others come, or always the same.
TEST_F(AtTheInn, HiresOutToWhomNobodyElseIsAnnounced)
{
    const Json tansy{3, 1, 0, 500, 0, 0, {3}, 1, 20, 0};
    for (const std::string& time : {std::string("0"), toText(utcNow())})
    {
        SCOPED_TRACE(time);
        server.faults.end();
        enter();
        server.faults.play({.members = {{"data", {0, time, {tansy}, 0, 0, "0", 0, 0}}}}, "herobuylist");
        server.takeReceived();
        setUtcNow(utcNow() + 4h); // as announced before
        player->wait(5);
        EXPECT_LE(asked("herobuylist"), 3) << "nobody asks without end";
        const int64_t before = state().heroes;
        openInn(Boxes);
        tap("Hire");
        tap("heroBuyBtn");
        player->wait(70); // others may be asked for meanwhile
        tap("heroBuyOKBtn");
        player->wait(1);
        EXPECT_EQ(state().heroes, before + 1);
    }
}

// Its clock is a little behind.
TEST_F(AtTheInn, CallsOthersOnceTheServerKnowsOfThem)
{
    const auto inn = HVGachaManager::Instance();
    const Instant end = inn->InnHeroResetTime();
    server.faults.play({.members = {{"data", {0, toText(end), Json::array(), 0, 0, "0", 0, 0}}}}, "herobuylist", 1);
    setUtcNow(end);
    player->wait(10);
    EXPECT_EQ(inn->InnSellHeroList.size(), 4u);
    EXPECT_GT(inn->InnHeroResetTime(), end);
}

TEST_F(AtTheInn, DrawsNobodyForWhoLeavesAsTheVideoEnds)
{
    openInn(Boxes);
    TestVideos& videos = bringVideos(*player);
    videos.atOnce = false;
    tap("freeGoldBtn");
    videos.end(true);
    player->pressBack();
    player->wait(10);
    EXPECT_FALSE(IsOpen(e_UiPanel_HeroHotelRewardEff));
    EXPECT_TRUE(HVGachaManager::Instance()->FreeGoldGacha());
}

TEST_F(AtTheInn, TakesNoMoreForOthersThanItSaid)
{
    changeAccount([](Account& account) {
        Inn& inn = account.part<Inn>();
        inn.day = toText(utcNow() + 24h);
        inn.videos = 3; // no more today
    });
    enter();
    openInn(Boxes);
    tap("Hire");
    const auto wait = [this](Duration time) {
        setUtcNow(utcNow() + time);
        player->wait(2);
    };
    for (const bool isLineSlow : {false, true})
    {
        SCOPED_TRACE(isLineSlow);
        const State before = state();
        wait(HVGachaManager::Instance()->RemainInnHeroResetTime() - Duration(1min));
        tap("resetListBtn");
        if (isLineSlow)
            server.faults.play(silence, "herobuylist");
        wait(2min); // others come by themselves
        tap("okBtn");
        server.faults.end();
        player->wait(2);
        EXPECT_EQ(state(), before);
        expectAgreement();
        EXPECT_GT(HVGachaManager::Instance()->RemainInnHeroResetTime(), Duration(3h));
    }
}

TEST_F(AtTheInn, ForgetsWhoWasOfferedToSomebodyElse)
{
    ASSERT_FALSE(HVGachaManager::Instance()->InnSellHeroList.empty());
    EndSession();
    EXPECT_TRUE(HVGachaManager::Instance()->InnSellHeroList.empty());
    EXPECT_FALSE(HVGachaManager::Instance()->HasFreeDraw());
}

class InnOnABadDay : public OnABadDay<AtTheInn>
{
protected:
    void ask()
    {
        if (day.mode == "herobuyone")
        {
            tap("Hire");
            tap("heroBuyBtn");
            player->tap("heroBuyOKBtn");
        }
        else
        {
            tap("cashOneBtn/btn");
            player->tap("cashOneBtn/okBtn");
        }
    }
};

TEST_P(InnOnABadDay, BringsAHeroToWhomItTakesMoneyFrom)
{
    constexpr int hireSomebody = 201;
    takeOn(hireSomebody);
    arrive();
    const Purse before = purse(), paid = before + (day.mode == "herobuyone" ? Purse{.gold = -500} : Purse{.cash = -20});
    const int64_t heroes = state().heroes;
    openInn(Boxes);
    spoil([this] { ask(); });
    enter();
    expectAllOrNothing(before, paid);
    const bool isPaid = purse() == paid;
    EXPECT_EQ(state().heroes, heroes + isPaid);
    EXPECT_EQ(doneFor(hireSomebody), isPaid);
    if (day.ending == BadDay::Late)
        EXPECT_TRUE(isPaid);
}

INSTANTIATE_TEST_SUITE_P(Asking, InnOnABadDay, badDaysOf("buygacha", "herobuyone"));

class InnAtTheLastSecond : public AtTheMoment<AtTheInn>
{
protected:
    // Nobody pays without getting what it is for.
    void expectOneFor(const Purse& price, const std::function<void()>& pressLast, Instant end)
    {
        const auto prizes = [] { return state().heroes + BuildingInvenCount(); };
        const Purse before = purse();
        const int64_t had = prizes();
        press(end, pressLast);
        enter();
        expectAllOrNothing(before, before + price);
        const bool isPaid = price == Purse() || purse() != before;
        EXPECT_EQ(prizes(), had + isPaid);
    }
};

TEST_P(InnAtTheLastSecond, AnEventIsDrawnFromOrOver)
{
    openInn(Boxes);
    const s_EventGachaData event = HVGachaManager::Instance()->GetActiveEventGachaList().at(0);
    tap(event.eventName);
    tap("eventGachaOnceBtn/btn");
    expectOneFor(
        {.cash = -30}, [this] { player->tap("eventGachaOnceBtn/okBtn"); }, event.endTime);
}

TEST_P(InnAtTheLastSecond, WhoLooksForWorkIsHiredOrHasLeft)
{
    openInn(Boxes);
    tap("Hire");
    tap("heroBuyBtn");
    expectOneFor(
        {.gold = -500}, [this] { player->tap("heroBuyOKBtn"); }, HVGachaManager::Instance()->InnHeroResetTime());
}

TEST_P(InnAtTheLastSecond, TheDrawOfADayIsTakenAndThatOfTheNextIsThere)
{
    openInn(Boxes);
    const Instant midnight = HVGachaManager::Instance()->UserGachaData().resetWaitTime;
    expectOneFor(
        {}, [this] { player->tap("freeCashBtn"); }, midnight);
    setUtcNow(midnight + 10s);
    enter();
    openInn(Boxes);
    const int64_t heroes = state().heroes;
    tap("freeCashBtn");
    leaveStage();
    EXPECT_EQ(state().heroes, heroes + 1);
    expectAgreement();
}

INSTANTIATE_TEST_SUITE_P(Seconds, InnAtTheLastSecond, lastSeconds);

} // namespace
