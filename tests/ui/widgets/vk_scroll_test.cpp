#include "ui/widgets/vk_scroll.h"

#include "engine/text.h"
#include "engine/ui/label.h"
#include "tests/engine/ui/touch_screen.h"

namespace
{

using namespace quillhaven;

// Each row shows the number of its data.
struct Numbers : VKScroll
{
    void itemCustom(Object& row, int index) override
    {
        row.get<Label>()->text = toText(index);
        ++filled;
    }

    int filled = 0;

    static void describe(Class<Numbers> c) { c.base<VKScroll>(); }
};

using Indexes = std::vector<int>;

class LongList : public TouchScreen
{
protected:
    static constexpr int pool = 8; // the window has room for three

    LongList()
    {
        for (int i = 0; i < pool; ++i)
        {
            Object& row = world().create("row", list.object());
            row.layer = root->layer;
            row.add<Label>();
            row.add<TouchArea>();
            row.add<ScrollDrag>();
        }
    }

    Indexes shown() const
    {
        Indexes numbers;
        for (const std::string& text : player.texts())
            numbers.push_back(readNumber<int>(text));
        std::ranges::sort(numbers, std::greater());
        return numbers;
    }

    void drag(vec2 from, vec2 to)
    {
        press(from);
        for (int i = 1; i <= 5; ++i)
            move(glm::mix(from, to, float(i) / 5));
        release(to);
        player.wait(2);
    }

    const Ref<Object> window = add(R"({
        "name": "List", "Panel": {"clips": true, "clipSize": [300, 300]}, "ScrollView": {"movement": "Vertical"},
        "children": [{"name": "Rows"}]})");
    Numbers& list = window->child("Rows")->add<Numbers>();
    ScrollView& view = *window->get<ScrollView>();
};

TEST_F(LongList, AFewRowsShowDataOfAnyLength)
{
    list.ShowRows(10'000);
    EXPECT_EQ(shown(), (Indexes{0, -1, -2}));
    view.move({0, 100});
    EXPECT_EQ(shown(), (Indexes{-1, -2, -3}));
    list.filled = 0;
    view.move({0, 800'000}); // as a quick spring does in a frame
    EXPECT_EQ(shown(), (Indexes{-8001, -8002, -8003}));
    EXPECT_EQ(list.filled, pool);
    view.move({0, -100});
    EXPECT_EQ(shown(), (Indexes{-8000, -8001, -8002}));
    view.move({0, 300'000}); // beyond the end
    view.springBack();
    player.wait(3);
    EXPECT_EQ(shown(), (Indexes{-9997, -9998, -9999}));
    EXPECT_EQ(list.object().childCount(), size_t(pool));

    window->setActive(false); // as a tab behind another one
    list.ShowRows(20);
    window->setActive(true);
    EXPECT_EQ(shown(), (Indexes{0, -1, -2}));
}

TEST_F(LongList, ShowsNoMoreRowsThanThereAreData)
{
    const struct
    {
        int count;
        Indexes shown;
    } cases[] = {{0, {}}, {1, {0}}, {2, {0, -1}}, {5, {0, -1, -2}}};
    for (const auto& [count, expected] : cases)
    {
        SCOPED_TRACE(count);
        list.filled = 0;
        list.ShowRows(count);
        EXPECT_EQ(list.filled, count);
        EXPECT_EQ(shown(), expected);
        drag({0, 100}, {0, -100}); // it springs back
        EXPECT_EQ(shown(), expected);
    }
}

TEST_F(LongList, GoesSidewaysAndPagesWithoutMoving)
{
    view.movement = ScrollView::Movement::Horizontal;
    list.ShowRows(30);
    EXPECT_EQ(shown(), (Indexes{2, 1, 0}));
    view.move({-1000, 0});
    EXPECT_EQ(shown(), (Indexes{12, 11, 10}));
    list.ChildItemsMove(300);
    EXPECT_EQ(shown(), (Indexes{15, 14, 13}));
    list.ResetChildItems();
    EXPECT_EQ(shown(), (Indexes{12, 11, 10}));

    list.ShowRows(2); // they stand in the middle
    EXPECT_NEAR(window->position().x, -50, 1);
}

TEST_F(LongList, AReversedOneJumpsToItsNewestLine)
{
    list.ShowRows(12, true);
    list.ChildItemsMoveChat(348 - 1200, 12);
    EXPECT_EQ(window->position().y, -852);
    for (int i = 0; i < pool; ++i)
    {
        const auto row = list.object().child(size_t(i));
        EXPECT_EQ(row->position().y, 1100 - 100 * i);
        EXPECT_EQ(row->get<Label>()->text, toText(11 - i));
    }
}

TEST_F(LongList, ACurvedOneBendsAwayFromItsMiddle)
{
    list.ShowRows(100);
    view.move({0, 1000});
    list.WrapContent(true, false, true);
    for (const auto& row : list.object().children())
    {
        const float away = std::abs(row->position().y + 1100); // row 11 stands in the middle
        EXPECT_NEAR(row->position().x, -0.0015f * away * away, 0.01f);
        EXPECT_EQ(row->scale().x<1, away> 1);
    }
}

} // namespace
