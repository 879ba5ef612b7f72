/*
 * Puts a house of the town on a widget and reads the screen's colours, to check that the house is
 * painted at that widget's depth among its neighbours. From back to front the panel shows blue,
 * the white house on green ground, and red.
 */
#include "engine/field/field_sprite.h"
#include "engine/field/town_light.h"
#include "engine/field/unit_layout.h"
#include "engine/ui/widget.h"
#include "tests/engine/ui/screen.h"

namespace
{

using namespace engine;

// A house of the town on a widget between others, turned so that it is seen as there.
class ModelInScreenTest : public Screen
{
protected:
    ModelInScreenTest()
    {
        const UnitFacts house{.name = "house",
                              .columns = 2,
                              .rows = 2,
                              .pictures = {"house"},
                              .height = 1,
                              .ground = {{{"color", "00ff00"}}}};
        model = instantiate(unitLayout(house), "house", panel->child("Stage"));
        model->setLayers(uiLayer);
        model->setAngles({0, 45, 0});
        // Plain white takes the place of the pictures so that colours can be compared exactly; the
        // shadow keeps its own.
        for (const auto& sprite : model->getBelow<FieldSprite>())
            if (!sprite->isShadow)
                sprite->material.textures["_MainTex"] = findTexture("Shared/white");
    }

    Ref<Object> panel = add(R"({"name": "Shop", "position": [0, 0, -900], "Panel": {"depth": 3}, "children": [
        {"name": "Back", "Sprite": {"spriteName": "white", "width": 900, "height": 900, "color": "0000ff"}},
        {"name": "Stage", "angles": [-34, 0, 0], "scale": [200, 200, 200], "Sprite": {"depth": 5}},
        {"name": "Price", "Sprite": {"depth": 6, "spriteName": "white", "height": 40, "color": "ff0000"}}]})");
    Ref<Object> model;
};

TEST_F(ModelInScreenTest, StandsBetweenTheWidgetsOnItsGround)
{
    townLight().setNumber("g_DayPower", 1); // night falls in the town only
    EXPECT_EQ(colorAt(0, -15), "ff0000");
    EXPECT_EQ(colorAt(0, -50), "ffffff");
    EXPECT_EQ(colorAt(0, -300), "00ff00");
    EXPECT_EQ(colorAt(240, -158), "00ff00"); // its corners lie far apart across and near in height
    EXPECT_EQ(colorAt(240, -220), "0000ff");
    // Below the depth of the blue sprite the whole house disappears behind it.
    panel->child("Stage")->get<Widget>()->depth = -1;
    EXPECT_EQ(colorAt(0, -50), "0000ff");
}

TEST_F(ModelInScreenTest, ItsPartsTakeAQueueAndAColour)
{
    panel->child("Stage")->get<Widget>()->depth = -1;
    for (const auto& part : model->getBelow<FieldDrawable>())
    {
        // A queue set on the parts outweighs the widget's depth: at -1 the house would be hidden,
        // yet it now covers even the red sprite at (0, -15). White tinted with (1, 1, 0) gives the
        // yellow expected.
        part->queue = panel->get<Panel>()->startingRenderQueue + 1;
        part->material.colors["_TintColor"] = {1, 1, 0};
    }
    EXPECT_EQ(colorAt(0, -15), "ffff00");
}

} // namespace
