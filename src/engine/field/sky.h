// The sky around the town's island, as the hours colour it.
#pragma once

#include "engine/drawable.h"

namespace engine
{

class Ground;

class Sky : public Drawable
{
public:
    static constexpr int skyQueue = 900, backdropQueue = 950; // between sky and town

    Ref<Ground> ground; // which hides most of it

    bool isSeen(const Camera&) const; // or the ground fills the screen

    void draw(Brush&) override;
    int renderQueue() const override { return skyQueue; }

private:
    bool isMapAt(const Camera&, vec2 pixel) const;
};

} // namespace engine
