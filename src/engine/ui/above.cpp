/*
 * Answers questions about an object by walking up its parents: how opaque it appears, whether a
 * panel cuts it off, and which screen it belongs to.
 */
#include "engine/ui/above.h"

#include "engine/ui/panel.h"

namespace engine
{

float shownAlpha(const Object& object)
{
    float alpha = 1;
    // Components that don't count are skipped. A drawable of 0.5 in a panel of 0.5 comes to 0.25.
    for (const Object* at = &object; at; at = at->parent().get())
        for (const auto& component : at->components())
            if (!component->counts())
                continue;
            else if (component->type().asPanel)
                alpha *= component->type().asPanel(*component)->alpha;
            else if (component->type().asDrawable)
                alpha *= component->type().asDrawable(*component)->ownAlpha();
    return alpha;
}

bool isCutOff(const Object& object, vec2 pixel)
{
    for (const Object* at = &object; at; at = at->parent().get())
        if (const auto panel = at->get<Panel>(); panel && panel->counts() && panel->clips)
            if (!panel->clipPixels().contains(pixel))
                return true;
    return false;
}

Ref<Object> screenOf(Object& object)
{
    Object* screen = &object;
    // Stops at the child of the UIRoot; with no UIRoot above, the topmost object comes back.
    while (screen->parent() && !screen->parent()->get<UIRoot>())
        screen = screen->parent().get();
    return screen;
}

} // namespace engine
