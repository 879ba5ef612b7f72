// Backgrounds are made for a 16:9 screen. These fit them to a screen of another shape, whenever it changes.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

// A strip along the upper or lower edge of tall screens. Others don't show it.
class UIBackPattern : public Component
{
public:
    enum ePatternDir
    {
        UP,
        DOWN,
        LEFT,
        RIGHT
    };

    ePatternDir gPatternDir = UP;

    void on_create() override;

    static void describe(Class<UIBackPattern>);

private:
    void Fit();

    int designedWidth = 0;
    vec3 designedPlace{0};
};

// A widget, its touch area or both, which cover the whole screen.
class UIBackResolution : public Component
{
public:
    enum eBackSideType
    {
        BOTH,
        WIDTH,
        HEIGHT
    };

    bool gIsImage = false;              // a picture: it keeps its proportions
    eBackSideType gBackSideType = BOTH; // the sides that follow the screen
    bool gIsWork = true;

    void WorkResolution();

    void on_create() override;

    static void describe(Class<UIBackResolution>);

private:
    vec2 Needed() const;
    void Resize(vec2 widget, vec2 area);

    vec2 designedWidget{0, 0}, designedArea{0, 0};
};

// A picture as wide as its widget. Above and below it the colours of its edges go on: whoever stands in it doesn't grow
// on tall screens.
class UIBackScene : public TextureView
{
public:
    void draw(Brush&) override;

    static void describe(Class<UIBackScene>);
};

} // namespace quillhaven
