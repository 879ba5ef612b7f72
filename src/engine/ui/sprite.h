// Pictures in the UI.
#pragma once

#include "engine/pictures.h"
#include "engine/ui/widget.h"

namespace engine
{

enum class Fill
{
    Horizontal, // from the left
    Vertical,   // from the bottom
    Radial      // clockwise from the top
};

class PictureWidget : public Widget
{
public:
    Fill fill = Fill::Horizontal;
    float fillAmount = 1;
    bool mirrored = false;
    float shade = 1; // below 1 darker, above it paler: a button's own, while the colour belongs to the game

    virtual vec2 naturalSize() const = 0; // 0 while there is no picture
    void makeNaturalSize();

    static void describe(Class<PictureWidget>);

protected:
    void drawFilled(const Brush&, const Picture&, const glm::mat3x2& toPixels) const;
};

class Sprite : public PictureWidget
{
public:
    // Set separately; an unknown name stays set and draws nothing.
    std::string atlas;
    std::string spriteName;

    vec2 naturalSize() const override;
    std::string* pictureName() override { return &spriteName; }
    void draw(Brush&) override;

    static void describe(Class<Sprite>);
};

// Shows any texture, or none, at the widget's own size.
class TextureView : public PictureWidget
{
public:
    TexturePtr texture;
    Rect part{{0, 0}, {1, 1}};

    vec2 naturalSize() const override;
    void draw(Brush&) override;

    static void describe(Class<TextureView>);
};

} // namespace engine
