#include "ui/widgets/ui_variable_wrap_content.h"

#include "engine/ui/sprite.h"
#include "tests/engine/ui/touch_screen.h"

namespace
{

using namespace quillhaven;

struct Note : VariableWrapObject
{
    Sprite& paper() { return *object().get<Sprite>(); }
    int GetWidth() override { return paper().width; }
    int GetHeight() override { return paper().height; }

    static void describe(Class<Note>) {}
};

constexpr int sizes[] = {100, 200, 150};

class Notes : public TouchScreen
{
protected:
    Notes()
    {
        list.onInitializeItem = [](Object& row, int, int index) {
            Sprite& paper = row.get<Note>()->paper();
            paper.width = paper.height = sizes[std::abs(index) % 3];
        };
        for (int i = 0; i < 6; ++i)
        {
            Object& row = world().create("row", list.object());
            row.add<Sprite>();
            row.add<Note>();
        }
    }

    void fill(UIVariableWrapContent::e_Alignment alignment, int count)
    {
        list.alignment = alignment;
        list.itemList.assign(size_t(count), std::make_shared<c_VariableWrapData>());
        list.SortBasedOnScrollMovement();
        player.wait(0.1);
        list.WrapContent();
    }

    // The place of each row that is shown, by its name.
    std::map<std::string, float> shown() const
    {
        std::map<std::string, float> places;
        for (const auto& row : list.object().children())
            if (row->active())
                places[row->name] = list.mHorizontal ? row->position().x : row->position().y;
        return places;
    }

    const Ref<Object> window = add(R"({
        "name": "List", "Panel": {"clips": true, "clipSize": [600, 600]}, "ScrollView": {},
        "children": [{"name": "Rows"}]})");
    UIVariableWrapContent& list = window->child("Rows")->add<UIVariableWrapContent>();
};

using Places = std::map<std::string, float>;

TEST_F(Notes, StandEdgeToEdgeFromWhereTheyBegin)
{
    const struct
    {
        UIVariableWrapContent::e_Alignment alignment;
        Places places;
    } cases[] = {
        {UIVariableWrapContent::LEFT_TO_RIGHT, {{"0", -250}, {"1", -100}, {"2", 75}, {"3", 200}}},
        {UIVariableWrapContent::RIGHT_TO_LEFT, {{"0", 250}, {"1", 100}, {"2", -75}, {"3", -200}}},
        {UIVariableWrapContent::TOP_TO_BOTTOM, {{"0", 250}, {"-1", 100}, {"-2", -75}, {"-3", -200}}},
        {UIVariableWrapContent::BOTTOM_TO_TOP, {{"0", -250}, {"-1", -100}, {"-2", 75}, {"-3", 200}}},
    };
    for (const auto& [alignment, places] : cases)
    {
        fill(alignment, 4);
        EXPECT_EQ(shown(), places);
    }
    fill(UIVariableWrapContent::TOP_TO_BOTTOM, 0);
    EXPECT_EQ(shown(), Places{});
}

TEST_F(Notes, FollowTheWindowThroughAllData)
{
    fill(UIVariableWrapContent::TOP_TO_BOTTOM, 300);
    ScrollView& view = *window->get<ScrollView>();
    view.move({0, 450 * 50}); // as a quick spring does in a frame
    list.WrapContent();
    EXPECT_EQ(shown(), (Places{{"-150", 250 - 22500},
                               {"-151", 100 - 22500},
                               {"-152", -75 - 22500},
                               {"-153", -200 - 22500},
                               {"-154", -350 - 22500}}));
    view.move({0, -450 * 50});
    list.WrapContent();
    EXPECT_TRUE(shown().contains("0"));
    EXPECT_EQ(shown().at("0"), 250);
    view.move({0, 450 * 200});
    list.WrapContent();
    EXPECT_TRUE(view.restrictWithinPanel);
    view.springBack();
    player.wait(3);
    EXPECT_TRUE(shown().contains("-299"));
}

} // namespace
