// The light that a lighthouse sends over the sea at night, round and round.
#pragma once

#include "core/game.h"
#include "engine/drawable.h"

namespace quillhaven
{

class LightBeam : public Drawable
{
public:
    float reach = 10, width = 2; // far out
    float round = 10;            // in seconds

    float distance() const override { return object().worldPosition().z; }
    void draw(Brush&) override;

    static void describe(Class<LightBeam>);
};

} // namespace quillhaven
