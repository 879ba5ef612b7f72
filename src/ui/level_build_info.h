// The buildings that a level opens.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class LevelBuildInfo : public Component
{
public:
    void SetLevelBuildInfo(bool /*asUsual*/) {} // false: for a new level
};

} // namespace quillhaven
