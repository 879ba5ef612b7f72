// The buildings that the player's level opens, as icons in rows of three. None is drawn while nobody sees them.
#pragma once

#include "core/game.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class LevelBuildInfo : public Component
{
public:
    void SetLevelBuildInfo(bool asUsual); // false: for a new level
    void on_shown() override { ShowIcons(); }

    static void describe(Class<LevelBuildInfo>);

private:
    void ShowIcons();

    std::vector<std::string> buildings;
    Ref<Sprite> backImg; // grows with them
};

} // namespace quillhaven
