// People talk to the player, who listens, answers and is given things.
#include "data/game_data_manager.h"
#include "engine/ui/typewriter.h"
#include "heroes/user_heroes.h"
#include "production/storehouse/material_stock.h"
#include "tests/play/bad_day.h"
#include "tutorial/field_conv_manager.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

constexpr int first = 10001; // of the lines that a test writes

// Nobody says anything but "Hello" unless the changes say more.
Json line(int number, const std::map<int, Json>& changes)
{
    Json cells = Json::parse(R"([0, 0, 0, 0, 3, "Tansy", "", 1, "0", 0, "Hello", "0", 0, 0, "0", 0, "", 0, "", 0,
                                 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 0, ""])");
    cells[0] = number;
    for (const auto& [column, cell] : changes)
        cells[size_t(column)] = cell;
    return cells;
}
enum Column
{
    AniOnly = 2,
    Kind,
    Name = 5,
    Contents = 10,
    Picture,
    Side,
    Choice1 = 16,
    Choice1Jump,
    Choice2,
    Choice2Jump,
    RewardKind,
    RewardValue,
    RewardAmount,
    Trigger,
    TriggerKind,
    TriggerValue,
    Jump,
    Time,
    PictureOnly,
    Skip = 32,
};

class Conversation : public InTown
{
protected:
    void write(const std::vector<Json>& lines)
    {
        server.welcomeDevelopers(true); // its tables don't have them
        GameDataManager::Instance()->convAreaList = {{10000, 10099}};
        ASSERT_TRUE(FieldConvManager::Instance()->FileWith(first)->loadText(Json(lines).dump()));
    }

    Ref<UIConv> talk(int number = first)
    {
        const auto screen = OpenScreen<UIConv>();
        screen->StartOpenConv(number, CONV_NIGHT_ACTION_NONE);
        screen->UIConvEndCallBack = [this](int) { ++ended; };
        player->wait(0.1);
        return screen;
    }
    bool isOpen() const { return bool(FindOpenScreen<UIConv>()); }
    bool isSaid(const std::string& words) const { return isOpen() && player->sees(words); }
    void touch()
    {
        player->tap("UIPanelConv/touchArea");
        player->wait(0.1);
    }
    void hear() // to the end, and on
    {
        player->waitUntil([] { return !world().find("talkText")->get<Typewriter>()->writes(); }, 10, "the end");
        touch();
    }

    int ended = 0;
};

