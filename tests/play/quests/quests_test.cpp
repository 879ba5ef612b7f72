// What the player does for a quest counts, and its reward comes once: whatever the server says and whenever the game
// ends.
#include "core/game_time_manager.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "production/storehouse/inventory.h"
#include "quests/mission_link.h"
#include "quests/quest_manager.h"
#include "quests/quest_steps.h"
#include "server/quests/quests.h"
#include "tests/play/bad_day.h"
#include "tests/play/quests/claim_reward.h"
#include "town/editing/ui_touch_state.h"
#include "tutorial/ui_panel_view_conv.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;
using enum eMissionKind;

class PlayedQuests : public InTown
{
protected:
    static constexpr int wheatQuest = 1, needed = 4, reward = 50;

    void beginQuest()
    {
        server.change(UserDataManager::Instance()->UserGuid(), [](Account& player) {
            player.part<Quests>() = {.hasBegun = true, .known = {{wheatQuest, {Quests::UnderWay, 1}}}};
        });
        enter();
    }

    const s_QuestData* quest() const
    {
        for (const auto& [line, quest] : QuestManager::Instance()->questUseDataList)
            if (quest.quest_index == wheatQuest)
                return &quest;
        return nullptr;
    }

    void harvest(int count)
    {
        QuestManager::Instance()->QuestStateChange(HARVESTING_SPECIAL_COUNT, 1, count, false, false);
        player->wait(0.5);
    }

    void claim()
    {
        QuestManager::Instance()->start(claimReward(wheatQuest));
        player->wait(0.5);
    }
};

using QuestsOnABadDay = OnABadDay<PlayedQuests>;

TEST_P(QuestsOnABadDay, LoseAndDoubleNothing)
{
    const bool isClaimed = day.mode == "questreward";
    beginQuest();
    const int64_t before = gold();
    harvest(1);
    if (isClaimed)
        harvest(2);
    spoil([&] { isClaimed ? claim() : harvest(2); });
    enter();

    if (!isClaimed)
        ASSERT_TRUE(quest());
    if (quest())
    {
        EXPECT_EQ(quest()->quest_complete_amount, needed);
        claim();
    }
    EXPECT_EQ(gold(), before + reward);
    enter();
    EXPECT_FALSE(quest());
    EXPECT_EQ(gold(), before + reward);
}

INSTANTIATE_TEST_SUITE_P(Asking, QuestsOnABadDay, badDaysOf("questupdate", "questreward"));

TEST_F(PlayedQuests, CountNothingThatWasMadeBeforeTheyCame)
{
    constexpr int milk = 102, aboutMilk = 3;
    InsertMaterialInven(milk, 1, false);
    for (const int index : {aboutMilk, wheatQuest})
    {
        s_QuestData asked = questAllData.find(index);
        RecountQuest(asked);
        EXPECT_EQ(asked.quest_complete_amount, 0) << index;
    }
}

TEST_F(PlayedQuests, CountWhatWasOpenedAndBuiltBeforeTheyCame)
{
    constexpr int openAnArea = 102, openAnother = 902, buildAHouse = 2, houses = 6, raiseASawmill = 820, sawmill = 8;
    changeAccount([](Account& account) {
        account.clearAreas.insert(3);
        account.town.units[9001] = {.guid = 9001, .kind = cottage, .x = 24, .z = 40};
        account.town.units[9002] = {.guid = 9002, .kind = sawmill, .level = 3, .x = 13, .z = 45};
        account.town.units[9003] = {.guid = 9003, .kind = sawmill, .x = 23, .z = 33};
    });
    enter();
    for (const auto& [number, done] :
         {std::pair(openAnArea, 1), {openAnother, 0}, {buildAHouse, houses + 1}, {raiseASawmill, 3}})
    {
        s_QuestData quest = questAllData.find(number);
        BeginQuest(quest);
        EXPECT_EQ(quest.quest_complete_amount, done) << number;
    }
}

