/*
 * Checks what hangs over things in the town: balloons, rewards and short texts, sorted into groups
 * that GetFieldHudGroup hands out. A balloon follows its target, and its depth and fading come
 * from where the camera sees that target, so the tests move targets and wait before they look.
 * Groups are shown and hidden through the alpha of their panels, while texts are judged by what
 * the player sees and by how many objects their group holds.
 */
#include "ui/field_hud.h"

#include "engine/ui/follow_target.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "rewards/text_hud.h"
#include "tests/ui/screens.h"
#include "tutorial/tutorial_manager.h"
#include "ui/balloon_fade.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;
using enum e_FieldBalloonGroup;

class FieldHudTest : public Screens
{
protected:
    FieldHudTest()
    {
        // The main camera stands at z -1, which is why addThing() takes 1 off: a distance of 5
        // becomes z 4.
        Object& camera = world().create("Town Camera");
        camera.add<Camera>().main = true;
        camera.setPosition({0, 0, -1});
    }

    Ref<Object> addThing(float distance)
    {
        Object& thing = world().create("Thing");
        thing.setPosition({0, 0, distance - 1});
        return thing;
    }

    // Hangs a balloon over a new thing and returns its first sprite, whose depth the tests
    // compare. The way back to the balloon leads up through getAbove.
    Ref<Sprite> addBalloon(e_FieldBalloonGroup group, float distance)
    {
        const auto balloon = AddFieldHud(group, "FieldObject/Prefab/BuildOK_HV_Ver");
        balloon->get<UIFollowTargetGapPosition>()->target = addThing(distance);
        return balloon->getBelow<Sprite>(true)[0];
    }

    float alphaOf(e_FieldBalloonGroup group) { return GetFieldHudGroup(group)->get<Panel>()->alpha; }
};

TEST_F(FieldHudTest, NearerBalloonsCoverFartherOnes)
{
    const auto near = addBalloon(EmotionHUD, 5), far = addBalloon(EventHUD, 9), middle = addBalloon(EmotionHUD, 7);
    player.wait(0.1);
    // Depths go up in steps of 20 from the farthest to the nearest, across groups: distance 9 gets
    // 101, 7 gets 121 and 5 gets 141.
    EXPECT_EQ(far->depth, 101);
    EXPECT_EQ(middle->depth, 121);
    EXPECT_EQ(near->depth, 141);

    near->object().getAbove<UIFollowTargetGapPosition>()->target->setPosition({0, 0, 20}); // it walks away
    // The order isn't expected to change at once, so there is more than a second for it. The thing
    // is now 21 away and falls back to 101.
    player.wait(1.1);
    EXPECT_EQ(near->depth, 101);
    EXPECT_EQ(middle->depth, 141);

    const auto icon = addBalloon(FieldItemDropHUD, 1); // no balloon: it keeps its depth
    const int depth = icon->depth;
    far->object().getAbove<UIFollowTargetGapPosition>()->object().destroy();
    player.wait(0.1);
    EXPECT_EQ(icon->depth, depth);
}

TEST_F(FieldHudTest, BalloonsFadeUnderTheHud)
{
    // Points in the camera's view, with x and y from 0 to 1 and z as the distance. The last one
    // lies under a part of the HUD, and its balloon has to vanish.
    constexpr vec3 middle(0.5, 0.5, 5), aside(0.3, 0.25, 5), belowBuild(0.953, 0.06, 5);
    const auto hud = screens->GetUiMainScript();
    hud->object().setActive(true);
    hud->BuildMenuOpen();
    const auto shown = [&](vec3 inView) {
        const auto balloon = addBalloon(EventHUD, 5)->object().getAbove<UIFollowTargetGapPosition>();
        balloon->target->setPosition(mainCamera()->viewportToWorld(inView));
        // Without a gap the balloon stands exactly on the point that was asked for.
        balloon->targetGapPos = vec3(0);
        player.wait(1.1);
        return FadeOf(balloon->object()).alpha;
    };
    EXPECT_EQ(shown(middle), 1);
    EXPECT_EQ(shown(aside), 1);
    EXPECT_EQ(shown(belowBuild), 0);
}