TEST_F(Conversation, LeadsFromLineToLine)
{
    write({line(first, {{Contents, "A long story about a goat"}, {Jump, first + 1}}),
           line(first + 1, {{Contents, "That was the goat"}})});
    talk();
    const auto words = world().find("talkText")->get<Typewriter>();
    EXPECT_TRUE(words->writes());
    touch();
    EXPECT_FALSE(words->writes()) << "the first tap shows it whole";
    EXPECT_TRUE(isSaid("A long story about a goat"));
    touch();
    EXPECT_TRUE(isSaid("That was the goat"));
    hear();
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(Conversation, EndsForWhoStartedItEvenWithoutALine)
{
    write({line(first, {})});
    const auto screen = OpenScreen<UIConv>();
    screen->StartOpenConv(first + 50, CONV_NIGHT_ACTION_NONE);
    screen->UIConvEndCallBack = [&](int value) { ended = value; };
    screen->returnValue = 7;
    player->wait(0.1);
    EXPECT_EQ(ended, 7);
    EXPECT_FALSE(isOpen());
}

TEST_F(Conversation, AQuestionWaitsForItsAnswer)
{
    const std::map<int, Json> question = {{Kind, 2},         {Contents, "Tea or milk?"}, {Choice1, "Tea"},
                                          {Choice2, "Milk"}, {Choice1Jump, first + 1},   {Choice2Jump, first + 2}};
    auto wordless = question, pictured = question;
    wordless.insert_or_assign(Contents, "0");
    wordless.insert_or_assign(Jump, first + 2);
    pictured.insert_or_assign(PictureOnly, 1);
    pictured.insert_or_assign(Jump, first + 2);
    write({line(first, question), line(first + 1, {{Contents, "It is hot"}}),
           line(first + 2, {{Contents, "It is warm"}}), line(first + 3, wordless), line(first + 4, pictured)});
    const struct
    {
        int from;
        const char *answer, *reply;
    } cases[] = {{first, "Choice1Btn", "It is hot"},
                 {first, "Choice2Btn", "It is warm"},
                 {first + 3, nullptr, "It is warm"}, // without words or behind a picture there is nothing to answer
                 {first + 4, nullptr, "It is warm"}};
    for (const auto& [from, answer, reply] : cases)
    {
        SCOPED_TRACE(from);
        talk(from);
        EXPECT_EQ(player->sees("Tea or milk?") && player->sees("Milk"), bool(answer)) << "all of it at once";
        touch();
        if (answer)
        {
            ASSERT_TRUE(isSaid("Tea or milk?"));
            tap(answer);
        }
        EXPECT_TRUE(isSaid(reply));
        hear();
    }
}

TEST_F(Conversation, TimedLinesGoOnByThemselves)
{
    write({line(first, {{AniOnly, 1}, {Time, 2}, {Jump, first + 1}}),
           line(first + 1, {{Contents, "One"}, {Jump, first + 2}}), line(first + 2, {{Contents, "Two"}}),
           line(first + 3, {{AniOnly, 1}, {Time, 1}, {RewardKind, 1}, {RewardAmount, 5}, {Jump, first + 2}})});
    talk();
    player->wait(1.8);
    EXPECT_FALSE(player->sees("One"));
    player->wait(0.3);
    EXPECT_TRUE(isSaid("One"));

    talk();
    touch();
    EXPECT_TRUE(isSaid("One"));
    player->wait(3);
    EXPECT_TRUE(isSaid("One")) << "the line that was left has no say any more";

    talk(first + 3);
    player->wait(3);
    EXPECT_FALSE(player->sees("Two")) << "the player takes what they are given";
    touch();
    EXPECT_TRUE(isSaid("Two"));
}

TEST_F(Conversation, SkippingBringsNoneOfWhatWasSkipped)
{
    const auto tutorial = TutorialManager::Instance();
    tutorial->tutorialStep = 0;
    write({line(first, {{Skip, first + 9}, {Jump, first + 1}}),
           line(first + 1, {{Trigger, 3}, {TriggerValue, 100}, {Skip, first + 9}})});
    talk();
    player->tap("skipBtn");
    player->wait(0.1);
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(tutorial->tutorialStep, 0);

    talk(first + 1);
    hear();
    EXPECT_EQ(ended, 2);
    EXPECT_EQ(tutorial->tutorialStep, 100);
}

// First the screen is gone, then who has waited is told, and only then comes what the last line brings.
TEST_F(Conversation, EndsInOrder)
{
    constexpr int cottage = 20;
    write({line(first, {{Trigger, 2}, {TriggerKind, 1}, {TriggerValue, cottage}}),
           line(first + 1, {{Contents, "Next"}})});
    const auto isShopOpen = [] { return UiManager::Instance()->GetUiPanelArr(e_UiPanel_Building)->active(); };
    UiManager::Instance()->GetUIPanelGameObject(e_UiPanel_Building);
    talk()->UIConvEndCallBack = [&](int) {
        ++ended;
        EXPECT_FALSE(isOpen());
        EXPECT_FALSE(isShopOpen());
    };
    hear();
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(isShopOpen());
    closeAll();

    // Who has waited may go on talking.
    write({line(first, {}), line(first + 1, {{Contents, "Next"}})});
    talk()->UIConvEndCallBack = [&](int) { talk(first + 1); };
    hear();
    EXPECT_TRUE(isSaid("Next"));
    hear();
    EXPECT_FALSE(isOpen());
}

using ConversationOnABadDay = OnABadDay<Conversation>;

TEST_P(ConversationOnABadDay, ALineGivesOnce)
{
    constexpr int gift = 50, wheat = 12;
    const std::vector<Json> lines = {line(first, {{RewardKind, 1}, {RewardAmount, gift}, {Jump, first + 1}}),
                                     line(first + 1, {{RewardKind, 5}, {RewardValue, wheat}, {RewardAmount, 3}})};
    const auto owned = [&] { return std::pair(gold(), MaterialInvenCountByIndex(wheat)); };
    const auto [coins, ears] = owned();
    const std::pair paid(coins + gift, ears + 3);
    write(lines);
    spoil([this] { talk(); });
    player.reset(); // the lines are written for a new game
    enter();
    for (const bool isPaid : {false, true})
    {
        write(lines);
        talk();
        player->wait(0.5);
        EXPECT_FALSE(isPaid && player->sees("For you!"));
        hear();
        hear();
        EXPECT_FALSE(isOpen());
        EXPECT_EQ(owned(), paid);
    }
    enter();
    EXPECT_EQ(owned(), paid);
}

INSTANTIATE_TEST_SUITE_P(Asking, ConversationOnABadDay, badDaysOf("saveactivity"));

TEST_F(Conversation, TheHudCountsWhatWasGiven)
{
    constexpr int trigger = 3;
    const std::pair<int, Json> gold{RewardKind, 1};
    write({line(first, {gold, {RewardAmount, 50}, {Jump, first + 1}}), line(first + 1, {gold, {RewardAmount, 7}}),
           line(first + 2, {gold, {RewardAmount, 3}, {Trigger, trigger}})});
    talk();
    hear();
    player->wait(3); // it has landed while somebody still talks
    hear();
    player->waitToSee("1057");
    talk(first + 2);
    hear();
    player->waitToSee("1060");
}

TEST_F(Conversation, SomebodyJoinsThePlayerOnce)
{
    constexpr int otto = 4;
    const auto heroes = [] { return My<HeroList>().userHeroAllData; };
    const size_t before = heroes().size();
    for (int time = 0; time < 2; ++time)
    {
        write({line(first, {{RewardKind, 9}, {RewardValue, otto}, {RewardAmount, 2}})});
        talk();
        player->wait(0.5);
        EXPECT_TRUE(player->sees("Otto"));
        hear();
        ASSERT_EQ(heroes().size(), before + 1);
        enter();
        ASSERT_EQ(heroes().size(), before + 1);
        EXPECT_EQ(heroes().back().heroIndex, otto);
        EXPECT_EQ(heroes().back().grade, 2);
    }
}

// A new player is greeted, asked and given a little money; then somebody shows them what to do.
TEST_F(Road, ANewPlayerIsGreeted)
{
    server.teachNewPlayers(true);
    const auto player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    player->waitToSee("Tansy", 5);
    const auto screen = FindOpenScreen<UIConv>();
    for (int taps = 0; screen->object().active() && taps < 40; ++taps)
    {
        const auto answer = world().find("Choice1Btn");
        player->tap(answer && answer->active() ? "Choice1Btn" : "UIPanelConv/touchArea");
        player->wait(0.5);
    }
    EXPECT_FALSE(screen->object().active());
    EXPECT_EQ(UserDataManager::Instance()->GetGold(), 1050);
    EXPECT_EQ(TutorialManager::Instance()->tutorialStep, 100);
    EXPECT_TRUE(TutorialManager::Instance()->TutorialState());
    player->wait(2);
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(Road, ANewPlayerMaySkipTheGreetingAndIsNoPoorer)
{
    server.teachNewPlayers(true);
    const auto player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    player->waitToSee("Tansy", 5);
    for (int taps = 0; FindOpenScreen<UIConv>() && taps < 10; ++taps, player->wait(1))
        player->tap(player->sees("Skip") ? "skipBtn" : "UIPanelConv/touchArea");
    EXPECT_EQ(UserDataManager::Instance()->GetGold(), 1050);
    EXPECT_EQ(TutorialManager::Instance()->tutorialStep, 100);
}

} // namespace
