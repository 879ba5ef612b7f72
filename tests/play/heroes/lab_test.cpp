// A scholar works in the lab, the lab rests, and gems end the rest.
#include "buildings/castle/ui_castle_upgrade.h"
#include "buildings/ui_building_time.h"
#include "buildings/upgrades/ui_upgrade.h"
#include "engine/text.h"
#include "engine/ui/label.h"
#include "heroes/user_heroes.h"
#include "heroes/work/buff_lab.h"
#include "heroes/work/ui_panel_lab_script.h"
#include "server/heroes/heroes.h"
#include "server/heroes/inn.h"
#include "tests/play/bad_day.h"
#include "town/editing/field_input_manager.h"
#include "town/scenes/action_cam.h"
#include "tutorial/tutorial_manager.h"

namespace
{

using namespace quillhaven;

class Lab : public InTown
{
protected:
    Lab()
        : InTown([](Account& account) {
              account.level = 8;
              account.cash = 100;
              account.part<Heroes>() = {};
              account.part<Heroes>().add(scholar, 1, true);
          })
    {}

    struct State
    {
        int work, hero; // what both are busy with
        int64_t cash;
        bool operator==(const State&) const = default;
        friend void PrintTo(const State& s, std::ostream* out)
        {
            *out << "work " << s.work << ", hero " << s.hero << ", " << s.cash << " cash";
        }
    };
    static State state()
    {
        return {GetUserBuffLabWorkListByUnitGuid(lab()->guid).work_state,
                My<HeroList>().userHeroAllData.front().useHero, UserDataManager::Instance()->GetCash()};
    }

    static FieldUnitPtr lab() { return town()->GetUnitOfType(FIELD_LAB); }

    void open()
    {
        OpenScreen<UIPanelLabScript>()->StartUIPanelLab(lab());
        player->wait(1);
    }

    void pass(std::chrono::seconds time)
    {
        setUtcNow(utcNow() + time);
        player->wait(2);
    }

    void beginWork()
    {
        open();
        tap("chooseBtn");
        tap("Quentin");
        show("lab-choice");
        tap("OK");
        player->wait(1);
    }

    void thank()
    {
        open();
        tap("thankBtn");
        player->wait(3);
        for (int i = 0; i < 4; ++i) // until the hero has left
            pass(std::chrono::seconds(2));
    }

    void endRest()
    {
        lookAt({lab()->pos_x, lab()->pos_z});
        player->wait(1);
        TouchLabDoWork(lab());
        player->wait(0.5);
        show("lab-rests");
        tap("CompleteButton");
        tap("CompleteButton");
        player->wait(1);
    }