TEST_F(FieldHudTest, RewardsFlyBeforeWhatHidesTheHud)
{
    Object& market = world().create("Market");
    // Called for its effect alone, so that the group is there when the HUD gets hidden.
    GetFieldHudGroup(EventHUD);
    HideHudBehind(market);
    EXPECT_EQ(alphaOf(EventHUD), 0);
    EXPECT_EQ(alphaOf(FieldItemDropHUD), 1);
    EXPECT_EQ(alphaOf(RewarItemEventDropHUD), 1);
    // Nothing is called to bring the HUD back; it returns when the object in front of it is
    // switched off.
    market.setActive(false);
    EXPECT_EQ(alphaOf(EventHUD), 1);
}

TEST_F(FieldHudTest, GroupsComeAndGoAlone)
{
    EXPECT_EQ(GetFieldHudGroup(TutoStartHUD)->name, "TutoStartHUD");
    EXPECT_EQ(GetFieldHudGroup(TextHud), GetFieldHudGroup(TextHud));
    GetFieldHudGroup(EventHUD);

    UiHudActive(false);
    TutorialManager::Instance()->tutorialState = true;
    // Without a name the call reaches the groups together, but during a tutorial it leaves
    // TutoStartHUD hidden. Naming that group shows it all the same, and naming EventHUD hides it
    // without touching TextHud.
    UiHudActive(true); // the tutorial shows its own when it wants to
    EXPECT_EQ(alphaOf(TutoStartHUD), 0);
    EXPECT_EQ(alphaOf(EventHUD), 1);
    UiHudActive(true, "TutoStartHUD");
    EXPECT_EQ(alphaOf(TutoStartHUD), 1);
    UiHudActive(false, "EventHUD");
    EXPECT_EQ(alphaOf(EventHUD), 0);
    EXPECT_EQ(alphaOf(TextHud), 1);
}

TEST_F(FieldHudTest, TextsShareObjects)
{
    const auto thing = addThing(5), other = addThing(6);
    const auto count = [] { return GetFieldHudGroup(TextHud)->childCount(); };
    UiTextHud(thing, "+5");
    UiTextHud(thing, "+6"); // above the other one
    UiTextHud(other, "+7");
    player.wait(0.1);
    EXPECT_TRUE(player.sees("+5") && player.sees("+7"));
    // Three texts, two objects: "+5" and "+6" stand over the same thing and share one. The objects
    // outlive their texts, so "+9" later finds one to use and the count stays at 2.
    EXPECT_EQ(count(), 2);
    player.wait(2);
    EXPECT_FALSE(player.sees("+5"));
    UiTextHudSort(thing, "+9", {.stay = 1});
    player.wait(0.1);
    EXPECT_TRUE(player.sees("+9"));
    EXPECT_EQ(count(), 2);

    thing->destroy(); // and what stands over it
    player.wait(0.1);
    EXPECT_FALSE(player.sees("+9"));
    UiTextHudPosition({0, 0, 3}, "Level up!", {});
    UITextHudSingleOnUI({0.5, 0.5, 0}, "Well done!", {});
    player.wait(0.1);
    EXPECT_TRUE(player.sees("Well done!"));
    // The text made last is the last child of the group.
    EXPECT_NEAR(GetFieldHudGroup(TextHud)->children().back()->worldPosition().x, 0.5, 1e-4); // it stays there
    ClearTexHudObject();
    player.wait(0.01);
    EXPECT_EQ(count(), 0);
}

TEST_F(FieldHudTest, TextsOverWidgetsStandAboveTheirPanel)
{
    // The price has no panel of its own, so the depth comes from the shop above it: 1300 becomes
    // 1310, which puts the text in front.
    const auto widget = add(R"({"name": "Shop", "Panel": {"depth": 1300}, "children": [{"name": "Price"}]})")->child(0);
    UiTextHudDepthWaitTime(widget, "Sold!", 0.5);
    player.wait(0.1);
    EXPECT_FALSE(player.sees("Sold!"));
    player.wait(0.5);
    EXPECT_TRUE(player.sees("Sold!"));
    EXPECT_EQ(GetFieldHudGroup(TextHud)->children().back()->get<Panel>()->depth, 1310);
    // Unlike the texts over things, this one leaves no object behind.
    player.wait(5.1);
    EXPECT_EQ(GetFieldHudGroup(TextHud)->childCount(), 0);

    UiTextHudDepthWaitTime(widget, "Gone!", 0.5);
    // The widget disappears during the half second before its text is due, and the text is given
    // up instead of being shown later.
    widget->parent()->setActive(false);
    player.wait(0.6);
    EXPECT_EQ(GetFieldHudGroup(TextHud)->childCount(), 0);
}

} // namespace
