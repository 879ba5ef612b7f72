// The training hall strengthens, raises and mixes heroes. What an answer of the server brings is the player's at once;
// what is shown of it comes after.
#include "core/analytics.h"
#include "core/game_res_manager.h"
#include "data/game_data_manager.h"
#include "heroes/hero_tables.h"
#include "heroes/training/hero_item_requests.h"
#include "heroes/training/lost_trades.h"
#include "heroes/training/train_hero_info_panel_script.h"
#include "heroes/training/training_panels.h"
#include "heroes/training/training_popup.h"
#include "heroes/training/ui_panel_train_effect_script.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "quests/power_up_effect.h"
#include "quests/quest_manager.h"
#include "rewards/text_hud.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

enum // questions, by text
{
    TeachAll = 56203,
    RaiseGrade,
    OnToNextGrade,
    GearIsUsedUp = 56226,
};

std::string NameOf(int hero)
{
    return GetCharAllDataByCharIndex(GetUserHeroDataByUserIndex(hero).heroIndex).name;
}

} // namespace

void UIPanelTrainingMainScript::SetPlayAniState(bool isPlaying)
{
    clickBlockObj->setActive(isPlaying);
}

// --- Others make the hero stronger

void UIPanelTrainingMainScript::ReinforceSelect(const s_SendReinforceData& training)
{
    if (training.rf_hero_list.empty())
        return ShowPopup(CHOOSE_FIRST);
    if (UserDataManager::Instance()->GetGold() < training.rf_total_gold)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackGold();
    if (HeroInfoPanel->IsGradeUPSelHero())
        return ShowPopupPowerMax();
    const auto train = [this, training] {
        DBSend_SetHeroPointUP({this, &UIPanelTrainingMainScript::ReinforceSelectComplete}, focus_SelUserIndex,
                              training);
    };
    const bool areArmed = std::ranges::any_of(
        training.rf_hero_list, [](int hero) { return PowerOfAccessories(GetUserHeroDataByUserIndex(hero)) > 0; });
    Ask({.text = TellLostTrades(training.rf_hero_list) + Text(TeachAll, NameOf(focus_SelUserIndex)) +
                 (areArmed ? "\n" + Text(GearIsUsedUp) : ""),
         .confirm = train,
         .heroes = training.rf_hero_list,
         .money = {e_RewardType::Gold, 0, -training.rf_total_gold}});
}

void UIPanelTrainingMainScript::ReinforceSelectComplete()
{
    HeroReinforcePanel->UpdateReinForceData(GetReinforceData());
    const s_SendReinforceData training = HeroReinforcePanel->reinforceData;
    const int formerGrade = HeroInfoPanel->GetHeroGrade();
    UserDataManager::Instance()->SpendGold(training.rf_total_gold);
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Gold, "강화", training.rt_hero_index, training.rt_grade,
                                          training.rf_total_gold);
    HeroReinforcePanel->DeleteSelReinforceHero();
    HeroInfoPanel->AddHeroReinforceHero(training);
    RenewHeroListAll();
    const auto quests = QuestManager::Instance();
    quests->QuestStateChange(eMissionKind::HERO_REINFORCE, 0, 1, false, false);
    quests->ArchiveStateChange(ARCHIVE_HeroReinforcement, 0, 0, 1);
    start(ShowReinforced(training, formerGrade));
}

Sequence UIPanelTrainingMainScript::ShowReinforced(s_SendReinforceData training, int formerGrade)
{
    constexpr double betweenFlights = 0.5, lastBurst = 1;
    SetPlayAniState(true);
    HVSoundManager::Instance()->StartSound(48);
    pointsArrived = 0;
    std::vector<Running> flights;
    for (size_t i = 0; i < training.rf_hero_slot.size(); ++i)
        flights.push_back(
            start(FlyToHero(training.rf_hero_slot[i], betweenFlights * double(i), training.rf_hero_atk[i])));
    const auto haveLanded = [&flights] { return std::ranges::none_of(flights, &Running::lasts); };
    co_await until(haveLanded);
    co_await seconds(lastBurst);
    if (training.rt_grade > formerGrade)
        co_await ShowNewStars(training.rt_grade);

    SetPlayAniState(false);
    if (HeroReinforcePanel->IsHeroGradeMax())
        co_return OpenTab(HEROES, jobGroups[HEROES]);
    HeroReinforcePanel->SetHeroReinforceInfo(focus_SelUserIndex, true);
    HeroReinforceManPanel->StartInnSubReinforceListPanel(focus_SelUserIndex, jobGroups[REINFORCE]);
}

Sequence UIPanelTrainingMainScript::FlyToHero(int box, double delay, int points)
{
    co_await seconds(delay);
    HeroReinforcePanel->HideSelHero(box);
    const Ref<Object> from = HeroReinforcePanel->BoxObject(box), to = HeroReinforcePanel->heroIcon;
    const PowerUpWay way{.glow = from, .star = from, .target = to};
    const auto arrive = [this, points] {
        pointsArrived += points;
        HeroReinforcePanel->UpdateHeroPointGauge(pointsArrived);
    };
    co_await PowerUpEffect(cur_EffectCtrl.at(size_t(box)), way, arrive);
}

