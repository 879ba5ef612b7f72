// The screen itself: its tabs, what money the player has, and the ways out.
#include "heroes/inn/ui_panel_hero_hotel_script.h"

#include "engine/animation/animator.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "events/gifts/event_gacha.h"
#include "heroes/hero_widgets.h"
#include "heroes/inn/hero_hotel_widgets.h"
#include "heroes/inn/hv_gacha_manager.h"
#include "heroes/inn/inn_hiring.h"
#include "heroes/inn/inn_requests.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "shops/ui_cash_store.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "town/views/unit_taps.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelHeroHotelScript> heroHotelScreen{e_UiPanel_HeroHotel, "UIPanelHeroHotel"};

const UnitTaps innTaps{{FIELD_INN, [](const FieldUnitPtr& inn) {
                            OpenScreen<UIPanelHeroHotelScript>()->StartHeroHotel(-1);
                            if (const auto model = PartOf<unit_model_script>(inn))
                                model->PlayInnEffect(false);
                        }}};

void UIPanelHeroHotelScript::describe(Class<UIPanelHeroHotelScript> c)
{
    using T = UIPanelHeroHotelScript;
    c.fields<&T::contents, &T::togglePositionScript, &T::userGoldLabel, &T::userCashLabel, &T::gachaTapObj,
             &T::sellTapObj, &T::eventGachaTapObj, &T::probabilityBtn>();
    c.click("exitBtn", &T::ExitBtnClick).click("trainingBtn", &T::OpenTraining);
    c.click("probabilityBtn", &T::ProbabilityDisclosureBtnClick).lesson();
    c.click("goldObj", &T::OpenGoldStore).lesson().click("cashObj", &T::OpenCashStore).lesson();

    c.fields<&T::boxes, &T::boxParticles>();
    c.field<&T::freeGold>("freeGoldBtn").field<&T::freeCash>("freeCashBtn");
    c.fields<&T::mileageLabel, &T::mileageGauge, &T::mileageBckObj, &T::mileageTipObj>();
    c.field<&T::mileageTweenScale>("mileageBtn");
    c.fields<&T::infoPopupPanel, &T::infoTweenScale>();
    c.click("freeGoldBtn/btn", &T::GoldOneViewBtnClick).click("freeCashBtn/btn", &T::CashOneViewBtnClick);
    c.click("mileageBtn", &T::GetGachaMileageReward).lesson().click("mileageInfoBtn", &T::ShowInfoPopup);
    c.click("mileageInfoOkBtn", &T::CloseInfoPopup).click("mileageInfoCloseBtn", &T::CloseInfoPopup);

    c.field<&T::heroSellList>("sellHeroGroup");
    c.fields<&T::selectObj, &T::sellHeroObj, &T::nobodyObj, &T::heroPosition, &T::heroTouchObj, &T::specialStarGroup,
             &T::specialCharLabel, &T::specialJobLabel, &T::normalIconObj, &T::rareIconObj, &T::legendIconObj,
             &T::saleObj, &T::saleLabel, &T::attObj, &T::leftAttLabel>();
    c.field<&T::skillToggle>("Toggle_Skill").field<&T::produceToggle>("Toggle_Produce");
    c.fields<&T::leftInfoSkillGroup, &T::skillGroup, &T::leftInfoProduceGroup, &T::heroProduceContent, &T::heroBuyBtn,
             &T::heroBuyOKBtn, &T::heroBuyBtnLabel, &T::heroBuySprite, &T::resetLabel, &T::resetListBtnLabel,
             &T::resetListBtn, &T::resetListAdBtn>();
    c.field<&T::heroBuyQuestion>("heroBuyOKBtn/Caption");
    c.click("heroTouchObj", &T::TouchCharacter);
    c.click("heroBuyBtn", &T::BuyHeroBtnClick).click("heroBuyOKBtn", &T::BuyHeroOKBtnClick);
    c.click("resetListBtn", &T::CheckResetHeroBtnClick).click("resetListAdBtn", &T::RefreshHeroAdBtnClick);

    c.fields<&T::eventGachaBG, &T::eventGachaFrontLabel, &T::eventGachaBackLabel, &T::eventGachaEndTimeLabel,
             &T::eventGachaRemainingObj, &T::eventGachaRemainingLabel>();
    c.click("eventGachaDetailBtn", &T::EventGachaDetailInfoBtnClick);
}

void UIPanelHeroHotelScript::on_create()
{
    drawButtons = object().getBelow<GachaDrawButton>(true);
    for (const auto& toggle : {skillToggle, produceToggle})
    {
        toggle->onChange = {callOf(this, &UIPanelHeroHotelScript::ShowHeroContent)};
        listenTo(toggle->object()).onClick = {[](Object&) { PlayClick(); }};
    }
    listenTo(*heroTouchObj).onDrag = {[this](Object&, vec2 way) {
        if (heroModel)
            heroModel->setAngles(heroModel->angles() - vec3(0, way.x, 0));
    }};
}

// --- Opening

void UIPanelHeroHotelScript::StartHeroHotel(int eventGachaIdx)
{
    constexpr int noExtraJob = 0;
    linkEventGachaTabIdx = eventGachaIdx;
    contents->setActive(false);
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    start(StartHeroHotelServerCallback(DBSend_GetGachaData(SmallAmountUserHeroJobIndex(noExtraJob), false)));
}

