/*
 * Plays clips on small models and checks what they do to positions, angles, scales, pictures and
 * colours. A controller offers clips in named slots; play() or a flag picks one, and each frame
 * moves its parts on. What a new clip leaves alone is led back to the rest pose, the one in the
 * layout, and is then free for the game. AnimatorTest steps by tenths of a second, so its numbers
 * can be counted off against the key times.
 */
#include <gtest/gtest.h>

#include "engine/animation/animator.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "engine/ui/sprite.h"

namespace
{

using namespace engine;

class AnimatorTest : public testing::Test
{
protected:
    AnimatorTest() { takeReports(); }

    Animator& make(const char* layout)
    {
        model = instantiate(Layout::parse(layout), "model", {});
        return *model->get<Animator>();
    }

    void frames(int number)
    {
        for (int i = 0; i < number; ++i)
            game.frame(0.1);
    }

    Runtime game{{.scenes = {}, .contentFolder = "tests/engine/content"}};
    Ref<Object> model;
};

// The rest pose that the tests come back to: a height of 1 and a head turned by 5.
constexpr auto guest = R"({"name": "Guest", "position": [3, 1, 0], "Animator": {"controller": "guest"},
                           "children": [{"name": "Head", "angles": [0, 0, 5]}]})";

TEST_F(AnimatorTest, PlaysAClipFromTheRestOfItsPartsToItsEnd)
{
    Animator& animator = make(guest);
    const auto head = model->child("Head");
    EXPECT_EQ(animator.current(), "stand");
    EXPECT_FALSE(animator.playing()); // so nobody waits for a model that only stands

    EXPECT_TRUE(animator.play("nod", 2));
    frames(4);
    EXPECT_TRUE(animator.playing());
    EXPECT_GT(head->angles().z, 6);
    // After four frames the clip was still running, so two more can only end it if this call does
    // not start it anew.
    animator.play("nod", 2); // goes on
    frames(2);
    EXPECT_FALSE(animator.playing());
    EXPECT_FLOAT_EQ(head->angles().z, 5);
}

struct Bell : Component
{
    int rings = 0;
    void Ring() { ++rings; }

    static void describe(Class<Bell> c) { c.method<&Bell::Ring>(); }
};

TEST_F(AnimatorTest, AClipCallsMethodsEachTimeItComesBy)
{
    make(R"({"Animator": {"controller": {"slots": [{"name": "swing", "clip": {"loop": true,
        "calls": [[0.5, "Ring"]], "parts": [{"angles": [[0, [0, 0, 0]], [1, [0, 0, 9]]]}]}}]}}})");
    const Bell& bell = model->add<Bell>();
    // The clip lasts 1 s and calls at 0.5. After 4, 7 and 27 frames 0.4, 0.7 and 2.7 s have gone
    // by, which hold 0, 1 and 3 calls: at 0.5, 1.5 and 2.5.
    frames(4);
    EXPECT_EQ(bell.rings, 0);
    frames(3);
    EXPECT_EQ(bell.rings, 1);
    frames(20);
    EXPECT_EQ(bell.rings, 3);
}

TEST_F(AnimatorTest, CrossFadesAndLeadsBackWhatTheNextClipLeavesAlone)
{
    Animator& animator = make(guest);
    animator.play("walk");
    frames(10);
    EXPECT_FLOAT_EQ(model->position().y, 9);
    animator.play("stand");
    frames(1);
    // One frame takes away a third of the 8 between 9 and 1, so the way back lasts 0.3 s and the
    // three frames below finish it.
    EXPECT_NEAR(model->position().y, 1 + 8 * 2 / 3.f, 0.01);
    frames(3);
    EXPECT_FLOAT_EQ(model->position().y, 1);
    // With the way back done, the animator must not write the position any more, or the 50 would
    // be lost.
    model->setPosition({0, 50, 0}); // from now on it is the game's
    frames(2);
    EXPECT_EQ(model->position().y, 50);
}

TEST_F(AnimatorTest, AShortClipIsSeenFromItsFirstMomentHoweverOftenItPlays)
{
    Animator& animator = make(R"({"name": "House", "Animator": {"controller": {"slots": [{"name": "idle", "clip": {}},
        {"name": "work", "clip": {"loop": true, "parts": [{"scale": [[0, [1, 1, 1]], [1, [1, 1, 1]]]}]}},
        {"name": "bounce", "clip": {"parts": [{"scale": [[0, [1, 0.5, 1]], [0.4, [1, 0.5, 1]]]}]}}]}}})");
    for (int i = 0; i < 2; ++i)
    {
        animator.play("bounce");
        // No frame has run yet: play() itself sets the first pose, in full rather than blended.
        EXPECT_FLOAT_EQ(model->scale().y, 0.5f);
        frames(5);
        animator.play("idle");
        frames(5);
    }
    animator.play("work");
    frames(5);
    animator.play("bounce");
    // A fade of 0.3 s from the scale 1 would show about 0.83 after this frame.
    frames(1);
    EXPECT_FLOAT_EQ(model->scale().y, 0.5f);
}

