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
#include "production/storehouse/inventory.h"
#include "quests/power_up_effect.h"
#include "quests/quest_manager.h"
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
    ToNextGrade,
    OnToNextGrade,
    GearIsUsedUp = 56226,
};

std::string NameOf(int hero)
{
    return GetCharAllDataByCharIndex(GetUserHeroDataByUserIndex(hero).heroIndex).name;
}

// What a teacher carries has made the other one stronger, too.
void UseUpWithGear(int teacher)
{
    for (size_t slot = 0; slot < GetUserHeroDataByUserIndex(teacher).accessoryList.size(); ++slot)
        GiveAccessory(teacher, slot, 0);
    DeleteUserHero(teacher);
}

void Learn(int hero, int points) // as much as the grade holds
{
    const s_UserHeroData before = GetUserHeroDataByUserIndex(hero);
    SelectHeroUpdate(hero, std::min(before.point + points, FullPointOf(before)), before.grade);
}

void Rise(int hero)
{
    const s_UserHeroData before = GetUserHeroDataByUserIndex(hero);
    const s_HeroData& kind = GetCharAllDataByCharIndex(before.heroIndex);
    const int grade = before.grade + 1;
    SelectHeroUpdate(hero, kind.StartPoint(grade), grade);
    const auto quests = QuestManager::Instance();
    quests->QuestStateChange(eMissionKind::HERO_EVOLUTION, grade, 1);
    quests->QuestStateChange(eMissionKind::TWENTY_SIX, grade, 1);
    quests->ArchiveStateChange(ARCHIVE_HeroGetGradeByJob, kind.job, grade, 1);
    quests->ArchiveStateChange(ARCHIVE_HeroEvolution, 0, 0, 1);
}

void TakeMixed(const s_NEW_HERO_DATA& mixed)
{
    const int formerGrade = mixed.char_grade - 1, price = GameDataManager::Instance()->syntehsis_gold * formerGrade * 3;
    if (mixed.user_index > 0)
        AddHeroUserHeroList(mixed.char_index, mixed.user_index, true, mixed.char_grade, mixed.char_skill);
    else // not every server tells more than the kind
        AddHeroUserHeroList(mixed.char_index, 0, false, 1);
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Gold, "합성", mixed.char_index, mixed.char_grade, price, true);
    const auto quests = QuestManager::Instance();
    quests->QuestStateChange(eMissionKind::HERO_SYNTHESIS, mixed.char_grade, 1);
    quests->ArchiveStateChange(ARCHIVE_HeroSynthesis, 0, 0, 1);
    quests->ArchiveStateChange(ARCHIVE_HeroGetByJob, GetCharAllDataByCharIndex(mixed.char_index).job, 0, 1);
}

} // namespace

void UIPanelTrainingMainScript::SetPlayAniState(bool isPlaying)
{
    clickBlockObj->setActive(isPlaying);
}

// --- Others make the hero stronger

void UIPanelTrainingMainScript::ReinforceSelect(const s_SendReinforceData& training)
{
    if (HeroInfoPanel->IsGradeUPSelHero()) // nobody could be chosen
        return ShowPopupPowerMax();
    if (training.rf_hero_list.empty())
        return ShowPopup(CHOOSE_FIRST);
    if (UserDataManager::Instance()->GetGold() < training.rf_total_gold)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackGold();
    const auto train = [this, training] { asking = start(Reinforce(training)); };
    const bool areArmed = std::ranges::any_of(
        training.rf_hero_list, [](int hero) { return PowerOfAccessories(GetUserHeroDataByUserIndex(hero)) > 0; });
    Ask({.text = TellLostTrades(training.rf_hero_list) + Text(TeachAll, NameOf(focus_SelUserIndex)) +
                 (areArmed ? "\n" + Text(GearIsUsedUp) : ""),
         .confirm = train,
         .heroes = training.rf_hero_list,
         .money = {e_RewardType::Gold, 0, -training.rf_total_gold}});
}

