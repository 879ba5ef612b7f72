// Nights in a friend's town: monsters are driven off, and then the player plays for gold.
// PICTURES=/tmp ./test Night keeps pictures there.
#include "adventures/night_action/night_action_char_script.h"
#include "adventures/night_action/night_action_manager.h"
#include "engine/camera.h"
#include "engine/field/hit_box.h"
#include "server/neighbours.h"
#include "server/social/care.h"
#include "tests/play/in_town.h"
#include "tests/play/visits.h"
#include "town/ground/game_light_manager.h"

namespace
{

using namespace quillhaven;

constexpr int trolls = 1, kraken = 2, thief = 3, feast = 4;

class NightActions : public InTown
{
protected:
    void visit(int friendId = 115)
    {
        server.change(me, [=](Account& account) { account.part<Care>().visits[friendId] = {.monsters = 9}; });
        visitTown(*player, friendId);
    }

    static std::vector<Ref<NightActionCharScript>> monsters()
    {
        const auto group = world().find("NightCharGroup");
        return group ? group->getBelow<NightActionCharScript>() : std::vector<Ref<NightActionCharScript>>();
    }

    void touch(const Object& monster)
    {
        const vec2 at = mainCamera()->worldToScreen(monster.worldPosition() + vec3(0, 0.4f, 0));
        player->game.input.press(leftButton, at);
        player->wait(0.04);
        player->game.input.release(leftButton, at);
        player->wait(0.04);
    }

    // The next one comes, and goes.
    void driveOff()
    {
        const auto isThere = [] { return monsters().size() == 1; };
        player->waitUntil(isThere, 15, "a monster");
        player->wait(1.5); // the camera goes there
        touch(monsters().front()->object());
        player->wait(2.5);
        EXPECT_TRUE(monsters().empty()) << "it stays";
    }

    void startPlay(int action)
    {
        visit();
        NightActionManager::Instance()->StartNightFriend(action, 9); // others were here before
        player->wait(2);
        tap("actionBtn");
        player->wait(6);
    }

    bool isOver() const { return player->sees("Tap to go on"); }

    void playOn(double most)
    {
        for (double time = 0; time < most && !isOver(); time += 0.5)
        {
            for (const auto& monster : monsters())
                if (monster)
                    touch(monster->object());
            player->wait(0.3);
        }
    }

