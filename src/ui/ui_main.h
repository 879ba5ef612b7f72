// The town's HUD: what the player owns, and the ways to everything else. A friend's town shows it in another form. It
// never hides itself: full screens fade it with `UiPanelAlpha`.
//
// Its sources go by subject, each with the widgets that it works with: ui_main_currencies.cpp has the values,
// ui_main_modes.cpp the two forms, ui_main_shortcuts.cpp the icons that come and go, ui_main_buttons.cpp what the
// buttons do, and ui_main_alarms.cpp hints, badges and the screenshot. Missions against the clock, the piggy bank and
// the level pass have their part in their own folders.
#pragma once

#include <array>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/time_values.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/widgets/ui_dynamic_depth_in_panel.h"

namespace engine
{
class Particles;
class PositionTween;
class ScaleTween;
class Slider;
} // namespace engine

namespace quillhaven
{

class GuildCoworkInfo;
class LevelBuildInfo;
class MainDgShotcutScript;
class MainQuest;
class MainSeasonEventShortcutScript;
class UIChat;
enum class e_RewardType;
struct s_ConditionalPeriodData;
struct s_RewardItemData;
struct s_UserAchieveData;

// Where effects fly to, and what moves with the screen's edges.
struct s_ResPosTrf
{
    Ref<Object> gNightActionBack, gCustomize, gEventDG, gMotivation;

    static void describe(Class<s_ResPosTrf>);
};

class UIMain : public Component
{
public:
    void on_create() override;
    void on_shown() override { Refresh(); }

    // --- What the player owns. Nothing is kept here: each reads the user's state.

    // A reward's icon flies there: the label counts up when it lands, and not before.
    bool goldLateUpdate = false, cashLateUpdate = false, spLateUpdate = false;
    void GoldLabelUpdate();
    void CashLabelUpdate();
    void SpLabelUpdate();
    void ExpLabelUpdate() { SetExp(); }
    void LabelEffUpdate(e_RewardType); // the same, with a pulse

    void SetGold();
    void SetCash();
    void SetCube();
    void SetSocialPoint();
    void SetExp();
    void SetExpFriend();
    void SetExpTemp(int exp, int max); // while the level-up screen counts through the levels
    void SetLevel();
    void SetLevel(int);
    void SetPopulation();
    void SetHappyPoint();
    void HappyHide();     // the tooltip, unless it is being held
    bool PutAwayBubble(); // the one that is shown, for the back key; false: there is none

    // The HUD has no place for these yet.
    void SetCustomMileage() {}
    void SetGachaMileage() {}
    void SetMiniGameChip() {}

    // From the top: what floats over the town leaves them free.
    std::array<Ref<Object>, 6> Values() const
    {
        return {expObj, populationGObj, happyPointGObj, goldGObj, cashGObj, spGObg};
    }

    void BuildTweenAction(); // a building has landed in the shop
    void ShowExpIconStart();
    void UIGoldCashEffect(bool); // gold and cash sparkle

    // --- Its two forms, and when it can be seen

    void SetUIMain(); // for the town that is shown: the player's or a friend's
    void MyHome();    // back from a friend's town
    void UiPanelAlpha(float alpha, bool isPassMoneyExp);

    // What a new level brings
    void ShowLevelButtons(); // all below, but for the menus that deliveries open
    void ShowHappyPoint();
    void ExploreMenuOpen();
    void BuildMenuOpen();
    void DragonShopMenuOpen();
    void SetMail(bool);
    void SetFriend(bool);
    void ShowScreenShotIcon(bool);

    Ref<UIChat> GetChatScrt(); // made at its first use

    // --- Icons that come and go with levels, offers and events

    void LeftIconSort(); // what the piggy bank and the pass show

    void LevelRewardCheck();
    void FirstMoveMotivationObj();
    Ref<Object> MotivateTrf() const { return gResPosTrf.gMotivation; }
    void SetActiveLevelUpContentReward(bool);
    void SetNewbieDailyIcon(bool);
    void ThreeDayIconInit();
    void CheckShowInviteFriend();

