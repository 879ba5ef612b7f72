/*
 * Checks how labels measure, break, shrink and draw their text, with colour marks, a caret and a
 * typewriter. Sizes come from printedSize or layOut, and what is really drawn is checked by the
 * colour of single points in the picture. The square ■ serves as a letter because it is easy to
 * hit.
 */
#include "engine/ui/label.h"
#include "engine/ui/typewriter.h"

#include "tests/engine/ui/screen.h"

namespace
{

using namespace engine;

class LabelTest : public Screen
{
protected:
    Label& label = world().create("Label", root).add<Label>();

    // Measures without a frame in between. The text stays in the label afterwards, which several
    // tests rely on and others undo with an empty text.
    vec2 printed(const std::string& text)
    {
        label.text = text;
        return label.printedSize();
    }
};

TEST_F(LabelTest, MarksTakeNoRoom)
{
    label.overflow = Overflow::Grow;
    // A mark is six or eight hex digits in brackets, or [-], which takes no room even with nothing
    // to close. Other words in brackets are plain text.
    const struct
    {
        const char *marked, *plain;
    } cases[] = {
        {"[ff0000]Wheat[-]", "Wheat"},
        {"[ff0000]Wh[00ff0080]ea[-]t[-]", "Wheat"},
        {"Wheat[-]", "Wheat"},
        {"[wheat] [12345] [", "[wheat] [12345] ["},
    };
    for (const auto& [marked, plain] : cases)
        EXPECT_EQ(printed(marked), printed(plain)) << marked;
    // The table compares such words with themselves; this shows that the closing bracket really
    // takes room.
    EXPECT_LT(printed("[wheat").x, printed("[wheat]").x);
}

TEST_F(LabelTest, MarksCanBeShownAsTheyStand)
{
    label.overflow = Overflow::Grow;
    label.marks = false;
    EXPECT_GT(printed("[ff0000]Wheat[-]").x, printed("Wheat").x * 2);
}

TEST_F(LabelTest, LinesCanStandApart)
{
    const float line = printed("■").y, two = printed("■\n■").y;
    label.height = 300;
    label.spacingY = 20;
    EXPECT_EQ(printed("■").y, line);
    // The spacing lies between lines, so a single line keeps its height and two lines grow by 20
    // once.
    EXPECT_EQ(printed("■\n■").y, two + 20);
    label.overflow = Overflow::Clamp;
    // The two lines need two + 20, so this box is a little too low and Clamp leaves the second
    // line out.
    label.height = int(two) + 19;
    EXPECT_EQ(printed("■\n■").y, line);
}

TEST_F(LabelTest, ACaretStandsBehindTheText)
{
    label.fontSize = 400;
    label.width = label.height = 800;
    label.caret = true;
    EXPECT_EQ(colorAt(10, 0), "ffffff");
    label.setPivot(Pivot::Left);
    // The box is 800 wide and stays around the middle when the pivot changes. Text on the left
    // thus begins at -400 and ends at its own width less 400.
    const float end = printed("■").x - 400;
    EXPECT_EQ(colorAt(end + 10, 150), "ffffff");
    EXPECT_EQ(colorAt(end - 10, 150), "000000");
}

TEST_F(LabelTest, IsWrittenLetterByLetter)
{
    add(R"({"name": "Label", "Label": {"fontSize": 200, "width": 1900, "height": 300},
                             "Typewriter": {"lettersPerSecond": 10}})");
    // The fixture's label measures the square at size 30, and the factor brings it to the 200 of
    // the label under test. Its text is then emptied so that it does not show in the picture.
    const float step = printed("■").x * 200 / 30;
    label.text = "";
    int finished = 0;
    const auto writer = root->child(2)->get<Typewriter>();
    writer->onFinish = {[&] { ++finished; }};
    writer->write("■[00ff00]■■[-]■");
    // Four letters around the middle stand at -1.5, -0.5, 0.5 and 1.5 steps. The first is expected
    // at -1.5 even while it is alone: the text keeps its final layout from the start.
    const auto expectLetters = [&](int written) {
        const char* colors[] = {"ffffff", "00ff00", "00ff00", "ffffff"};
        for (int i = 0; i < 4; ++i)
            EXPECT_EQ(colorAt((float(i) - 1.5f) * step, 0), i < written ? colors[i] : "000000") << i << " " << written;
    };
    expectLetters(0);
    // At ten letters a second, 0.15 s is enough for one letter and not for two.
    player.wait(0.15);
    expectLetters(1);
    EXPECT_TRUE(writer->writes());
    writer->finish();
    expectLetters(4);
    EXPECT_FALSE(writer->writes());
    // Longer than all the writing would have taken: after finish, the passing time must not call
    // onFinish a second time.
    player.wait(1);
    EXPECT_EQ(finished, 1);
}

