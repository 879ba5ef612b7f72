#include "events/passes/ui_panel_level_reward.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "net/status_check_requests.h"
#include "quests/levels/level_goals.h"
#include "quests/mission_link.h"
#include "quests/quest_manager.h"
#include "shops/fixed_charge_item.h"
#include "ui/common_texts.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelLevelReward> levelRewardScreen{e_UiPanel_LevelReward, "UIPanelLevelReward"};
const GameScreen<UIPanelLevelRewardPopup> levelRewardPopupScreen{e_UiPanel_LevelRewardPopup, "UIPanelLevelRewardPopup"};
const LayoutClasses levelRewardCardClass{classOf<LevelRewardCard>};

namespace
{

TexturePtr GoalPicture(const std::string& name)
{
    return GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_BUILD, name);
}

bool IsGoalOpen(const s_LevelUpContentReward& goal)
{
    return goal.complete && !UserDataManager::Instance()->CheckRewardedLevelUpContent(goal.index);
}

void LeadToGoal(const s_LevelUpContentReward& goal)
{
    using enum eMissionLink;
    const auto quests = QuestManager::Instance();
    if (goal.contentKind == e_LevelUpContentKind::EVENT_UNIT)
        quests->MissionLink(int(EVENT_UNIT), 0, goal.contentKindIndex);
    else if (goal.contentKind == e_LevelUpContentKind::FIELD_CHARACTER)
        quests->MissionLink(int(BUILDING_SHOP_CATEGORY_CASTLE), int(eMissionKind::FIELD_CHARACTER_BUY), 0);
    else
        quests->MissionLink(int(BUILDING_SHOP), 0, goal.contentKindIndex);
}

bool IsStepOpen(int step)
{
    const auto user = UserDataManager::Instance();
    return user->CheckCompletedLevelUpContentStep(step) && !user->CheckRewardedLevelUpContentStep(step);
}

} // namespace

// --- A goal

void LevelRewardCard::describe(Class<LevelRewardCard> c)
{
    using T = LevelRewardCard;
    c.fields<&T::goalTexture, &T::contentLabel, &T::levelLabel, &T::rewardItem, &T::takeBtn, &T::takenMark,
             &T::infoBtn>();
    c.click("takeBtn", &T::TakeBtnClick).click("infoBtn", &T::InfoBtnClick);
}

void LevelRewardCard::ShowGoal(const s_LevelUpContentReward& shown)
{
    goal = shown;
    goalTexture->texture = GoalPicture(goal.image);
    contentLabel->text = goal.content;
    levelLabel->text = Text(FromLevel) + toText(goal.level);
    rewardItem->SetItem(goal.reward);
    const bool isTaken = UserDataManager::Instance()->CheckRewardedLevelUpContent(goal.index);
    takeBtn->setActive(IsGoalOpen(goal));
    takenMark->setActive(isTaken);
    infoBtn->setActive(!isTaken && !goal.complete);
}

void LevelRewardCard::TakeBtnClick()
{
    PlayClick();
    object().getAbove<UIPanelLevelReward>()->Claim(StatusKind::LevelReward, goal.index);
}

void LevelRewardCard::InfoBtnClick()
{
    PlayClick();
    OpenScreen<UIPanelLevelRewardPopup>()->StartLevelRewardPopup(goal);
}

// --- All of them