    void takeGold(int64_t before)
    {
        player->waitToSee("Tap to go on", 30);
        EXPECT_GT(gold(), before);
        tap("backBg");
        player->wait(3);
        EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
        EXPECT_FALSE(StateManager::Instance()->activeOutBreakState);
        server.change(me, [](const Account& account) { EXPECT_EQ(gold(), account.gold); });
        EXPECT_EQ(takeReports(), std::vector<std::string>());
    }
};

TEST_F(NightActions, TrollsAreDrivenOffAndThenPlayedWith)
{
    visit();
    const int64_t before = gold(), pointsBefore = UserDataManager::Instance()->GetSocialPoint();
    NightActionManager::Instance()->StartNightFriend(trolls, 0);
    player->waitToSee("Trolls!");
    player->wait(1);
    show("night_1_told");
    tap("panelBlockBox");
    player->wait(1.5);
    show("night_2_troll");
    driveOff();
    show("night_3_row");
    driveOff();
    driveOff();
    EXPECT_EQ(UserDataManager::Instance()->GetSocialPoint(), pointsBefore + 3);
    player->wait(4);
    EXPECT_FALSE(world().find("MonsterPoints"));
    show("night_4_host");
    tap("actionBtn");
    player->wait(0.4);
    show("night_5_line");
    player->wait(2);
    show("night_6_countdown");
    player->wait(5);
    show("night_7_play");
    playOn(3);
    show("night_8_hits");
    playOn(17);
    player->wait(1);
    show("night_9_next");
    playOn(70);
    show("night_10_result");
    takeGold(before);
    show("night_11_after");
}

TEST_F(NightActions, TheSunComesBackEvenIfTheyEndBeforeItIsDark)
{
    visit();
    NightActionManager::Instance()->StartNightFriend(kraken, 9);
    player->wait(2);
    tap("actionBtn");
    player->pressBack();
    player->wait(1);
    UiManager::Instance()->AllPanelClose();
    player->wait(20);
    EXPECT_EQ(GameLightManager::Instance()->field_light, LIGHT_SUN);
}

TEST_F(NightActions, AKrakenThatHasHadEnoughPaysMore)
{
    startPlay(kraken);
    const int64_t before = gold();
    show("kraken_1_play");
    player->waitUntil([] { return monsters().size() == 1; });
    for (int touches = 0; touches < 40; ++touches)
        touch(monsters().front()->object());
    player->wait(1);
    show("kraken_2_caught");
    player->wait(6);
    show("kraken_3_result");
    takeGold(before);
    EXPECT_EQ(gold(), before + 40 * 4 + 60);
}

TEST_F(NightActions, AThiefGetsAwayAndStillPays)
{
    startPlay(thief);
    const int64_t before = gold();
    player->waitUntil([] { return monsters().size() == 1; });
    show("thief_1_play");
    std::set<std::pair<float, float>> places;
    for (int touches = 0; touches < 20; ++touches)
    {
        const vec3 place = monsters().front()->object().worldPosition();
        places.emplace(place.x, place.z);
        const vec2 seen = mainCamera()->worldToScreen(place + vec3(0, 0.4f, 0));
        EXPECT_TRUE(hitsAlong(mainCamera()->screenRay(seen)).at(0).object == Ref(monsters().front()->object()))
            << "something hides him";
        if (touches < 10)
            touch(monsters().front()->object());
        player->wait(0.5);
    }
    EXPECT_GT(places.size(), 2u) << "he stands still";
    player->waitToSee("Can't catch me!", 15);
    player->wait(0.7);
    show("thief_2_next");
    player->wait(60);
    show("thief_3_result");
    takeGold(before);
    EXPECT_EQ(gold(), before + 10 * 4);
}

TEST_F(NightActions, APlayThatIsBrokenOffPaysNothing)
{
    startPlay(feast);
    const int64_t before = gold();
    show("feast_1_play");
    playOn(3);
    UiManager::Instance()->CloseUiPanelType(e_UiPanel_NightAction);
    player->wait(30);
    EXPECT_EQ(gold(), before);
    EXPECT_TRUE(monsters().empty());
    EXPECT_FALSE(StateManager::Instance()->activeOutBreakState);
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(NightActions, TheTroubleStaysWhereItIs)
{
    visit();
    NightActionManager::Instance()->StartNightFriend(99, 0); // nobody knows of that
    player->wait(3);
    EXPECT_TRUE(monsters().empty());

    NightActionManager::Instance()->StartNightFriend(trolls, 1); // one is gone: nobody has to explain it again
    const auto isRowShown = [] {
        const auto row = world().find("monNotiGroup");
        return row && row->position().y != 0;
    };
    player->waitUntil(isRowShown, 5, "how many are left");
    player->waitUntil([] { return monsters().size() == 1; }, 5, "a monster");
    ReturnToOwnTown();
    player->waitUntil(isTownPlayed, 30, "the own town");
    player->wait(10);
    EXPECT_TRUE(monsters().empty());
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(NightActions, WhoWasHereStandsInTheOwnTown)
{
    const auto night = NightActionManager::Instance();
    const auto guest = night->StartNightHome(feast);
    ASSERT_TRUE(guest);
    lookAt(cellUnder(guest->worldPosition()));
    player->wait(1);
    touch(*guest);
    player->wait(3);
    EXPECT_TRUE(guest) << "it was driven off";

    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

// Behind a hedge, arms and hats are all that shows.
TEST_F(NightActions, TakeTouchesAllOver)
{
    constexpr float clearly = 0.35f;
    constexpr int around = 100; // pixels
    const auto night = NightActionManager::Instance();
    lookAt({18, 40});
    for (const int action : {trolls, kraken, thief, feast})
    {
        const auto guest = night->StartNightHome(action);
        guest->setWorldPosition(cellCentre({18, 40}));
        player->wait(1);
        const auto with = player->game.picture();
        guest->setActive(false);
        const auto without = player->game.picture();
        guest->setActive(true);
        const auto isDrawn = [&](int x, int y) {
            const auto one = with->pixel(x, y), other = without->pixel(x, y);
            return std::abs(one.r - other.r) + std::abs(one.g - other.g) + std::abs(one.b - other.b) > clearly;
        };
        const auto isTouched = [&](int x, int y) {
            const auto hits = hitsAlong(mainCamera()->screenRay({x, y}));
            return std::ranges::any_of(hits, [&](const Hit& hit) { return hit.object == guest; });
        };
        const glm::ivec2 feet(mainCamera()->worldToScreen(guest->worldPosition()));
        int drawn = 0, touched = 0;
        for (int x = feet.x - around; x < feet.x + around; ++x)
            for (int y = feet.y - around; y < feet.y + around; ++y)
                if (isDrawn(x, y))
                {
                    ++drawn;
                    touched += isTouched(x, y);
                }
        EXPECT_GT(touched, 0.9 * drawn) << guest->name;
        guest->destroy();
    }
}

// Wherever one may stand, nothing is before it.
TEST_F(NightActions, WhoComesIsSeenInEachTown)
{
    constexpr int around = 5; // cells, in the play
    const auto night = NightActionManager::Instance();
    for (const Neighbour& host : neighbours(Folder("content/tables")))
    {
        SCOPED_TRACE(host.name.eng);
        visitTown(*player, host.guid);
        CitizenManager::Instance()->GetVipGroup()->setActive(false);
        std::map<std::pair<int, int>, vec3> places;
        const auto gather = [&](int x, int z, int range) {
            night->MakeRegenPosition(x, z, range);
            for (auto place = night->GetMakePosition(); place.positionIndex; place = night->GetMakePosition())
                places.try_emplace({place.position.x, place.position.z}, place.position.toVector3());
        };
        for (const s_NightActionData& action : nightActionAllData)
        {
            const vec3 first = action.eventWorldLocation.at(0);
            gather(int(first.x), int(-first.z), action.event_location_range);
            gather(action.action_start_position.x, action.action_start_position.z, around);
        }
        const auto monster = night->StartNightHome(trolls);
        lookAt(cellUnder(nightActionAllData.begin()->eventWorldLocation.at(0)));
        player->wait(0.5);
        for (const auto& [cell, place] : places)
        {
            monster->setWorldPosition(place);
            const vec2 seen = mainCamera()->worldToScreen(place + vec3(0, 0.4f, 0));
            EXPECT_EQ(hitsAlong(mainCamera()->screenRay(seen)).at(0).object->name, monster->name)
                << "in " << cell.first << ", " << cell.second;
        }
        show("night_" + host.name.eng);
    }
}

} // namespace
