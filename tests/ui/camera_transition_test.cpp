/*
 * Lays transitions over a green sprite and judges them by the colour of single points at chosen
 * times. StartTransition takes the seconds for covering, for uncovering and for staying covered,
 * in that order, and the waits are set to land inside those phases. The callbacks write into one
 * string, which shows their order and number.
 */
#include "ui/camera_transition_manager.h"

#include "engine/layout.h"
#include "engine/ui/touch_events.h"
#include "tests/ui/screens.h"

namespace
{

using namespace quillhaven;

class Transitions : public Screens
{
protected:
    Transitions()
    {
        add(R"({"name": "Green", "Panel": {}, "Sprite": {"spriteName": "white", "width": 4000, "height": 4000, "color": "00ff00"}})");
        change->gStartFinishCallBack = [this] { heard += "covered "; };
        change->gStayFinishCallBack = [this] { heard += "stayed "; };
        change->gEndFinishCallBack = [this] { heard += "over"; };
    }

    std::string left() { return colorAt(-800, 0); }
    std::string right() { return colorAt(800, 0); }

    const std::string green = "00ff00", black = "000000";
    Ref<CameraTransitionManager> change = CameraTransitionManager::Instance();
    std::string heard;
};

TEST_F(Transitions, CoverAndUncoverEachInItsWay)
{
    using enum eTransitionType;
    const struct
    {
        eTransitionType type;
        const char *left, *right; // halfway in
        const char* covered;
    } cases[] = {{BLACK, "008000", "008000", "000000"},
                 {WHITE, "80ff80", "80ff80", "ffffff"},
                 {MOVE_LEFT, "00ff00", "000000", "000000"},
                 {MOVE_RIGHT, "000000", "00ff00", "000000"}};
    // Compares red and green and leaves blue out. A difference below 12 is allowed because a frame
    // seldom falls exactly on the halfway point: for 80, which is 128, anything from 117 to 139
    // will do.
    const auto isNear = [](const std::string& a, const std::string& b) {
        return std::abs(std::stoi(a.substr(0, 2), nullptr, 16) - std::stoi(b.substr(0, 2), nullptr, 16)) < 12 &&
               std::abs(std::stoi(a.substr(2, 2), nullptr, 16) - std::stoi(b.substr(2, 2), nullptr, 16)) < 12;
    };
    for (const auto& [type, leftHalf, rightHalf, covered] : cases)
    {
        SCOPED_TRACE(int(type));
        change->StartTransition(type, 0.5f, 0.5f, 0.2f);
        EXPECT_TRUE(change->IsTransitioning() && touchEvents().ignoreAll);
        player.wait(0.25);
        EXPECT_PRED2(isNear, left(), leftHalf);
        EXPECT_PRED2(isNear, right(), rightHalf);
        // Now 0.6 seconds have passed. Covering ended at 0.5 and uncovering begins at 0.7, so the
        // colour is exact here and needs no tolerance.
        player.wait(0.35);
        EXPECT_EQ(left(), covered);
        EXPECT_EQ(right(), covered);
        player.wait(0.8);
        EXPECT_EQ(left(), green);
        EXPECT_FALSE(change->IsTransitioning() || touchEvents().ignoreAll);
    }
    // Four transitions have run since the callbacks were set, so they are used up by the first one
    // and must be set again for another.
    EXPECT_EQ(heard, "covered stayed over"); // once each
}

TEST_F(Transitions, FillCellByCell)
{
    change->StartTransition(eTransitionType::QUAD, 0.5f, 0.5f, 0);
    player.wait(0.25);
    EXPECT_EQ(colorAt(0, -400), black);
    EXPECT_EQ(colorAt(0, 400), green);
    // At 0.8 seconds uncovering is a little past its half. The cells clear in the order they were
    // filled, so the side that turned black first is green first.
    player.wait(0.55);
    EXPECT_EQ(colorAt(0, -400), green);
    EXPECT_EQ(colorAt(0, 400), black);
}

TEST_F(Transitions, AStartStopsWhatRuns)
{
    change->StartTransition(eTransitionType::NONE, 1, 1, 1);
    EXPECT_FALSE(change->IsTransitioning());

    change->StartTransition(eTransitionType::BLACK, 0.1f, 0.5f, 0);
    player.wait(0.3);
    // The first transition would have ended 0.3 seconds from here. Still running after 0.45 and
    // finished after 0.65 shows that the new one goes by its own half second. "over" is heard
    // once, although two were started.
    change->StartOneTransition(true, eTransitionType::BLACK, 0.5f);
    player.wait(0.45);
    EXPECT_TRUE(change->IsTransitioning());
    player.wait(0.2);
    EXPECT_FALSE(change->IsTransitioning());
    EXPECT_EQ(heard, "covered stayed over");
    EXPECT_EQ(left(), green);
}

} // namespace