TEST_F(PlayedQuests, LoseNothingWhenAnotherBuildingOfTheKindIsOpened)
{
    static constexpr int raiseASawmill = 820, sawmill = 8;
    changeAccount([](Account& account) {
        for (auto& [guid, unit] : account.town.units)
            if (unit.kind == sawmill)
                unit.level = 2;
        const std::string aMomentAgo = toText(utcNow() - std::chrono::seconds(1));
        account.town.units[9000] = {.guid = 9000, .kind = sawmill, .x = 23, .z = 33, .built = aMomentAgo};
        account.part<Quests>() = {.hasBegun = true, .known = {{raiseASawmill, {Quests::UnderWay, 2}}}};
    });
    enter();
    const FieldUnitPtr second = town()->FieldUnitByGuid("9000");
    player->waitUntil([&] { return second->pro_state == BUILDING_STATE_COMPLET_TOUCH; }, 10, "the finished site");
    lookAt({23, 33});
    player->wait(0.2);
    sweep(*player, {mainCamera()->worldToScreen(second->cur_StagePrefab->worldPosition() + vec3(0, 0.3f, 0))});
    player->wait(1);
    ASSERT_EQ(second->pro_state, PRODUCT_STATE_NONE);
    EXPECT_EQ(doneFor(raiseASawmill), 2);
}

TEST_F(PlayedQuests, AreRewardedByTheirPlayerAlsoWhenTheTownHasWhatTheyWant)
{
    static constexpr int aboutHouses = 2;
    changeAccount([](Account& account) {
        account.level = 2;
        account.town.units[9001] = {.guid = 9001, .kind = cottage, .x = 24, .z = 40};
        account.part<Quests>() = {.hasBegun = true, .known = {{aboutHouses, {Quests::Offered}}}};
    });
    enter();
    const std::string title = questAllData.find(aboutHouses).title;
    player->waitToSee(title);
    tap("OK");
    player->waitToSee("Collect");
    EXPECT_TRUE(player->sees(title));
    player->wait(3);
    EXPECT_GE(doneFor(aboutHouses), 0) << "nobody takes it for them";
    tap("Collect");
    player->wait(3);
    EXPECT_EQ(doneFor(aboutHouses), -1);
}

