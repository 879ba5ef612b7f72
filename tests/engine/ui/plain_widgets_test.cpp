/*
 * Instantiates the layout named "shop" and checks that its component's references are filled and
 * its buttons work. The describe methods tie members to object paths, list sizes and click
 * handlers, and the layout must hold objects to match. The fixture loads it anew for each test, so
 * counters such as bought start at 0.
 */
#include "engine/ui/plain_widgets.h"

#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "engine/ui/toggle.h"
#include "tests/engine/ui/touch_screen.h"

namespace
{

using namespace engine;

struct Reward
{
    Ref<Label> amount;
    Ref<Sprite> icon;
    int kind = 0;

    static void describe(Class<Reward> c) { c.fields<&Reward::amount, &Reward::icon, &Reward::kind>(); }
};

struct Shop;

struct ShopRow : Component
{
    Ref<Shop> shop;
    Ref<Label> title;
    int picks = 0;

    void Pick() { ++picks; }

    static void describe(Class<ShopRow> c)
    {
        c.field<&ShopRow::title>();
        c.click("pick", &ShopRow::Pick);
        // Shop and ShopRow refer to each other, hence the forward declaration. The last test line
        // on rows expects this reference to be still empty after loading.
        c.field<&ShopRow::shop>();
    }
};

struct Shelf : Component
{
    // Shelf has no fields; the test expects a ScrollView on the same object as this component.
    static void describe(Class<Shelf> c) { c.looksLike("ScrollView"); }
};

struct Shop : Component
{
    int gold = 0;
    std::vector<std::string> names;
    Ref<Object> effect;
    Ref<Label> title;
    Ref<Sprite> icon;
    Ref<TextureView> picture;
    Ref<Widget> frame;
    Ref<Button> info;
    Ref<Toggle> sale;
    Ref<Slider> amount;
    Ref<InputField> search;
    Ref<Panel> layer;
    Ref<ScrollView> list;
    Ref<Shelf> shelf;
    Ref<ShopRow> best;
    Reward reward;
    std::vector<Ref<Object>> places;
    std::vector<Ref<Sprite>> stars;
    std::vector<Ref<ShopRow>> rows;
    std::vector<Reward> rewards;
    int bought = 0;

    void Buy() { ++bought; }

    static void describe(Class<Shop> c)
    {
        using T = Shop;
        c.fields<&T::gold, &T::names, &T::effect>();
        c.field<&T::title>("Head/Title").field<&T::icon>("Head/Icon");
        c.fields<&T::picture, &T::frame, &T::info, &T::sale, &T::amount, &T::search, &T::layer>();
        c.field<&T::list>("List");
        c.fields<&T::best, &T::shelf, &T::reward>();
        c.field<&T::places>("Places", 3);
        // The number is the count of elements: 7 gives a vector of seven stars, the last at index
        // 6.
        c.field<&T::stars>("Stars", 7).field<&T::rows>("List/Rows", 4);
        c.field<&T::rewards>("Rewards", 3);
        // Both buttons lead to the same method, so one tap on each leaves bought at 2.
        c.click("Buy", &T::Buy).click("info", &T::Buy);
    }
};

const LayoutClasses shopClasses{classOf<Shop>, classOf<ShopRow>, classOf<Shelf>};

class PlainLayoutTest : public TouchScreen
{
protected:
    PlainLayoutTest()
    {
        // The folder comes first, as the next line finds the layout by its bare name.
        setLayoutFolder("tests/engine/content/layouts");
        shop = instantiate("shop", root)->get<Shop>();
    }

    Ref<Shop> shop;
};

TEST_F(PlainLayoutTest, HasAWidgetForEveryKindOfField)
{
    EXPECT_EQ(emptyReferences(*shop), std::vector<std::string>{});
    EXPECT_EQ(shop->title->text, "Open today"); // laid over by hand
    EXPECT_EQ(shop->best->title->text, "title");
    EXPECT_TRUE(shop->shelf->object().get<ScrollView>());
    EXPECT_EQ(shop->stars.size(), 7u);
    // Elements are named by their index from 0, so the last of three rewards hangs under "2".
    EXPECT_EQ(shop->rewards.at(2).amount->object().parent()->name, "2");
    EXPECT_EQ(emptyReferences(*shop->rows.at(3)), std::vector<std::string>{"shop"}); // it lies above
}

TEST_F(PlainLayoutTest, CanBePlayed)
{
    player.tap("Buy");
    player.tap("info");
    EXPECT_EQ(shop->bought, 2);
    player.tap("Rows/2/pick");
    EXPECT_EQ(shop->rows[2]->picks, 1);
    player.tap("sale");
    EXPECT_TRUE(shop->sale->value());
}

} // namespace
