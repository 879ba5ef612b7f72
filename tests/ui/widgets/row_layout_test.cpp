/*
 * Checks small helpers that place or fill things on the screen: a row of widgets, a sprite beside
 * its text, a translated label, a seat for a character, and a floating gain. Objects are built
 * from short layouts and then compared by exact position, or by what the player sees.
 */
#include "ui/widgets/widget_row_layout.h"

#include "rewards/floating_drop_text.h"
#include "tests/core/label_texts.h"
#include "tests/ui/screens.h"
#include "town/people/hv_sub_char_position.h"
#include "ui/widgets/hv_ui_localization.h"

namespace
{

using namespace quillhaven;

class RowLayout : public Screens
{
};

TEST_F(RowLayout, StandsAboutItsMiddleOrItsFirstWidget)
{
    // The row is 40 + 10 + 100 = 150 wide. Centred, it starts at -75; about its first widget, at
    // -20. Inside it the middles lie at 20 and at 40 + 10 + 50 = 100. The empty child takes
    // neither room nor a gap, and the last one's sprite is found one level down.
    const auto row = add(R"({"position": [0, 7, 0],
        "WidgetRowLayout": {"objLocalDistance": 10, "gameObjectList": ["#0", "#1", "#2"]},
        "children": [{"Sprite": {"width": 40}}, {}, {"children": [{"Sprite": {"width": 100}}]}]})");
    const auto layout = row->get<WidgetRowLayout>();
    const Ref<Object> widgets[] = {row->child(size_t(0)), row->child(size_t(2))->child(size_t(0))};
    // The first setting comes again at the end, to show that the shifts don't add up.
    for (const auto& [center, x] : {std::pair(true, -75), std::pair(false, -20), std::pair(true, -75)})
    {
        layout->SetChildCenterPosition(center);
        EXPECT_EQ(row->position(), vec3(x, 7, 0));
        EXPECT_EQ(widgets[0]->position(), vec3(20, 0, 0));
        EXPECT_EQ(widgets[1]->position(), vec3(100, 0, 0));
    }

    const auto later = add(R"({"active": false, "children": [{"Sprite": {"width": 60}}],
        "WidgetRowLayout": {"gameObjectList": ["#0"]}})");
    // The object is still inactive, so this must work before its first activation.
    later->get<WidgetRowLayout>()->ResetStartPositionLocal(); // before it was ever shown
    later->setActive(true);
    later->get<WidgetRowLayout>()->SetChildCenterPosition(true);
    EXPECT_EQ(later->position(), vec3(-30, -158, 0));

    // With no widgets the width is 0, and the row goes back to where its layout put it.
    layout->gameObjectList.clear();
    layout->EditWidgetList();
    layout->SetChildCenterPosition(true);
    EXPECT_EQ(row->position(), vec3(0, 7, 0));
}

TEST_F(RowLayout, ASpriteStandsBesideItsText)
{
    const auto label = add(R"({"Label": {"text": "Wheat"}, "children": [{"position": [0, 3, 0], "Sprite": {}}],
        "AutoMovePostion": {"PosGap": 8, "ChildSprite": "#0", "ParentLabel": "."}})");
    player.wait(0.1);
    // Half the printed text to the left of its middle, then the gap of 8; the sprite's own height
    // of 3 stays.
    EXPECT_EQ(label->child(size_t(0))->position(), vec3(-label->get<Label>()->printedSize().x / 2 - 8, 3, 0));
}

TEST_F(RowLayout, ALabelShowsItsTextAgainWheneverItIsShown)
{
    setTexts({{1, "Bread"}, {2, "Cake"}});
    const auto label = add(R"({"Label": {}, "HVUiLocalization": {"textIndex": 1}})");
    EXPECT_TRUE(player.sees("Bread"));
    // This change lasts until the label is next switched on, when textIndex 1 is read again.
    label->get<HVUiLocalization>()->LabelChangeByIndex(2);
    EXPECT_TRUE(player.sees("Cake"));
    label->setActive(false);
    label->setActive(true);
    EXPECT_TRUE(player.sees("Bread"));
}

TEST_F(RowLayout, ACharacterTakesItsSeat)
{
    const auto chair = add(R"({"HVSubCharPosition": {"subCharPosition": "Seat"}, "children": [{"name": "Seat"}]})");
    // A scale of 0 would make the guest invisible, so it stands for full size.
    for (const auto& [scale, expected] : {std::pair(0.8f, 0.8f), std::pair(0.f, 1.f)})
    {
        Object& guest = world().create("Guest");
        // Away from zero, so that a position which isn't reset under the seat is noticed.
        guest.setPosition({5, 5, 5});
        chair->get<HVSubCharPosition>()->AddChar(guest, scale);
        EXPECT_EQ(guest.parent(), chair->child("Seat"));
        EXPECT_EQ(guest.position(), vec3(0));
        EXPECT_EQ(guest.scale(), vec3(expected));
        EXPECT_EQ(guest.layer, chair->layer);
    }
}

TEST_F(RowLayout, AGainRisesAndFades)
{
    setTexts({{69, "Gold"}, {50110, "BONUS"}});
    const auto start = [&](e_RewardType kind, int color) {
        const auto text = addChild(root, "UI/FloatingDropText");
        text->get<FloatingDropText>()->StartFloatingDropText(kind, "+50", color);
        // The Ref is empty if the text has already destroyed itself, which is what the Cash case
        // relies on.
        return text;
    };
    EXPECT_FALSE(start(e_RewardType::Cash, 0)); // the HUD counts it without
    const auto gold = start(e_RewardType::Gold, FloatingDropText::bonus);
    player.wait(0.2);
    EXPECT_TRUE(player.sees("+50"));
    EXPECT_TRUE(player.sees("BONUS"));
    // 0.8 s after the start the text must have removed itself.
    player.wait(0.6);
    EXPECT_FALSE(gold);
}

} // namespace