TEST_F(PlayedQuests, EndLongStoriesWithAScene)
{
    const std::pair<int, std::vector<const char*>> cases[] = {
        {417, {"Everybody sits", "Nineteen courses", "Your seat"}},
        {516, {"I have read it", "Somebody comes", "There is only a pen"}},
        {607, {"what they whisper about", "And about you", "The duck"}},
    };
    for (const auto& [last, words] : cases)
    {
        SCOPED_TRACE(last);
        changeAccount([](Account& account) {
            account.level = 24;
            account.part<Quests>() = {.hasBegun = true};
        });
        takeOn(last);
        const s_QuestData& asked = questAllData.find(last);
        QuestManager::Instance()->QuestStateChange(eMissionKind(asked.quest1_kind), asked.quest1_value,
                                                   asked.quest1_amount, false, false);
        player->waitToSee("Collect", 20);
        tap("Collect");
        for (const char* said : words)
        {
            player->waitToSee(said, 20);
            player->wait(3);
            show(said);
            const auto scene = FindOpenScreen<UIPanelViewConvScript>();
            EXPECT_TRUE(scene && scene->object().child("modelPosition")->childCount() == 1);
            tap("UIPanelConv/touchArea");
        }
        player->wait(1);
        EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(PlayedQuests, AreToldAgainWhenTheServerIsBack)
{
    beginQuest();
    server.goAway();
    harvest(2);
    player->waitToSee("OK", 30);
    harvest(1); // behind the popup; its goods never came
    server.comeBack();
    player->tap("OK");
    playOn();
    ASSERT_TRUE(quest());
    EXPECT_EQ(quest()->quest_complete_amount, 3);
    enter();
    EXPECT_EQ(quest()->quest_complete_amount, 3);
}

TEST_F(PlayedQuests, MissionsOfTheDayCallFromTheHud)
{
    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    const auto calls = [&] { return hud->todayMission->child("Animated/RedDot")->activeSelf(); };
    const auto ask = [&](bool isShown) {
        DBSend_DayMission(isShown);
        player->wait(0.5);
    };
    const auto lookAtBoard = [&] { ask(true); };
    EXPECT_FALSE(hud->todayMission->active());
    for (int start = 0; start < 2; ++start)
    {
        ask(false);
        EXPECT_TRUE(calls()) << "nobody has seen the new one";
    }
    lookAtBoard();
    EXPECT_FALSE(calls());

    const auto quests = QuestManager::Instance();
    const s_TodayMission mission = quests->todayMissionData.mission_list[0];
    quests->QuestStateChange(eMissionKind(mission.mission_kind), mission.mission_value, mission.mission_amount, false,
                             false);
    player->wait(0.1);
    EXPECT_TRUE(calls());
    DBSend_DayMissionOneReward(0, 1);
    player->wait(0.5);
    lookAtBoard();
    EXPECT_EQ(quests->todayMissionData.mission_list[0].mission_reward_state, 1);
    EXPECT_FALSE(calls());
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

// The mill stands right before the sawmill, and its flour is ready.
TEST_F(PlayedQuests, TheHandThatShowsTheWayPointsBesideBalloons)
{
    constexpr int mill = 12, flour = 201;
    changeAccount([](Account& account) {
        for (auto& [guid, unit] : account.town.units)
            if (unit.kind == mill)
            {
                unit.x = 19;
                unit.z = 41;
                unit.products[1] = {flour, toText(utcNow()), 0, 1, 4};
            }
    });
    enter();
    closeGreetings();
    QuestManager::Instance()->MissionLink(int(eMissionLink::MTRL_INDEX), 0, wood);
    player->wait(2);
    const auto hand = UiManager::Instance()->GetUiRoot2D()->child("TutorialClickFinger");
    ASSERT_TRUE(hand);
    const auto touched = touchEvents().topmostAt(pixelOf(*hand));
    EXPECT_FALSE(touched && FloatsOverTown(*touched)) << touched->name;
}

TEST_F(PlayedQuests, AMissionAgainstTheClockShowsHowMuchTimeIsLeft)
{
    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    const auto quests = QuestManager::Instance();
    const auto shown = [&]() -> std::string {
        for (const auto& part : {hud->gTimeAttackStartObj, hud->gTimeAttackObj, hud->gTimeAttackEndObj})
            if (part->active())
                return part->name;
        return "";
    };
    const auto pass = [&](std::chrono::seconds time) {
        setUtcNow(utcNow() + time);
        player->wait(0.1);
    };
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    quests->_timeAttackSeasonData = {
        ._index = 1, ._endTime = now + 1000s, ._personalTime = now + 600s, ._delayTime = now + 700s};
    quests->_timeAttackMissionData = {._missionInfo = {int(FOG_UNLOCK), 0, 3}, ._missionTime = 600};
    quests->StartTimeAttackTimeCheck();
    pass(300s);
    EXPECT_EQ(shown(), "gTimeAttackObj");
    EXPECT_NEAR(hud->gTimeAttackYellow->fillAmount, 0.5, 0.01);
    EXPECT_FALSE(hud->gTimeAttackEndMessageObj->active());
    pass(270s);
    EXPECT_TRUE(hud->gTimeAttackEndMessageObj->active());
    tap("gTimeAttackObj");
    EXPECT_TRUE(world().find("gTimeAttackBubbleObj"));
    pass(40s);
    EXPECT_EQ(shown(), "") << "the player rests";
    EXPECT_FALSE(world().find("gTimeAttackBubbleObj"));
    pass(100s);
    EXPECT_EQ(shown(), "gTimeAttackStartObj");
    pass(300s);
    EXPECT_FALSE(hud->gTimeAttackGroupObj->active());
}

} // namespace
