/*
 * Drags an item with a finger and checks where its copy falls and in which directions a drag may
 * begin. The fixture puts a Seed and a Basket on the screen and notes the copy and its target
 * through the two callbacks; drag moves the finger and returns what was noted. The Seed itself
 * must stay in place, since just the copy travels.
 */
#include "ui/widgets/hv_drag_drop_item_script.h"

#include "engine/ui/sprite.h"
#include "tests/ui/screens.h"

namespace
{

using namespace quillhaven;

class DraggedCopies : public Screens
{
protected:
    DraggedCopies()
    {
        add(R"({"name": "Basket", "position": [300, 200, 0], "Sprite": {}, "TouchArea": {}})");
        seed->dragStartCall = [this](Object& dragged) { copy = dragged; };
        // Appended rather than set, so an end told twice shows as "nothingnothing".
        seed->dragEndCall = [this](Object&, Ref<Object> target) { fellOn += target ? target->name : "nothing"; };
        player.wait(0.02);
    }

    std::string drag(vec2 way) // what it fell on; none: no drag began
    {
        fellOn.clear();
        player.drag("Seed", way);
        player.wait(0.1);
        EXPECT_EQ(seed->object().position(), vec3(0));
        // The Ref is empty once the copy is destroyed, so none may be left behind.
        EXPECT_FALSE(copy);
        return fellOn;
    }

    const Ref<HVDragDropItemScript> seed =
        add(R"({"name": "Seed", "Sprite": {"spriteName": "white"}, "HVDragDropItemScript": {}})")
            ->get<HVDragDropItemScript>();
    Ref<Object> copy;
    std::string fellOn;
};

TEST_F(DraggedCopies, FallOnWhatLiesUnderTheFinger)
{
    EXPECT_EQ(drag({-150, 0}), "nothing");
    fellOn.clear();
    player.drag("Seed", "Basket");
    EXPECT_EQ(fellOn, "Basket");
}

TEST_F(DraggedCopies, GoWhereTheyMay)
{
    using enum e_HVRestriction;
    // The ways tried are mostly sideways, (-150, 20), or mostly down or up, (-20, 150), so a
    // slight slant must not decide. PressAndHold begins neither, as the finger moves off at once.
    const struct
    {
        e_HVRestriction restriction;
        bool across, down;
    } cases[] = {{None, true, true}, {Horizontal, true, false}, {Vertical, false, true}, {PressAndHold, false, false}};
    for (const auto& [restriction, across, down] : cases)
    {
        seed->restriction = restriction;
        EXPECT_EQ(!drag({-150, 20}).empty(), across) << int(restriction);
        EXPECT_EQ(!drag({-20, 150}).empty(), down) << int(restriction);
    }
    seed->restriction = None;
    seed->interactable = false;
    EXPECT_EQ(drag({-150, 0}), "");
}

} // namespace
