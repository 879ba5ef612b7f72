// The areas by which a map of the world grows, one of them shown.
#pragma once

#include <vector>

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class NatureTestScript : public Component
{
public:
    std::vector<Ref<Object>> expandArea;

    void ShowArea(size_t area);

    void on_start() override { ShowArea(0); }

    static void describe(Class<NatureTestScript>);
};

} // namespace quillhaven
