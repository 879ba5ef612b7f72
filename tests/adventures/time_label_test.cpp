#include "adventures/night_action/time_label_script.h"

#include "tests/ui/screens.h"

namespace
{

using namespace quillhaven;

class TimeLabel : public Screens
{
protected:
    // As a game does it, frame by frame.
    void countDown(double from, double to)
    {
        for (double left = from; left > to; left -= 0.02)
        {
            const int hundredths = int(left * 100 + 0.5);
            const std::string rest = std::to_string(100 + hundredths % 100).substr(1);
            time->UpdateTimeLabel(std::to_string(hundredths / 100), rest, false);
            player.wait(0.02);
        }
    }

    Ref<Object> group = add(R"({"name": "Time", "TimeLabelScript": {}, "children": [
        {"name": "secondLabel", "Label": {}}, {"name": "centerLabel", "Label": {}}, {"name": "millisecondLabel", "Label": {}}]})");
    Ref<TimeLabelScript> time = group->get<TimeLabelScript>();
    Ref<Label> second = group->child("secondLabel")->get<Label>();
};

TEST_F(TimeLabel, BeatsInRedForTheLastTenSeconds)
{
    countDown(12, 10.5);
    EXPECT_EQ(second->text, "10");
    EXPECT_EQ(second->color, Color());
    EXPECT_EQ(second->object().scale().x, 1);
    countDown(9.5, 9);
    EXPECT_EQ(second->text, "09");
    EXPECT_LT(second->color.b, 0.5f);
    EXPECT_GT(second->object().scale().x, 1.3f);

    countDown(20, 19); // another level begins
    EXPECT_EQ(second->color, Color());
    EXPECT_NEAR(second->object().scale().x, 1, 0.05);

    countDown(2, 0);
    player.wait(2);
    EXPECT_EQ(second->text, "00");
    EXPECT_EQ(second->color.a, 1);
    EXPECT_EQ(second->object().scale().x, 1);
}

TEST_F(TimeLabel, ShowsMinutesInPeace)
{
    time->UpdateTimeLabel("5", "09", true);
    player.wait(0.5);
    EXPECT_EQ(second->text, "05");
    EXPECT_EQ(second->color, Color());
    EXPECT_EQ(second->object().scale().x, 1);
}

} // namespace
