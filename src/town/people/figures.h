// People are drawn from rows of data: content/town/figures.json says who wears which parts in which colours, and what
// the parts look like. A row makes the figure that walks the town and the portrait by which the screens know it: the
// picture of that name in the atlas "UI/IconCharTb_Texture".
//
// Who dresses by themselves has no row: their name joins what they wear, "head_bob+body_knight_girl+ffd6ba", of the
// "clothes" in the same file and a colour of the skin. "custom_head_bob" is the icon of a costume.
#pragma once

#include <optional>

#include "core/game.h"
#include "engine/field/field_sprite.h"
#include "engine/layout.h"

namespace quillhaven
{

// The template at "FieldObject/Character/Character/guard_man/guard_man"; none of whom there is no row.
LayoutPtr makeFigure(const std::string& path);

// Their pictures; besides the portraits they are "guard_man", "guard_man head", "guard_man head back" and so on, of the
// atlas "People".
std::optional<Layout> drawFigure(const std::string& atlas, const std::string& picture);

std::vector<std::string> figureNames(); // of all who have a row
void forgetFigures();                   // the next look reads them anew

// Puts somebody made from "Person" into these clothes.
void dress(const Object& figure, const std::string& head, const std::string& body, const std::string& skin);

// In screens, where nobody turns their back on the player by themselves.
void lookAway(const Object& figure, bool away);

// A part of a figure. It looks where the figure does: to the left or to the right, and away from the viewer when it has
// a picture for that.
class FigurePart : public FieldSprite
{
public:
    std::string fromBehind;
    float nearer = 0;    // than it stands: it covers parts that stand before it
    vec2 shoulder{0, 0}; // of an arm, above the middle of the body: the arm reaches from there to its place

    void show(const std::string& picture, const std::string& fromBehind = "");
    void turn(bool away);

    void on_create() override;
    void draw(Brush&) override;
    float distance() const override; // parts cover one another as they stand

    static void describe(Class<FigurePart>);

private:
    void drawArm(Brush&);

    std::string fromBefore;
    Ref<Object> body;
};

} // namespace quillhaven
