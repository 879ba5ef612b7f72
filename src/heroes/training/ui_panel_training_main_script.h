// The training hall. On the left stand the player's heroes, on the right the one who is shown. Three menus change that
// hero or bring a new one, and use up others for it.
//
// The hall knows its lists and panels, see training_panels.h, and they know the hall. Heroes are named by their index;
// job groups are 1 and 2, and 0 for all.
//
// Its sources go by subject: ui_panel_training_main_script.cpp shows the menus, …_choosing.cpp takes heroes from the
// lists to the panels and back, …_asking.cpp asks before something is paid for or lost, and …_work.cpp strengthens,
// raises and mixes.
#pragma once

#include <array>
#include <functional>

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "heroes/flying_effect.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class MovingMessage;
class TooltipSkill;
class TrainHeroGradePanelScript;
class TrainHeroInfoPanelScript;
class TrainHeroMixPanelScript;
class TrainHeroPowerPanelScript;
class TrainHeroReinforcePanelScript;
class TrainHeroWeaponPanelScript;
class TrainingPopup;
class UIPanelInnSubGradeListScript;
class UIPanelInnSubManScript;
class UIPanelInnSubMixListScript;
class UIPanelInnSubPowerItemScript;
class UIPanelInnSubReinforceListScript;
class UIPanelInnSubWeaponScript;
class UIPanelTrainEffectScript;
enum class TrainEffect;
struct TrainingQuestion;
struct s_RewardItemData;
struct s_SendReinforceData;
struct s_UserHeroData;

// What the hall tells when it can't do something, by its text.
enum TrainingMessage
{
    TOO_FEW_DIAMONDS = 44,
    NO_MORE_SLOTS = 120,
    CHOOSE_FIRST = 121, // some of what it needs
};

class UIPanelTrainingMainScript : public HVUIPanelInterface
{
public:
    // --- Opens with the heroes of a group, anew if they are shown
    void ShowHeroAllTab(bool);
    void ShowHeroTab(bool);
    void ShowHeroBTab(bool);
    void StartTrainingHeroManage(int jobGroup); // back from what a training has brought

    // --- Whom it shows
    int focus_SelUserIndex = 0;  // 0: nobody
    void ShowHeroInfo(int hero); // nothing happens when it is shown already
    void ClearHeroInfo();        // there is none to show
    void UpdateHeroInfo();       // something about it has changed
    int GetCurHeroJob() const;   // -1 when nobody is shown, as the next
    int GetCurHeroAtkPoint() const;
    bool IsGradeUPHero() const; // it has all the points of its grade
    bool IsWorkFocusHero();     // and tells the player so
    void LongPressToolTip(Object& icon, int hero, bool isShown);

    // --- The menus. That which strengthens has a tab for power items, too.
    void StartTrainingMainPannel(int jobGroup);
    void StartReinforcePannel(int jobGroup);
    void StartGradeUpPannel();
    void StartMixUpPannel(int jobGroup);
    void StartWeaponPannel();

    // --- A tap on somebody in a list: the panel takes the hero and the list marks it, or the other way round
    void AddReinforceHeroInfo(int hero);
    void AddGradeHeroInfo(int hero);
    void AddMixHeroInfo(int hero); // asks first whether a rare one may go
    void CancelSelHeroReinforceList(int hero);
    void CancelSelHeroGradeList(int hero);
    void CancelSelHeroMixList(int hero);

    // --- A tap on a panel's box gives its hero back; an empty one is filled next
    void ReinforceBoxSelectToggle(int box, int hero);
    void GradeBoxSelectToggle();
    void MixBoxSelectToggle(int hero);
    void UnlockHeroReinforceList(int hero); // another one has taken its box
    void ResetReinforceListPanel();         // nobody is marked any more
    void ResetAllMixListPanel();
    void ResetGradeListPanel();

    // --- The panels' buttons
    void ReinforceSelect(const s_SendReinforceData&);
    void GradeUpSelect();
    void MixUpSelect();
    void PowerUpSelect();
    void TakeOffWeapon();
    void SetPlayAniState(bool isPlaying); // something is shown meanwhile: nothing can be touched

    // --- Power items and weapons
    int focus_PowerItemIndex = 0;       // 0: none
    void UpdatePowerItemInfo(int item); // it was tapped
    void UpdatePowerItemInfo();         // there is one less of it
    void ResetPowerItemListPanel();     // none any more
    void WeaponSelect(int box);         // tapped: it gets the next weapon
    void WeaponChange();                // shows the weapons in place of the heroes
    void WeaponPanelExit();             // and the heroes again
    void UpdateWeaponList();            // there are more of them, or less
    void UpdateWeaponSlot(int weapon);  // asks whether the hero shall carry it
    void DeleteWeaponSlot(int weapon);  // asks whether to sell it

