/*
 * Chooses the person anew at each draw, from the label's current text, so nobody has to tell it of
 * a change. The shade is drawn first and the sprite over it.
 */
#include "ui/widgets/teller.h"

#include "engine/layout.h"

namespace quillhaven
{

const LayoutClasses tellerClass{classOf<Teller>};

void Teller::describe(Class<Teller> c)
{
    c.base<Sprite>();
    c.fields<&Teller::words, &Teller::people>();
}

void Teller::draw(Brush& brush)
{
    if (!words || words->text.empty() || people.empty())
        return;
    // The length of the text decides: 13 bytes and 5 people give number 3.
    spriteName = people[words->text.size() % people.size()];
    // The height stays and the width follows the picture. drawShade measures by this width, so it
    // comes after.
    if (const vec2 natural = naturalSize(); natural.y > 0)
        width = int(float(height) * natural.x / natural.y); // some are broad, and some wear tall hats
    drawShade(brush);
    Sprite::draw(brush);
}

// At their feet, as they stand and not hover.
void Teller::drawShade(const Brush& brush) const
{
    const Picture* shade = pictures().find("Shared", "ground_shade");
    if (!shade)
        return;
    const vec2 half = float(width) * vec2(0.4f, 0.07f), feet{localRect().centre().x, localRect().low.y};
    drawPicture(brush.canvas, *shade, cornersOf({feet - half, feet + half}, toPixels(brush)), 2.f * half,
                color * Color{1, 1, 1, brush.alpha});
}

} // namespace quillhaven
