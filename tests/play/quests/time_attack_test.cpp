// What pays those who are in time: missions against the clock, and the three-day tree. PICTURES=/tmp ./test GiftsOfTime
// keeps pictures there.
#include "buildings/three_day_tree.h"
#include "production/storehouse/material_stock.h"
#include "quests/quest_manager.h"
#include "quests/time_attack/time_attack_requests.h"
#include "tests/play/bad_day.h"
#include "tests/play/fields.h"
#include "tests/play/last_second.h"
#include "tutorial/tutorial_click_finger_script.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

constexpr int blossom = 951;

class GiftsOfTime : public InTown
{
protected:
    GiftsOfTime()
        : InTown([](Account& account) {
              account.level = 12;
              account.cash = 100;
              account.materials[blossom] = 0;
              account.parts["timeAttack"].text = R"({"cards": [0, 4, 6]})"; // the first: 40 wheat for 4 blossoms
          })
    {}

    // Done for the mission so far
    void change(const Json& state)
    {
        changeAccount([&](Account& account) {
            std::string& text = account.parts["timeAttack"].text;
            Json all = Json::parse(text);
            all.update(state);
            text = all.dump();
        });
        enter();
    }

    void pass(Duration time)
    {
        setUtcNow(utcNow() + time);
        player->wait(1.5);
    }

    void openTree()
    {
        FieldInputManager::Instance()->OpenUnit(tree());
        player->wait(1);
    }

    static FieldUnitPtr tree() { return town()->FieldUnitByIndex(threeDayTree); }
    static Ref<UIMain> hud() { return UserDataManager::Instance()->FindMainUILabel(); }
    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }
};

TEST_F(GiftsOfTime, AreForWhoIsQuickerThanTheClock)
{
    const auto quests = QuestManager::Instance();
    quests->_timeAttackSeasonData._firstOpen = 1;
    quests->StartTimeAttackFirstTimeCheck();
    player->wait(2);
    show("time-attack-begins");
    tap("okBtn");
    player->wait(1);
    listen();
    player->wait(1);
    show("time-attack-finger");

    tap("gTimeAttackStartObj");
    player->wait(1);
    show("time-attack-cards");
    EXPECT_TRUE(hud()->gTimeAttackStartObj->getBelow<TutorialClickFingerScript>(true).empty()) << "it was followed";
    tap("Card1/pickBtn");
    player->wait(1);
    harvestTwoFields(*player);
    DBSend_TimeAttackInfo();
    player->wait(1);
    EXPECT_EQ(hud()->gTimeAttackMtrlSaveCountLabel->text, "4") << "on the HUD and at the server";
    show("time-attack-runs");

    change({{"told", 40}});
    player->wait(1);
    pass(2h); // it was in time: the reward waits
    tap("gTimeAttackEndObj");
    player->wait(2.5);
    show("time-attack-reward");
    tap("bottomBtn");
    EXPECT_EQ(MaterialInvenCountByIndex(blossom), 4);
    expectAgreement();

    EXPECT_FALSE(hud()->gTimeAttackStartObj->active()) << "the player rests";
    pass(21min);
    EXPECT_TRUE(hud()->gTimeAttackStartObj->active());
}

TEST_F(GiftsOfTime, GrowOnATree)
{
    tap("threeDayEvent"); // somebody shows the way
    player->wait(1);
    show("tree-to-come");
    for (const char* button : {"exitBtn", "MenuOpen/Build", "Public buildings", "Three-day tree"})
    {
        tap(button);
        player->wait(1);
    }
    placeHeld();
    player->wait(2);
    EXPECT_TRUE(player->sees("taken root"));

    int64_t expected = cash();
    for (const int gems : {5, 10, 20})
    {
        EXPECT_TRUE(player->sees("Tree")) << "the HUD tells of a gift";
        if (gems > 5)
            openTree();
        show("tree-" + std::to_string(gems));
        tap("takeBtn");
        player->wait(1.5);
        expected += gems;
        EXPECT_EQ(cash(), expected);
        EXPECT_FALSE(player->sees("Pick")) << "it rests";
        show("tree-rests-" + std::to_string(gems));
        closeAll();
        pass(24h + 10s);
    }
    EXPECT_EQ(tree()->level, 3);
    expectAgreement();
}

class GiftsOnABadDay : public OnABadDay<GiftsOfTime>
{
protected:
    void take()
    {
        if (day.mode == "tareward")
            return tap("gTimeAttackEndObj");
        openTree();
        tap("takeBtn");
    }
};

TEST_P(GiftsOnABadDay, ComeOnce)
{
    changeAccount([](Account& account) {
        account.parts["timeAttack"].text = R"({"mission": 0, "told": 40})";
        account.town.units[9000] = {.guid = 9000, .kind = threeDayTree, .x = 13, .z = 45};
    });
    enter();
    const Purse before = purse();
    spoil([&] { take(); });
    enter();
    const bool isOfClock = day.mode == "tareward";
    expectAllOrNothing(before, before + (isOfClock ? Purse{.materials = {{blossom, 4}}} : Purse{.cash = 5}));
}

// Whom the tree refuses may touch it again.
std::vector<BadDay> daysForGifts()
{
    std::vector<BadDay> days = listBadDays({"tareward", "threeeventreward"});
    for (BadDay& day : days)
        if (day.mode == "threeeventreward" && day.name == "refused")
            day.ending = BadDay::Late;
    return days;
}
INSTANTIATE_TEST_SUITE_P(Asking, GiftsOnABadDay, testing::ValuesIn(daysForGifts()));

// Whoever does the last of it in time is paid, and whoever is late may try another one.
using LastSecondOfAMission = AtTheMoment<GiftsOfTime>;
TEST_P(LastSecondOfAMission, CountsOrIsOver)
{
    const Instant end = utcNow() + 5min;
    change({{"mission", 0}, {"told", 36}, {"end", toText(end)}, {"restEnd", toText(end + 20min)}});
    press(end, [&] { harvestTwoFields(*player); });
    const bool isDone = hud()->gTimeAttackEndObj->active();
    EXPECT_TRUE(isDone || GetParam().game >= 0s);
    setUtcNow(utcNow() + 1h);
    player->wait(2);
    tap(isDone ? "gTimeAttackEndObj" : "gTimeAttackStartObj");
    player->wait(2);
    EXPECT_EQ(purse().materials[blossom], isDone ? 4 : 0);
    expectAgreement();
}
INSTANTIATE_TEST_SUITE_P(Seconds, LastSecondOfAMission, lastSeconds);

} // namespace