    void ShowShotcutPeriodPackage(bool);
    void SetShotcutPeriodPackage(const std::vector<const s_ConditionalPeriodData*>& current);
    void ShowShotcutStarterPackage(bool);
    void SetShortcutStarterPackage();
    void SetLevelPassButton(bool);
    void SetLevelPassBtn() { SetLevelPassButton(true); }
    void SetLevelPassGiftIcon(bool);

    void SetMyMissionUI(bool isOwnTown);
    void HideMyMissionBubble();
    void UpdateDGShortcut();
    void HideDGShortcut();
    void HideEventShortcut();
    void ResetDGShortcutFirstSetState();
    void UIPanelSeasonEventShortcutUpdate();

    void DailyAdTimeCheck(Duration left);
    void SetBattlePassRewardCount();
    void BpIconActive(bool);
    void SetBattlePassTime();
    void SetFixedChargeIcon();
    void SetShotcutFBInterBtnState(bool);
    void SetPopupNoticeOnOff(bool);
    void TimeAttackIconActive(bool);
    void TimeAttackMissionHide();

    void BuyPiggyBank();
    void BuyPiggyDropEnd(const s_RewardItemData&);
    void PiggyBankTimeOut();

    // --- Buttons that others press, too

    void UIPanelBuilding();
    void UIPanelBuildingCastleSkin();
    void UIPanelCraft();
    void UIPanelTraining();
    bool UIPanelPost();
    void UIPanelElephantshop();
    void UIPanelBoard();
    void UIPanelNotice();
    void UIPanelWhaleShop();
    void UIPanelAchieve();
    void UIPanelAchievePeriod();
    void UIPanelInn();
    void UIPanelSeasonEventShotcut();
    void OpenGuildMissionDirect();

    // Panels of its own
    void UIPanelPotal();
    void UIPanelHeroBuy(const Ref<Object>& building);   // whom it offers
    void UIPanelHeroInven(const Ref<Object>& building); // who could work there
    void UIPanelPopup();

    void ShowLikeCount();
    void TutorialPass();   // for developers
    void UIPanelLevelUp(); // for developers

    // --- Hints, badges and notices

    enum eNickNameAlram // what the player may choose, as bits
    {
        DISABLE,
        NICKNAME,
        PROFILE,
        NICKNAME_PROFILE,
    };

    void StartSwapNickNameAlarm();
    void ElephantShopAlramAction();
    void ScreenShotMake();
    void MakeScreenShot(); // for developers: the whole screen
    void ThreeDayTimeChk();
    void SetGuildBless();
    void ShowBuildTag(bool);
    void ShowBuildUpgradeTag(bool);
    void ShowFieldCharTag(bool);
    void BuildShopIconSet();
    void ShowNewBuilding(bool);
    void ShowFriendTag(bool);
    void CheckOptionNewTag();
    void SetUserProfileNewMark(bool);
    void SetNoticeInit();
    void SetNoticeFlag(bool on) { noticeIconFlag = on; }
    void NotiAchieveActive(const s_UserAchieveData&);
    void ShowAchieveTagCheck();
    void NotiTownCareActive(int work);
    void NotiTownCareHide();
    void StartToastPopupCastleSkinEnd();
    void OnUIEffect(Ref<Object> target);

    // --- Widgets that their features drive themselves

    Ref<Object> todayMission, battlePass, gPiggyBankBtn, mailboxGObj, buildGObj, seasonEventObj, socialMarket;
    Ref<Widget> firendBtn, dgShotcutBtn, friendCareGobj; // hidden by their alpha
    Ref<TextureView> userTexture, friendTexture;
    Ref<Label> userNameLabel, friendCareCount, friendCareTotCount;
    Ref<Object> healthGage, postNewTag, notiAchieve, notiSocialMarket, notiGuild, packageShopCheck;
    Ref<UIChat> chat;
    Ref<quillhaven::MainQuest> mainQuest;
    Ref<quillhaven::LevelBuildInfo> levelBuildInfo;

