#include "events/passes/ui_battle_pass.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "events/passes/battle_pass_mission_item.h"
#include "events/passes/battle_pass_reward_item.h"
#include "events/passes/pass_list.h"
#include "events/passes/pass_reward_slot.h"
#include "quests/mission_requests.h"
#include "quests/pass_tables.h"
#include "quests/quest_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIBattlePass> battlePassScreen{e_UiPanel_BattlePass, "UIPanelBattlePass"};

namespace
{

s_BattlePassData& PassData()
{
    return QuestManager::Instance()->battlePassData;
}

bool HasPointsWaiting(const s_BattlePassMission& mission)
{
    return mission.mission_slot != comingMissions && mission.mission_time_str == "0" &&
           mission.mission_amount_complete >= mission.mission_amount;
}

TexturePtr PassPicture(const std::string& name)
{
    return GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::BATTLEPASS, name);
}

void TakeStep(int points, bool isPaid, const Ref<Object>& from)
{
    auto& steps = PassData().bp_reward_list;
    const auto step = std::ranges::find(steps, points, &s_BattlePassRewardInfo::reward_point_step);
    if (step == steps.end())
        return;
    s_BattlePassReward& reward = isPaid ? step->pay_reward_data : step->free_reward_data;
    reward.reward_state = 1;
    TakePassReward(from, reward.reward_data);
}

} // namespace

