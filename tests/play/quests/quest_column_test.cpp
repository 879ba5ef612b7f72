// Quests as the player meets them: offered in a balloon, counted, rewarded, and followed by the next one.

#include "data/game_data_manager.h"
#include "engine/animation/animator.h"
#include "engine/camera.h"
#include "quests/levels/level_tables.h"
#include "quests/levels/level_up_manager.h"
#include "quests/main_quest.h"
#include "quests/quest_balloon.h"
#include "quests/quest_manager.h"
#include "server/quests/quests.h"
#include "tests/play/bad_day.h"
#include "ui/localization_manager.h"

namespace
{

using namespace quillhaven;

class QuestPlay : public InTown
{
protected:
    QuestPlay() { offer(first().quest_index); }

    // The first quest of the game. What it is about is the story's business.
    static const s_QuestData& first()
    {
        for (const s_QuestData& quest : questAllData.rows())
            if (quest.line == 1 && quest.step == 1)
                return quest;
        return questAllData.none();
    }
    static const s_QuestData& second() { return questAllData.find(first().jump_to_quest); }

    void offer(int quest, int missingExp = 0) // to the next level
    {
        server.change(UserDataManager::Instance()->UserGuid(), [=](Account& account) {
            account.level = std::max<int64_t>(questAllData.find(quest).level, account.level);
            if (missingExp > 0)
                account.exp = LevelUpManager::Instance()->getMaxExp(int(account.level)) - missingExp;
            auto& quests = account.part<Quests>();
            quests = {.hasBegun = true};
            quests.offer(quest);
        });
        enter();
    }

    static Ref<MainQuest> hud() { return QuestManager::Instance()->MainQuest(); }
    static bool isBalloonOpen() { return hud()->IsBalloonShown(); }
    void awaitBalloon()
    {
        player->waitUntil(isBalloonOpen, 10, "the balloon");
        player->wait(0.3);
    }
    bool offers(const s_QuestData& quest) const { return isBalloonOpen() && player->sees(quest.title); }

    void begin()
    {
        awaitBalloon();
        tap("questLink");
        player->wait(0.5);
    }
    static void report(const s_QuestData& quest, int amount)
    {
        QuestManager::Instance()->QuestStateChange(eMissionKind(quest.quest1_kind), quest.quest1_value, amount, false,
                                                   false);
    }
    void finish(const s_QuestData& quest)
    {
        report(quest, quest.quest1_amount);
        player->waitToSee(Text(takeIt));
    }

