// A bubble over a building suggests what to do next, and a touch leads there.
#include "buildings/shop/ui_building.h"
#include "engine/layout.h"
#include "production/ui_product_drag.h"
#include "tests/play/in_town.h"
#include "town/units/unit_tables.h"
#include "town/views/work_guide_bubble.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

using WorkGuide = InTown;

TEST_F(WorkGuide, LeadsToTheWork)
{
    constexpr int castle = 1, cottage = 20, field = 39;
    const auto bubble = AddFieldHud(e_FieldBalloonGroup::HV_EventHUD, "Prefabs/Q_UI_Prefabs/Guidebubble");
    const auto guide = bubble->get<WorkGuideBubble>();
    const auto state = StateManager::Instance();
    const auto isOpen = [](e_UiPanel type) {
        const auto panel = UiManager::Instance()->GetUiPanelArr(type);
        return panel && panel->active();
    };
    const struct
    {
        const char* name;
        int suggestion, over;
        std::function<bool()> leads;
    } cases[] = {
        {"a harvest", 1, field, [] { return UiManager::Instance()->GetUIProductDragState(); }},
        {"a house", 8, cottage, [&] { return isOpen(e_UiPanel_Building) && player->sees("Cottage"); }},
        {"a castle", 10, castle, [&] { return isOpen(e_UiPanel_CastleUpgrade); }},
        {"nothing known", 11, cottage, [] { return UiManager::Instance()->ActivePanelCount() == 0; }},
    };
    for (const auto& [name, suggestion, over, leads] : cases)
    {
        SCOPED_TRACE(name);
        guide->StartWorkGuideBubble(town()->FieldUnitByIndex(over), suggestion, cottage);
        player->wait(0.1);
        state->activeFieldEditState = true;
        guide->WorkGuideOnClick();
        EXPECT_TRUE(bubble->active()) << "the player is busy";
        state->activeFieldEditState = false;
        guide->WorkGuideOnClick();
        player->wait(0.5);
        EXPECT_FALSE(bubble->active());
        EXPECT_TRUE(leads());
        EXPECT_TRUE(TutorialManager::Instance()->workGuideValue.contains(suggestion));
        UiManager::Instance()->GetUIProductDragScrt()->ProductDragDelete();
        closeAll();
    }

    // Who has found the way alone isn't led there.
    guide->StartWorkGuideBubble(town()->FieldUnitByIndex(cottage), 8, cottage);
    guide->WorkBubbleClick(true);
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// In the order of the work itself. What the player has followed isn't suggested again.
TEST_F(WorkGuide, FindsWhatThereIsToDo)
{
    constexpr int field = 39, henHouse = 42;
    const auto tutorial = TutorialManager::Instance();
    const auto suggests = [&](std::set<int> followed) {
        if (const auto shown = ShownWorkGuide())
            shown->WorkBubbleEnd(true);
        tutorial->workGuideValue = std::move(followed);
        tutorial->WorkGuideStartChk();
        const auto guide = ShownWorkGuide();
        return guide ? guide->targetUnit->unit_index : 0;
    };
    tutorial->workGuideLevel = 5;
    EXPECT_EQ(suggests({}), field);
    EXPECT_EQ(suggests({1}), henHouse);
    EXPECT_EQ(suggests({1, 2, 3, 5, 6, 7, 8}), 0);
    EXPECT_EQ(tutorial->workGuideValue.size(), 10) << "nothing is left to look for";
    UserDataManager::Instance()->UserLevel() = 6;
    EXPECT_EQ(suggests({}), 0);
}

TEST_F(WorkGuide, IsFollowedByATapOnTheBuildingItself)
{
    constexpr int henHouse = 42, harvest = 1, feed = 5;
    const auto tutorial = TutorialManager::Instance();
    tutorial->workGuideLevel = 5;
    tutorial->workGuideValue = {harvest};
    tutorial->WorkGuideStartChk();
    ASSERT_TRUE(ShownWorkGuide());
    FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(henHouse));
    player->wait(0.5);
    EXPECT_TRUE(IsOpen(e_UiPanel_ProductV2));
    EXPECT_FALSE(ShownWorkGuide());
    EXPECT_TRUE(tutorial->workGuideValue.contains(feed));
}

TEST_F(WorkGuide, ComesByItselfAndGivesWayToLessons)
{
    constexpr int buildSomething = 11270; // a row of the lessons
    player->waitUntil([] { return bool(ShownWorkGuide()); }, 10, "a suggestion");
    TutorialManager::Instance()->TutorialStartByIndex(buildSomething);
    EXPECT_FALSE(ShownWorkGuide());
}

TEST_F(WorkGuide, ANewKindOfBuildingWaitsForItsFirstTap)
{
    constexpr int henHouse = 42, aboutBarns = 1300;
    const auto tutorial = [] { return TutorialManager::Instance(); };
    const auto marks = [&] {
        tutorial()->FieldUnitFirstClickFinger(*town()->FieldUnitByIndex(henHouse));
        player->wait(0.1);
        return std::ranges::count_if(tutorial()->tutorialStartUnitInfoList, [=](const auto& waiting) {
            return waiting.second.unit_index == henHouse && waiting.second.unit_finger;
        });
    };
    EXPECT_EQ(marks(), 0) << "it teaches nothing";
    const int before = std::exchange(_fieldUnit_DB.change(henHouse)->tutorial, aboutBarns);
    EXPECT_EQ(marks(), 1);
    EXPECT_EQ(marks(), 1);
    tutorial()->TutorialUnitClickCheck(*town()->FieldUnitByIndex(henHouse));
    EXPECT_EQ(tutorial()->tutorialData.step, aboutBarns);
    tutorial()->TutorialExit();
    EXPECT_EQ(marks(), 0) << "once is enough";
    enter();
    EXPECT_EQ(marks(), 0);
    _fieldUnit_DB.change(henHouse)->tutorial = before;
}

} // namespace
