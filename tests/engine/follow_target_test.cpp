#include <gtest/gtest.h>

#include "engine/layers.h"
#include "engine/runtime.h"
#include "engine/ui/floating_text.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/label.h"

namespace
{

using namespace engine;

class HudTest : public testing::Test
{
protected:
    HudTest()
    {
        auto& town = world().create("town camera").add<Camera>();
        town.object().setPosition({0, 0, -10});
        town.fieldOfView = 90;
        auto& ui = world().create("ui camera").add<Camera>();
        ui.object().setLayers(uiLayer);
        ui.orthographic = true;
        hud.setLayers(uiLayer);
        hud.setScale(vec3(0.5f));
        balloon.setLayers(uiLayer);
        follow.target = house;
        follow.onChange = [this](bool visible) { changes.push_back(visible); };
    }

    Runtime game{{.scenes = {}, .contentFolder = "tests/engine/content", .width = 1600, .height = 900}};
    Object& house = world().create("house");
    Object& hud = world().create("hud");
    Object& balloon = world().create("balloon", hud);
    Object& icon = world().create("icon", balloon);
    UIFollowTargetGapPosition& follow = balloon.add<UIFollowTargetGapPosition>();
    std::vector<bool> changes;
};

TEST_F(HudTest, ABalloonStandsOverItsTargetWhileThatIsInView)
{
    follow.targetGapPos = {0, 1, 0};
    house.setPosition({5, 4, 0}); // half the view's height above the middle
    game.frame(0.1);
    EXPECT_NEAR(balloon.worldPosition().x, 0.5, 0.001);
    EXPECT_NEAR(balloon.worldPosition().y, 0.5, 0.001);
    EXPECT_EQ(balloon.position().z, 0);
    EXPECT_TRUE(follow.isVisible() && icon.active());

    follow.headroom = 1.4f; // of the view's 4 units
    game.frame(0.1);
    EXPECT_NEAR(balloon.worldPosition().x, 0.5, 0.001);
    EXPECT_NEAR(balloon.worldPosition().y, 0.3, 0.001) << "it has room below the edge";

    follow.headroom = 0;
    follow.footroom = 1.4f;
    house.setPosition({5, -8, 0});
    game.frame(0.1);
    EXPECT_NEAR(balloon.worldPosition().y, -0.3, 0.001) << "it has room over the lower edge";

    house.setPosition({0, 20, 0});
    game.frame(0.1);
    EXPECT_FALSE(follow.isVisible() || icon.active());
    EXPECT_LT(follow.uiCamera->worldToViewport(balloon.worldPosition()).x, 0) << "it could still be touched";
    house.setPosition({0, 0, -30}); // behind the camera
    game.frame(0.1);
    EXPECT_FALSE(follow.isVisible());
    house.setPosition({0, 0, 0});
    game.frame(0.1);
    EXPECT_TRUE(icon.active());
    EXPECT_EQ(changes, (std::vector{true, false, true}));

    const Ref<Object> handle = balloon;
    house.destroy();
    game.frame(0.1);
    EXPECT_FALSE(handle);
}

TEST_F(HudTest, WithoutATargetItEndsOrWaitsForOne)
{
    follow.target = nullptr;
    Object& text = world().create("text", hud);
    auto& patient = text.add<UIFollowTargetGapPosition>();
    patient.destroyWithTarget = false;
    const Ref<Object> handle = balloon;
    game.frame(0.1);
    EXPECT_FALSE(handle);
    patient.target = house;
    patient.setEnabled(true);
    game.frame(0.1);
    EXPECT_TRUE(patient.isVisible());
}

TEST_F(HudTest, FloatingTextsRiseTogetherAndLeaveAFreeObject)
{
    icon.destroy();
    auto& texts = balloon.add<FloatingText>();
    const auto frames = [this](int number) {
        for (int i = 0; i < number; ++i)
            game.frame(0.1);
    };
    texts.fontSize = 40;
    texts.add("+5", {1, 0, 0, 1});
    frames(3);
    texts.add("+7", {}, 1);
    frames(3);
    const auto labels = balloon.getBelow<Label>();
    ASSERT_EQ(labels.size(), 2u);
    EXPECT_EQ(labels[0]->fontSize, 40);
    const auto height = [](const Label& label) {
        return label.object().position().y + label.object().parent()->position().y;
    };
    EXPECT_GT(height(*labels[0]), 60); // it rises and has made room for the other
    EXPECT_EQ(height(*labels[1]), 0);  // it stays for a second
    frames(8);
    EXPECT_FALSE(labels[0]);
    EXPECT_TRUE(labels[1] && balloon.child(size_t(0))->active());
    frames(14);
    EXPECT_FALSE(labels[1] || balloon.child(size_t(0))->active());

    texts.add("+9", {});
    house.setPosition({0, 90, 0}); // out of view: the text is over
    frames(1);
    house.setPosition({});
    frames(2);
    EXPECT_FALSE(balloon.child(size_t(0))->active());
}

} // namespace
