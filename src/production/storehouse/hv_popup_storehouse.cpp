// The popup that tells of a full storehouse, and the way into a larger one.
#include "ui/popups/hv_popup.h"

#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "production/storehouse/ui_ware.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr int upgradeText = 90, sellText = 1280, storehouseFullText = 401;
constexpr size_t storehouseStep = 5; // of the tutorial's later steps

std::shared_ptr<FieldUnit> Storehouse()
{
    return FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE);
}

} // namespace

// There are three cases. A storehouse that can grow offers the upgrade, if its lesson is not due.
// One that cannot grow, or is missing, shows its own text and offers to sell. While the lesson is
// still to come, the caller's message stands beside the button to sell.
void UIPanelHVPopupScript::PopupWareVolume(const std::string& message)
{
    const auto tutorial = TutorialManager::Instance();
    const auto storehouse = Storehouse();
    // A running tutorial counts as taught, so that this lesson does not start in the middle of
    // another.
    const bool isTaught = tutorial->TutorialState() || !tutorial->HasYetToTeach(storehouseStep);
    const bool canGrow = storehouse && storehouse->IsUpgrage();
    wareMoveState = !isTaught || !canGrow;
    HVPopupSetMainAndBtnText(isTaught && !canGrow ? Text(storehouseFullText) : message,
                             Text(wareMoveState ? sellText : upgradeText));
    if (isTaught)
        return;
    // Both steps are set before TutorialStart, so that it finds the storehouse lesson in place.
    tutorial->tutorialActiveEndStep[storehouseStep] = 0;
    tutorial->tutorialStep = GameDataManager::Instance()->tutorialActiveStep[storehouseStep];
    tutorial->TutorialStart(true);
}

// The storehouse closes all other screens, this popup, too.
void UIPanelHVPopupScript::WareMove()
{
    const auto screens = UiManager::Instance();
    for (const auto board : {e_UiPanel_DungeonBoard, e_UiPanel_DungeonBoardTypeThree, e_UiPanel_DungeonBoardTypeFour,
                             e_UiPanel_DungeonBoardTypeMagic})
        screens->CloseUiPanelType(board);
    // Captures nothing and gets the panel as an argument, so it does not depend on this popup,
    // which its last call closes. The building is set before StartWareUI, so that the screen has
    // it when it starts.
    const auto enter = [](const Ref<Object>& panel) {
        const auto ware = panel->get<UIWare>();
        ware->upgradeFieldUnit = Storehouse();
        ware->StartWareUI();
        TutorialManager::Instance()->TutorialNextStep("PopupOk"_lesson);
        HVSoundManager::Instance()->StartSound(1);
        UiManager::Instance()->CloseUIExceptMainWare();
    };
    screens->GetUIPanelGameObjectActive(e_UiPanel_Ware, enter, {.loadingUI = true});
}

} // namespace quillhaven
