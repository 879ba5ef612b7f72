// What people look like, whoever dresses them.
#include <gtest/gtest.h>

#include "engine/animation/animator.h"
#include "engine/field/unit_layout.h"
#include "engine/files.h"
#include "engine/json.h"
#include "engine/runtime.h"
#include "town/people/figures.h"
#include "town/units/unit_templates.h"

namespace
{

using namespace quillhaven;

// Or they look as if they wore nothing.
TEST(Figures, WearOtherColoursThanTheirSkin)
{
    // Colours nearer to each other than this, as points with red, green and blue for axes, count
    // as the same.
    constexpr float alike = 40.f / 255;
    const Folder content("content");
    const Json figures = Json::parse(content.read("town/figures.json").value());
    // A colour of one's own goes first; what isn't given there comes from the colours common to
    // all figures.
    const auto colorOf = [&](const Json& of, const char* thing) {
        const Json& colors = of.value("colors", Json::object());
        return parseColor(colors.value(thing, figures.at("colors").at(thing).get<std::string>())).value();
    };
    const auto expectClothes = [&](const std::string& name, const Json& clothes, Color skin) {
        const Color top = colorOf(clothes, "top");
        EXPECT_GT(glm::length(vec3(top.r - skin.r, top.g - skin.g, top.b - skin.b)), alike) << name;
    };
    // These people have a skin of their own, so their clothes are compared with that one alone.
    for (const auto& [name, who] : figures.at("people").items())
        expectClothes(name, who, colorOf(who, "skin"));
    // Here a player picks the skin, so each set of clothes with a body is tried on each skin. Rows
    // whose customValue doesn't read as three numbers hold something else, and the count from
    // sscanf leaves them out.
    for (const Json& row : Json::parse(content.read("tables/custom/CharCustomData.json").value()))
        if (int red, green, blue;
            std::sscanf(row.at("customValue").get<std::string>().c_str(), "%d,%d,%d", &red, &green, &blue) == 3)
            for (const auto& [name, clothes] : figures.at("clothes").items())
                if (clothes.contains("body"))
                    expectClothes(name, clothes, Color{red / 255.f, green / 255.f, blue / 255.f});
}

// An arm reaches from the shoulder to wherever a movement has the hand.
TEST(Figures, HaveArmsOfALength)
{
    constexpr float longest = 0.36f;
    Runtime game{{.contentFolder = "content"}};
    // Set before the figure is made, whose layout it builds, and taken back at the end because it
    // outlives this test.
    layoutMaker = makeUnitTemplate;
    const auto person = instantiate("FieldObject/Character/Character/guard_man", nullptr);
    const auto animator = person->get<Animator>();
    for (const ClipSlot& slot : animator->slots())
    {
        animator->play(slot.name);
        // 50 frames of 0.04 make two seconds of each clip, looked at in every frame, as an arm may
        // be too long for a moment in between.
        for (int frame = 0; frame < 50; ++frame)
        {
            game.frame(0.04);
            // The length of the matrix's second column is how much the body is stretched in
            // height.
            const float size = glm::length(vec3(person->child("Body")->worldMatrix()[1]));
            for (const char* hand : {"RightHand", "LeftHand"})
            {
                const vec2 shoulder = person->child(hand)->get<FigurePart>()->shoulder;
                // The shoulder is given in the body's own coordinates, so it follows when the body
                // bends or turns.
                const vec3 from = person->child("Body")->toWorld({shoulder, 0});
                const float arm = glm::length(person->child(hand)->worldPosition() - from);
                // A stretched body may have longer arms: at a size of 1.2 the limit is 0.432. A
                // squashed one keeps the limit of 0.36.
                EXPECT_LT(arm, longest * std::max(size, 1.f)) << slot.name << ' ' << frame * 0.04;
            }
        }
    }
    layoutMaker = nullptr;
}

} // namespace