    static constexpr int showMe = 468, takeIt = 467;
};

TEST_F(QuestPlay, LeadsFromOneToTheNext)
{
    awaitBalloon();
    EXPECT_TRUE(offers(first()));
    const auto figures = world().first<QuestBalloon>()->object().getBelow<Animator>();
    ASSERT_FALSE(figures.empty());
    EXPECT_EQ(figures.front()->current(), first().get_ani) << "its giver waves";
    const Ref<Object> slot = hud()->object().child(size_t(0));
    EXPECT_FALSE(slot->active());
    player->tap("questLink");
    EXPECT_FALSE(isBalloonOpen());
    player->wait(1);
    EXPECT_TRUE(slot->active()) << "it has flown there";

    report(first(), 1);
    player->wait(0.1);
    EXPECT_TRUE(player->sees("1/" + std::to_string(first().quest1_amount)));
    tap("Line1");
    EXPECT_TRUE(offers(first()));
    tap(Text(showMe));
    EXPECT_FALSE(isBalloonOpen());
    closeAll();

    const int64_t before = gold();
    finish(first());
    tap(Text(takeIt));
    player->waitUntil([&] { return offers(second()); }, 10, "the next quest");
    EXPECT_EQ(gold(), before + first().reward_amount);
    enter();
    player->waitUntil([&] { return offers(second()); }, 10, "the next quest");
    EXPECT_EQ(gold(), before + first().reward_amount);
}

TEST_F(QuestPlay, ATouchBesideItsBalloonMeansYes)
{
    constexpr vec2 beside{1000, 400};
    const auto state = [] { return QuestManager::Instance()->questUseDataList.at(1).questMarkState; };
    awaitBalloon();
    sweep(*player, {beside});
    player->wait(1.5);
    EXPECT_EQ(state(), e_QuestState::Quest_Ing);
    EXPECT_FALSE(isBalloonOpen());
    tap("Line1");
    sweep(*player, {beside}); // now it only puts the balloon away
    player->wait(0.5);
    EXPECT_EQ(state(), e_QuestState::Quest_Ing);
    EXPECT_FALSE(isBalloonOpen());

    const int64_t before = gold();
    finish(first());
    sweep(*player, {beside});
    player->waitUntil([&] { return offers(second()); }, 10, "the next quest");
    EXPECT_EQ(gold(), before + first().reward_amount);
}

// Its star flies there.
TEST_F(QuestPlay, AnOfferKeepsItsPlaceInTheColumn)
{
    static constexpr int aboutSawmill = 101;
    server.change(UserDataManager::Instance()->UserGuid(), [](Account& account) {
        account.part<Quests>().known = {{first().quest_index, {Quests::Offered}}, {aboutSawmill, {Quests::UnderWay}}};
    });
    enter();
    const auto places = [] {
        return std::pair(hud()->object().child(size_t(0))->position().y,
                         hud()->object().child(size_t(1))->position().y);
    };
    awaitBalloon();
    const auto before = places();
    EXPECT_GT(before.first, before.second);
    begin();
    player->wait(1);
    EXPECT_EQ(places(), before);
}

using QuestPlayOnABadDay = OnABadDay<QuestPlay>;

TEST_P(QuestPlayOnABadDay, PaysOnce)
{
    offer(first().quest_index);
    begin();
    finish(first());
    const int64_t before = gold();
    spoil([this] {
        player->tap("questLink");
        hud()->QuestLinkBtnClick(); // twice
        player->wait(0.1);
    });
    enter();
    awaitBalloon();
    if (offers(first())) // it was not paid
    {
        player->waitToSee(Text(takeIt));
        tap(Text(takeIt));
    }
    player->waitUntil([&] { return offers(second()); }, 10, "the next quest");
    EXPECT_EQ(gold(), before + first().reward_amount);
}

INSTANTIATE_TEST_SUITE_P(Asking, QuestPlayOnABadDay, badDaysOf("questreward"));

TEST_F(QuestPlay, OneWhoseLineIsTakenWaitsItsTurn)
{
    const s_QuestData& other = second();
    begin();
    QuestManager::Instance()->QuestListAdd(other.quest_index);
    EXPECT_TRUE(player->sees("0/" + std::to_string(first().quest1_amount)));
    const int next = std::exchange(questAllData.change(first().quest_index)->jump_to_quest, 0);
    finish(first());
    tap(Text(takeIt));
    player->waitUntil([&] { return offers(other); }, 10, "the one that has waited");
    questAllData.change(first().quest_index)->jump_to_quest = next;
}

TEST_F(QuestPlay, CanBeDoneAtOnceForCash)
{
    const auto& rows = questAllData.rows();
    const s_QuestData quest = *std::ranges::find_if(rows, [](const s_QuestData& row) { return row.cash_comp > 0; });
    offer(quest.quest_index);
    begin();
    const auto cash = [] { return UserDataManager::Instance()->GetCash(); };
    const int64_t before = cash();
    tap("Line1");
    tap("quickBtn");
    tap("cancelBtn");
    EXPECT_EQ(cash(), before);
    tap("quickBtn");
    tap("okBtn");
    player->waitToSee(Text(takeIt));
    EXPECT_EQ(cash(), before - quest.quest1_cash);
    enter();
    player->waitToSee(Text(takeIt));
    EXPECT_EQ(cash(), before - quest.quest1_cash);
}

TEST_F(QuestPlay, ANewLevelIsCelebratedBeforeTheNextOne)
{
    const s_QuestData quest = *std::ranges::find_if(questAllData.rows(), [](const s_QuestData& row) {
        return row.reward_kind == e_RewardType::Exp && questAllData.find(row.jump_to_quest).level <= row.level + 1;
    });
    offer(quest.quest_index, 1);
    LevelUp_Data& level = *_LevelUp_Data_DB.change(quest.level + 1);
    level.conv = level.tutorial = 0; // or somebody would come first
    begin();
    finish(quest);
    tap(Text(takeIt));
    player->waitToSee("Level up!");
    EXPECT_FALSE(isBalloonOpen());
    player->waitToSee("Hooray!");
    player->tap("Hooray!");
    player->waitUntil([&] { return offers(questAllData.find(quest.jump_to_quest)); }, 10, "the next quest");
    EXPECT_FALSE(player->sees("Level up!"));
}

// From level 8 to the last, each begins quests, and "Show me" leads to where they can be done.
TEST_F(QuestPlay, GoOnToTheLastLevel)
{
    constexpr int firstHour = 8;
    for (int level = firstHour; level <= GameDataManager::Instance()->user_max_level; ++level)
    {
        std::map<int, s_QuestData> first; // by line
        for (const s_QuestData& quest : questAllData)
            if (quest.level == level && quest.start_conv == 0)
                first.try_emplace(quest.line, quest);
        changeAccount([&](Account& account) {
            account.level = level;
            auto& known = account.part<Quests>();
            known = {.hasBegun = true};
            for (const auto& [line, quest] : first)
                known.offer(quest.quest_index);
        });
        enter();
        for (const auto& [line, quest] : first)
        {
            SCOPED_TRACE(quest.title);
            begin();
        }
        for (const auto& [line, quest] : first)
        {
            SCOPED_TRACE(quest.title);
            const vec2 before = mainCamera()->worldToScreen(vec3(0));
            tap("Line" + std::to_string(quest.line));
            EXPECT_TRUE(offers(quest));
            tap(Text(showMe));
            player->wait(1);
            EXPECT_TRUE(UiManager::Instance()->ActivePanelCount() > 0 ||
                        mainCamera()->worldToScreen(vec3(0)) != before);
            closeAll();
        }
        EXPECT_EQ(takeReports(), std::vector<std::string>());
    }
}

} // namespace
