#include "town/views/work_guide_bubble.h"

#include <array>

#include "buildings/shop/ui_building.h"
#include "core/game_res_manager.h"
#include "core/state_manager.h"
#include "engine/ui/follow_target.h"
#include "quests/quest_manager.h"
#include "town/editing/field_input_manager.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

// Up to the sixth it is work at the building itself.
constexpr std::array icons{"",
                           "guide_harvest_01_icon",
                           "guide_seedling_icon",
                           "guide_harvest_02_icon",
                           "guide_harvest_02_icon",
                           "guide_output_01_icon",
                           "guide_output_02_icon",
                           "guide_public_icon",
                           "guide_house_icon",
                           "guide_production_icon",
                           "guide_castle_icon"};
constexpr int firstToBuild = 7, castle = 10;

float HeightOver(FIELD_UNIT_TYPE type)
{
    switch (type)
    {
    case FIELD_FACTORY_V2:
        return 0.45f;
    case FIELD_FACTORY_V3:
        return 0.85f;
    case FIELD_FACTORY_V10:
        return 1.3f;
    case FIELD_PUBLIC:
        return 0.55f;
    default:
        return 0.3f;
    }
}

} // namespace

const LayoutClasses workGuideBubbleClass{classOf<WorkGuideBubble>};

void WorkGuideBubble::describe(Class<WorkGuideBubble> c)
{
    using T = WorkGuideBubble;
    c.fields<&T::workGuideTex, &T::aniBgOne, &T::aniBgTwo, &T::aniBgThree>();
    c.click("guideBalloon", &T::WorkGuideOnClick);
}

void WorkGuideBubble::StartWorkGuideBubble(const FieldUnitPtr& over, int suggestion, int toBuild)
{
    const bool isKnown = 0 < suggestion && suggestion < int(icons.size());
    object().setActive(false);
    targetUnit = over;
    workGuideValueState = suggestion;
    targetUnitIndex = toBuild;
    guideWorkState = Balloon;
    workGuideTex->atlas = GameResManager::Instance()->GetUiItemAtlas();
    workGuideTex->spriteName = isKnown ? icons[size_t(suggestion)] : "";

    const auto follow = object().get<UIFollowTargetGapPosition>();
    follow->target = over->cur_Prefab->child(size_t(0));
    follow->targetGapPos = {0, HeightOver(over->unit_type), 0};
    object().setActive(true);
    restart(coEmoticonAni, EmoticonAni());
}

// It grows in three steps, again and again.
Sequence WorkGuideBubble::EmoticonAni()
{
    constexpr double step = 1, rest = 5;
    for (;;)
    {
        for (const auto& picture : {aniBgOne, aniBgTwo, aniBgThree})
            picture->setActive(false);
        co_await nextFrame();
        aniBgOne->setActive(true);
        co_await seconds(step);
        aniBgTwo->setActive(true);
        co_await seconds(step);
        aniBgThree->setActive(true);
        co_await seconds(rest);
    }
}

void WorkGuideBubble::WorkGuideOnClick()
{
    constexpr int plop = 447;
    const auto state = StateManager::Instance();
    if (UiManager::Instance()->GetUIProductDragState() || state->activeFullDragUI() || state->activeFullUI() ||
        state->activeFieldEditState || QuestManager::Instance()->QusetCompleteChk(false))
        return;
    HVSoundManager::Instance()->StartSound(plop);
    WorkBubbleClick();
}

void WorkGuideBubble::WorkBubbleClick(bool isDone)
{
    const auto tutorial = TutorialManager::Instance();
    const int suggestion = workGuideValueState;
    const FieldUnitPtr unit =
        suggestion == castle ? FieldUnitManager::Instance()->GetUnitOfType(FIELD_CASTLE) : targetUnit;
    guideWorkState = Touched;
    WorkBubbleEnd(false);
    tutorial->workGuideValue.insert(suggestion);
    if (suggestion != castle && isDone)
        return;
    if (firstToBuild <= suggestion && suggestion < castle)
    {
        const auto shop = OpenScreen<UIBuilding>();
        shop->StartUIBuilding();
        shop->ActiveTab(_fieldUnitShop_DB.find(targetUnitIndex));
    }
    else if (unit && 0 < suggestion && suggestion <= castle)
        FieldInputManager::Instance()->OpenUnit(unit);
}

void WorkGuideBubble::WorkBubbleEnd(bool isOver)
{
    const auto tutorial = TutorialManager::Instance();
    coEmoticonAni.stop();
    guideWorkState = Ended;
    targetUnit = nullptr;
    object().setActive(false);
    isOver ? tutorial->WorkGuideFindEnd() : tutorial->WorkGuideFind();
}

Ref<WorkGuideBubble> ShownWorkGuide()
{
    const auto icon = TutorialManager::Instance()->workGuideIconObj;
    const auto guide = icon && icon->active() ? icon->get<WorkGuideBubble>() : nullptr;
    return guide && guide->guideWorkState == WorkGuideBubble::Balloon ? guide : nullptr;
}

bool TouchWorkGuideOver(const FieldUnitPtr& unit)
{
    const auto guide = ShownWorkGuide();
    const bool isMeant = guide && guide->targetUnit == unit;
    if (isMeant)
        guide->WorkBubbleClick();
    return isMeant;
}

Ref<WorkGuideBubble> WorkGuideOver(const FieldUnit& unit)
{
    const auto icon = TutorialManager::Instance()->workGuideIconObj;
    const auto guide = icon ? icon->get<WorkGuideBubble>() : nullptr;
    return guide && guide->targetUnit.get() == &unit ? guide : nullptr;
}

} // namespace quillhaven