void UIPanelLevelReward::describe(Class<UIPanelLevelReward> c)
{
    using T = UIPanelLevelReward;
    c.fields<&T::tabs, &T::tabMarks, &T::tabDones, &T::cards, &T::stepTexture, &T::stepItems, &T::stepBtn, &T::stepDone,
             &T::stepHint>();
    c.click("stepBtn", &T::StepBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelLevelReward::on_create()
{
    for (const auto& tab : tabs)
        tab->onChange = {callOf(this, &UIPanelLevelReward::ShowStep)};
}

void UIPanelLevelReward::NormalOpen()
{
    const auto user = UserDataManager::Instance();
    int place = 0;
    for (const auto& [step, reward] : My<LevelUpGoals>().LevelUpContentStepRewardData)
        if (user->CheckRewardedLevelUpContentStep(step))
            ++place;
    ScrollOpen(place);
}

void UIPanelLevelReward::ScrollOpen(int step)
{
    const auto user = UserDataManager::Instance();
    user->CheckLevelUpContentReward();
    steps.clear();
    for (const auto& [number, reward] : My<LevelUpGoals>().LevelUpContentStepRewardData)
        if (steps.size() < tabs.size())
            steps.push_back(number);
    if (steps.empty())
        return;
    tabs[size_t(std::clamp(step, 0, int(steps.size()) - 1))]->setValue(true);
    SetToggleInfo();
}

int UIPanelLevelReward::ShownStep() const
{
    const auto chosen = size_t(std::ranges::find_if(tabs, &Toggle::value) - tabs.begin());
    return chosen < steps.size() ? steps[chosen] : 0;
}

void UIPanelLevelReward::SetToggleInfo()
{
    constexpr int stepText = 76241;
    const auto user = UserDataManager::Instance();
    for (size_t i = 0; i < tabs.size(); ++i)
    {
        const bool isThere = i < steps.size();
        const int step = isThere ? steps[i] : 0;
        const auto goals = user->GetLevelUpContentRewardList(step);
        tabs[i]->object().setActive(isThere);
        tabs[i]->object().child("Caption")->get<Label>()->text = Text(stepText, i + 1);
        tabMarks[i]->setActive(isThere && (IsStepOpen(step) || std::ranges::any_of(goals, IsGoalOpen)));
        tabDones[i]->setActive(isThere && user->CheckRewardedLevelUpContentStep(step));
    }
    ShowStep();
}

void UIPanelLevelReward::ShowStep()
{
    constexpr float betweenCards = 400, betweenThings = 184;
    const auto user = UserDataManager::Instance();
    const int step = ShownStep();
    const auto goals = user->GetLevelUpContentRewardList(step);
    std::vector<Ref<Object>> shown;
    for (size_t i = 0; i < cards.size(); ++i)
    {
        cards[i]->object().setActive(i < goals.size());
        if (i < goals.size())
            cards[i]->ShowGoal(goals[i]);
        shown.push_back(cards[i]->object());
    }
    LineUp(shown, betweenCards);

    const s_LevelUpContentStepReward reward = user->GetLevelUpContentStepReward(step);
    const bool isTaken = user->CheckRewardedLevelUpContentStep(step);
    stepTexture->texture = GoalPicture(reward.thumbnail.empty() ? "step_chest_gold" : reward.thumbnail);
    ShowContents(stepItems, reward.rewardList, betweenThings);
    stepBtn->setActive(IsStepOpen(step));
    stepDone->setActive(isTaken);
    stepHint->setActive(!isTaken && !IsStepOpen(step));
}

void UIPanelLevelReward::StepBtnClick()
{
    PlayClick();
    Claim(StatusKind::LevelStepReward, ShownStep());
}

void UIPanelLevelReward::Claim(StatusKind kind, int reward)
{
    DBSend_UIStatusCheck(kind, false, reward, true).Then(callOf(this, &UIPanelLevelReward::ShowClaimed));
}

void UIPanelLevelReward::ShowClaimed()
{
    SetToggleInfo();
    if (!UserDataManager::Instance()->IsShowLevelUpContentRewardUI())
        DBSend_UIStatusCheck(StatusKind::LevelRewardsDone, false, 0, false); // some servers keep that
}

void UIPanelLevelReward::Close()
{
    HVUIPanelInterface::Close();
    UiManager::Instance()->GetUiMainScript()->FirstMoveMotivationObj();
}

// --- What a goal is

void UIPanelLevelRewardPopup::describe(Class<UIPanelLevelRewardPopup> c)
{
    using T = UIPanelLevelRewardPopup;
    c.fields<&T::titleLabel, &T::popupLabel, &T::popupTextures, &T::rewardItem>();
    c.field<&T::okLabel>("okBtn/Caption");
    c.click("okBtn", &T::OkBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelLevelRewardPopup::StartLevelRewardPopup(const s_LevelUpContentReward& shown)
{
    constexpr int ok = 89, takeMeThere = 46019;
    constexpr float between = 260;
    goal = shown;
    okLabel->text = Text(goal.contentKind == e_LevelUpContentKind::LEVEL ? ok : takeMeThere);
    titleLabel->text = goal.content;
    popupLabel->text = goal.popupText;
    rewardItem->SetItem(goal.reward);
    std::vector<Ref<Object>> pictures;
    for (size_t i = 0; i < popupTextures.size(); ++i)
    {
        const bool isThere = i < goal.popupImageList.size();
        popupTextures[i]->object().setActive(isThere);
        if (isThere)
            popupTextures[i]->texture = GoalPicture(goal.popupImageList[i]);
        pictures.push_back(popupTextures[i]->object());
    }
    LineUp(pictures, between);
}

void UIPanelLevelRewardPopup::OkBtnClick()
{
    ExitBtnClick();
    if (goal.contentKind == e_LevelUpContentKind::LEVEL)
        return;
    UiManager::Instance()->CloseUiPanelType(e_UiPanel_LevelReward);
    LeadToGoal(goal);
}

} // namespace quillhaven
