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
    player.type("lost");
    EXPECT_TRUE(player.sees("Your name"));
    player.tap("Name");
    player.type("Ann");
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
}

TEST_F(InputFieldTest, TheLimitCountsUtf16UnitsAndCutsNoCharacter)
{
    const std::pair<const char*, const char*> cases[] = {
        {"1234567", "123456"}, {"햇살마을이다요", "햇살마을이다"}, {"12345🌾", "12345"}, {"1234🌾", "1234🌾"}};
    for (const auto& [typed, kept] : cases)
    {
        field->setValue(typed);
        EXPECT_EQ(field->value(), kept);
    }
    field->select();
    player.type("\b");
    EXPECT_EQ(field->value(), "1234");
}

TEST_F(InputFieldTest, AHandlerMayRewriteTheValue)
{
    int calls = 0;
    field->onChange = {[&] {
        ++calls;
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
    player.type("one\ntwo\nrest");
    EXPECT_EQ(sent, (std::vector<std::string>{"one", "two"}));
    EXPECT_EQ(field->value(), "rest");
}

} // namespace
