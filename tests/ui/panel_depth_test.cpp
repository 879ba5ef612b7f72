/*
 * Checks who is drawn over whom: panels numbered within a screen, widgets lifted to the front for
 * a while, models drawn between panels, and widgets sorted to need fewer draw calls. Each test
 * builds a small layout with add, lets the component under test work on it and reads the depths or
 * render queues back. Render queues are only settled when a picture is made, so those checks
 * follow a call of picture or a wait.
 */
#include "engine/ui/sprite.h"
#include "tests/ui/screens.h"
#include "ui/widgets/hv_model_render_queue.h"
#include "ui/widgets/hv_ui_panel_auto_depth.h"
#include "ui/widgets/ui_dynamic_depth_in_panel.h"

namespace
{

using namespace quillhaven;

using Depths = std::vector<int>;

class PanelDepth : public Screens
{
protected:
    // The depths come in the order of the layout, with the screen's own panel first, so an
    // expected list can be read beside its JSON.
    Depths depths(const Ref<Object>& screen)
    {
        Depths all;
        for (const auto& panel : screen->getBelow<Panel>())
            all.push_back(panel->depth);
        return all;
    }
};

TEST_F(PanelDepth, AScreenNumbersItsPanels)
{
    // All cases start from 1100. Panels of a Post screen go up in tens: 1110, 1120, 1130. A
    // QuestScrollView goes right below the start, to 1099. A gDepthNum of 5 leads to 1150, five
    // tens above the start, whatever depth the panel had, and the panel after it still gets 1130
    // by its place. A PanelDepthScript goes up in ones and in the order of its own list, so "#1"
    // gets 1101 and "#0" 1102.
    const struct
    {
        e_UiPanel type;
        const char* layout;
        Depths expected;
    } cases[] = {
        {e_UiPanel_Post, R"({"Panel": {}, "children": [{"Panel": {}}, {"Panel": {}}]})", {1110, 1120, 1130}},
        {e_UiPanel_Post, R"({"Panel": {}, "children": [{"name": "QuestScrollView", "Panel": {}}]})", {1110, 1099}},
        {e_UiPanel_Conv, R"({"Panel": {}, "children": [{"Panel": {}}, {"Panel": {}}]})", {1300, 1400, 1500}},
        {e_UiPanel_HVCash, R"({"Panel": {}, "children": [{"Panel": {}}, {"Panel": {}}]})", {1300, 1310, 1320}},
        {e_UiPanel_Post,
         R"({"Panel": {}, "children": [{"Panel": {"depth": 7}, "UIDynamicDepth": {"gDepthNum": 5}},
                                                       {"Panel": {}, "UIDynamicDepth": {}}]})",
         {1110, 1150, 1130}},
        {e_UiPanel_Post,
         R"({"Panel": {}, "PanelDepthScript": {"childPanel": ["#1", "#0"]},
                             "children": [{"Panel": {}}, {"Panel": {}}]})",
         {1100, 1102, 1101}},
    };
    for (const auto& [type, layout, expected] : cases)
    {
        const auto screen = add(layout);
        auto& record = screen->add<HVUIPanelDepthScript>();
        // The type decides on the start and the steps, so it has to be set before the depths are
        // asked for.
        record.panelType = type;
        player.wait(0.1);
        record.UiDepthSetting(1100);
        player.wait(0.6);
        EXPECT_EQ(depths(screen), expected) << layout;
    }
}

TEST_F(PanelDepth, AGroupIsLiftedBeforeTheOthersAndPutBack)
{
    const auto group = add(R"({"children": [{"Sprite": {"depth": 5}}, {"Sprite": {"depth": 10}, "active": false},
                                            {"Sprite": {"depth": 1200}}]})");
    const auto other = add(R"({"Sprite": {"depth": 3}})");
    const auto widgets = [&] {
        Depths all;
        // The flag takes in the inactive sprite, which has to be lifted and put back like the
        // others.
        for (const auto& widget : group->getBelow<Widget>(true))
            all.push_back(widget->depth);
        return all;
    };
    // The 1000 is added to depths below it, so 5 becomes 1005, while 1200 is in front already and
    // stays.
    UIDynamicDepthInPanel front({}, 1000);
    for (int time = 0; time < 2; ++time)
    {
        front.SetDepthToHighest(group);
        // Lifting the same group again must change nothing, else 5 would end at 2005, or 1005 be
        // remembered as the original.
        front.SetDepthToHighest(group);
        EXPECT_EQ(widgets(), (Depths{1005, 1010, 1200}));
        // There are two ways back: the first round asks for it, and the second lifts another
        // group, which puts this one back by itself.
        time == 0 ? front.SetDepthHighestToOriginal() : front.SetDepthToHighest(other);
        EXPECT_EQ(widgets(), (Depths{5, 10, 1200}));
    }
    EXPECT_EQ(other->get<Widget>()->depth, 1003);
}

