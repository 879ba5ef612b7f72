#include "ui/widgets/widget_effects.h"

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "tests/engine/ui/touch_screen.h"

namespace
{

using namespace quillhaven;

class WidgetEffects : public TouchScreen
{
protected:
    std::vector<std::string> shownWhile(const Ref<Label>& label, double seconds)
    {
        std::vector<std::string> shown{label->text};
        for (const double end = Time::game + seconds; Time::game < end; player.wait(0.01))
            if (label->text != shown.back())
                shown.push_back(label->text);
        return shown;
    }

    Ref<Label> gold = add(R"({"Label": {"text": "?"}})")->get<Label>();
};

TEST_F(WidgetEffects, LabelsCountToTheirNewValue)
{
    const struct
    {
        int64_t from, to;
        std::vector<std::string> shown;
    } cases[] = {
        {0, 100, {"101", "100"}},
        {1050, 1000, {"1001", "1000"}},
        {0, 400, {"134", "268", "402", "400"}},
        {0, 1000, {"201", "402", "603", "804", "1005", "1000"}},
    };
    for (const auto& [from, to, shown] : cases)
    {
        LabelStepUpdate(gold, from, to);
        EXPECT_EQ(shownWhile(gold, 0.4), shown);
    }
}

TEST_F(WidgetEffects, TheNewestValueStays)
{
    LabelStepUpdate(gold, 0, 1000);
    player.wait(0.07);
    LabelStepUpdate(gold, 402, 950);
    player.wait(0.02);
    LabelStepUpdate(gold, 950, 900);
    player.wait(1);
    EXPECT_EQ(gold->text, "900");

    LabelStepUpdate(gold, 0, 400);
    LabelStepUpdate(gold, 33, 133); // both begin with 134
    player.wait(1);
    EXPECT_EQ(gold->text, "133");

    LabelStepUpdate(gold, 0, 1000);
    gold->object().destroy();
    player.wait(1); // and nothing is reported
}

TEST_F(WidgetEffects, AHiddenLabelKeepsItsText)
{
    gold->object().setActive(false);
    LabelStepUpdate(gold, 0, 1000);
    EXPECT_EQ(gold->text, "?");
}

TEST_F(WidgetEffects, StarsStandAroundTheMiddle)
{
    const auto stars = add(R"({"children": [{}, {}, {}, {}, {}]})");
    GradeMarkReposition(*stars, 3, 40, 7);
    for (int i = 0; i < 5; ++i)
        EXPECT_EQ(stars->child(i)->activeSelf(), i < 3);
    for (int i = 0; i < 3; ++i)
        EXPECT_EQ(stars->child(i)->position(), vec3(40 * (i - 1), 7, 0));
    GradeMarkReposition(*stars, 2, 45, 0);
    EXPECT_EQ(stars->child(size_t(0))->position().x, -22); // whole units
}

struct Counter : Component
{
    int clicks = 0;
    void Count() { ++clicks; }

    static void describe(Class<Counter> c) { c.method<&Counter::Count>(); }
};

TEST_F(WidgetEffects, ClicksCallMethodsByName)
{
    Button& button = gold->object().add<Button>();
    Counter& first = gold->object().add<Counter>();
    Counter& second = gold->object().add<Counter>();
    SetButtonOnClickEvent(button, first, "Count", false);
    SetButtonOnClickEvent(button, second, "Count", false);
    button.on_click();
    EXPECT_EQ(first.clicks + second.clicks, 2);

    SetButtonOnClickEvent(button, first, "Count", true);
    SetButtonOnClickEvent(button, {}, "Count", true);
    SetButtonOnClickEvent(button, second, "", true);
    button.on_click();
    EXPECT_EQ(first.clicks, 2);
    EXPECT_EQ(second.clicks, 1);
}

} // namespace
