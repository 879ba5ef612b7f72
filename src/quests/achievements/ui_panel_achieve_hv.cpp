#include "quests/achievements/ui_panel_achieve_hv.h"

#include "engine/text.h"
#include "town/views/unit_taps.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelAchieveHV> achieveHVScreen{e_UiPanel_AchieveHV, "UIPanelAchieveHV"};

const UnitTaps hallOfFameTaps{
    {FIELD_ACHIEVE, [](const FieldUnitPtr&) { UiManager::Instance()->GetUiMainScript()->UIPanelAchieve(); }}};

void UIPanelAchieveHV::describe(Class<UIPanelAchieveHV> c)
{
    using T = UIPanelAchieveHV;
    c.fields<&T::goldLabel, &T::cashLabel, &T::achieveLabel>();
    c.field<&T::toggleBtn>("toggleBtn", 2);
    c.fields<&T::itemListScroll, &T::emptyText>();
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelAchieveHV::on_create()
{
    for (const auto& tab : toggleBtn)
        tab->onChange = {callOf(this, &UIPanelAchieveHV::ToggleClick)};
}

void UIPanelAchieveHV::StartUIPanelAchieveHV(bool)
{
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->UiPanelAlpha(0, false);
    ShowMoneyOn(goldLabel, cashLabel);
    toggleBtn[Shown]->setValue(true);
    Refresh();
}

void UIPanelAchieveHV::ToggleClick()
{
    PlayClick();
    Refresh();
}

void UIPanelAchieveHV::Refresh()
{
    constexpr int nothingYet = 48522, allDone = 48524;
    const auto quests = QuestManager::Instance();
    const auto steps = toggleBtn[Shown]->value() ? quests->ArchiveShowList() : quests->ArchiveCompleteList();
    achieveLabel->text =
        Text(36) + std::to_string(quests->ArchiveCompleteCount()) + "/" + std::to_string(quests->GetArchiveCount());
    emptyText->object().setActive(steps.empty());
    emptyText->text = Text(quests->ArchiveCompleteCount() == 0 ? nothingYet : allDone);
    itemListScroll->ShowSteps(steps);
}

void UIPanelAchieveHV::Close()
{
    StopShowingMoney();
    GuidedScreen::Close();
}

} // namespace quillhaven
