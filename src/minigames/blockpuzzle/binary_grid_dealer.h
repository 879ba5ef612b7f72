// Which pieces come next. Those of one deal differ in shape and kind.
#pragma once

#include "minigames/mini_game_balance.h"

namespace quillhaven
{

class BinaryGridDealer
{
public:
    explicit BinaryGridDealer(const std::vector<int>& missionKinds); // those come more often

    const BinaryBlockType::sBinaryGrid& DrawShape();
    int DrawKind();

private:
    struct Shape
    {
        const BinaryBlockType::sBinaryGrid* shape;
        float odds;
    };
    std::vector<Shape> shapes; // that are left
    std::vector<int> kinds;
};

} // namespace quillhaven