TEST_F(PanelDepth, AModelIsDrawnRightBeforeThePanelBehindIt)
{
    const auto screen = add(R"({"Panel": {"depth": 10}})");
    const auto model = add(R"({"Panel": {}, "children": [{"Sprite": {}}]})");
    const auto part = model->child(size_t(0))->get<Sprite>();
    const auto panel = screen->get<Panel>();
    auto& queue = model->add<HVModelRenderQueue>();
    int told = 0;
    queue.RenderQueueCallback = [&](int value) { told = value; };
    queue.SetUiModelRenderQueue(screen);
    player.game.picture();
    const int before = panel->startingRenderQueue;
    // The model takes the queue right after the first one of the panel it was given.
    EXPECT_EQ(part->queue, before + 1);

    add(R"({"Panel": {"depth": 5}})"); // lifts the queues above it
    player.game.picture();             // the very next one shows the model
    EXPECT_GT(panel->startingRenderQueue, before);
    EXPECT_EQ(part->queue, panel->startingRenderQueue + 1);
    EXPECT_EQ(told, part->queue);

    Ref<HVModelRenderQueue> last;
    // The new models arrive in the middle of the update that calls this, and even the last of them
    // must have its queue in the same picture.
    queue.RenderQueueCallback = [&](int) { // brings others along
        for (int other = 0; other < 9; ++other)
        {
            last = add(R"({"HVModelRenderQueue": {}})")->get<HVModelRenderQueue>();
            last->SetUiModelRenderQueue(screen);
        }
    };
    // This one is given no panel to follow, and must not disturb the others.
    add(R"({"HVModelRenderQueue": {}})");
    add(R"({"Panel": {"depth": 4}})");
    player.game.picture();
    EXPECT_EQ(last->nowRenderQueue, part->queue);

    // A level set by hand takes the place of the one worked out from the panel.
    queue.SetUiModelRenderQueueLevel(4000);
    player.wait(0.2);
    EXPECT_EQ(part->queue, 4000);
}

TEST_F(PanelDepth, AScreensWidgetsAreOrderedToSaveDrawCalls)
{
    const auto screen = add(R"({"Panel": {}, "children": [
        {"Sprite": {"spriteName": "coin", "depth": 7}}, {"Sprite": {"spriteName": "gem", "depth": 3}},
        {"Sprite": {"spriteName": "coin", "depth": 1}}, {"Label": {"depth": 2}}]})");
    auto& tool = screen->add<HVUiPanelAutoDepth>();
    tool.targetPanelObj = screen;
    const struct
    {
        HVUiPanelAutoDepth::DepthSortType type;
        Depths expected;
        int calls;
    } cases[] = {{HVUiPanelAutoDepth::Widget_Depth, {3, 2, 1, 4}, 4}, {HVUiPanelAutoDepth::Material, {2, 3, 1, 4}, 3}};
    // Sorted by depth, the sprites run coin, gem, coin, and the label follows after them: 4 draw
    // calls. Sorted by material, the two coins come together and share one, which leaves 3. The
    // second case starts from the depths that the first one has left.
    for (const auto& [type, expected, calls] : cases)
    {
        tool.nowSortType = type;
        tool.AutoDepthApply();
        Depths found;
        for (const auto& widget : screen->getBelow<Widget>())
            found.push_back(widget->depth);
        EXPECT_EQ(found, expected);
        EXPECT_EQ(tool.nowActiveUIDrawCall, calls);
    }
    tool.ResetZValue();
    EXPECT_EQ(screen->child(size_t(1))->position().z, 0);
}

} // namespace
