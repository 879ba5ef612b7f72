// The buildings that the player's level opens, as icons in rows of three.
#pragma once

#include "core/game.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class LevelBuildInfo : public Component
{
public:
    void SetLevelBuildInfo(bool asUsual); // false: for a new level

    static void describe(Class<LevelBuildInfo>);

private:
    Ref<Sprite> backImg; // grows with them
};

} // namespace quillhaven
