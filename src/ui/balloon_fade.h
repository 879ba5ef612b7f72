// How much of a balloon over the town can be seen: what comes under the HUD fades, see field_hud.cpp.
#pragma once

#include "engine/drawable.h"

namespace quillhaven
{

class BalloonFade : public engine::Drawable
{
public:
    float alpha = 1;

    void draw(engine::Brush&) override {}
    float ownAlpha() const override { return alpha; }
};

BalloonFade& FadeOf(engine::Object& balloon);

} // namespace quillhaven
