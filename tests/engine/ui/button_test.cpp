/*
 * Checks that a button runs its click list in order, shows whether it is pressed or disabled, and
 * copes with a receiver that is gone. The touches come from the TouchScreen fixture, and a small
 * component counts the calls that reach it.
 */
#include "engine/ui/button.h"

#include "engine/ui/sprite.h"
#include "tests/engine/ui/touch_screen.h"

namespace
{

using namespace engine;

struct Booth : Component
{
    int opened = 0;

    void Open() { ++opened; }
    // Takes the arguments that onPress hands over and ignores them, so it sets the count to zero
    // whichever way it is called.
    void Close(Object&, bool) { opened = 0; }
    void OpenAt(int place) { opened += place; }

    // callOf finds methods by name through this list. Close is not on it and is reached by
    // pointer.
    static void describe(Class<Booth> c) { c.methods<&Booth::Open, &Booth::OpenAt>(); }
};

class ButtonTest : public TouchScreen
{
protected:
    // object has to stand before button and sprite, which are read from it.
    Ref<Object> object = addArea("Buy", {0, 0}, R"(, "Sprite": {},
        "Button": {"normalSprite": "buy", "pressedSprite": "buy_pressed"})");
    Ref<Button> button = object->get<Button>();
    Ref<Sprite> sprite = object->get<Sprite>();
};

TEST_F(ButtonTest, CallsItsListInOrder)
{
    Booth& shop = world().create("Booth").add<Booth>();
    // The order shows in the sum: 0 * 10, then + 1, then + 5 gives 6.
    button->onClick = {[&] { shop.opened *= 10; }, callOf(shop, "Open"), callOf(shop, "OpenAt", 5)};
    // Booth has no such method; the entry must not keep the others from running.
    button->onClick.push_back(callOf(shop, "Gone"));
    tap({0, 0});
    EXPECT_EQ(shop.opened, 6);
    button->onClick = {callOf(shop, &Booth::Open), callOf(shop, &Booth::OpenAt, 20)};
    // Close clears the 6 at the press, before the click adds 1 and 20. Without it the count would
    // be 27.
    listenTo(*object).onPress = {callOf(shop, &Booth::Close)};
    tap({0, 0});
    EXPECT_EQ(shop.opened, 21);
    // The lists still hold calls to the shop, which must now come to nothing.
    shop.object().destroy();
    tap({0, 0}); // without a report
}

TEST_F(ButtonTest, ADisabledOneLooksSoAndDoesNothing)
{
    int clicks = 0;
    button->onClick = {[&] { ++clicks; }};
    button->setEnabled(false);
    tap({0, 0});
    EXPECT_EQ(clicks, 0);
    EXPECT_GT(sprite->shade, 1) << "pale";
    button->setEnabled(true);
    tap({0, 0});
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(sprite->shade, 1);

    object->setActive(false);
    // The look must also be right if the change came while the object was inactive.
    button->setEnabled(false); // while its popup is closed
    object->setActive(true);
    EXPECT_GT(sprite->shade, 1) << "pale";
}

TEST_F(ButtonTest, ShowsThatItIsPressed)
{
    EXPECT_EQ(sprite->spriteName, "buy");
    press({0, 0});
    EXPECT_EQ(sprite->spriteName, "buy_pressed");
    EXPECT_LT(sprite->shade, 1);
    // Released away from the button, it still has to get its normal picture back.
    release({300, 0});
    EXPECT_EQ(sprite->spriteName, "buy");
    button->setNormalSprite("sold");
    EXPECT_EQ(sprite->spriteName, "sold");
}

} // namespace
