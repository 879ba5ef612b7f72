#include "engine/picture_maker.h"
#include "engine/ui/label.h"
#include "tests/engine/ui/screen.h"
#include "town/people/figures.h"

namespace
{

using namespace quillhaven;

struct Tellers : Screen
{
};

TEST_F(Tellers, StandOnTheGroundAsLongAsThereAreWords)
{
    pictureMaker = drawFigure;
    add(R"({"Sprite": {"spriteName": "white", "width": 480, "height": 270}})");
    const auto words = add(R"({"position": [0, 100, 0], "Label": {"text": ""},
        "children": [{"template": "Prefabs/Q_UI_Prefabs/Teller", "position": [0, -100, 0], "Teller": {"height": 190}}]})");
    const auto besideTheFeet = [this] {
        player.wait(0.1);
        return colorAt(30, -95);
    };
    EXPECT_EQ(besideTheFeet(), "ffffff");
    words->get<Label>()->text = "Nobody has written yet.";
    EXPECT_LT(besideTheFeet(), "e0");
    words->get<Label>()->text = "";
    EXPECT_EQ(besideTheFeet(), "ffffff");
}

} // namespace
