// Where a character stands or sits on another thing.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class HVSubCharPosition : public Component
{
public:
    Ref<Object> subCharPosition;

    void AddChar(Object& model, float scale = 1); // 0 counts as 1

    static void describe(Class<HVSubCharPosition>);
};

} // namespace quillhaven
