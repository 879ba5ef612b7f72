/*
 * Tests with two fingers that a workshop's screen carries only one recipe at a time, and that the
 * recipe returns to its place when let go.
 */
#include "production/workshops/recipe_drag_drop_items.h"

#include "tests/engine/ui/touch_screen.h"

namespace
{

using namespace quillhaven;

struct RecipeDrag : TouchScreen
{
    RecipeDrag()
    {
        screen = root->add<RecipeCarrier>();
        for (const float x : {0.f, 300.f})
            recipes.push_back(addArea("Recipe", {x, 0})->add<ProductV3DragDropItem>());
    }

    Ref<RecipeCarrier> screen;
    std::vector<Ref<ProductV3DragDropItem>> recipes;
};

TEST_F(RecipeDrag, OneAtATimeAndBackToItsPlace)
{
    press({0, 0}, 1);
    EXPECT_EQ(screen->dregItem, recipes[0]);
    press({300, 0}, 2);
    move({300, 100}, 2);
    EXPECT_FALSE(recipes[1]->dragging());
    // The second finger moved far enough, but the first recipe is still carried.
    EXPECT_EQ(screen->dregItem, recipes[0]);
    release({300, 100}, 2);

    // Lifting finger 2 must not have ended the drag of finger 1.
    move({100, 100}, 1);
    EXPECT_TRUE(recipes[0]->_isPressed);
    release({100, 100}, 1);
    EXPECT_FALSE(recipes[0]->_isPressed);
    EXPECT_FALSE(screen->dregItem);
    EXPECT_EQ(recipes[0]->object().position(), vec3(0));

    // A touch without movement leaves nothing carried.
    tap({300, 0});
    EXPECT_FALSE(screen->dregItem);
}

} // namespace