void UIBattlePass::describe(Class<UIBattlePass> c)
{
    using T = UIBattlePass;
    c.fields<&T::seasonTexture, &T::backTexture, &T::titleLabel, &T::pointLabel, &T::nextLabel, &T::extraLabel,
             &T::seasonTimeLabel, &T::missionTimeLabel, &T::pointBar, &T::extraBar>();
    c.fields<&T::tabs, &T::tabMarks, &T::missionScroll, &T::rewardScroll, &T::buyBtn, &T::boughtMark, &T::extraBtn,
             &T::missionTimeObj>();
    c.click("buyBtn", &T::TotalBtnClick).click("totalBtn", &T::TotalBtnClick).click("extraBtn", &T::ExtraBtnClick);
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIBattlePass::on_create()
{
    for (const auto& tab : tabs)
        tab->onChange = {callOf(this, &UIBattlePass::ShowMissions)};
    missionScroll->fill = [this](Object& row, size_t place) {
        if (const auto& missions = ShownMissions(); place < missions.size())
            row.get<BattlePassMissionItem>()->ShowMission(missions[place], tabs[Normal]->value() ? Normal : OfSeason);
    };
    rewardScroll->fill = [](Object& row, size_t place) {
        if (const auto& steps = PassData().bp_reward_list; place < steps.size())
            row.get<BattlePassRewardItem>()->ShowStep(steps[place]);
    };
}

void UIBattlePass::StartUI()
{
    PlayClick();
    tabs[Normal]->setValue(true);
    NormalMissionSet();
    start(LoadMissions());
}

// The marks of what is new stay until the screen closes.
Sequence UIBattlePass::LoadMissions()
{
    co_await DBSend_MyBattle(true);
    NormalMissionSet();
    if (QuestManager::Instance()->BpIconChk() > 0)
        DBSend_MissionNewmark();
}

void UIBattlePass::NormalMissionSet()
{
    if (!object().active())
        return;
    ShowSeason();
    ShowMissions();
    rewardScroll->ShowRows(int(PassData().bp_reward_list.size()));
    Refresh();
}

void UIBattlePass::ShowSeason()
{
    const s_BattlePassData& pass = PassData();
    const s_BattlePass& look = bpDataList.find(pass.season_mission_index);
    titleLabel->text = look.bp_title;
    seasonTexture->texture = PassPicture(look.bp_icon);
    backTexture->texture = PassPicture(look.bp_pop_bg);
    seasonTimeLabel->CountTo(pass.season_mission_end_timedate, InTwoUnits);
    missionTimeLabel->CountTo(pass.normal_mission_timedate, IntSecondToTimeStringForLab);
}

const std::vector<s_BattlePassMission>& UIBattlePass::ShownMissions() const
{
    return tabs[Normal]->value() ? PassData().normal_mission_list : PassData().season_mission_list;
}

void UIBattlePass::ShowMissions()
{
    missionTimeObj->setActive(tabs[Normal]->value());
    missionScroll->ShowRows(int(ShownMissions().size()));
}

// The lists stay where the player has moved them.
void UIBattlePass::Refresh()
{
    missionScroll->ResetChildItems();
    rewardScroll->ResetChildItems();
    ShowPoints();
    ShowExtra();
    ShowMarks();
}

void UIBattlePass::ShowPoints()
{
    constexpr int nextStep = 76204, allReached = 76205;
    const s_BattlePassData& pass = PassData();
    const auto next = std::ranges::upper_bound(pass.bp_reward_list, pass.battle_pass_point, {},
                                               &s_BattlePassRewardInfo::reward_point_step);
    const bool isLast = next == pass.bp_reward_list.end();
    const int from = next == pass.bp_reward_list.begin() ? 0 : std::prev(next)->reward_point_step;
    pointLabel->text = toText(pass.battle_pass_point);
    pointBar->setValue(isLast ? 1 : shareOf(pass.battle_pass_point - from, next->reward_point_step - from));
    nextLabel->text = isLast ? Text(allReached) : Text(nextStep, next->reward_point_step - pass.battle_pass_point);
}

void UIBattlePass::ShowExtra()
{
    const s_BattlePassData& pass = PassData();
    const bool isBought = pass.bettle_pass_buy_state > 0;
    buyBtn->setActive(!isBought);
    boughtMark->setActive(isBought);
    extraLabel->text = formatText("{0}/{1}", pass.battle_pass_retry_point, pass.battle_pass_retry_point_max);
    extraBar->setValue(shareOf(pass.battle_pass_retry_point, pass.battle_pass_retry_point_max));
    extraBtn->setActive(isBought && pass.battle_pass_retry_point_max > 0 &&
                        pass.battle_pass_retry_point >= pass.battle_pass_retry_point_max);
}

void UIBattlePass::ShowMarks()
{
    tabMarks[Normal]->setActive(std::ranges::any_of(PassData().normal_mission_list, HasPointsWaiting));
    tabMarks[OfSeason]->setActive(std::ranges::any_of(PassData().season_mission_list, HasPointsWaiting));
    QuestManager::Instance()->BpIconChk();
}

void UIBattlePass::MissionPointDropOk()
{
    ItemScaleEff(pointLabel->object());
    Refresh();
}

// --- Rewards

void UIBattlePass::PickReward(int step, bool isPaid, Ref<Object> from)
{
    DBSend_RewardPick(step, isPaid).Then([=, screen = Ref(this)] {
        TakeStep(step, isPaid, from);
        screen->Refresh();
    });
}

void UIBattlePass::ExtraBtnClick()
{
    PlayClick();
    DBSend_RewardPickRe().Then([screen = Ref(this)](const s_RewardItemData& reward) {
        PassData().battle_pass_retry_point -= PassData().battle_pass_retry_point_max;
        TakePassReward(screen->extraBtn, reward);
        screen->Refresh();
    });
}

// --- Buying

// Also where the pass can be bought.
void UIBattlePass::TotalBtnClick()
{
    PlayClick();
    OpenScreen<UIBattlePassRewardPop>()->StartRewardPop();
}

void UIBattlePass::BattlePassRewardRefresh()
{
    Refresh();
}

void UIBattlePass::Close()
{
    QuestManager::Instance()->BpMissionNewStateInit();
    QuestManager::Instance()->BpIconChk();
    HVUIPanelInterface::Close();
}

} // namespace quillhaven