Sequence UIPanelTrainingMainScript::Reinforce(s_SendReinforceData training)
{
    const int formerGrade = HeroInfoPanel->GetHeroGrade();
    const auto learn = [training, formerGrade](const Answer& answer) {
        const s_SendReinforceData learnt = LearntIn(answer, training);
        UserDataManager::Instance()->SpendGold(learnt.rf_total_gold);
        SendAnalyticsCustomEventSpendCurrency(e_RewardType::Gold, "강화", learnt.rt_hero_index, learnt.rt_grade,
                                              learnt.rf_total_gold);
        std::ranges::for_each(learnt.rf_hero_list, UseUpWithGear);
        SelectHeroUpdate(learnt.rt_hero_index, learnt.rf_total_point, std::max(learnt.rt_grade, formerGrade));
        RenewHeroListAll();
        const auto quests = QuestManager::Instance();
        quests->QuestStateChange(eMissionKind::HERO_REINFORCE, 0, 1);
        quests->ArchiveStateChange(ARCHIVE_HeroReinforcement, 0, 0, 1);
    };
    training = LearntIn(co_await DBSend_SetHeroPointUP(training).Then(learn), training);
    HeroReinforcePanel->DeleteSelReinforceHero();
    HeroInfoPanel->UpdateHeroInfo();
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
    constexpr int strength = 445;
    const auto raise = [this] {
        HeroReinforcePanel->ClearSelReinforceHero();
        StartGradeUpPannel();
    };
    Ask({.text = Text(OnToNextGrade, NameOf(focus_SelUserIndex)),
         .confirm = raise,
         .heroes = {focus_SelUserIndex},
         .moneyText = Text(strength) + PowerText(GetUserHeroDataByUserIndex(focus_SelUserIndex))});
}

void UIPanelTrainingMainScript::PowerUpSelect()
{
    if (focus_PowerItemIndex == 0)
        return ShowPopup(CHOOSE_FIRST);
    if (IsGradeUPHero())
        return ShowPopupPowerMax();
    asking = start(UsePowerItem(focus_SelUserIndex, focus_PowerItemIndex));
}

Sequence UIPanelTrainingMainScript::UsePowerItem(int hero, int item)
{
    const auto arrive = [this] { ItemScaleEff(HeroPowerPanel->heroIcon->object()); };
    const auto learn = [hero, item] {
        Learn(hero, powerItemAllData.find(item).point);
        PowerItemInvenDataUpdate(item, PowerItemInvenDataByIndex(item).item_count - 1);
        RenewHeroListAll();
    };
    co_await DBSend_UseStrStone(hero, item).Then(learn);
    restart(powerUp, PowerUpEffect(cur_EffectCtrl.front(), HeroPowerPanel->WayToHero(), arrive));
    HeroInfoPanel->UpdateHeroInfo();
    HeroPowerManPanel->UsedFocusPowerItem(item);
    HeroPowerPanel->UpdatePowerPanelButton();
}

// --- A twin lifts the hero by one grade

void UIPanelTrainingMainScript::GradeUpSelect()
{
    const int hero = focus_SelUserIndex, twin = HeroGradePanel->selHeroList().front();
    const auto raise = [this, hero, twin] { asking = start(RaiseGrade(hero, twin)); };
    Ask({.text = Text(ToNextGrade, NameOf(hero)), .confirm = raise, .heroes = {hero, twin}});
}

Sequence UIPanelTrainingMainScript::RaiseGrade(int hero, int twin)
{
    const auto rise = [hero, twin] {
        DeleteUserHero(twin);
        Rise(hero);
        RenewHeroListAll();
    };
    co_await DBSend_SetHeroGradeUP(hero, twin).Then(rise);
    HeroGradePanel->DeleteSelGradeHero();
    HeroInfoPanel->UpdateHeroInfo();
    ShowEffect(TrainEffect::GradeUp);
}

// --- Three become a new one. The panel has shown how, and taken the gold.

void UIPanelTrainingMainScript::MixUpSelect()
{
    asking = start(Mix());
}

Sequence UIPanelTrainingMainScript::Mix()
{
    const std::vector<int> used = HeroMixPanel->selHeroList();
    const auto take = [used](const s_NEW_HERO_DATA& mixed) {
        if (mixed.char_index == 0)
            return;
        std::ranges::for_each(used, DeleteUserHero);
        TakeMixed(mixed);
        RenewHeroListAll();
    };
    const s_NEW_HERO_DATA mixed = co_await DBSend_SetHeroMixUP(used).Then(take);
    if (GetCharAllDataByCharIndex(mixed.char_index).index == 0)
        co_return MixInVain();
    SetPlayAniState(false);
    HeroMixPanel->DeleteSelMixHero();
    ShowHeroInfo(My<HeroList>().userHeroAllData.back().index);
    ShowEffect(TrainEffect::Mix);
}

// Nobody has come of it, and the three stay; or somebody whom only a newer game knows.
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
