#include "town/views/ui_state.h"

#include "engine/ui/follow_target.h"
#include "production/product_slot.h"
#include "rewards/reward_icons.h"
#include "town/editing/field_input_manager.h"
#include "town/views/item_balloon.h"
#include "town/views/unit_parts.h"
#include "town/views/unit_taps.h"
#include "ui/time_texts.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

const LayoutClasses unitStateClass{classOf<UIState>};

// What a building that works by itself has ready, or else how far it has come.
const UnitTaps factoryTaps{{FIELD_FACTORY_AUTO, [](const FieldUnitPtr& unit) {
                                if (HasBalloon(*unit))
                                    return unit->ItemBalloonBack_Prefab->get<ItemBalloon>()->ClickItemBalloon();
                                const auto menu = UiManager::Instance()->GetUiRoot2D()->child("UIState");
                                menu->setActive(true);
                                menu->get<UIState>()->StartUIState();
                            }}};

void UIState::describe(Class<UIState> c)
{
    using T = UIState;
    c.fields<&T::houseInfo, &T::productSlot>();
    c.field<&T::taskTime>("houseInfo/taskTime");
    c.field<&T::autoTaskName>("houseInfo/autoTaskName");
    c.field<&T::autoTaskMtrl>("houseInfo/autoTaskMtrl");
    c.field<&T::autoTaskSlider>("houseInfo/autoTaskSlider");
}

void UIState::StartUIState()
{
    const auto selected = FieldInputManager::Instance()->selectObj.fieldUnitObject;
    unit = selected ? selected->fieldUnit : nullptr;
    const bool isWorkshop = unit && unit->unit_type == FIELD_FACTORY_V1;
    const bool isAutomatic = unit && unit->unit_type == FIELD_FACTORY_AUTO;
    productSlot->object().setActive(isWorkshop);
    houseInfo->setActive(isAutomatic);
    if (isAutomatic)
        ShowTask();
    else if (isWorkshop)
    {
        Hang(&productSlot->object(), AtLevel(unit->_unit_UI().ui_height, unit->level));
        productSlot->ProductSlotStart(unit);
    }
    else
        Hide();
}

void UIState::ShowTask()
{
    constexpr float overRoof = 0.7f;
    autoTaskName->text = unit->_unit_DB().name;
    IconSpriteSetByRewardDate(autoTaskMtrl, TaskReward(*unit), false, false);
    Hang(houseInfo, overRoof);
    ShowTimeLeft();
}

void UIState::Hang(const Ref<Object>& part, float height) const
{
    const auto follower = part->get<UIFollowTargetGapPosition>();
    follower->target = unit->cur_Prefab;
    follower->targetGapPos = {0, height, 0};
    follower->setEnabled(true);
}

void UIState::on_update()
{
    if (!unit || !unit->cur_Prefab)
        return Hide();
    if (unit->unit_type == FIELD_FACTORY_AUTO)
        ShowTimeLeft();
}

void UIState::ShowTimeLeft()
{
    const Duration left = unit->timeSpan();
    if (left <= Duration())
        return Hide();
    taskTime->text = IntSecondToTimeStringForLab(int(left.wholeSeconds()));
    autoTaskSlider->setValue(float(left.totalSeconds() / std::max(unit->_unit_DB().task_time, 1)));
}

} // namespace quillhaven
