/*
 * Checks how a slider turns a finger's place into a value from 0 to 1 and shows it as the fill of
 * its bar.
 */
#include "engine/ui/slider.h"

#include "tests/engine/ui/touch_screen.h"

namespace
{

using namespace engine;

class SliderTest : public TouchScreen
{
protected:
    Ref<Slider> addSlider(const std::string& area)
    {
        return add(R"({"name": "Amount", "Slider": {"value": 0.25})" + area + R"(,
                       "children": [{"name": "bar", "Sprite": {"width": 200, "height": 20}}]})")
            ->get<Slider>();
    }
};

TEST_F(SliderTest, FollowsTheFinger)
{
    const auto slider = addSlider(R"(, "TouchArea": {"size": [300, 40]})");
    EXPECT_EQ(slider->bar->fillAmount, 0.25f);
    // The bar spans -100 to 100, so -50 gives 50 / 200 = 0.25. The touch area is wider, but the
    // bar sets the scale.
    press({-50, 0});
    EXPECT_FLOAT_EQ(slider->value(), 0.25f);
    move({0, 0});
    EXPECT_FLOAT_EQ(slider->bar->fillAmount, 0.5f);
    move({900, 0});
    EXPECT_EQ(slider->value(), 1);
    release({900, 0});
}

TEST_F(SliderTest, TellsEveryChangeOnceAndStaysWithinItsRange)
{
    const auto slider = addSlider("");
    int calls = 0;
    slider->onChange = {[&] {
        ++calls;
        slider->setValue(slider->value() / 2);
    }};
    // 3 is cut to 1, and the handler halves it to 0.5 without being called again from within
    // itself.
    slider->setValue(3);
    EXPECT_EQ(slider->value(), 0.5f);
    slider->setValue(std::nanf(""));
    EXPECT_EQ(slider->value(), 0);
    EXPECT_EQ(calls, 2);
    tap({50, 0}); // a plain progress bar
    EXPECT_EQ(slider->value(), 0);
}

} // namespace