TEST_F(AnimatorTest, AMissingClipFreezesTheCurrentOneAsItBegins)
{
    Animator& animator = make(guest);
    animator.play("walk");
    frames(8);
    // The walk has moved the model. The failed call takes it back to where that clip begins, at a
    // height of 1, and leaves nothing current.
    EXPECT_FALSE(animator.play("fly"));
    EXPECT_FLOAT_EQ(model->position().y, 1);
    EXPECT_EQ(animator.current(), "");
    EXPECT_FALSE(animator.playing());
    EXPECT_FALSE(animator.play("jump")); // a slot that nobody has filled
    frames(3);
    EXPECT_FLOAT_EQ(model->position().y, 1);
}

TEST_F(AnimatorTest, FlagsChooseAmongTheControllersClips)
{
    // A slot whose flag is set goes before the one without a flag, and among set ones the first in
    // the list counts. So "stand" is chosen only while no flag is set.
    Animator& animator =
        make(R"({"children": [{"name": "Head", "angles": [0, 0, 5]}], "Animator": {"controller": {"slots": [
        {"name": "walk", "flag": "Walk", "clip": {}}, {"name": "stand", "clip": {}},
        {"name": "jump", "flag": "Jump", "clip": "nod"}]}}})");
    EXPECT_EQ(animator.current(), "stand");
    animator.setFlag("Jump", true);
    EXPECT_EQ(animator.current(), "jump");
    frames(5);
    EXPECT_GT(model->child("Head")->angles().z, 20);
    animator.setFlag("Walk", true); // the earlier slot goes first
    EXPECT_EQ(animator.current(), "walk");
    animator.setFlag("Walk", false);
    animator.setFlag("Jump", false);
    EXPECT_EQ(animator.current(), "stand");
}

TEST_F(AnimatorTest, ChangesPicturesAndColours)
{
    Animator& animator = make(R"({"name": "Lamp", "Sprite": {"spriteName": "off", "color": "ff0000"}, "Animator":
        {"controller": {"slots": [{"name": "dark", "clip": {}}, {"name": "lit", "clip": {"loop": true, "parts": [
            {"sprite": [[0, "on"], [0.45, "bright"], [1, "on"]], "color": [[0, "808080"]]}]}}]}}})");
    const auto sprite = model->get<Sprite>();
    animator.play("lit");
    frames(3);
    EXPECT_EQ(sprite->spriteName, "on");
    EXPECT_NEAR(sprite->color.r, 0.5f, 0.01);
    // Pictures do not blend but change at their key: 0.3 s still shows "on", and 0.6 s, past the
    // key at 0.45, shows "bright".
    frames(3);
    EXPECT_EQ(sprite->spriteName, "bright");
    animator.play("dark");
    frames(4);
    EXPECT_EQ(sprite->spriteName, "off");
    EXPECT_EQ(sprite->color, (Color{1, 0, 0, 1}));
}

TEST_F(AnimatorTest, TellsWhatIsWrongInAClip)
{
    Animator& animator = make(R"({"name": "M", "Animator": {"controller": {"slots": [
        {"name": "a", "clip": "nowhere"}, {"name": "b", "clip": {"parts": [{"scale": [[0, 1], 5]}]}}]}}})");
    EXPECT_EQ(takeReports(),
              (std::vector<std::string>{
                  "model: M/Animator/controller/slots/0/clip: expected AnimationClip, found \"nowhere\"",
                  "model: M/Animator/controller/slots/1/clip/parts/0/scale/0/value: expected 3 numbers, found 1",
                  "model: M/Animator/controller/slots/1/clip/parts/0/scale/1: expected a time and a value, found 5"}));
    animator.play("b");
    frames(2);
    EXPECT_FALSE(findResource<Controller>("nowhere"));
}

TEST(UnitController, SettingDownEndsSoThatBuildingCanBegin)
{
    // The game's own content is used here, not that of the tests, so a change to its clips can
    // make this test fail.
    Runtime game{{.scenes = {}, .contentFolder = "content"}};
    Object& model = world().create("model");
    auto& animator = model.add<Animator>();
    animator.setController(findResource<Controller>("unit"));
    for (const auto* clip : {"unit_touch", "unit_up", "unit_down"})
    {
        EXPECT_TRUE(animator.play(clip, 2.5)) << clip;
        EXPECT_TRUE(animator.playing()) << clip;
        // Thirty frames are half a second, and each clip has to be over by then.
        for (int i = 0; i < 30; ++i)
            game.frame(1 / 60.0);
        EXPECT_FALSE(animator.playing()) << clip;
    }
    EXPECT_EQ(model.position(), vec3(0));
    EXPECT_TRUE(takeReports().empty());
}

} // namespace
