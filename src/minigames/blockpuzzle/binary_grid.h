// A piece of hay. It waits in its slot, much smaller, until a finger carries it to the board.
#pragma once

#include "engine/ui/touch_events.h"
#include "minigames/blockpuzzle/binary_block.h"
#include "minigames/mini_game_balance.h"

namespace quillhaven
{

class BinaryController;

class BinaryGrid : public Touchable
{
public:
    struct Part
    {
        glm::ivec2 offset; // from the pivot: columns to the right, rows down
        Ref<BinaryBlock> block;
    };
    std::vector<Part> gBlockList; // none once it lies on the board

    void GridSpawn(const BinaryBlockType::sBinaryGrid&, int kind, BinaryController&);
    void GameOver(); // whoever holds it loses it
    bool IsPressing() const { return gIsPressing; }

    void on_press(bool) override;
    void on_drag(vec2) override;

private:
    void Drop();
    vec2 FingerOn(const Object&) const; // a bit to its left, where the piece can be seen
    glm::ivec2 CellBelow() const;       // below the pivot
    Sequence PressAction();

    Ref<BinaryController> gController;
    vec3 gPivotPos{0}; // from the middle of the piece
    vec2 finger{0};    // in pixels
    bool gIsPressing = false;
    Running motion;
};

} // namespace quillhaven