Sequence UIPanelHeroHotelScript::StartHeroHotelServerCallback(PendingAnswer draws)
{
    co_await draws;
    contents->setActive(true);
    MakeTabs();
    FirstTab()->Open();
    restart(followTime, FollowTime());
}

// --- Tabs

void UIPanelHeroHotelScript::TurnTo(int eventGachaIdx)
{
    linkEventGachaTabIdx = eventGachaIdx;
    if (contents->activeSelf())
        FirstTab()->Open();
}

void UIPanelHeroHotelScript::MakeTabs()
{
    using enum e_HeroHotelToggleType;
    enum Texts
    {
        Hire = 1079,
        Drawing = 1080,
    };
    Object& row = togglePositionScript->object();
    row.destroyChildren();
    const auto add = [&](const std::string& label, e_HeroHotelToggleType type, int eventGachaIndex = 0) {
        const auto made = instantiate("Prefabs/Q_UI_Prefabs/HeroHotel/HeroHotelToggle", &row);
        const auto toggle = made->get<HeroHotelToggleScript>();
        toggle->SetToggle(label, type, eventGachaIndex);
        toggle->SetTouchable(!TutorialManager::Instance()->TutorialState());
        return toggle;
    };
    gachaToggle = add(Text(Drawing), BASIC);
    sellToggle = add(Text(Hire), HERO_BUY);
    eventToggleList.clear();
    for (const s_EventGachaData& event : HVGachaManager::Instance()->GetActiveEventGachaList())
        eventToggleList.push_back(add(event.eventName, EVENT_GACHA, event.index));
    togglePositionScript->ResetPosition();
    sellToggle->SetNewMark(HVGachaManager::Instance()->isResetList);
}

Ref<HeroHotelToggleScript> UIPanelHeroHotelScript::FirstTab()
{
    const int wanted = std::exchange(linkEventGachaTabIdx, -1);
    if (wanted == toHire)
        return sellToggle;
    if (TutorialManager::Instance()->TutorialState() || wanted == 0)
        return gachaToggle;
    if (eventToggleList.empty())
        return HVGachaManager::Instance()->InnBallonType == HVGachaManager::NewHeroes ? sellToggle : gachaToggle;
    const auto isWanted = [wanted](const auto& toggle) { return toggle->Opens(wanted); };
    const auto found = std::ranges::find_if(eventToggleList, isWanted);
    return found == eventToggleList.end() ? eventToggleList.back() : *found;
}

void UIPanelHeroHotelScript::ShowTab(e_HeroHotelToggleType type, int eventGachaIndex)
{
    using enum e_HeroHotelToggleType;
    tab = type;
    currentEventGachaIndex = eventGachaIndex;
    ResetCashCheckBtn();
    infoPopupPanel->setActive(false);
    gachaTapObj->setActive(type == BASIC);
    sellTapObj->setActive(type == HERO_BUY);
    eventGachaTapObj->setActive(type == EVENT_GACHA);
    probabilityBtn->setActive(type != HERO_BUY);
    if (type == BASIC)
        StartGachaTap();
    else if (type == HERO_BUY)
        StartSellHeroTap();
    else
        StartEventGachaTap();
}

void UIPanelHeroHotelScript::ResetCashCheckBtn()
{
    for (const auto& button : drawButtons)
        button->Reset();
    heroBuyBtn->object().setActive(true);
    heroBuyOKBtn->object().setActive(false);
}

// What changes while the player looks at it: money, prices and the time that is left

Sequence UIPanelHeroHotelScript::FollowTime()
{
    while (true)
    {
        UserAllLabelUpdate();
        co_await seconds(0.2);
    }
}

void UIPanelHeroHotelScript::UserAllLabelUpdate()
{
    using enum e_HeroHotelToggleType;
    const auto user = UserDataManager::Instance();
    userGoldLabel->text = toText(user->GetGold());
    userCashLabel->text = toText(user->GetCash());
    gachaToggle->SetNewMark(InnManager()->HasFreeDraw());
    ShowPrices();
    if (tab == BASIC)
        ShowFreeDraws();
    else if (tab == HERO_BUY)
        ShowResetTime();
    else
    {
        ShowEventEndTime();
        UpdateRemainingLabel();
    }
}

// --- The ways out

void UIPanelHeroHotelScript::ProbabilityDisclosureBtnClick()
{
    constexpr int chances = 2070;
    if (tab == e_HeroHotelToggleType::EVENT_GACHA)
        return EventGachaDetailInfoBtnClick();
    PlayClick();
    ShowMessage(Text(chances));
}

void UIPanelHeroHotelScript::OpenGoldStore()
{
    ResetCashCheckBtn();
    OpenScreen<UICashStore>()->StartUIGoldStore(false);
}

void UIPanelHeroHotelScript::OpenCashStore()
{
    ResetCashCheckBtn();
    OpenScreen<UICashStore>()->StartUICashStore(false);
}

void UIPanelHeroHotelScript::OpenTraining()
{
    PlayClick();
    OpenScreen<UIPanelTrainingMainScript>()->ShowHeroAllTab(true);
    SystemCloseCall();
}

void UIPanelHeroHotelScript::ExitBtnClick()
{
    if (infoPopupPanel->active())
        CloseInfoPopup();
    else
        GuidedScreen::ExitBtnClick();
}

void UIPanelHeroHotelScript::Close()
{
    if (heroModel)
        heroModel->destroy();
    GuidedScreen::Close();
}

} // namespace quillhaven
