#include "core/state_manager.h"
#include "engine/ui/leaving.h"
#include "engine/ui/tween.h"
#include "ui/back_key.h"
#include "ui/hv_ui_panel_depth_script.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_panel_interface.h"
#include "ui/ui_panel_loading.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

constexpr double closingTime = 0.3;
constexpr double longestRefusal = 1; // of a screen that should close with all others

e_UiPanel TypeOf(const Ref<Object>& panel)
{
    return panel->get<HVUIPanelDepthScript>()->panelType;
}

bool IsInTown()
{
    const auto state = StateManager::Instance();
    return state->GetLevel_1_State() == L1_FIELD_GAME && state->Get_Game_scene_num() == FIELD_GAME_SCENE;
}

void GiveScreenBack()
{
    const auto state = StateManager::Instance();
    state->SetLevel_3_State(L3_NO_WORK);
    state->activeMainUI = false;
    state->nowExitFullUI = true;
}

void SetLeaving(const Ref<Object>& panel, bool leaves)
{
    if (const auto leaving = panel ? panel->get<Leaving>() : nullptr)
        leaving->setEnabled(leaves);
    else if (panel && leaves)
        panel->add<Leaving>();
}

void Play(Tween& tween, double seconds)
{
    tween.duration = seconds;
    tween.replay();
}

void Fade(AlphaTween& tween, double seconds, bool reverse)
{
    tween.from = reverse;
    tween.to = !reverse;
    Play(tween, seconds);
}

} // namespace

void UiManager::CloseUiPanelGameObj(Ref<Object> panel, UIPanelClosing closing)
{
    DisableLoadingActiveUI();
    if (!panel || !panel->get<HVUIPanelDepthScript>())
        return;
    const e_UiPanel type = TypeOf(panel);
    if (std::erase(uiPanelActiveList, panel) > 0)
        Dismiss(panel);
    if (!IsInTown())
        return GiveScreenBack();

    const bool isLast = ActivePanelCount() == 0;
    if (isLast)
        ReturnToTown(type);
    LetGoOfTown(closing, isLast);
}

void UiManager::Dismiss(const Ref<Object>& panel)
{
    if (DuplicationPopup(TypeOf(panel)))
        panel->destroy();
    else
        panel->setActive(false);
}

void UiManager::ReturnToTown(e_UiPanel closed)
{
    GiveScreenBack();
    if (const auto hud = GetUiMainScript(); hud && closed != e_UiPanel_Loading) // which fades the HUD in itself
        hud->UiPanelAlpha(1, false);
    ShowChat();
}

void UiManager::CloseUiPanelType(e_UiPanel type)
{
    if (DuplicationPopup(type))
        return;
    DisableLoadingActiveUI();
    ShowActivePanelNames();
    const auto panel = std::ranges::find(uiPanelActiveList, type, TypeOf);
    if (panel == uiPanelActiveList.end())
        return;
    if (const auto loading = (*panel)->get<UIPanelLoading>())
        loading->PanelClose(); // the only way to close it
    else if (const auto screen = (*panel)->get<HVUIPanelInterface>())
        screen->SystemCloseCall();
}

void UiManager::CloseOthers(std::initializer_list<e_UiPanel> kept)
{
    ShowActivePanelNames();
    const auto open = uiPanelActiveList;
    for (auto panel = open.rbegin(); panel != open.rend(); ++panel)
        if (*panel && !std::ranges::count(kept, TypeOf(*panel)))
            CloseUiPanelGameObj(*panel, {.cleanSelectObj = true});
}

void UiManager::CloseUIExceptMain()
{
    constexpr int townMusic = 1;
    CloseOthers({e_UiPanel_Main});
    if (const auto hud = GetUiMainScript())
        hud->UiPanelAlpha(1, false);
    HVSoundManager::Instance()->StartSound(townMusic); // a screen may have had its own, or none
    HVSoundManager::Instance()->StartBgmSound();
}

void UiManager::CloseUIExceptMainWare()
{
    CloseOthers({e_UiPanel_Main, e_UiPanel_Ware, e_UiPanel_Conv});
}

