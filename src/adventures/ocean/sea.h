// The open sea up to the horizon, and the sky over it, as the hours colour them: waves come and go, the sun and the
// moon rise out of the water and lay a path of light on it.
#pragma once

#include "core/game.h"
#include "engine/field/field_drawable.h"

namespace quillhaven
{

class Sea : public Drawable
{
public:
    float sunAzimuth = 0; // in degrees to the right of what the camera faces

    int renderQueue() const override { return 900; }
    void draw(Brush&) override;

    static void describe(Class<Sea>);

private:
    struct Outlook;
    struct Swell;

    void DrawSky(const Outlook&) const;
    void DrawWater(const Outlook&) const;
    void DrawSwell(const Outlook&, const Swell&) const;
    void DrawWave(const Outlook&, int x, int row, float spacing) const;
};

} // namespace quillhaven