    // The boards' shortcuts. A check tells that an order can be delivered.
    Ref<Object> noticeIcon, noticeIconTrain, noticeWhaleShopIcon, noticeElephantShopIcon, friendHelpBubble;
    Ref<Object> noticeIconCheck, noticeWhaleShopCheck, noticeElephantShopCheck;
    Ref<Label> noticeWhaleShopTimeLabel;
    bool noticeIconFlag = false;

    Ref<Object> gTimeSaleObj, gTimeSaleTrf, guildMissionObj, periodPackageTr, periodPackageAniObj, starterPackageObj;
    Ref<Label> gTimeSaleLabel, periodPackageLabel;

    Ref<Object> gTimeAttackStartObj, gTimeAttackObj, gTimeAttackEndObj, gTimeAttackGroupObj, gTimeAttackBtnTrf,
        gTimeAttackEndMessageObj;
    Ref<TextureView> gTimeAttackTexture;
    Ref<Sprite> gTimeAttackYellow; // how much time is left
    Ref<Label> gTimeAttackMtrlCountLabel, gTimeAttackMtrlSaveCountLabel;

    static void describe(Class<UIMain>);

private:
    static void DescribeValues(Class<UIMain>&);
    static void DescribeForms(Class<UIMain>&);
    static void DescribeShortcuts(Class<UIMain>&);
    static void DescribeButtons(Class<UIMain>&);
    static void DescribeAlarms(Class<UIMain>&);
    static void DescribeTimeAttack(Class<UIMain>&);
    static void DescribePiggyBank(Class<UIMain>&);
    static void DescribeLevelPass(Class<UIMain>&);

    // Values
    void ShowExp(const std::string& format, int64_t exp, int64_t max, int level);
    void CountUp(Label&, int64_t value, std::function<void(int64_t)> told, std::function<void()> landed);
    void ListenToGauges();
    void HappyPress();
    void HappyRelease();
    void SetHappyToolTip();
    void ExpPress();
    Sequence ShowExpIcon();
    Sequence PlayGoldCahsEffect();
    void IconEffectAlphaSet(bool);

    // Forms
    void ResolutionPosition();
    void FirstState();
    void Refresh();
    void ShowOwnTown();
    void ShowFriendTown();

    // Shortcuts
    bool UpdatePiggyBank();
    void SetMotivationObj(bool);
    bool ShowVisitorProgress();

    // Buttons
    Ref<Object> ShowOwnPanel(const std::string& name);
    void OptionBtnClick();
    bool ThreeDayBtnClick();
    bool TodayMissionClick();
    void BattlePassClick();
    bool CustomBtnClick();
    void ScreenShotBtnClick();
    void MotivationClick();
    void FBInterBtnClick();
    void ShotcutPeriodPackageClick();
    void ShotcutStarterPackageClick();
    void NewbieDailyBtnClick();
    void DailyAdBtnClick();
    void PiggyBankBtnClick();
    void TimeSaleBtnClick();
    void TimeAttackStartBtnClick();
    void TimeAttackBtnClick();
    void TimeAttackEndBtnClick();
    void TimeAttackBubbleBtnClick();
    void PopupNoticeBtnClick();
    void GoldClick() { CashStoreClick(*goldGObj); }
    void CashClick() { CashStoreClick(*cashGObj); }
    void CashStoreClick(const Object& touched);
    void ClickInviteFriend();
    void LikeBtnClick();
    void ShowLiked(bool liked); // the heart at a friend's
    void GuestBookClick();
    void LevelPassBtnClick();
    void guildMissionClick();

    // Alarms
    Sequence ElephantShopAlramActionCor();
    Sequence ClickScreenShot();

