// Rows and columns of icons that come and go: they close up by themselves, and whoever shows or hides one need not know
// of the rest. A layout names them:
//
//     "IconLines": {"lines": [{"first": [-480, 472, 0], "step": [104, 0, 0], "icons": ["todayMission", "battlePass"]}]}
#pragma once

#include <vector>

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

struct IconLine
{
    std::vector<Ref<Object>> icons;
    vec3 first{0}, step{0}; // the first place, and the way to the next one

    void Arrange() const;

    static void describe(Class<IconLine>);
};

class IconLines : public Component
{
public:
    std::vector<IconLine> lines;

    void on_late_update() override;

    static void describe(Class<IconLines>);
};

} // namespace quillhaven
