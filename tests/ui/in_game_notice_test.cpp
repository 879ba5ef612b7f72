/*
 * Plays the server's part for the notice ticker and the ban check that comes with it. Answers in
 * JSON are parsed and handed to DBCallBack_InGameNotice, and the tests then look at what the
 * player sees, at the login state kept by StateManager and at the ticker held by GameUtilManager.
 * The load stage is part of that shared state: requests wait until it reaches LOAD_DATA_END. Time
 * is moved on by player.wait, so minutes between two requests pass within the test.
 */
#include "ui/in_game_notice.h"

#include "core/game_util_manager.h"
#include "core/state_manager.h"
#include "engine/ui/panel.h"
#include "net/db_send_manager.h"
#include "net/guid_manager.h"
#include "tests/core/label_texts.h"
#include "tests/engine/ui/touch_screen.h"
#include "ui/in_game_notice_requests.h"

namespace
{

using namespace quillhaven;

using Lines = std::vector<std::string>;

class Notices : public TouchScreen
{
protected:
    Notices()
    {
        // Quitting is only counted here, so a test can go on after the button that ends the game.
        player.game.services.quit = [this] { ++quits; };
    }

    static void answer(const std::string& json) { DBCallBack_InGameNotice(parseAnswer(json, "test")); }

    // What runs over the screen meanwhile.
    Lines readFor(double seconds)
    {
        // A line is noted when the panel is at least partly visible and the line differs from the
        // last one noted, so the same text twice in a row counts once. The list starts empty on
        // each call: a line still running from the call before is noted again, as "b" is below.
        // The ticker must exist already, since it is used without a check.
        Lines read;
        const auto ticker = GameUtilManager::Instance()->inGameNotice;
        for (const double end = Time::clock + seconds; Time::clock < end; player.wait(0.05))
        {
            const std::string& line = ticker->curLabel->text;
            if (ticker->object().get<Panel>()->alpha > 0 && (read.empty() || read.back() != line))
                read.push_back(line);
        }
        return read;
    }

    Ref<StateManager> state = StateManager::Instance();
    int quits = 0;
};

TEST_F(Notices, RunOverTheScreenLineByLine)
{
    state->game_Load_Stage = LOAD_DATA_END;
    // The groups are joined into one run of lines, and the empty one adds nothing, not even a
    // blank line.
    answer(R"({"pong": [7, 0], "data": [["a", "b"], [], ["c"]]})");
    EXPECT_EQ(readFor(4), (Lines{"a", "b"}));
    answer(R"({"pong": [8, 0], "data": [["d"]]})"); // waits for its turn
    EXPECT_EQ(readFor(12), (Lines{"b", "c", "d"}));
    // Once read to the end, the lines are not repeated, and the next answer starts the idle ticker
    // again.
    EXPECT_EQ(readFor(5), Lines{});
    answer(R"({"pong": [9, 0], "data": [["e"]]})");
    EXPECT_EQ(readFor(5), Lines{"e"});
}

TEST_F(Notices, OutliveTheirScene)
{
    StartInGameNotice(Lines{"a"});
    // Has to come before the root is destroyed, since the ticker is expected to outlive the scene
    // it hung in.
    SceneChangeInGameNotice();
    root->destroy();
    root = instantiate(Layout::parse(R"({"layer": "UI", "UIRoot": {}})"), "next scene", {});
    const auto ticker = GameUtilManager::Instance()->inGameNotice;
    ASSERT_TRUE(ticker);
    StartInGameNotice(Lines{"b"});
    // Starting again hangs the same ticker under the new root, at its natural size.
    EXPECT_EQ(ticker->object().parent(), root);
    EXPECT_EQ(ticker->object().scale(), vec3(1));
}

TEST_F(Notices, AreAskedForOnceTheTownStands)
{
    GuidManager::Instance()->Init();
    DBSendManager::Instance()->isNetworkError = true; // numbers are taken, nothing is sent
    const auto asked = [] { return GuidManager::Instance()->GetCurPingGuid(); };

    // Starting twice must not ask twice: the count below goes to 1 and not to 2.
    StartInGameNotice();
    StartInGameNotice();
    player.wait(20);
    // However long the wait, no number is taken before loading has ended.
    EXPECT_EQ(asked(), 0);
    state->game_Load_Stage = LOAD_DATA_END;
    player.wait(1);
    EXPECT_EQ(asked(), 1);
    player.wait(300);
    EXPECT_EQ(asked(), 2);
    StopInGameNotice();
    player.wait(300);
    EXPECT_EQ(asked(), 2);
}

TEST_F(Notices, TheLoginOnlyLearnsThatThePlayerMayPlay)
{
    answer(R"({"ban": 0, "pong": [7, 1], "data": [["a"]]})");
    // A ban of 0 lets the player in, and the line "a" sent along is dropped: no ticker is even
    // made.
    EXPECT_EQ(state->GetLogin_State(), LI_USER_BAN_CHECK_SUCCESS);
    EXPECT_FALSE(GameUtilManager::Instance()->inGameNotice);
}

TEST_F(Notices, WhoMayNotPlayIsToldWhy)
{
    state->activeGameClose = true; // nobody is asked about white lists
    const char* const maintenance = "Maintenance is in progress.\nPlease Try Again";
    // A null message means that the player is let in. Being on the white list helps against a ban
    // of 1 but not of 2, and the codes 3 and 5 get the words for maintenance. Loaded texts replace
    // the built-in ones for 1 and 2, while 3 keeps its own.
    const struct
    {
        int ban;
        bool white, korean, texts;
        const char *button, *message;
    } cases[] = {
        {1, false, false, false, "Quit", maintenance},
        {1, false, true, false, "종료", "서버점검으로 인해\n게임을 종료합니다."},
        {1, false, true, true, "Close", "We are repairing the bridge"},
        {1, true, false, false, nullptr, nullptr},
        {2, false, false, false, "Quit", "Access is restricted.\nPlease contact\nthe customer center."},
        {2, true, true, true, "Close", "You can't come in"},
        {3, false, false, true, "Quit", maintenance},
        {5, false, false, false, "Quit", maintenance},
    };
    for (const auto& [ban, white, korean, texts, button, message] : cases)
    {
        SCOPED_TRACE(ban);
        preferences().set("Language", std::string(korean ? "Korean" : "English"));
        // Without this, the texts of an earlier case would still stand in for the built-in words.
        LocalizationManager::Instance()->localizationData.clear();
        if (texts)
            setTexts({{356, "Close"}, {1288, "We are repairing the bridge"}, {1289, "You can't come in"}});
        GameUtilManager::Instance()->gWhiteCheck = white;
        state->SetLogin_State(LI_USER_BAN_CHECK_WAIT);
        quits = 0;

        answer(R"({"pong": [7, 1], "ban": )" + std::to_string(ban) + "}");
        // While the message is up the login keeps waiting, so nobody slips into the town behind
        // it.
        EXPECT_EQ(state->GetLogin_State(), message ? LI_USER_BAN_CHECK_WAIT : LI_USER_BAN_CHECK_SUCCESS);
        if (!message)
            continue;
        EXPECT_TRUE(player.sees(message));
        player.tap(button);
        EXPECT_EQ(quits, 1);
        EXPECT_FALSE(player.sees(message));
    }
}

} // namespace