TEST_F(LabelTest, ColoursNest)
{
    add(R"({"name": "Label", "Label": {"text": "[ff0000]■[00ff00]■[-]■[-]■", "fontSize": 200, "width": 1900,
                                       "height": 300, "color": "0000ff"}})");
    const float step = printed("■").x * 200 / 30;
    // Each [-] goes back to the colour before it: from green to red, and from red to the label's
    // own blue.
    const char* colors[] = {"ff0000", "00ff00", "ff0000", "0000ff"};
    label.text = "";
    for (int i = 0; i < 4; ++i)
        EXPECT_EQ(colorAt((float(i) - 1.5f) * step, 0), colors[i]) << i;
}

TEST_F(LabelTest, TheSizeIsRightAfterAChange)
{
    label.overflow = Overflow::Grow;
    const vec2 one = printed("밀 🌾 Wheat");
    EXPECT_GT(one.x, printed("밀 Wheat").x);
    EXPECT_EQ(label.localRect().size(), glm::ceil(label.printedSize()));
    EXPECT_EQ(printed("밀 🌾 Wheat\nMilk").y, one.y * 2);
    label.fontSize *= 2;
    // Slightly less than double is accepted, since the widths of letters need not grow exactly
    // with the size.
    EXPECT_GT(label.printedSize().x, one.x * 1.9f);
    EXPECT_EQ(printed("").x, 0);
}

TEST_F(LabelTest, FitsItsBox)
{
    const std::string text = "The harbour inn asks for bread before the evening boat";
    label.width = 300;
    label.height = 45;
    label.overflow = Overflow::Grow;
    const vec2 whole = printed(text);
    // More than twice the width of the box, so that wrapping needs at least the three lines asked
    // for below.
    ASSERT_GT(whole.x, 600);

    label.overflow = Overflow::Shrink;
    EXPECT_LE(printed(text).x, 300);
    EXPECT_LT(printed(text).y, 50);
    EXPECT_EQ(printed("bread").y, whole.y) << "what fits is not shrunk";

    label.overflow = Overflow::Wrap;
    EXPECT_LE(printed(text).x, 300);
    EXPECT_GE(printed(text).y, whole.y * 3);
    // Wrap keeps the width of the box and lets the height follow the text.
    EXPECT_EQ(label.localRect().size(), vec2(300, label.printedSize().y));
    EXPECT_LE(printed("Brotbackmaschinenreparaturwerkstatt수확한밀로빵을구워주세요").x, 300) << "one long word";

    label.overflow = Overflow::Clamp;
    EXPECT_EQ(printed(text).y, whole.y);
    // Zeros for the box and the font size must still give a layout with some height.
    label.width = label.height = label.fontSize = 0;
    EXPECT_GT(printed(text).y, 0) << "no box at all";
}

