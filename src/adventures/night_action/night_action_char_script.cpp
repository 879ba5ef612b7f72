#include "adventures/night_action/night_action_char_script.h"

#include "adventures/night_action/night_action_manager.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "engine/animation/animator.h"
#include "engine/field/hit_box.h"
#include "town/people/char_ani_controller.h"
#include "town/people/character_script.h"
#include "town/people/hv_emoticon.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

using enum e_NightActionCharType;

void NightActionCharScript::StartNightActionCharScript(int level, const s_NightActionCharactorData& monster, int place)
{
    charType = SecondEvent_PlayChar;
    charTouch = true;
    regenLevel = level;
    hp = maxHp = monster.hp;
    positionIndex = place;
    Act("T_Appear");
}

void NightActionCharScript::StartFirstEventPlayCharScript(const std::string& emoticonName)
{
    charType = FirstEvent_PlayChar;
    charTouch = true;
    if (emoticonName.empty())
        return;
    if (const auto thought = AddFieldHud(e_FieldBalloonGroup::HV_EventHUD, "Prefabs/Q_UI_Prefabs/HVEmoticon"))
        thought->get<HVEmoticon>()->StartHVEmoticon(object(), emoticonName);
}

void NightActionCharScript::StartFirstEventEndCharScript()
{
    charType = FirstEvent_EndChar;
    charTouch = true;
}

void NightActionCharScript::CharTouch()
{
    constexpr int thud = 25;
    const auto state = StateManager::Instance();
    const auto tutorial = TutorialManager::Instance();
    const auto night = NightActionManager::Instance();
    if (!charTouch || state->activeScreenShotState || !tutorial->TutorialPassByValue("CharTouch"_lesson))
        return;
    // It sounds higher the less it can take.
    HVSoundManager::Instance()->StartSound(thud, 1.5f - 0.5f * float(maxHp - 1) / float(std::max(hp, 1)));
    if (charType == FirstEvent_PlayChar)
    {
        Leave();
        night->FirstEventPlayCharTouch(object());
    }
    else if (charType == FirstEvent_EndChar && !state->activeOutBreakState)
        night->StartSecondEventPlay();
    else if (charType == SecondEvent_PlayChar)
        Hit();
    tutorial->TutorialNextStep("CharTouch"_lesson);
}

void NightActionCharScript::Hit()
{
    const auto night = NightActionManager::Instance();
    night->MakeTouchEff(object());
    if (--maxHp > 0)
    {
        Act("damage");
        return night->NightCharTouchCount(regenLevel);
    }
    Leave();
    Act("die");
    night->MakeTouchEndEff(object().worldPosition());
    night->NightCharDeleteCount(regenLevel);
}

// Its place is free once it is gone.
void NightActionCharScript::Leave()
{
    constexpr double leaving = 2;
    charTouch = false;
    SetTouchable(false);
    if (const auto look = object().get<CharacterScript>())
        look->EnableShadow(false);
    later(leaving, [this] {
        NightActionManager::Instance()->DisablePosition(positionIndex);
        object().destroy();
    });
}

void NightActionCharScript::CharThrowAction()
{
    Act("T_Throw");
}

void NightActionCharScript::SetTouchable(bool touchable)
{
    if (const auto box = object().get<HitBox>())
        box->setEnabled(touchable);
}

void NightActionCharScript::Act(const std::string& clip)
{
    if (const auto animator = object().get<Animator>())
        animator->forget();
    ControllerOf(object()).CharAniStartByCharIndex(0, "None", clip, false, 1);
}

} // namespace quillhaven
