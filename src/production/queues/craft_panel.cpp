#include "production/queues/craft_panel.h"

#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "engine/ui/panel.h"
#include "engine/ui/tween.h"
#include "production/queues/craft_recipe_row.h"
#include "production/workshops/recipe_drag_drop_items.h"
#include "quests/quest_manager.h"
#include "town/units/field_unit.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "ui/widgets/ask_twice.h"
#include "ui/widgets/moving_message.h"

namespace quillhaven
{

void CraftPanel::describe(Class<CraftPanel> c)
{
    using T = CraftPanel;
    c.fields<&T::titleGroup, &T::tileLabel, &T::bottomGroup, &T::pointerGroup, &T::slotAdd>();
    c.field<&T::completeButton>("slotAdd/completeButton");
    c.field<&T::slotAddLabel>("slotAdd/completeButton/contents/slotAddLabel");
    c.fields<&T::exclamation_mark, &T::moveMsg, &T::npcBalloon, &T::npcBalloonMent>();
    c.click("exitBtn", &T::ExitBtnClick).click("guideBtn", &T::GuideBtnClick);
    c.click("slotAdd/completeButton", &T::BottomSlotClick);
}

void CraftPanel::Open(FieldUnitPtr workshop)
{
    const auto screens = UiManager::Instance();
    LeftItemRelease();
    dragStartState = isAtWork = false;
    fieldUnit = std::move(workshop);
    selectLeftItem = nullptr;
    screens->GetUiMainScript()->UiPanelAlpha(0, false);

    tileLabel->text = fieldUnit->_unit_DB().name;
    MakeStore();
    SlotDataSetting();
    recipes->StartList(*this);
    HeroSet(false);
    restart(opening, ShowTitle());
}

Sequence CraftPanel::ShowTitle()
{
    constexpr double sliding = 0.2;
    constexpr vec3 above{0, 637, 0}, shown{0, 470, 0};
    titleGroup->setPosition(above);
    PositionTween::begin(*titleGroup, sliding, shown);
    co_await seconds(sliding);
    const auto isRun = [this] { return Worker() != 0; };
    const auto isRead = [] { return !IsLed() && !IsOpen(e_UiPanel_TutoExplain); };
    const auto isChosenOrExplained = [=, this] { return selectLeftItem || !isRead(); };
    if (IsLed() || !HVFingerManager::FingerAniEnable() || FreeSlot() < 0 || HoldsFinished())
        co_return;
    co_await until(isRun);
    while (!selectLeftItem) // a guide takes the hand away
    {
        ShowHowToBegin();
        co_await until(isChosenOrExplained);
        co_await until(isRead);
    }
    HVFingerManager::Instance()->DeleteAllFinger();
}

void CraftPanel::ExitBtnClick()
{
    PlayClick();
    if (!IsBusy() && !object().get<RecipeCarrier>()->dregItem)
        Leave("BackArea");
}

void CraftPanel::Close()
{
    LeftItemRelease();
    QuestManager::Instance()->SendReports();
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

void CraftPanel::GuideBtnClick()
{
    PlayClick();
    OpenGuide(GuideNumber());
}

void CraftPanel::on_focus(bool focused)
{
    if (!focused)
        LeftItemRelease();
}

} // namespace quillhaven
