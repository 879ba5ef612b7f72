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
    spriteName = people[words->text.size() % people.size()];
    if (const vec2 natural = naturalSize(); natural.y > 0)
        width = int(float(height) * natural.x / natural.y); // some are broad, and some wear tall hats
    Sprite::draw(brush);
}

} // namespace quillhaven
