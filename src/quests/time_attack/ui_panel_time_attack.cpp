#include "quests/time_attack/ui_panel_time_attack.h"

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "quests/pass_tables.h"
#include "quests/quest_manager.h"
#include "quests/time_attack/mission_looks.h"
#include "quests/time_attack/time_attack_requests.h"
#include "rewards/reward_icons.h"
#include "ui/number_texts.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/countdown.h"

namespace quillhaven
{

namespace
{

TexturePtr SeasonPicture(const std::string& name)
{
    return GameResManager::Instance()->LoadTextureRes_Num(e_ResourceType::UI_BG, name);
}

} // namespace

// --- A card

const LayoutClasses timeAttackCardClass{classOf<TimeAttackCard>};

void TimeAttackCard::describe(Class<TimeAttackCard> c)
{
    using T = TimeAttackCard;
    c.fields<&T::cardTexture, &T::missionTexture, &T::rewardTexture, &T::missionLabel, &T::amountLabel, &T::timeLabel,
             &T::rewardLabel>();
    c.click("pickBtn", &T::PickBtnClick);
}

void TimeAttackCard::SetCard(const s_TimeAttackMissionData& mission, const std::string& picture)
{
    const int material = QuestManager::Instance()->_timeAttackSeasonData._mtrl;
    slot = mission._slotNum;
    cardTexture->texture = SeasonPicture(picture);
    missionTexture->texture = MissionPicture(mission._missionInfo);
    missionLabel->text = MissionText(mission._missionInfo);
    amountLabel->text = CountText(mission._missionInfo._amount);
    timeLabel->text = IntSecondToTimeStringForTA(mission._missionTime);
    IconTextureSetByRewardDate(rewardTexture, {.reward_kind = e_RewardType::Mater, .reward_value = material});
    rewardLabel->text = CountText(mission._rewardAmount);
}

void TimeAttackCard::PickBtnClick()
{
    object().getAbove<UIPanelTimeAttack>()->Pick(slot);
}

// --- All of them

const GameScreen<UIPanelTimeAttack> timeAttackScreen{e_UiPanel_TimeAttack, "UIPanelTimeAttack"};

void UIPanelTimeAttack::describe(Class<UIPanelTimeAttack> c)
{
    using T = UIPanelTimeAttack;
    c.fields<&T::titleLabel, &T::seasonTimeLabel, &T::backTexture, &T::ribbonTexture, &T::iconTexture, &T::cards>();
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelTimeAttack::StartTimeAttack()
{
    const auto quests = QuestManager::Instance();
    const s_TimeAttackData& season = quests->CurrentTimeAttackData();
    const auto& missions = quests->_timeAttackMissionDataList;
    titleLabel->text = season._title;
    backTexture->texture = SeasonPicture(season._bg);
    ribbonTexture->texture = SeasonPicture(season._ribbon);
    iconTexture->texture = SeasonPicture(season._icon);
    seasonTimeLabel->CountTo(quests->_timeAttackSeasonData._endTime, InTwoUnits);
    for (size_t i = 0; i < cards.size(); ++i)
    {
        cards[i]->object().setActive(i < missions.size());
        if (i < missions.size())
            cards[i]->SetCard(missions[i], season._card.empty() ? "" : season._card[i % season._card.size()]);
    }
}

void UIPanelTimeAttack::Pick(int slot)
{
    PlayClick();
    DBSend_TimeAttackMissionPick(slot);
    Close();
}

} // namespace quillhaven