    // --- Questions and messages
    void ShowPopup(TrainingMessage);
    void ShowPopupBuyHeroSlot();
    void ShowPopupBuyWeaponSlot();
    void ShowPopupBuyPowerItemSlot();
    void StartMoveMsg(const std::string& text); // runs across the hall, unless one does already

    void TrainingTutorialFingerPosSet(int heroKind); // the list points at one of the kind

    void TrainingUIExit();
    void TrainingUIExitJumpInn(); // to find some
    void AndroidBackBtnClick() override;
    void SystemCloseCall() override { TrainingUIExit(); }

    void on_create() override;
    void on_shown() override;
    void on_hidden() override;

    static void describe(Class<UIPanelTrainingMainScript>);

private:
    enum Menu
    {
        HEROES,
        REINFORCE,
        MIX,
        GRADE_UP,
        WEAPONS,
        MENU_COUNT
    };
    struct Tab;
    static const Tab tabTable[];

    // Menus
    void OpenTab(Menu, int jobGroup);
    void ClickItem(size_t tab);
    void ShowMenu(Menu, int jobGroup);
    void RenewNewTagTab();
    void ClickPowerUpButton();
    void ClickGradeUpButton();
    void ClickMixUpButton();
    void ClickWeaponButton();
    void TrainUIBackMove();
    bool MayLeave() const;
    void Leave();
    void GuideBtnClick();
    void combinePercentBtnClick();
    void GoldStoreClick();
    void CashStoreClick();

    Menu menu = HEROES;
    std::array<int, MENU_COUNT> jobGroups{}; // that each of them shows
    std::vector<Ref<Object>> tabs, menus;
    Ref<Label> Train_sub_name, goldLabel, cashLabel;
    Ref<Object> goldObj, cashObj, combinePercentBtn, guideBtn, BackMoveBtn, clickBlockObj;
    Ref<Object> HeroNonePanel;
    Ref<TrainHeroInfoPanelScript> HeroInfoPanel;

    Ref<UIPanelInnSubManScript> HeroManPanel;
    Ref<TrainHeroReinforcePanelScript> HeroReinforcePanel;
    Ref<UIPanelInnSubReinforceListScript> HeroReinforceManPanel;
    Ref<TrainHeroGradePanelScript> HeroGradePanel;
    Ref<UIPanelInnSubGradeListScript> HeroGradeManPanel;
    Ref<TrainHeroMixPanelScript> HeroMixPanel;
    Ref<UIPanelInnSubMixListScript> HeroMixManPanel;
    Ref<TrainHeroPowerPanelScript> HeroPowerPanel;
    Ref<UIPanelInnSubPowerItemScript> HeroPowerManPanel;
    Ref<TrainHeroWeaponPanelScript> HeroWeaponPanel;
    Ref<UIPanelInnSubWeaponScript> HeroWeaponManPanel;

    // Choosing
    void PopupUpToRareHeroMix(int hero);
    Sequence HideToolTip();

    Ref<MovingMessage> moveMsg;
    Ref<TooltipSkill> skillTooltip;
    Running tooltipWatch;

    // Asking
    void Ask(TrainingQuestion);
    struct Room;
    void AskForSlots(const Room&, std::function<void()> show);
    Sequence BuySlots(Room, std::function<void()> show);
    void SellFocusHero();
    void ShowPopupFire(const s_UserHeroData&);
    Sequence Fire(int hero, s_RewardItemData gift);
    void ShowPopupLockHero(bool isLocked); // as it shall be then
    Sequence LockHero(int hero, bool isLocked);
    void ClickLockHeroButton() { ShowPopupLockHero(false); }
    void ClickUnLockHeroButton() { ShowPopupLockHero(true); }
    void CarryWeapon(int weapon); // 0: none any more
    Sequence GiveWeapon(int weapon);
    Sequence SellWeapon(int weapon, s_RewardItemData price);

    Ref<TrainingPopup> popup; // made at its first use
    Running asking;           // the server: nothing closes until it has answered

    // Work
    Sequence Reinforce(s_SendReinforceData);
    Sequence ShowReinforced(s_SendReinforceData, int formerGrade);
    Sequence FlyToHero(int box, double delay, int points);
    Sequence ShowNewStars(int grade);
    void ShowPopupPowerMax();
    Sequence UsePowerItem(int hero, int item);
    Sequence RaiseGrade(int hero, int twin);
    Sequence Mix();
    void MixInVain();
    void ShowEffect(TrainEffect);

    std::array<s_EffectCtrlData, 5> cur_EffectCtrl; // by box
    int pointsArrived = 0;
    Running powerUp;
    Ref<UIPanelTrainEffectScript> effect; // made at its first use
};

// Whose list or panel it is.
inline Ref<UIPanelTrainingMainScript> TrainingHallOf(const Component& part)
{
    return part.object().getAbove<UIPanelTrainingMainScript>();
}

} // namespace quillhaven