    static constexpr int scholar = 6;
    static constexpr std::chrono::hours work{1};
    static constexpr State free{LAB_READY, HERO_IDLE, 100}, atWork{LAB_WORKING, HERO_IN_LAB, 100},
        finished{LAB_FINISHED, HERO_IN_LAB, 100}, resting{LAB_RESTS, HERO_IDLE, 100},
        paid{LAB_READY, HERO_IDLE, 98}; // half an hour was left
};

TEST_F(Lab, WorksAndRestsAlsoWhileThePlayerIsAway)
{
    const auto comeBack = [&](const State& expected) {
        EXPECT_EQ(state(), expected);
        enter();
        EXPECT_EQ(state(), expected);
    };
    comeBack(free);
    beginWork();
    comeBack(atWork);
    pass(work);
    comeBack(finished);
    thank();
    comeBack(resting);
    endRest();
    comeBack(paid);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// Lessons give much for nothing, but not that.
TEST_F(Lab, ShowsWhatTheEndOfItsRestCostsInALesson)
{
    beginWork();
    pass(work);
    thank();
    TutorialManager::Instance()->tutorialState = true;
    UIBuildingTime::StartUILabCoolTime(lab(), GetUserBuffLabWorkListByUnitGuid(lab()->guid));
    player->wait(0.1);
    EXPECT_EQ(world().find("CompleteButton")->child("contents/price")->get<Label>()->text,
              toText(resting.cash - paid.cash));
}

TEST_F(Lab, LeadsToTheInnWhenNobodyKnowsTheWork)
{
    changeAccount([](Account& account) {
        account.part<Heroes>() = {};
        for (const int other : {1, 2, 3, 4})
            account.part<Heroes>().add(other, 1, true);
        account.part<Inn>().sale = {{.kind = 1}, {.kind = 2}, {.kind = 3}, {.kind = 4}};
        account.part<Inn>().saleEnd = toText(utcNow() + 4h);
    });
    enter();
    open();
    tap("chooseBtn");
    player->waitToSee("None of your heroes knows this work yet.");
    show("nobody");
    tap("To the inn");
    player->waitToSee("Quentin");
    show("inn");
}

TEST_F(Lab, TellsWhenItHasRestedAndLeadsToUpgrades)
{
    beginWork();
    show("lab-works");
    closeAll();
    pass(work);
    thank();
    open();
    pass(std::chrono::minutes(31));
    EXPECT_TRUE(player->sees("Well rested"));
    show("lab-rested");
    tap("labUpgradeBtn");
    EXPECT_TRUE(IsOpen(e_UiPanel_Upgrade));
    EXPECT_FALSE(IsOpen(e_UiPanel_Lab));
    closeAll();
    open();
    tap("wareUpgradeBtn");
    EXPECT_TRUE(player->sees("storehouse"));
}

TEST_F(Lab, GivesTheTownBackAsFarAwayAsItWas)
{
    const auto distance = [] { return world().first<actionCam>()->cam_dist; };
    const float before = distance();
    const auto lookAndLeave = [&] {
        player->wait(2);
        EXPECT_LT(distance(), before);
        tap("exitButton");
        player->wait(2);
        EXPECT_NEAR(distance(), before, 0.001f);
    };
    open();
    lookAndLeave();
    OpenScreen<UIUpgrade>()->UIUpgradeStart(town()->GetUnitOfType(FIELD_STORAGE), true);
    lookAndLeave();
    open();
    tap("labUpgradeBtn"); // from near to near
    lookAndLeave();
    OpenScreen<UIUpgrade>()->UIUpgradeStart(town()->GetUnitOfType(FIELD_STORAGE), true);
    player->wait(2);
    closeAll(); // by the back key, through the storehouse
    player->wait(2);
    EXPECT_NEAR(distance(), before, 0.001f);

    constexpr float near = 0.7f;
    FieldInputManager::Instance()->ZoomDistance(near); // as a newcomer is greeted
    player->wait(1);
    for (const FIELD_UNIT_TYPE type : {FIELD_CASTLE, FIELD_STORAGE})
    {
        OpenScreen<UIUpgrade>()->UIUpgradeStart(town()->GetUnitOfType(type), true);
        player->wait(2);
        tap("exitButton");
        player->wait(2);
        EXPECT_NEAR(distance(), near, 0.001f) << type;
    }
    for (const char* leadsOn : {"castleSkinBtn", "Toggle_Stroy"}) // who dresses the castle sees all of it
    {
        OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(town()->GetUnitOfType(FIELD_CASTLE), false, -1);
        player->wait(2);
        tap(leadsOn);
        player->wait(1);
        show(leadsOn);
        EXPECT_GT(distance(), near);
        tap(IsOpen(e_UiPanel_CastleSkinChange) ? "exitButton" : "UIPanelCastleUpgrade/card");
        player->wait(3);
        closeAll();
        player->wait(2);
        EXPECT_NEAR(distance(), near, 0.001f) << leadsOn;
    }
}

TEST_F(Lab, GivesTheTownBackWhereItsRestIsPaidFor)
{
    beginWork();
    closeAll();
    player->wait(2);
    const float before = world().first<actionCam>()->cam_dist;
    pass(work);
    thank();
    open();
    tap("endRestBtn");
    player->wait(2);
    show("lab-price");
    EXPECT_TRUE(world().find("CompleteButton"));
    EXPECT_NEAR(world().first<actionCam>()->cam_dist, before, 0.001f);
}

TEST_F(Lab, GivesTheTownBackAfterARise)
{
    constexpr int brickTower = 274;
    changeAccount([](Account& account) {
        account.level = 13;
        account.cash = 3000;
        account.town.units[9000] = {.guid = 9000, .kind = brickTower, .x = 13, .z = 45};
    });
    enter();
    closeGreetings();
    const auto distance = [] { return world().first<actionCam>()->cam_dist; };
    const float before = distance();
    for (const FIELD_UNIT_TYPE type : {FIELD_LAB, FIELD_STORAGE})
    {
        OpenScreen<UIUpgrade>()->UIUpgradeStart(town()->GetUnitOfType(type), true);
        player->wait(2);
        EXPECT_LT(distance(), before);
        tap("UpgradeBtn");
        player->wait(0.5);
        tap("okBtn"); // what is missing is bought
        player->wait(5);
        closeAll();
        player->wait(2);
        EXPECT_NEAR(distance(), before, 0.001f) << type;
    }
    FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(brickTower));
    player->waitUntil([] { return IsOpen(e_UiPanel_TowerGame); }, 10, "the tower's game");
    closeAll();
    player->wait(2);
    EXPECT_NEAR(distance(), before, 0.001f) << "nobody has come near the tower";
}

using LabOnABadDay = OnABadDay<Lab>;

TEST_P(LabOnABadDay, IsNeitherLockedNorPaidTwice)
{
    const struct
    {
        const char* mode;
        std::function<void()> act;
        State before, after;
    } steps[] = {
        {"setlabhero", [this] { beginWork(); }, free, atWork},
        {"unsetlabhero", [this] { pass(work), thank(); }, atWork, resting},
        {"instantdonelabrest", [this] { endRest(); }, resting, paid},
    };
    for (const auto& [mode, act, before, after] : steps)
    {
        EXPECT_EQ(state(), before);
        if (mode == day.mode)
        {
            spoil(act);
            enter();
        }
        if (state() != after)
            act();
        EXPECT_EQ(state(), after);
    }
}

INSTANTIATE_TEST_SUITE_P(Asking, LabOnABadDay, badDaysOf("setlabhero", "unsetlabhero", "instantdonelabrest"));

} // namespace