TEST_F(LabelTest, LeavesNoWordAloneOnAParagraphsLastLine)
{
    label.overflow = Overflow::Grow;
    // The box is just wide enough for four squares with their spaces, and linesOf makes it three
    // lines high.
    const vec2 fourWords = glm::ceil(printed("■ ■ ■ ■"));
    // Lays the text out and joins the runs of each line, with a slash between lines.
    const auto linesOf = [&](const char* text) {
        std::string all;
        for (const auto& line : layOut(text, label, {fourWords.x, fourWords.y * 3}).lines)
            for (all += all.empty() ? "" : "/"; const LabelText::Run& run : line)
                all += run.text;
        return all;
    };
    // Five words would break as 4 and 1, so one moves down to make 3 and 2; nine become 3, 3 and 3
    // instead of 4, 4 and 1. A line break starts a paragraph of its own, whose single word may
    // stay alone. With two long words there is none to spare.
    const struct
    {
        const char *text, *lines;
    } cases[] = {
        {"■ ■ ■ ■ ■", "■ ■ ■/■ ■"},
        {"■ ■ ■ ■ ■ ■ ■ ■ ■", "■ ■ ■/■ ■ ■/■ ■ ■"},
        {"■ ■ ■ ■ ■ ■", "■ ■ ■ ■/■ ■"}, // there are two already
        {"■ ■ ■ ■ ■\n■ ■ ■ ■", "■ ■ ■/■ ■/■ ■ ■ ■"},
        {"■ ■ ■ ■\n■", "■ ■ ■ ■/■"}, // it is a paragraph
        {"■■■ ■■■", "■■■/■■■"},
        {"[ff0000]■ ■ ■ ■[-] ■", "■ ■ ■/■ ■"},
    };
    for (const Overflow overflow : {Overflow::Shrink, Overflow::Wrap})
        for (const auto& [text, lines] : cases)
        {
            label.overflow = overflow;
            EXPECT_EQ(linesOf(text), lines) << text;
        }

    // Over many widths, evening out the lines must not cost anything: the scale and the number of
    // lines stay as in the plain layout, which isTyped asks for.
    label.overflow = Overflow::Shrink;
    const std::string text = "The harbour inn asks for bread before the evening boat";
    for (int width = 100; width < 400; width += 10)
    {
        const vec2 box{width, 80};
        label.isTyped = false;
        const LabelText even = layOut(text, label, box);
        label.isTyped = true;
        const LabelText plain = layOut(text, label, box);
        EXPECT_EQ(even.scale, plain.scale) << width;
        EXPECT_EQ(even.lines.size(), plain.lines.size()) << width;
        EXPECT_LE(even.size.x, std::max(plain.size.x, box.x)) << width;
    }
    // isTyped is still true from the loop, so the fifth word stays alone.
    EXPECT_EQ(linesOf("■ ■ ■ ■ ■"), "■ ■ ■ ■/■") << "nothing jumps while somebody types";
}

TEST_F(LabelTest, StandsAtItsPivotInTheRightSize)
{
    label.text = "■";
    label.fontSize = 400;
    label.width = label.height = 600;
    const float half = label.printedSize().x / 2; // the square fills three quarters of it
    // The edge of the square lies at 0.75 of half the width, so 0.7 hits it and 0.9 misses it.
    EXPECT_EQ(colorAt(half * 0.7f, 0), "ffffff");
    EXPECT_EQ(colorAt(half * 0.9f, 0), "000000");
    label.setPivot(Pivot::Left);
    // The box of 600 stays around the middle, so the text now begins at -300 and has its centre
    // half its width further on.
    EXPECT_EQ(colorAt(-300 + half, 0), "ffffff");
    EXPECT_EQ(colorAt(half, 0), "000000");

    label.setPivot(Pivot::Center);
    label.object().setScale(vec3(0.5f));
    // At half scale the edge moves to 0.375. The size must be the same in the first pictures after
    // the change, which may stretch the old print, and in those after it was printed anew.
    for (const char* print : {"stretched", "anew"})
    {
        EXPECT_EQ(colorAt(half * 0.35f, 0), "ffffff") << print;
        EXPECT_EQ(colorAt(half * 0.45f, 0), "000000") << print;
    }
}

} // namespace
