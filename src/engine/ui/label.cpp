#include "engine/ui/label.h"

#include <cmath>

namespace engine
{

namespace
{

constexpr float outlineShare = 0.07f; // of the letters' height
constexpr float caretShare = 0.08f;
constexpr float hintStrength = 0.5f;
constexpr float mostStretched = 1.5f;

} // namespace

vec2 Label::size() const
{
    if (overflow == Overflow::Grow)
        return glm::ceil(printedSize());
    if (overflow == Overflow::Wrap)
        return {width, std::ceil(printedSize().y)};
    return Widget::size();
}

const LabelText& Label::laidOut() const
{
    const bool outlined = effectColor.a > 0;
    const Pivot standing = pivot();
    const LabelStyle& style = *this;
    const auto now = std::tie(text, style, width, height, standing, outlined);
    if (laidOut_.lines.empty() || source_ != now)
    {
        source_ = now;
        laidOut_ = layOut(text, style, {width, height});
        printed_ = false;
    }
    return laidOut_;
}

void Label::draw(Brush& brush)
{
    const glm::mat3x2 matrix = toPixels(brush);
    const float unit = glm::length(matrix[1]);
    const float letters = float(fontSize) * laidOut().scale * unit;
    if (letters <= 0)
        return;
    printFor(std::max(1.f, std::round(letters)));

    vec2 pivot = matrix[2], right = matrix[0] / unit, down = -matrix[1] / unit;
    const bool upright = glm::distance(right, glm::round(right)) < 0.001f;
    if (upright && std::round(letters) == printedHeight_)
        // Letters are sharp where their pixels fall on those of the screen.
        pivot = glm::round(pivot), right = glm::round(right), down = glm::round(down);
    else
        right *= letters / printedHeight_, down *= letters / printedHeight_;

    const auto paint = [&](const Print& print) {
        const vec2 corner = pivot + right * print.at.x + down * print.at.y;
        const vec2 across = right * print.picture.size.x, along = down * print.picture.size.y;
        brush.canvas.quad(print.picture.texture, {corner + along, corner, corner + across, corner + across + along},
                          colorOf(print) * Color{1, 1, 1, brush.alpha}, print.picture.part);
    };
    std::for_each(prints_.begin(), prints_.end(), paint);
    if (caret)
        paint(caret_);
}

Color Label::colorOf(const Print& print) const
{
    const Color ink = print.outline ? effectColor : print.color.value_or(Color{color.r, color.g, color.b});
    return ink * Color{1, 1, 1, hint ? color.a * hintStrength : color.a};
}

// While a label grows or shrinks its last print is stretched; it is printed anew once it stands still.
void Label::printFor(float height)
{
    const bool still = height == std::exchange(lastHeight_, height);
    const bool coarse = height > printedHeight_ * mostStretched;
    if (!printed_ || (height != printedHeight_ && (still || coarse)))
        print(height);
}

void Label::print(float height)
{
    printed_ = true;
    printedHeight_ = height;
    const float outline = effectColor.a > 0 ? std::max(1.f, std::round(height * outlineShare)) : 0;
    const float lineHeight = fonts().lineHeight(font, height);
    const float spacing = std::round(float(spacingY) * height / float(fontSize));
    const float whole = (lineHeight + spacing) * float(laidOut_.lines.size()) - spacing;
    const auto widthOf = [&](const LabelText::Run& run) { return fonts().measure(font, height, run.text).x; };

    std::vector<Print> outlines, letters;
    // Rather lower than higher: most letters stand in the upper part of a line.
    vec2 at{0, std::ceil((pivotShare().y - 1) * whole)};
    for (const auto& line : laidOut_.lines)
    {
        float width = 0;
        for (const auto& run : line)
            width += widthOf(run);
        at.x = std::round(-pivotShare().x * width);
        for (const auto& run : line)
        {
            if (outline > 0)
                outlines.push_back({fonts().print(font, height, run.text, outline), at - outline, {}, true});
            letters.push_back({fonts().print(font, height, run.text), at, run.color});
            if (const Picture* emoji = fonts().printEmoji(font, height, run.text))
                letters.push_back({*emoji, at, Color{1, 1, 1, run.color ? run.color->a : 1}});
            at.x += widthOf(run);
        }
        caret_ = {{.size = {std::max(1.f, std::round(height * caretShare)), lineHeight}}, at};
        at.y += lineHeight + spacing;
    }
    prints_ = std::move(outlines);
    prints_.insert(prints_.end(), letters.begin(), letters.end());
    std::erase_if(prints_, [](const Print& print) { return !print.picture.texture; });
}

const LayoutClasses labelClass{classOf<Label>};

void Label::describe(Class<Label> c)
{
    c.base<Widget>();
    c.fields<&Label::text, &Label::font, &Label::fontSize, &Label::spacingY, &Label::marks, &Label::overflow,
             &Label::effectColor>();
}

} // namespace engine