Sequence UIPanelTrainingMainScript::ShowNewStars(int grade)
{
    constexpr double fading = 0.5, betweenStars = 0.2, glowing = 1;
    constexpr int starSize = 48;
    HeroReinforcePanel->GradeMarkSetHide(grade);
    co_await seconds(fading);
    for (int star = 0; star < grade; ++star)
    {
        HeroReinforcePanel->PlayGradeMark(grade, starSize, star);
        const auto glow =
            GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, "Eff_enchant_start");
        instantiate(glow, HeroReinforcePanel->heroNowStarGroup->child(size_t(star)))->destroyAfter(glowing);
        co_await seconds(betweenStars);
    }
    co_await seconds(fading * grade);
}

// The hero has all the points of its grade: only the next one can bring more.
void UIPanelTrainingMainScript::ShowPopupPowerMax()
{
    const auto raise = [this] {
        HeroReinforcePanel->ClearSelReinforceHero();
        StartGradeUpPannel();
    };
    Ask({.text = Text(OnToNextGrade, NameOf(focus_SelUserIndex)), .confirm = raise, .heroes = {focus_SelUserIndex}});
}

void UIPanelTrainingMainScript::PowerUpSelect()
{
    if (focus_PowerItemIndex == 0)
        return ShowPopup(CHOOSE_FIRST);
    if (IsGradeUPHero())
        return ShowPopupPowerMax();
    DBSend_UseStrStone({this, &UIPanelTrainingMainScript::PowerUpSelectComplete}, focus_SelUserIndex,
                       focus_PowerItemIndex);
}

void UIPanelTrainingMainScript::PowerUpSelectComplete()
{
    constexpr int nextGrade = 97;
    const auto arrive = [this] { ItemScaleEff(HeroPowerPanel->heroIcon->object()); };
    const s_UserHeroData before = GetUserHeroDataByUserIndex(focus_SelUserIndex);
    restart(powerUp, PowerUpEffect(cur_EffectCtrl.front(), HeroPowerPanel->WayToHero(), arrive));
    HeroInfoPanel->AddHeroPowerItem(focus_PowerItemIndex);
    RenewHeroListAll();
    HeroPowerManPanel->UsedFocusPowerItem(focus_PowerItemIndex);
    if (HeroInfoPanel->GetHeroGrade() == before.grade)
        return;
    UiTextHudMulti(Train_sub_name->object(), Text(nextGrade), {.depth = overScreens});
    if (HeroInfoPanel->GetHeroGrade() == GetCharAllDataByCharIndex(before.heroIndex).gradeMax)
        OpenTab(HEROES, jobGroups[HEROES]); // there is no more to learn
}

// --- A twin lifts the hero by one grade

void UIPanelTrainingMainScript::GradeUpSelect()
{
    const auto raise = [this] {
        DBSend_SetHeroGradeUP({this, &UIPanelTrainingMainScript::GradeUpSelectComplete}, focus_SelUserIndex,
                              HeroGradePanel->selHeroList());
    };
    std::vector<int> heroes = HeroGradePanel->selHeroList();
    heroes.insert(heroes.begin(), focus_SelUserIndex);
    Ask({.text = Text(RaiseGrade, NameOf(focus_SelUserIndex)), .confirm = raise, .heroes = heroes});
}

void UIPanelTrainingMainScript::GradeUpSelectComplete()
{
    HeroGradePanel->DeleteSelGradeHero();
    HeroInfoPanel->FocusHeroGradeUP();
    RenewHeroListAll();
    ShowEffect(TrainEffect::GradeUp);
}

// --- Three become a new one. The panel has shown how, and taken the gold.

void UIPanelTrainingMainScript::MixUpSelect()
{
    DBSend_SetHeroMixUP({this, &UIPanelTrainingMainScript::MixUpSelectComplete}, HeroMixPanel->selHeroList());
}

void UIPanelTrainingMainScript::MixUpSelectComplete()
{
    const s_NEW_HERO_DATA& mixed = GetNewHeroData();
    if (mixed.char_index == 0)
        return MixInVain();
    const int formerGrade = mixed.char_grade - 1, price = GameDataManager::Instance()->syntehsis_gold * formerGrade * 3;
    SetPlayAniState(false);
    HeroMixPanel->DeleteSelMixHero();
    const int hero = AddHeroUserHeroList(mixed.char_index, mixed.user_index, true, mixed.char_grade, mixed.char_skill);
    RenewHeroListAll();
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Gold, "합성", mixed.char_index, mixed.char_grade, price, true);
    const auto quests = QuestManager::Instance();
    quests->QuestStateChange(eMissionKind::HERO_SYNTHESIS, mixed.char_grade, 1, false, false);
    quests->ArchiveStateChange(ARCHIVE_HeroSynthesis, 0, 0, 1);
    ShowHeroInfo(hero);
    ShowEffect(TrainEffect::Mix);
}

// Nobody has come of it, and the three stay.
void UIPanelTrainingMainScript::MixInVain()
{
    SetPlayAniState(false);
    HeroMixPanel->on_shown();
    StartMixUpPannel(jobGroups[MIX]);
}

// Its end leads back to the heroes.
void UIPanelTrainingMainScript::ShowEffect(TrainEffect kind)
{
    if (!effect)
        effect = addChild(object(), "Prefabs/Q_UI_Prefabs/TranningPopupEffect")->get<UIPanelTrainEffectScript>();
    effect->object().setActive(true);
    effect->ShowGradeUpEffect(focus_SelUserIndex, kind);
}

} // namespace quillhaven
