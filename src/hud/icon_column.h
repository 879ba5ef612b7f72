// Icons of the HUD that come and go, one below the other at the right edge: whoever shows or hides one need not know of
// the rest.
#pragma once

#include <vector>

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class IconColumn : public Component
{
public:
    std::vector<Ref<Object>> icons; // from the top
    vec3 first{0, 0, 0};            // of them, on a 16:9 screen
    float step = 1;
    int room = 1; // so many there; what finds no room begins another column

    void on_late_update() override;

    static void describe(Class<IconColumn>);
};

} // namespace quillhaven
