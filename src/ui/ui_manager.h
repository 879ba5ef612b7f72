// Opens, stacks and closes the screens. A feature opens a screen by its number, fills it through its class and gives it
// its callbacks last:
//
//     const auto popup = UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_HVPopupNew);
//     popup->get<UIPanelHVPopupNewScript>()->StartHVPopupNewScriptOneBtn("OK", "The barn is full.");
#pragma once

#include <functional>
#include <map>
#include <queue>
#include <string>
#include <vector>

#include "core/singletons.h"
#include "ui/ui_panels.h"

namespace engine
{
class AlphaTween;
class ScaleTween;
} // namespace engine

namespace quillhaven
{

class UIMain;
class UIProductDrag;
class WareInfo;
struct ScreenRow;

struct UIPanelOpening
{
    bool active = true;       // false: set up and stacked, but hidden
    bool loadingUI = false;   // the loading indicator runs until the screen's own start, or a close, ends it
    bool hideBalloon = false; // the balloons over the town go, too
    bool uiCheck = true;      // the finger in the town, the chat and the HUD's sparkle give way
};

struct UIPanelClosing
{
    bool zoomOut = false;        // the town's camera goes back to where it was
    bool cleanSelectObj = false; // nothing in the town stays selected
};

// Kinds of popups that greet the player after the town has loaded, as bits.
enum e_StartPopupType : int
{
    e_StartPopupType_NONE = 0,
    e_StartPopupType_PINDLE_NOTICE = 1,
    e_StartPopupType_OFFERWALL_NOTICE = 2,
    e_StartPopupType_DAILY_BONUS = 4,
    e_StartPopupType_SEASON_EVENT = 8,
    e_StartPopupType_PERIOD_PACKAGE = 16,
    e_StartPopupType_CHANGE_GUILD_MASTER = 32,
    e_StartPopupType_NEWBIE_DAILY_BONUS = 64,
    e_StartPopupType_NEW_BATTLEPASS_SEASON = 128,
    e_StartPopupType_NOTICE_POPUP = 256,
    e_StartPopupType_NEW_TIMEATTACK_SEASON = 512,
};

struct CStartPopupData
{
    e_StartPopupType type = e_StartPopupType_NONE;
    int level = 0; // the user's level from which it may show
    bool ignoreTutorial = false;
};

class UiManager : public HVSingleton<UiManager>
{
public:
    using PanelCallback = std::function<void(Ref<Object>)>;

    // Opening. A screen that does not exist gives an empty handle. The form with a callback opens in a sequence; while
    // the road to the server is broken it opens nothing but the error popup.
    Ref<Object> GetUIPanelGameObjectActive(e_UiPanel, UIPanelOpening = {});
    void GetUIPanelGameObjectActive(e_UiPanel, PanelCallback opened, UIPanelOpening = {});
    // The kept screen itself, made hidden at its first use, neither shown nor stacked.
    Ref<Object> GetUIPanelGameObject(e_UiPanel);
    Ref<Object> GetUiPanelArr(e_UiPanel) const;   // the same, but makes none
    static std::string GetUIPanelName(e_UiPanel); // of its layout
    static bool DuplicationPopup(e_UiPanel);      // made anew for every opening, destroyed on closing
    int ActivePanelCount();
    bool CoversTown() const;  // one of the open screens does,
    bool LeavesDrags() const; // or leaves a part of it to the player's drags

    // Closing.
    void CloseUiPanelGameObj(Ref<Object> panel, UIPanelClosing = {});
    void CloseUiPanelType(e_UiPanel);
    void CloseUIExceptMain();
    void CloseUIExceptMainWare();
    void HideAllActiveUiObject();
    void AllPanelClose();
    void AllPanelCloseNotSelf(e_UiPanel);
    void ShowActivePanelNames(); // forgets the screens that were destroyed while open
    void AndroidBackBtnClickCall();
    void ClearTrainUI();

    // How screens come and go: the body grows and appears, the dark background fades. Reversed, `closeObj` closes at
    // the end.
    void UIMainAni(Ref<AlphaTween> av, Ref<ScaleTween> sv, Ref<Object> closeObj, bool reverse);
    void UIBackAni(Ref<AlphaTween> av, bool reverse);

    // What there is one of.
    Ref<Object> GetUiRoot2D();
    Ref<Object> GetUiMain() { return GetUIPanelGameObject(e_UiPanel_Main); }
    Ref<UIMain> GetUiMainScript();
    void ShowChat(); // the guild's, once there is one
    Ref<WareInfo> GetWareInfo();
    Ref<Object> GetUIProductDrag();
    Ref<UIProductDrag> GetUIProductDragScrt();
    bool GetUIProductDragState() const;

    void EnableLoadingActiveUI();
    void DisableLoadingActiveUI();

    // While it holds, the tutorial and some buttons refuse touches. It ends by itself.
    bool UITouchLockState() const { return Time::clock < touchLockEnd; }
    void SetUITouchLockState(bool isLocked) { LockTouch(isLocked ? longestTouchLock : 0); }

    // Around scene changes the kept screens wait below the manager, which survives them.
    void UiManagerFirstCall();
    void ResetUiObject(bool intoScene);
    void ResetLoadingObject(bool intoScene);
    void ActiveLoadingUI(bool active);

    // The popups that greet the player, one at a time.
    void SetStartPopupQueue();
    void DequeueStartPopup(); // a feature calls it when its popup has closed, or has nothing to show
    void SetStartPopupFlag(e_StartPopupType type) { startPopupFlags |= type; }
    void RestStartPopupFlag() { startPopupFlags = e_StartPopupType_NONE; }
    bool CheckStartPopupFlag(e_StartPopupType types) const { return (startPopupFlags & types) == types; }

    void on_update() override;

private:
    static constexpr int panelStartDepth = 1000;
    static constexpr double longestTouchLock = 3;

    Sequence CoGetUIPanelGameObjectActive(e_UiPanel, PanelCallback opened, UIPanelOpening);
    Ref<Object> MakePanel(const ScreenRow&);
    Ref<Object> KeepPanel(const ScreenRow&);
    void Stack(const Ref<Object>& panel, const ScreenRow&);
    Ref<Object> CoveringPanel(e_UiPanel) const;
    int StackingDepth(const ScreenRow&) const;
    void LockTouch(double seconds) { touchLockEnd = Time::clock + seconds; }
    Sequence PreloadPanels();

    void Dismiss(const Ref<Object>& panel);
    void CloseOthers(std::initializer_list<e_UiPanel> kept);
    void ReturnToTown(e_UiPanel closed);
    Sequence CloseOneByOne();

    // The town behind the screens: hud/ui_manager_town.cpp
    void HoldTown(const UIPanelOpening&);
    void LetGoOfTown(const UIPanelClosing&, bool isLast);
    void CloseUI(Ref<Object> panel);
    void CloseQuestBalloon();
    void SlideChatAway();
    void FillWareInfo(); // anew in each scene

    Sequence CoDequeueStartPopup(CStartPopupData);
    void ShowStartPopup(e_StartPopupType);

    std::map<e_UiPanel, Ref<Object>> uiPanelArr; // the kept screens
    std::vector<Ref<Object>> uiPanelActiveList;  // the open ones, bottom first
    Ref<Object> uiRoot2D, uiProductDrag;
    double touchLockEnd = 0;
    Running allPanelClose;

    std::queue<CStartPopupData> startPopupQ;
    Running startPopup;      // waits for a quiet moment
    int startPopupFlags = 0; // the kinds already handled since the title
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::UiManager>();
