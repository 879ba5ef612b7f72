/*
 * Runs a night against one monster that is worn down touch by touch. Prepare sets the count and
 * the gauge back, and both score updates go through CountTouch; the one for a deletion also ends
 * the game. NightActionEnd reports the count to NightActionManager at once after a timeout, while
 * a success is first shown by Succeed and then reported in the same way. Between levels,
 * LevelTimeOut and LeaveLevel take the monster off the field.
 */
#include "adventures/night_action/ui_panel_night_action_kraken_play_script.h"

#include "adventures/night_action/night_action_char_script.h"
#include "adventures/night_action/night_action_manager.h"
#include "adventures/night_action/time_label_script.h"
#include "core/game_res_manager.h"
#include "engine/ui/tween.h"
#include "ui/screen_list.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const GameScreen<UIPanelNightActionKrakenPlayScript> nightActionKrakenPlayScreen{
    e_UiPanel_NightActionKrakenPlay, "UIPanelNightActionKrakenPlay", {.coversTown = false}};

void UIPanelNightActionKrakenPlayScript::describe(Class<UIPanelNightActionKrakenPlayScript> c)
{
    using T = UIPanelNightActionKrakenPlayScript;
    c.base<NightActionPlayScreen>();
    c.fields<&T::bottomTextLabel, &T::monsterName, &T::successLabel1, &T::successLabel2, &T::monsterImgTexture,
             &T::krakenGage, &T::successGroup>();
}

void UIPanelNightActionKrakenPlayScript::Prepare()
{
    const s_NightActionCharactorData& monster = actionData.charactorData.at(0);
    successGroup->setActive(false);
    bottomTextLabel->text = actionData.night_action_subject;
    successLabel1->text = actionData.success_text1;
    successLabel2->text = actionData.success_text2;
    monsterName->text = monster.name;
    monsterImgTexture->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, monster.img);
    krakenMaxHp = monster.hp;
    krakenTouchCount = 0;
    krakenGage->setValue(1);
}

void UIPanelNightActionKrakenPlayScript::CountTouch()
{
    // The count stops at krakenMaxHp, so what is left cannot fall below 0 and the report cannot
    // exceed the maximum: with 50, a 51st touch still leaves 50.
    krakenTouchCount = std::min(krakenTouchCount + 1, krakenMaxHp);
    krakenGage->setValue(shareOf(krakenMaxHp - krakenTouchCount, krakenMaxHp));
    ItemScaleEff(monsterImgTexture->object());
}

void UIPanelNightActionKrakenPlayScript::TouchScoreUpdate(int /*level*/, int /*count*/)
{
    CountTouch();
}

void UIPanelNightActionKrakenPlayScript::DeleteScoreUpdate(int /*level*/, int /*count*/)
{
    // The finishing touch counts too, so it is added before NightActionEnd passes the count on.
    CountTouch();
    NightActionEnd(false);
}

void UIPanelNightActionKrakenPlayScript::LevelTimeOut(int endLevel)
{
    const auto night = NightActionManager::Instance();
    night->EnableFieldKrakenCollider(false);
    // Levels count from 1. With three times in the list, 3 is the last level and the figure goes
    // here; after 1 or 2 only the collider goes, and the figure is left to LeaveLevel.
    if (size_t(endLevel) >= actionData.levelActionTimeList.size())
        night->EnableFieldKraken(false);
    NightActionPlayScreen::LevelTimeOut(endLevel);
}

Sequence UIPanelNightActionKrakenPlayScript::LeaveLevel()
{
    constexpr double throwing = 1.1, glitter = 3;
    constexpr float towardsViewer = 135;
    const auto night = NightActionManager::Instance();
    const auto& thrown = actionData.step_end_ani;
    // An empty text or "0" means no throw, and then the figure goes without a wait.
    if (night->regenCharModel && !thrown.empty() && thrown != "0")
    {
        night->regenCharModel->object().setAngles({0, towardsViewer, 0});
        night->regenCharModel->CharThrowAction();
        co_await seconds(throwing);
    }
    night->EnableFieldKraken(false);
    const auto effect = instantiate(
        GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EFFECT, actionData.step_end_eff), object());
    if (!effect)
        co_return;
    ChangeLayersRecursively(*effect, "UI");
    // The effect outlasts this sequence, which ends without waiting for the three seconds.
    effect->destroyAfter(glitter);
}

void UIPanelNightActionKrakenPlayScript::NightActionEnd(bool timeout)
{
    // Needed in both cases: after a success the panel stays for another four seconds, in which the
    // label would go on beating.
    mainTimeLabelGroup->StopTimeLabel();
    if (timeout)
        return NightActionManager::Instance()->NightActionPlayKrakenEnd(krakenTouchCount);
    NightActionManager::Instance()->stopSequences(); // its time stands still
    start(Succeed());
}

Sequence UIPanelNightActionKrakenPlayScript::Succeed()
{
    constexpr double cheering = 4;
    successGroup->setActive(true);
    for (const auto& tween : successGroup->getBelow<Tween>())
        tween->replay();
    // The manager gets the result only after this wait, so the success group has its time on the
    // screen.
    co_await seconds(cheering);
    NightActionManager::Instance()->NightActionPlayKrakenEnd(krakenTouchCount);
}

} // namespace quillhaven
