// Saves the screen in every frame: the pictures of a film.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class ScreenShotScript : public Component
{
public:
    std::string _folderName;
    bool _screenShot = false;

    void on_late_update() override;

    static void describe(Class<ScreenShotScript>);
};

} // namespace quillhaven