    Ref<Label> goldLabel, cashLabel, socialPointLabel, cubeLabel;
    Ref<Sprite> goldSprite, cashSprite, spSprite;
    Ref<Object> goldGObj, cashGObj, spGObg;
    Ref<Label> lvlLavel, expLabel, expBalloonLabel;
    Ref<Slider> expUISlider;
    Ref<Object> expObj, userNameGObj;
    Ref<Label> populationLabel, populationBalloonLabel;
    Ref<Slider> popUISlider;
    Ref<Object> populationGObj, popToolTip;
    Ref<Label> happyPointLabel;
    Ref<Slider> happyUISlider;
    Ref<Sprite> happySprite;
    Ref<Object> happyPointGObj, happyToolTip;
    Ref<Slider> ToolTipHappyUISlider;
    Ref<Label> ToolTipHappyLabel, ToolTipHappyMaxLabel, ToolTipHappyMyPoint;
    std::vector<Ref<Label>> ToolTipHappyGrade;
    enum
    {
        Hidden,
        Held,
        Released,
    } gHappyToolTipCnt = Hidden;
    Ref<Object> cashFx;
    Ref<Particles> fbInterParticles, motivationParticles;
    Running Co_GoldCashShow;

    Ref<Object> optionGObj, customizeButton, screenshotButton, gPopupNoticeBtn;
    Ref<Object> levelGObj, questGObj, nightActionBtnGroup, castleSkinToast, cur_MenuItemsOpen;
    Ref<Sprite> levelBackSprite;
    Ref<Widget> friendPhotoGobj, GroupNotice; // these, too
    Ref<Label> friendName, friendLevel, likeCountLabel;
    Ref<Object> myHomeBtn, likeTM, likeButton, likedMark, guestBookButton;
    s_ResPosTrf gResPosTrf;
    Ref<MainDgShotcutScript> mainDgShortcutScript;
    Ref<MainSeasonEventShortcutScript> mainSeasonEventShortcutScript;
    Ref<ScaleTween> seasonEventTweenScale;
    UIDynamicDepthInPanel dynamicDepthInPanel{nullptr, 1000};

    Ref<Object> battlePassNewSeason, battlePassRedDot, battlePassMark;
    Ref<Object> dailyAdObj, dailyAdTimeObj, dailyAdRewardObj;
    Ref<Label> dailyAdTimeLabel;
    Ref<TextureView> dailyAdRewardTexture;
    Ref<Sprite> gPiggyBankSprite, gBattlePassIconSprite;
    Ref<Label> gPiggyBankLabel, gBattlePassRewardLabel, gBattlePassTimeLabel;
    Ref<Object> gBattlePassRewardCountObj;
    Ref<Object> threeDayEvent, newbieDailyObj, inviteFriendBtn, inviteFriendTag, levelUpContentRewardIconObj;
    Ref<Object> periodPackageObj, periodPackageBtn, periodTimeObj, gTimeSaleBtn;
    Ref<TextureView> periodPackageTexture, starterPackageTexture, seasonEventMainTexture;
    Ref<Sprite> seasonEventProgress;
    Ref<Object> gLevelPassBtn, gLevelPassGiftIcon, gFixedChargeIconObj, fbInterGObj;
    Ref<Object> gTimeAttackStartMark, gTimeAttackBubbleObj;
    Ref<Label> gTImeAttackBubbleLabel;

    Ref<Object> nickNameAlram;
    Ref<Label> nickNameAlramLabel;
    Running nickNameAlarmEnd;
    Ref<PositionTween> elephantShopAlram;
    Running elephantShopAlramPlay, Co_ScreenShot;
    Ref<Object> buildNewTag, buildUpgradeTag, fieldCharacterTag, friendNewTag, optionTag, userTextureNewMark;
    Ref<Object> notiTownCare, threeDayMark;
    Ref<Sprite> threeDaySprite;
    Ref<Label> threeDayTimeLabel;
    Ref<Object> gBlessPointLabelObj, gBlessGroupObj;
    Ref<Label> gGuildBlessPointLabel, gBlessGroupPointLabel, gBlessGroupRemainTimeLabel;
};

} // namespace quillhaven
