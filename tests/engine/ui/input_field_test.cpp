/*
 * Checks text fields: which one gets the typed keys, how the limit cuts, how syllables in the
 * making count and when the handlers run. Keys go to the selected field, which is chosen by a tap
 * or by select and loses its place to a tap elsewhere or when it is hidden. Two fields of six
 * units each serve all tests.
 */
#include "engine/ui/input_field.h"

#include "tests/engine/ui/touch_screen.h"

namespace
{

using namespace engine;

class InputFieldTest : public TouchScreen
{
protected:
    Ref<InputField> addField(const std::string& name, vec2 at)
    {
        const auto object = addArea(name, at, R"(, "InputField": {"hint": "Your name", "characterLimit": 6},
                                                  "children": [{"name": "label", "Label": {}}])");
        return object->get<InputField>();
    }

    Ref<InputField> field = addField("Name", {0, 0}), other = addField("Note", {200, 0});
};

TEST_F(InputFieldTest, TheSelectedOneGetsTheKeys)
{
    // No field is selected yet, so these keys go nowhere and the hint stays visible.
    player.type("lost");
    EXPECT_TRUE(player.sees("Your name"));
    player.tap("Name");
    player.type("Ann");
    // Ann and ika fill the six places, \b takes the last a away and B takes its place.
    player.type("ika\bB");
    player.tap("Note");
    player.type("x");
    EXPECT_EQ(field->value(), "AnnikB");
    EXPECT_EQ(other->value(), "x");
    EXPECT_TRUE(player.sees("AnnikB"));
    tap({500, 500});
    player.type("y");
    other->select();
    player.type("z");
    EXPECT_EQ(other->value(), "xz");
    // Being hidden ends the selection, and being shown again does not bring it back.
    other->object().setActive(false); // its popup closes, and opens again
    other->object().setActive(true);
    player.type("lost");
    EXPECT_EQ(other->value(), "xz");
}

TEST_F(InputFieldTest, TheLimitCountsUtf16UnitsAndCutsNoCharacter)
{
    // An emoji takes two units: after five digits it would need a seventh, so it is left out
    // whole; after four it just fits.
    const std::pair<const char*, const char*> cases[] = {
        {"1234567", "123456"}, {"햇살마을이다요", "햇살마을이다"}, {"12345🌾", "12345"}, {"1234🌾", "1234🌾"}};
    for (const auto& [typed, kept] : cases)
    {
        field->setValue(typed);
        EXPECT_EQ(field->value(), kept);
    }
    field->select();
    // Goes on with the last case of the table: one backspace removes both units of the emoji.
    player.type("\b");
    EXPECT_EQ(field->value(), "1234");
}

TEST_F(InputFieldTest, ShowsWhatIsTypedAsItStands)
{
    // 0 means no limit; the text has 11 characters, and the colour mark must be shown as typed.
    field->characterLimit = 0;
    field->setValue("[ff0000]Ann");
    player.wait(0.1);
    EXPECT_TRUE(player.sees("[ff0000]Ann"));
}

TEST_F(InputFieldTest, ASyllableCountsWhileItIsComposed)
{
    // Sets the syllable in the making first and then types the finished characters, as an input
    // method does. The value contains both.
    const auto compose = [&](const char* text, const char* typed = "") {
        player.game.input.compose(text);
        player.type(typed);
        return field->value();
    };
    field->setValue("1234");
    field->select();
    EXPECT_EQ(compose("ㅎ"), "1234ㅎ");
    EXPECT_EQ(compose("하"), "1234하");
    EXPECT_EQ(compose("ㄱ", "하"), "1234하ㄱ");
    // 가 takes the sixth place, so the begun ㄴ finds no room and is not shown.
    EXPECT_EQ(compose("ㄴ", "가"), "1234하가"); // the field is full
    EXPECT_EQ(compose("나"), "1234하가");
    EXPECT_EQ(compose("", "\b"), "1234하");
    EXPECT_EQ(compose("나"), "1234하나");
    // Leaving the field keeps the unfinished syllable there and does not carry it into the other
    // one.
    player.tap("Note");
    EXPECT_EQ(field->value(), "1234하나");
    EXPECT_EQ(other->value(), "");
}

TEST_F(InputFieldTest, AHandlerMayRewriteTheValue)
{
    int calls = 0;
    field->onChange = {[&] {
        ++calls;
        // Setting the value inside the handler must not call the handler again; two changes from
        // outside make two calls. The second result, ((a)b), just fits the six places.
        field->setValue("(" + field->value() + ")");
    }};
    field->setValue("a");
    EXPECT_EQ(field->value(), "(a)");
    field->select();
    player.type("b");
    EXPECT_EQ(field->value(), "((a)b)");
    EXPECT_EQ(calls, 2);
}

TEST_F(InputFieldTest, ReturnSubmitsWhatStandsThere)
{
    std::vector<std::string> sent;
    field->onSubmit = {[&] {
        sent.push_back(field->value());
        field->setValue("");
    }};
    field->select();
    // Each line break submits and is not kept. The handler empties the field in between, so the
    // rest of the same text goes into an empty field.
    player.type("one\ntwo\nrest");
    EXPECT_EQ(sent, (std::vector<std::string>{"one", "two"}));
    EXPECT_EQ(field->value(), "rest");
}

} // namespace
