/*
 * Tests a countdown label and a button that asks before it pays. For the countdown the clock
 * stands still until pass moves it and runs a few frames, so fractions of a second can be checked
 * exactly.
 */
#include "core/game_time_manager.h"
#include "engine/ui/label.h"
#include "tests/ui/screens.h"
#include "ui/widgets/ask_twice.h"
#include "ui/widgets/countdown.h"

namespace
{

using namespace quillhaven;

struct WaitingLabel : Screens
{
    WaitingLabel() { setUtcNow(now); }

    void pass(Duration time)
    {
        now += time;
        setUtcNow(now);
        player.wait(0.02);
    }

    Instant now = *parseInstant("270101120000");
    const Ref<Countdown> countdown = add(R"({"name": "Time", "Label": {}, "Countdown": {}})")->get<Countdown>();
    // A reference into the label, so it must be declared after countdown. Tests also write to it,
    // to see whether the countdown writes again.
    std::string& text = countdown->object().get<Label>()->text;
};

TEST_F(WaitingLabel, CountsDownAndTellsTheEndOnce)
{
    int ends = 0;
    countdown->onEnd = {[&] { ++ends; }};
    countdown->CountTo(GameTimeManager::Instance()->g_ServerTime + 90s);
    EXPECT_EQ(text, "01:30");
    pass(30s);
    EXPECT_EQ(text, "01:00");
    text = "untouched";
    // 60 s were left, so these leave 59.5 and 59.1 s, both shown as 59.
    pass(Duration(500ms));
    pass(Duration(400ms));
    EXPECT_EQ(text, "00:59") << "written with the first of both";
    text = "untouched";
    pass(Duration(50ms));
    EXPECT_EQ(text, "untouched") << "the same second";

    // 59.05 s less 58.5 s leaves 0.55 s: the text is already at zero, but the end must not be told
    // yet.
    pass(58s + 500ms);
    EXPECT_EQ(std::pair(text, ends), std::pair(std::string("00:00"), 0)) << "half a second is left";
    pass(2s);
    pass(2s);
    EXPECT_EQ(std::pair(text, ends), std::pair(std::string("00:00"), 1));

    // The end handler starts the next count from inside itself; finishing the old one must not
    // stop it or overwrite its text.
    countdown->onEnd = {[&] { countdown->CountTo(GameTimeManager::Instance()->g_ServerTime + 23h); }};
    countdown->CountTo(now - 1h);
    pass(1s);
    EXPECT_EQ(text, "23:00:00") << "the next one has begun";
}

using PayingButton = Screens;

TEST_F(PayingButton, PaysWithTheSecondPress)
{
    const auto button = add(R"({"name": "Buy", "Button": {}, "AskTwice": {},
        "children": [{"name": "contents"}, {"template": "Prefabs/Q_UI_Prefabs/Confirm"}]})");
    const auto buy = button->get<AskTwice>();
    std::string paid;
    // Press returns true when it pays. "? " would mean that it neither paid nor showed the
    // question.
    for (int press = 0; press < 4; ++press)
        paid += buy->Press() ? "pays " : button->child("confirm")->active() ? "asks " : "? ";
    EXPECT_EQ(paid, "asks pays asks pays ");
    // Ask(false) takes the question back, so the next press asks again instead of paying.
    buy->Press();
    buy->Ask(false); // something else was touched
    EXPECT_FALSE(buy->Press());
}

} // namespace
