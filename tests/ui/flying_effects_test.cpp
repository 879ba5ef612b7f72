/*
 * Follows meteors and reward icons through their flights by waiting for chosen moments and
 * comparing positions. Both are started with a goal and a callback, tell of their arrival through
 * the callback and destroy themselves, so a test keeps a reference that turns empty and counts the
 * calls in `arrived`.
 */
#include "engine/camera.h"
#include "rewards/hv_bezier_script.h"
#include "rewards/reward_flights.h"
#include "tests/ui/screens.h"
#include "ui/hv_meteor_eff.h"

namespace
{

using namespace quillhaven;

class FlyingEffects : public Screens
{
protected:
    int arrived = 0;
};

TEST_F(FlyingEffects, AMeteorFliesBurstsAndTells)
{
    const auto meteor = addChild(root, "Prefabs/Q_UI_Prefabs/UI/HVMeteorEff")->get<HVMeteorEff>();
    meteor->MoveEndCallback = [this] { ++arrived; };
    const vec3 end = root->toWorld({600, 300, 0});
    meteor->StartHVMeteorUiMove(root->toWorld({0, 0, 0}), end, 0.5f);
    player.wait(0.25);
    const vec3 halfWay = root->toLocal(meteor->object().child("Eff_enchant_ing")->worldPosition());
    // Half of the 0.5 seconds should be half of the 600; the 30 to either side leave room for
    // frames that don't fall on the moment.
    EXPECT_NEAR(halfWay.x, 300, 30);
    // Just after landing the flying part is gone and the burst stands at the goal. The callback
    // has to wait until the burst is over as well.
    player.wait(0.3);
    EXPECT_FALSE(meteor->object().child("Eff_enchant_ing"));
    EXPECT_LT(glm::distance(meteor->object().child("Eff_enchant_comp")->worldPosition(), end), 0.01);
    EXPECT_EQ(arrived, 0);
    player.wait(0.5);
    EXPECT_EQ(arrived, 1);
    EXPECT_FALSE(meteor);
}

TEST_F(FlyingEffects, AMeteorEndsSilentlyWithItsScreen)
{
    const auto screen = add(R"({"name": "Screen"})");
    const auto meteor = addChild(screen, "Prefabs/Q_UI_Prefabs/UI/HVMeteorEff")->get<HVMeteorEff>();
    meteor->MoveEndCallback = [this] { ++arrived; };
    meteor->StartHVMeteorUiMove({}, {}, 0.2f);
    player.wait(0.1);
    // Switching off the screen in mid-flight removes the meteor, and its callback must stay
    // silent.
    screen->setActive(false);
    player.wait(1);
    EXPECT_FALSE(meteor);
    EXPECT_EQ(arrived, 0);
}

TEST_F(FlyingEffects, AMeteorCanStartInTheTown)
{
    Object& eye = world().create("eye");
    Camera& camera = eye.add<Camera>();
    camera.main = true;
    const auto meteor = addChild(root, "Prefabs/Q_UI_Prefabs/UI/HVMeteorEff")->get<HVMeteorEff>();
    constexpr vec3 house{1, 0.5f, 20};
    meteor->StartHVMeteorFieldMove(house, {}, 0.2f);
    // The house is seen by the town's camera and the meteor by the one of its own layer. Their
    // world positions can't be compared, but their places in the view can.
    const vec2 seen(cameraOfLayer(root->layer)->worldToViewport(meteor->object().worldPosition()));
    EXPECT_LT(glm::distance(seen, vec2(camera.worldToViewport(house))), 0.001);
}

TEST_F(FlyingEffects, ARewardHopsAndThenCurvesToItsCounter)
{
    open(e_UiPanel_Main);
    const vec3 start = root->toWorld({300, 200, 0});
    for (const int curveType : {0, HVBezierScript::withoutHop})
    {
        arrived = 0;
        auto& icon = add("{}")->add<HVBezierScript>();
        // The component goes away with its object after the landing, so the check at the end asks
        // this reference and not `icon`.
        const Ref<Object> object = icon.object();
        icon.BezierCurveEnd = [&] {
            ++arrived;
            EXPECT_LT(glm::distance(object->worldPosition(), GetBezierCurveEndWorldPosition(e_RewardType::Gold)), 0.01);
        };
        icon.StartBezierCurve(start, e_RewardType::Gold, curveType);
        player.wait(0.4);
        if (curveType != HVBezierScript::withoutHop)
        {
            // After 0.4 seconds the hop has carried the icon 0.2 left and 0.2 down from its start,
            // and the curve is still to come. Without the hop the icon is already on its curve by
            // then and arrives within the next 0.4 seconds.
            EXPECT_LT(glm::distance(object->worldPosition(), start - vec3(0.2, 0.2, 0)), 0.01);
            player.wait(0.6);
        }
        EXPECT_EQ(arrived, 0);
        player.wait(0.4);
        EXPECT_EQ(arrived, 1);
        EXPECT_FALSE(object);
    }
}

} // namespace
