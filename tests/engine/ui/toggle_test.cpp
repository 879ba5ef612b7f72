/*
 * Checks that toggles of one group switch each other off, but only below the same screen, and logs
 * each change in the order in which it is told.
 */
#include "engine/ui/toggle.h"

#include "tests/engine/ui/touch_screen.h"

namespace
{

using namespace engine;

class ToggleTest : public TouchScreen
{
protected:
    Ref<Toggle> addTab(const std::string& name, float x, Ref<Object> screen)
    {
        const auto object = addArea(name, {x, 0}, R"(, "Toggle": {"group": 2})");
        object->setParent(screen);
        const auto tab = object->get<Toggle>();
        tab->onChange = {[this, name, tab] { changes.push_back(name + (tab->value() ? " on" : " off")); }};
        return tab;
    }

    std::vector<std::string> take() { return std::exchange(changes, {}); }

    // Declared before the toggles, whose handlers write to it. The screens too must come before
    // the tabs that are put under them.
    std::vector<std::string> changes;
    Ref<Object> screen = add(R"({"name": "Ranks"})"), other = add(R"({"name": "Shop"})");
    Ref<Toggle> a = addTab("a", 0, screen), b = addTab("b", 200, screen), elsewhere = addTab("elsewhere", 400, other);
};

using Changes = std::vector<std::string>;

TEST_F(ToggleTest, OneOfAGroupIsOnWithinAScreen)
{
    a->setValue(true);
    elsewhere->setValue(true);
    EXPECT_EQ(take(), (Changes{"a on", "elsewhere on"}));
    player.tap("b");
    EXPECT_EQ(take(), (Changes{"a off", "b on"}));
    // The lit toggle of a group can't be switched off by itself, and switching it on again is no
    // change, so nothing is told.
    player.tap("b");
    b->setValue(false);
    b->setValue(true);
    EXPECT_EQ(take(), Changes{});
    EXPECT_TRUE(b->value() && elsewhere->value() && !a->value());
}

TEST_F(ToggleTest, AHandlerMayTurnAnotherOneOn)
{
    a->setValue(true);
    a->onChange.push_back([this] { a->setValue(true); }); // refuses to go off
    take();
    player.tap("b");
    // Going off, a turns itself on again at once. That puts b out before its own "on" could be
    // told.
    EXPECT_EQ(take(), (Changes{"a off", "b off", "a on"}));
    EXPECT_TRUE(a->value() && !b->value());
}

TEST_F(ToggleTest, OneWithoutAGroupGoesOnAndOff)
{
    // Group 0 means none, so a second tap can switch it off.
    a->group = 0;
    player.tap("a");
    player.tap("a");
    EXPECT_EQ(take(), (Changes{"a on", "a off"}));
}

} // namespace
