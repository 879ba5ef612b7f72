/*
 * Puts a hammering person beside a site and checks where it stands, which clip it plays and when
 * it leaves. Each test gives the person its task, runs the game in small frames and measures from
 * the site. The ends of its clips are reported by calling its methods by name, and a person who
 * has gone shows as an empty Ref.
 */
#include <gtest/gtest.h>

#include "core/game_res_manager.h"
#include "engine/animation/animator.h"
#include "engine/runtime.h"
#include "engine/world.h"
#include "town/people/hv_hammer_citizen_script.h"

namespace
{

using namespace quillhaven;

struct Builder : testing::Test
{
    Builder()
    {
        site.setWorldPosition({30, 0, -30});
        const auto looks = GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::CHARACTER, "HammerCitizen");
        person = instantiate(looks, site);
        builder = person->get<HVHammerCitizenScript>();
    }

    // Runs the game in frames of a twentieth of a second, so timers and clips advance bit by bit.
    // Rounding in the sum can add one frame.
    void pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.05)
            game.frame(0.05);
    }

    float distance() const // over the ground
    {
        const vec3 way = person->worldPosition() - site.worldPosition();
        return glm::length(vec2(way.x, way.z));
    }

    bool hammers() const { return person->child("ToolObj")->active() && person->get<Animator>()->current() == "build"; }

    // Comes first because members are built in the order they are declared, and the site is
    // created in the world of the running game.
    Runtime game{{.contentFolder = "content"}};
    Object& site = world().create("Site");
    Ref<Object> person;
    Ref<HVHammerCitizenScript> builder;
};

TEST_F(Builder, HammersFromManySidesAndThenRestsBesideTheHouse)
{
    builder->SetAniTarget(site, 0, 0);
    std::set<std::pair<int, int>> places;
    for (int i = 0; i < 30; ++i)
    {
        const vec3 place = person->worldPosition();
        const bool isOnScaffold = place.y > 0;
        // On the scaffold it stands half a unit up and 0.8 from the middle, on the ground a full
        // unit away.
        EXPECT_NEAR(distance(), isOnScaffold ? 0.8f : 1, 1e-4f);
        EXPECT_EQ(place.y, isOnScaffold ? 0.5f : 0);
        // Whole hundredths, so that rounding noise doesn't pass for a new place.
        places.emplace(std::lround(place.x * 100), std::lround(place.z * 100));
        pass(2.05);
        EXPECT_TRUE(hammers());
    }
    EXPECT_GT(places.size(), 5u);

    person->call("HannerBuildAniEnd");
    pass(3);
    EXPECT_FALSE(hammers());
    EXPECT_NEAR(distance(), 1.35f, 1e-4f);
    person->call("HannerAniEnd");
    EXPECT_FALSE(person);
}

TEST_F(Builder, StaysOnTheSideThatWasChosen)
{
    for (const auto& [side, way] :
         {std::pair(1, vec3(0, 0, 2)), {2, vec3(2, 0, 0)}, {3, vec3(0, 0, -2)}, {4, vec3(-2, 0, 0)}})
    {
        builder->SetAniTarget(site, 2, side);
        // Places on the scaffold are passed over until it stands on the ground, where the distance
        // of 2 counts in full.
        while (person->worldPosition().y > 0)
            builder->ChangePosition();
        EXPECT_LT(glm::distance(person->worldPosition(), site.worldPosition() + way), 1e-3f) << side;
    }
}

TEST_F(Builder, TellsWhenAllIsCleanAndGoes)
{
    Object& thing = world().create("Thing", site);
    int told = 0;
    builder->CitizenAniEnd = [&] { ++told; };
    builder->EventObjCleaningAni(site, 0.5f, 0, 3);
    EXPECT_FALSE(hammers());
    EXPECT_NEAR(glm::distance(person->worldPosition(), thing.worldPosition()), 0.5f, 1e-4f);
    // The task lasts 3 seconds: nothing is told at 2.9, and at 3.2 it has been told once.
    pass(2.9);
    EXPECT_EQ(told, 0);
    pass(0.3);
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(person);
}

} // namespace
