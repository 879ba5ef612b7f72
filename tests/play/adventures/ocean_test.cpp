// The map of the sea, as one sees it over one's town. PICTURES=/tmp ./test Ocean keeps pictures there.
#include "adventures/ocean/ui_panel_ocean_adventure.h"
#include "engine/field/town_light.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

class Ocean : public InTown
{
protected:
    Ocean()
    {
        UIPanelOceanAdventure::Get()->StartUI();
        player->wait(1);
    }

    static vec3 eye() { return UIPanelOceanAdventure::NAGet()->Map()->gOceanCamera->object().position(); }

    void pinch(float from, float to)
    {
        Input& fingers = player->game.input;
        const vec2 middle = screenSize() / 2.f;
        fingers.press(1, middle - vec2(from, 0));
        player->wait(0.05);
        fingers.press(2, middle + vec2(from, 0));
        player->wait(0.05);
        fingers.move(2, middle + vec2(to, 0));
        player->wait(0.05);
        fingers.release(1, middle - vec2(from, 0));
        fingers.release(2, middle + vec2(to, 0));
        player->wait(0.5);
    }
};

TEST_F(Ocean, FingersMoveTheViewAndTheBackKeyLeaves)
{
    show("ocean");
    const vec3 start = eye();
    player->drag("gBackPanelObj", vec2(-300, 0));
    EXPECT_GT(eye().x, start.x);
    EXPECT_EQ(eye().z, start.z);

    const vec3 before = eye();
    pinch(100, 130);
    EXPECT_LT(eye().y, before.y);
    pinch(130, 100);
    EXPECT_NEAR(eye().y, before.y, 0.01f);

    for (const auto& [darkness, name] : {std::pair(0.35f, "ocean_evening"), std::pair(1.f, "ocean_night")})
    {
        townLight().setNumber("g_DayPower", darkness);
        townLight().setNumber("g_LightPower", darkness);
        player->wait(0.1);
        show(name);
    }

    const Ref<Object> sea = world().find("OceanAdventure");
    player->pressBack();
    player->wait(0.5);
    EXPECT_FALSE(IsOpen(e_UiPanel_OceanAdventure));
    EXPECT_FALSE(sea->active());
    UIPanelOceanAdventure::Get()->StartUI();
    EXPECT_TRUE(sea->active());
}

TEST_F(Ocean, DevelopersSendTheShipsOnOtherRoutes)
{
    const auto map = UIPanelOceanAdventure::NAGet()->Map();
    const auto press = [&](vec2 button) {
        player->game.input.press(leftButton, button);
        player->wait(0.05);
        player->game.input.release(leftButton, button);
        player->wait(0.1);
    };
    constexpr vec2 changeType(225, 115), changeNumber(225, 165), quit(225, 215);
    const auto chunk = map->gSplineChunkList.front();
    const auto route = chunk->gSplineList[1];

    map->gTestNum = "1";
    press(changeNumber);
    EXPECT_FALSE(route->object().active()) << "the buttons are for developers only";
    map->gIsTest = true;
    press(changeNumber);
    EXPECT_TRUE(route->object().active());
    EXPECT_EQ(chunk->gShipWalker->gSpline, route);

    for (const std::string wrong : {"", "north", "7", "-1"})
    {
        map->gTestNum = map->gTestType = wrong;
        press(changeNumber);
        press(changeType);
        EXPECT_EQ(chunk->gShipWalker->gSpline, route) << wrong;
        EXPECT_EQ(chunk->gShipWalker->gWalkerType, LCWalker::LOOP) << wrong;
    }
    map->gTestType = "1";
    press(changeType);
    EXPECT_EQ(chunk->gShipWalker->gWalkerType, LCWalker::ONE_WAY_BACKWARD);
    show("ocean_routes");
    press(quit);
    EXPECT_FALSE(chunk->gShipWalker->gSpline);
    EXPECT_FALSE(route->object().active());
}

} // namespace
