// Shows a hero what it will look like in its new work.
#pragma once

#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class JopChangeScroll : public VKScroll
{
public:
    int job_group = 0; // of the hero

    void StartJopChangeScroll();

    static void describe(Class<JopChangeScroll> c) { c.base<VKScroll>(); }
};

} // namespace quillhaven
