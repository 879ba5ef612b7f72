// Things of which a game needs now more, now fewer: they are made when none is left, and kept afterwards.
#pragma once

#include <vector>

#include "core/game.h"
#include "engine/layout.h"

namespace quillhaven
{

class ObjectPool
{
public:
    ObjectPool() = default;
    ObjectPool(LayoutPtr model, Ref<Object> home) : model(std::move(model)), home(home) {}

    Ref<Object> Take(const Ref<Object>& parent)
    {
        if (kept.empty())
            return instantiate(model, parent);
        const Ref<Object> thing = kept.back();
        kept.pop_back();
        thing->setParent(parent, false);
        thing->setActive(true);
        return thing;
    }

    void GiveBack(const Ref<Object>& thing)
    {
        thing->setActive(false);
        thing->setParent(home, false);
        kept.push_back(thing);
    }

private:
    LayoutPtr model;
    Ref<Object> home; // of those that nobody needs
    std::vector<Ref<Object>> kept;
};

} // namespace quillhaven
