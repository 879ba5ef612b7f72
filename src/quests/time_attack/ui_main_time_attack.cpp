// The mission against the clock on the HUD: what it is, how much time is left, and its reward.
#include "ui/ui_main.h"

#include "quests/pass_tables.h"
#include "quests/quest_manager.h"
#include "quests/time_attack/mission_looks.h"
#include "quests/time_attack/time_attack_requests.h"

namespace quillhaven
{

void UIMain::DescribeTimeAttack(Class<UIMain>& c)
{
    using T = UIMain;
    c.fields<&T::gTimeAttackGroupObj, &T::gTimeAttackBtnTrf, &T::gTimeAttackStartObj, &T::gTimeAttackObj,
             &T::gTimeAttackEndObj, &T::gTimeAttackStartMark, &T::gTimeAttackTexture, &T::gTimeAttackYellow,
             &T::gTimeAttackMtrlCountLabel, &T::gTimeAttackMtrlSaveCountLabel, &T::gTimeAttackBubbleObj,
             &T::gTImeAttackBubbleLabel, &T::gTimeAttackEndMessageObj>();
    c.click("gTimeAttackStartObj", &T::TimeAttackStartBtnClick).lesson();
    c.click("gTimeAttackObj", &T::TimeAttackBtnClick).lesson();
    c.click("gTimeAttackEndObj", &T::TimeAttackEndBtnClick);
    c.click("gTimeAttackBubbleObj", &T::TimeAttackBubbleBtnClick).lesson();
}

void UIMain::TimeAttackIconActive(bool on)
{
    gTimeAttackStartMark->setActive(on);
}

void UIMain::TimeAttackStartBtnClick()
{
    DBSend_TimeAttackMissionInfo();
}

void UIMain::TimeAttackBtnClick()
{
    constexpr float nearlyOver = 0.1f;
    const auto& mission = QuestManager::Instance()->_timeAttackMissionData._missionInfo;
    gTimeAttackBubbleObj->setActive(!gTimeAttackBubbleObj->activeSelf());
    if (gTimeAttackYellow->fillAmount < nearlyOver)
        gTimeAttackEndMessageObj->setActive(true);
    gTImeAttackBubbleLabel->text = MissionText(mission);
}

void UIMain::TimeAttackMissionHide()
{
    gTimeAttackBubbleObj->setActive(false);
}

void UIMain::TimeAttackBubbleBtnClick()
{
    const auto quests = QuestManager::Instance();
    const auto& mission = quests->_timeAttackMissionData._missionInfo;
    quests->MissionLink(DailyBingoOf(mission._kind, mission._value).bingo_link, mission._kind, mission._value);
    gTimeAttackBubbleObj->setActive(false);
}

void UIMain::TimeAttackEndBtnClick()
{
    DBSend_TimeAttackReward();
}

} // namespace quillhaven