void UiManager::HideAllActiveUiObject()
{
    DisableLoadingActiveUI();
    ShowActivePanelNames();
    while (!uiPanelActiveList.empty())
    {
        const auto panel = uiPanelActiveList.back();
        uiPanelActiveList.pop_back();
        Dismiss(panel);
    }
}

void UiManager::AllPanelClose()
{
    if (!allPanelClose.lasts())
        allPanelClose = start(CloseOneByOne());
}

// All that are open by now, and what they lead to. What opens by itself meanwhile is for whoever comes next.
Sequence UiManager::CloseOneByOne()
{
    auto closing = uiPanelActiveList;
    const auto isMeant = [&closing](const auto& panel) { return panel && std::ranges::count(closing, panel) > 0; };
    co_await nextFrame();
    Ref<Object> asked;
    double since = 0;
    for (;;)
    {
        const auto last = std::find_if(uiPanelActiveList.rbegin(), uiPanelActiveList.rend(), isMeant);
        if (last == uiPanelActiveList.rend())
            co_return;
        const Ref<Object> top = *last;
        const auto screen = top->get<HVUIPanelInterface>();
        const bool isLoading = uiPanelActiveList.size() == 1 && TypeOf(top) == e_UiPanel_Loading;
        if (top != asked)
            since = Time::clock;
        if (!screen || isLoading || Time::clock - since > longestRefusal)
            co_return;
        asked = top;
        const auto before = uiPanelActiveList;
        screen->SystemCloseCall();
        std::ranges::copy_if(uiPanelActiveList, std::back_inserter(closing),
                             [&before](const auto& panel) { return std::ranges::count(before, panel) == 0; });
        co_await nextFrame();
    }
}

void UiManager::AllPanelCloseNotSelf(e_UiPanel self)
{
    SetUITouchLockState(false);
    HVSoundManager::Instance()->StartSound(1);
    ShowActivePanelNames();
    const auto open = uiPanelActiveList;
    for (auto panel = open.rbegin(); panel != open.rend(); ++panel)
    {
        const auto screen = *panel ? (*panel)->get<HVUIPanelInterface>() : nullptr;
        const std::initializer_list<e_UiPanel> kept = {self, e_UiPanel_ViewObj, e_UiPanel_ViewConv,
                                                       e_UiPanel_HVPopupError};
        if (screen && !std::ranges::count(kept, TypeOf(*panel)))
            screen->SystemCloseCall();
    }
    CloseQuestBalloon();
}

void UiManager::ShowActivePanelNames()
{
    std::erase_if(uiPanelActiveList, [](const auto& panel) { return !panel; });
}

// In the town the back key also ends edits and quests' balloons: CFieldGame answers it.
void UiManager::on_update()
{
    if (StateManager::Instance()->GetLevel_2_State() != L2_PLAY_FIELD_GAME && IsBackPressed())
        AndroidBackBtnClickCall();
}

void UiManager::ClearTrainUI()
{
    const auto training = GetUiPanelArr(e_UiPanel_Training);
    if (!training)
        return;
    if (const auto screen = training->get<HVUIPanelInterface>(); screen && training->active())
        screen->SystemCloseCall();
    training->destroy();
}

void UiManager::UIMainAni(Ref<AlphaTween> av, Ref<ScaleTween> sv, Ref<Object> closeObj, bool reverse)
{
    if (reverse)
        DisableLoadingActiveUI();
    sv->onFinish.clear();
    SetLeaving(closeObj, reverse);
    if (reverse && closeObj && allPanelClose.lasts())
        return CloseUI(closeObj);
    if (reverse)
    {
        LockTouch(closingTime);
        sv->onFinish = {[this, closeObj] { CloseUI(closeObj); }};
    }
    Fade(*av, 0.1, reverse);
    const vec3 small(0.5), full(1);
    sv->from = reverse ? full : small;
    sv->to = reverse ? small : full;
    Play(*sv, closingTime);
}

void UiManager::UIBackAni(Ref<AlphaTween> av, bool reverse)
{
    if (reverse)
        DisableLoadingActiveUI();
    Fade(*av, 0.2, reverse);
}

} // namespace quillhaven
