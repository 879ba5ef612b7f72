// Pictures in the UI.
#pragma once

#include "engine/ui/widget.h"

namespace engine
{

enum class Fill
{
    None,
    Horizontal,
    Vertical,
    Radial
};

class Sprite : public Widget
{
public:
    // Set separately; an unknown name stays set and draws nothing.
    std::string atlas;
    std::string spriteName;
    Fill fill = Fill::None;
    float fillAmount = 1;
    bool mirrored = false;

    vec2 naturalSize() const;
    void makeNaturalSize();

    void draw(Brush&) override;

    static void describe(Class<Sprite>);
};

// Shows any texture, or none, at the widget's own size.
class TextureView : public Widget
{
public:
    TexturePtr texture;
    Rect part{{0, 0}, {1, 1}};

    void draw(Brush&) override;

    static void describe(Class<TextureView>);
};

} // namespace engine
