#include "engine/gui.h"

#include "engine/input.h"
#include "engine/text.h"

namespace engine
{

namespace
{

constexpr Color paper{1, 1, 1, 1}, grey{0.8f, 0.8f, 0.8f, 1};

bool pressed(const Rect& area)
{
    const auto& touches = input().touches();
    return std::any_of(touches.begin(), touches.end(), [&](const Touch& touch) {
        return touch.phase == Touch::Phase::Began && area.contains(touch.at);
    });
}

vec2 turn(vec2 at, float degrees, vec2 pivot)
{
    const float radians = glm::radians(degrees);
    const vec2 from = at - pivot;
    return pivot + vec2(from.x * std::cos(radians) - from.y * std::sin(radians),
                        from.x * std::sin(radians) + from.y * std::cos(radians));
}

} // namespace

void Gui::picture(const Picture* picture, const Rect& area, Color tint, float degrees, vec2 pivot)
{
    if (!picture || !picture->texture)
        return;
    std::array<vec2, 4> corners{vec2(area.low.x, area.high.y), area.low, vec2(area.high.x, area.low.y), area.high};
    for (vec2& corner : corners)
        corner = turn(corner, degrees, pivot);
    pieces_.push_back({*picture, corners, tint});
}

void Gui::label(vec2 at, std::string_view text)
{
    const Picture& line = fonts().print("", float(fontSize), text);
    picture(&line, {at, at + line.size}, color);
}

bool Gui::button(const Rect& area, std::string_view text)
{
    picture(pictures().find("", "white"), area, grey);
    label(area.low, text);
    return pressed(area);
}

void Gui::textField(const Rect& area, std::string& text, size_t longest)
{
    if (pressed(area))
        edited_ = area.low;
    for (const char key : edited_ == area.low ? input().typed() : "")
        if (key == '\b')
            text = withoutLastCharacter(text);
        else if (key != '\n')
            text += key;
    text = firstCharacters(text, longest);
    picture(pictures().find("", "white"), area, paper);
    label(area.low, text);
}

void Gui::draw(Canvas& canvas) const
{
    for (const Piece& piece : pieces_)
        canvas.quad(piece.picture.texture, piece.corners, piece.tint, piece.picture.part);
}

} // namespace engine
