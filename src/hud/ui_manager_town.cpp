// What goes on in the town gives way to the screens that open, and is there again when they have closed.
#include "core/state_manager.h"
#include "engine/ui/leaving.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/chat/ui_chat.h"
#include "production/storehouse/ware_info.h"
#include "production/ui_product_drag.h"
#include "quests/main_quest.h"
#include "quests/quest_balloon.h"
#include "town/editing/field_input_manager.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

constexpr double openingLock = 0.3;
constexpr int keepsSelection = 800; // the kind of tutorial steps that need what is selected in the town

} // namespace

void UiManager::HoldTown(const UIPanelOpening& opening)
{
    const auto state = StateManager::Instance();
    const bool isPlayed = state->GetLevel_2_State() == L2_PLAY_FIELD_GAME && !state->activeLoading;
    LockTouch(isPlayed ? openingLock : 0);
    if (!isPlayed || !opening.uiCheck)
        return;
    FieldInputManager::Instance()->CleanTouchState();
    if (opening.hideBalloon)
        FieldUnitManager::Instance()->FieldUnitBalloonRemove();
    SlideChatAway();
    if (const auto hud = GetUiPanelArr(e_UiPanel_Main); hud && hud->active())
        hud->get<UIMain>()->UIGoldCashEffect(false);
}

void UiManager::LetGoOfTown(const UIPanelClosing& closing, bool isLast)
{
    const auto input = FieldInputManager::Instance();
    if (closing.zoomOut)
        input->ZoomPrevTarget();
    const auto tutorial = TutorialManager::Instance();
    const bool isNeeded = !isLast && tutorial->TutorialState() && tutorial->tutorialData.kind == keepsSelection;
    if (closing.cleanSelectObj && !isNeeded)
        input->Clean_SelectObject();
}

void UiManager::CloseUI(Ref<Object> panel)
{
    CloseUiPanelGameObj(panel, {.cleanSelectObj = true});
    SetUITouchLockState(false);
}

void UiManager::AndroidBackBtnClickCall()
{
    if (ActivePanelCount() == 0)
        return;
    const auto state = StateManager::Instance();
    const auto top = uiPanelActiveList.back();
    if ((state->activeFieldEditState || state->activeCastleEditState) && top == GetUiPanelArr(e_UiPanel_Building))
        return FieldInputManager::Instance()->Close_EditUI_CANCEL(0, false);
    if (const auto screen = top->get<HVUIPanelInterface>(); screen && !isLeaving(*top))
        screen->AndroidBackBtnClick();
}

void UiManager::SlideChatAway()
{
    const auto talk = SocketIOManager::Instance();
    if (!talk) // the game ends
        return;
    if (const auto chat = ScreenOf<UIChat>(talk->uiChat); chat && chat->openState)
        chat->ChatUiSlide();
}

void UiManager::ShowChat()
{
    Show(SocketIOManager::Instance()->uiChat, true);
}

void UiManager::CloseQuestBalloon()
{
    if (const auto quests = world().first<MainQuest>(); quests && quests->IsBalloonShown())
        quests->questBalloon->get<QuestBalloon>()->QuestBalloonExit({});
}

Ref<WareInfo> UiManager::GetWareInfo()
{
    return ScreenOf<WareInfo>(GetUIPanelGameObject(e_UiPanel_WareInfo));
}

void UiManager::FillWareInfo()
{
    if (const auto ware = ScreenOf<WareInfo>(GetUiPanelArr(e_UiPanel_WareInfo)))
        ware->SetWareInfo();
}

Ref<UIProductDrag> UiManager::GetUIProductDragScrt()
{
    return ScreenOf<UIProductDrag>(GetUIProductDrag());
}

} // namespace quillhaven
