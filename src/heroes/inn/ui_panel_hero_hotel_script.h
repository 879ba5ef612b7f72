// The inn, full of ways to find heroes: two treasure boxes from which they step, some who look for work, and draws of
// events. Each is a tab with a source of its own.
#pragma once

#include "engine/time_values.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/toggle.h"
#include "engine/ui/tween.h"
#include "heroes/inn/gacha_price.h"
#include "heroes/inn/inn_requests.h"
#include "heroes/inn/ui_panel_hero_hotel_reward_eff.h"
#include "tutorial/guided_screen.h"

namespace engine
{
class Animator;
}

namespace quillhaven
{

class GachaDrawButton;
class HeroHotelSellHeroScript;
class HeroHotelToggleScript;
class HeroSkillItem;
class UILimitedSingleLineArea;
struct s_EventGachaData;
struct s_InnSellHeroData;

enum class e_AdRewardType;

enum class e_HeroHotelToggleType
{
    BASIC, // the treasure boxes
    HERO_BUY,
    EVENT_GACHA,
};

class UIPanelHeroHotelScript : public GuidedScreen
{
public:
    // Asks the server what is there. Which tab opens: that of an event by its index, 0 the usual draws, -1 what is new,
    // `toHire` the heroes for hire.
    static constexpr int toHire = -2;
    void StartHeroHotel(int eventGachaIdx);
    void TurnTo(int eventGachaIdx); // also on the way there

    void ShowTab(e_HeroHotelToggleType, int eventGachaIndex);
    void ResetCashCheckBtn(); // buttons that ask once more are back where they were

    // --- Draws

    void AskToDraw(GachaDrawButton&); // the first press; the second one draws
    // Pays and draws, also once more from the stage, which closes when the player is short of money.
    void Draw(e_BuyGachaBtnType);

    // --- Heroes for hire

    void ClickHeroListItem(int place);
    void CallbackResetHeroList(); // others have come

    // --- A video was seen to its end

    void GoldOneViewBtnCallback() { DrawFree(e_BuyGachaBtnType::GOLD_ONCE); }
    void CashOneViewBtnCallback() { DrawFree(e_BuyGachaBtnType::CASH_ONCE); }
    void RefreshHeroAdCallback();

    void ExitBtnClick() override;
    void SystemCloseCall() override { Close(); }

    void on_create() override;

    static void describe(Class<UIPanelHeroHotelScript>);

private:
    void Close() override;

    struct DrawKind;
    struct FreeDrawButton // for a video
    {
        Ref<Button> btn;
        Ref<Object> readyObj, timeObj;
        Ref<Label> timeLabel, countLabel;

        void Show(bool isReady, int left, int most, Duration wait) const;
        static void describe(Class<FreeDrawButton>);
    };

    // The frame
    Sequence StartHeroHotelServerCallback(PendingAnswer);
    void MakeTabs();
    Ref<HeroHotelToggleScript> FirstTab();
    void OpenGoldStore();
    void OpenCashStore();
    void OpenTraining();
    void ProbabilityDisclosureBtnClick();
    void UserAllLabelUpdate();
    Sequence FollowTime();

    // Draws
    void StartGachaTap();
    Sequence CoGachaBoxAni();
    void ShowPrices();
    void ShowFreeDraws();
    GachaPrice PriceOf(e_BuyGachaBtnType) const;
    void ShowVideo(e_AdRewardType);
    void SendDraw(const DrawKind&, int price, bool isFree);
    void OpenStage(const DrawKind&);
    Sequence GachaServerCallBack(PendingDraw, e_BuyGachaBtnType);
    void GoldOneViewBtnClick();
    void CashOneViewBtnClick();
    void DrawFree(e_BuyGachaBtnType);

    // Mileage: draws for cash bring some, and enough of it is worth a draw.
    void GetGachaMileageReward();
    void SetGachaMileage(float value);
    Sequence CoUpdateGachaMileage(int added);
    void ShowInfoPopup();
    void CloseInfoPopup();

    // Heroes for hire
    void StartSellHeroTap();
    const s_InnSellHeroData* SelectedHero() const;
    void SetLeftGroupInfo(int place);
    void ShowHeroContent(); // what they can do, or where they work
    void ShowHeroProduceContent(int job);
    void PlayCharAni(const std::string& type, const std::string& name);
    void TouchCharacter();
    void ShowResetTime();
    void BuyHeroBtnClick();
    void BuyHeroOKBtnClick();
    Sequence HireHero(int place);
    Sequence WaitForOthers(e_InnReset);
    void CheckResetHeroBtnClick();
    void RefreshHeroConfirm(int price);
    void RefreshHeroAdBtnClick();
    void CallOthers(e_InnReset);

    // Events
    void StartEventGachaTap();
    const s_EventGachaData& EventGacha() const;
    bool IsEndTime() const; // and says so
    void ShowEventEndTime();
    void UpdateRemainingLabel(); // how many draws there are to the best
    void EventGachaDetailInfoBtnClick();

    Ref<Object> contents; // hidden until the server has answered
    Ref<Label> userGoldLabel, userCashLabel;
    Ref<Object> probabilityBtn;
    Ref<UILimitedSingleLineArea> togglePositionScript;
    Ref<HeroHotelToggleScript> gachaToggle, sellToggle;
    std::vector<Ref<HeroHotelToggleScript>> eventToggleList;
    Ref<Object> gachaTapObj, sellTapObj, eventGachaTapObj;
    e_HeroHotelToggleType tab = e_HeroHotelToggleType::BASIC;
    int linkEventGachaTabIdx = -1;
    Running followTime;

    std::vector<Ref<GachaDrawButton>> drawButtons; // of all tabs
    Running drawing;                               // the server hasn't answered yet
    std::vector<Ref<Animator>> boxes;
    std::vector<Ref<Object>> boxParticles;
    FreeDrawButton freeGold, freeCash;
    Ref<Label> mileageLabel;
    Ref<Sprite> mileageGauge;
    Ref<Object> mileageBckObj, mileageTipObj, infoPopupPanel;
    Ref<ScaleTween> mileageTweenScale, infoTweenScale;
    Running Co_CoBoxAni, Co_UpdateGachaMileage;

    std::vector<Ref<HeroHotelSellHeroScript>> heroSellList;
    int selectedIndex = 0;
    Running asking; // the server hires somebody out or calls others
    Ref<Object> sellHeroObj, nobodyObj, selectObj, heroTouchObj, heroPosition, heroModel;
    Ref<Label> specialCharLabel, specialJobLabel, leftAttLabel, heroBuyBtnLabel, heroBuyQuestion, saleLabel, resetLabel,
        resetListBtnLabel;
    Ref<Object> specialStarGroup, normalIconObj, rareIconObj, legendIconObj, saleObj, attObj;
    Ref<Button> heroBuyBtn, heroBuyOKBtn, resetListBtn, resetListAdBtn;
    Ref<Sprite> heroBuySprite;
    Ref<Toggle> skillToggle, produceToggle;
    Ref<Object> leftInfoSkillGroup, leftInfoProduceGroup, heroProduceContent;
    std::vector<Ref<HeroSkillItem>> skillGroup;

    int currentEventGachaIndex = 0;
    Ref<TextureView> eventGachaBG;
    Ref<Label> eventGachaFrontLabel, eventGachaBackLabel, eventGachaRemainingLabel, eventGachaEndTimeLabel;
    Ref<Object> eventGachaRemainingObj;
};

} // namespace quillhaven
