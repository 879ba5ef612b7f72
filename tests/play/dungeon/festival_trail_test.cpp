// A festival has a trail of its own, which ends with it.
#include "dungeon/dungeon_manager.h"
#include "dungeon/stage/hv_field_combat_script.h"
#include "dungeon/stamina.h"
#include "events/places/hv_event_objects_manager.h"
#include "heroes/user_heroes.h"
#include "server/heroes/expeditions.h"
#include "server/heroes/heroes.h"
#include "tests/play/event_days.h"
#include "tests/play/last_second.h"

namespace
{

using namespace quillhaven;

class FestivalTrail : public EventDays
{
protected:
    using enum e_StagePlay;

    static constexpr int level = 12, entrance = 230, board = 5, petal = 954;
    static constexpr auto way = 90min;

    FestivalTrail()
        : EventDays(
              [](Account& account) {
                  account.level = level;
                  account.part<Heroes>().owned = {{1, {.kind = 1, .points = 30}}}; // half of what is needed
                  enlargeStorehouse(account);
              },
              startOf(EventType::Season, 1) + 1min)
    {
        closeGreetings();
        player->waitUntil([] { return trail() && trail()->stageNowPlayType == Ready; }, 20, "the trail");
        lookAt(cellUnder(trail()->object().child("Holder")->worldPosition()));
        player->wait(0.5);
    }

    static Ref<HVFieldCombatScript> trail()
    {
        const auto place = HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(entrance);
        return place ? place->get<HVFieldCombatScript>() : nullptr;
    }

    void moveTo(Instant time)
    {
        setUtcNow(time);
        player->wait(1);
    }

    void touchTrail()
    {
        trail()->OnClickFieldCombatZone();
        player->wait(1);
    }

    void choose()
    {
        touchTrail();
        tap("Choose for me");
        player->wait(2);
    }

    void send()
    {
        choose();
        tap("intoBtn");
        player->waitUntil([] { return trail()->stageNowPlayType == Playing; }, 30, "their way");
        player->wait(1);
    }

    const Instant end = eventAt(tables, utcNow()).end;
};

TEST_F(FestivalTrail, IsNoLongerOfferedWhenNobodyWouldBeBackInTime)
{
    EXPECT_EQ(DungeonManager::Instance()->NoticeOf(board), e_DgNotice::Enter);
    moveTo(end - way + 1min);
    show("trail_closed");
    EXPECT_TRUE(player->sees("See you next season!"));
    EXPECT_EQ(DungeonManager::Instance()->NoticeOf(board), e_DgNotice::None);
    touchTrail();
    EXPECT_TRUE(player->sees("The trail opens again next season"));
    tap("OK");
    EXPECT_FALSE(IsOpen(e_UiPanel_DungeonStart));
}

TEST_F(FestivalTrail, SendsAfterThePlayerWhatTheyLeaveThere)
{
    send();
    moveTo(end - 1min);
    ASSERT_EQ(trail()->stageNowPlayType, Succeeded);
    const Purse before = purse();
    Json letters = posted();
    for (const Json& good :
         Json{{e_RewardType::Exp, 0, 30}, {e_RewardType::Mater, petal, 4}, {e_RewardType::Mater, petal, 4}})
        letters.push_back(good);
    moveTo(end + 10s);
    player->wait(10);
    EXPECT_FALSE(trail());
    EXPECT_EQ(GetDungeonUseHero(1), HERO_IDLE);
    EXPECT_EQ(purse(), before);
    enter();
    EXPECT_EQ(posted(), letters);
}

using TrailAtTheLastMoment = AtTheMoment<FestivalTrail>;

TEST_P(TrailAtTheLastMoment, TakesThePartyAndItsStaminaOrNeither)
{
    constexpr int cost = 2;
    choose();
    press(end - way, [&] { tap("intoBtn"); });
    player->wait(10);
    const bool isAway = GetDungeonUseHero(1) == HERO_ON_EXPEDITION;
    if (GetParam().game != 0s)
        EXPECT_EQ(isAway, GetParam().game < 0s);
    EXPECT_EQ(My<StaminaGauge>().userNowHealthGage, Stamina::most(level) - isAway * cost);
    server.change(me, [=](Account& account) {
        EXPECT_EQ(account.part<Expeditions>().isOnExpedition(1), isAway);
        EXPECT_EQ(account.part<Stamina>().points, Stamina::most(level) - isAway * cost);
    });
}

// Whose clock is far behind is told that it is over, and has everything back.
TEST_F(FestivalTrail, SendsNobodyTooLate)
{
    choose();
    setUtcNow(end - way + 1min);
    GameTimeManager::Instance()->on_physics(); // takes the jump
    GameTimeManager::Instance()->g_ServerTime -= 2min;
    tap("intoBtn");
    player->wait(5);
    EXPECT_TRUE(player->sees("just ended"));
    EXPECT_EQ(GetDungeonUseHero(1), HERO_IDLE);
    EXPECT_EQ(My<StaminaGauge>().userNowHealthGage, Stamina::most(level));
    tap("OK");
    closeAll();
    EXPECT_EQ(trail()->stageNowPlayType, Ready);
}

// Whose device has slept over the end touches a chest that has gone by post.
TEST_F(FestivalTrail, KeepsNoQuestWaitingForAChestThatHasGone)
{
    send();
    moveTo(end - 1min);
    setUtcNow(end + 1min);
    GameTimeManager::Instance()->on_physics();
    GameTimeManager::Instance()->g_ServerTime -= 2min;
    touchTrail();
    player->wait(3);
    EXPECT_FALSE(DungeonManager::Instance()->IsStart_FieldReward);
}

INSTANTIATE_TEST_SUITE_P(Seconds, TrailAtTheLastMoment, lastSeconds);

using TrailAtItsEnd = AtTheMoment<FestivalTrail>;

TEST_P(TrailAtItsEnd, GivesItsChestOrSendsIt)
{
    send();
    moveTo(end - 1min);
    const Purse before = purse();
    const Json letters = posted();
    press(end, [&] { touchTrail(); });
    player->wait(5);
    EXPECT_GT(purse().exp, before.exp);
    EXPECT_EQ(purse().materials[petal], 8);
    EXPECT_EQ(posted(), letters);
}

INSTANTIATE_TEST_SUITE_P(Seconds, TrailAtItsEnd, lastSeconds);

} // namespace
