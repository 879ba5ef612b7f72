/*
 * Counts up the gold for the touches on a single monster, one touch a frame, with a bonus if they
 * reached its hp. StartNightActionEndPanel keeps touches, hp and goldForEach, which the later
 * steps read, and gives the whole sum to the base screen at once. ShowTouches shows one stage of
 * the count; the sequence runs through the stages, and EndAniSkip goes straight to the last.
 */
#include "adventures/night_action/ui_panel_night_action_kraken_end_script.h"

#include "engine/text.h"
#include "engine/ui/tween.h"
#include "heroes/character_models.h"
#include "heroes/hero_widgets.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelNightActionKrakenEndScript> nightActionKrakenEndScreen{
    e_UiPanel_NightActionKrakenEnd, "UIPanelNightActionKrakenEnd", {.z = -1000}};

void UIPanelNightActionKrakenEndScript::describe(Class<UIPanelNightActionKrakenEndScript> c)
{
    using T = UIPanelNightActionKrakenEndScript;
    c.base<NightActionEndScreen>();
    c.fields<&T::krakenPosition, &T::goldBonusGroup, &T::deleteEndLabel, &T::goldDefultLabel, &T::goldBonusLabel,
             &T::monsterName, &T::krakenGage>();
}

void UIPanelNightActionKrakenEndScript::StartNightActionEndPanel(const s_NightActionData& action, int touchCount)
{
    constexpr int counting = 85;
    const s_NightActionCharactorData& monster = action.charactorData.at(0);
    const s_NightActionRewardData& reward = action.nightActionRewardData;
    touches = touchCount;
    hp = monster.hp;
    goldForEach = reward.reward_gold[0];
    // All or nothing: with 50 hp, 10 gold for each touch and a bonus of 200, 49 touches earn 490
    // and 50 earn 700.
    const int bonus = touches >= hp ? reward.reward_gold_bonus : 0;
    Begin(action, touches * goldForEach + bonus);
    if (const auto figure = ShowFigure(krakenPosition, GetCharacterPrefabByModelName(monster.model)))
        figure->setAngles({0, 180, 0}); // looks at the player
    monsterName->text = monster.name;
    goldBonusLabel->text = toText(bonus);
    goldBonusGroup->setActive(false);
    deleteEndLabel->setActive(false);
    // The sequence begins its own stages at 1, so without a touch this one stays.
    ShowTouches(0);
    HVSoundManager::Instance()->StartSound(counting);
    start(TotalGoldLabelAin());
    start(NightActionEndAni());
}

void UIPanelNightActionKrakenEndScript::ShowTouches(int count)
{
    krakenGage->setValue(1 - shareOf(count, hp));
    goldDefultLabel->text = toText(goldForEach * count);
}

Sequence UIPanelNightActionKrakenEndScript::NightActionEndAni()
{
    for (int count = 1; count <= touches; ++count)
    {
        co_await nextFrame();
        ShowTouches(count);
    }
    co_await nextFrame();
    Stamp();
    if (touches >= hp)
    {
        goldBonusGroup->setActive(true);
        goldBonusGroup->setScale(vec3(3));
        ScaleTween::begin(*goldBonusGroup, 0.5, vec3(1));
    }
    // Leaves the half-second tween of the bonus time to finish before the end state is set.
    co_await seconds(1);
    EndAniSkip();
}

void UIPanelNightActionKrakenEndScript::EndAniSkip()
{
    // Worked out again from the kept numbers, so the result is right whatever stage the sequence
    // had reached.
    const bool isCaught = touches >= hp;
    ShowTouches(touches);
    goldBonusGroup->setActive(isCaught);
    deleteEndLabel->setActive(isCaught);
    NightActionEndScreen::EndAniSkip();
}

} // namespace quillhaven
