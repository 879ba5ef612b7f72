#include "town/inhabitants/char_ani_controller.h"

#include <cmath>

#include "core/game_res_manager.h"
#include "core/state_manager.h"
#include "data/resource_paths.h"
#include "engine/animation/animator.h"
#include "town/inhabitants/hv_emoticon.h"
#include "town/input/character_script.h"
#include "ui/field_hud.h"

namespace quillhaven
{

double PlayClip(const Object& model, const std::string& clip, float speed)
{
    const auto animator = model.get<Animator>();
    if (!animator)
        return 0;
    const auto slot = std::ranges::find(animator->slots(), clip, &ClipSlot::name);
    if (slot == animator->slots().end() || !slot->clip)
        return 0;
    animator->play(clip, speed);
    return slot->clip->length() / speed;
}

void CharAniController::CharFieldAniStart(int charIndex, const std::string& aniType, const std::string& aniName,
                                          int startRotation, bool loop, bool weaponCheck)
{
    object().setAngles({0, startRotation, 0});
    if (weaponCheck)
        TakeWeapon(aniType);
    CharAniStartByCharIndex(charIndex, aniType, aniName, loop, 1);
}

void CharAniController::CharAniStartByCharIndex(int charIndex, const std::string& aniType, const std::string& aniName,
                                                bool loop, float aniSpeed)
{
    Begin(charIndex);
    const double length = PlayClip(object(), aniName, aniSpeed);
    if (length > 0 && (!loop || aniType == "Ready"))
        later(length, [this] { Rest(); });
}

void CharAniController::CharMoveStartByCharIndex(int charIndex, vec3 goal, const std::string& aniType,
                                                 const std::string& aniName, int endRotation, float moveSpeed,
                                                 bool weaponCheck)
{
    Begin(charIndex);
    if (weaponCheck)
        TakeWeapon(aniType);
    const vec3 way = goal - object().position();
    object().setAngles({0, glm::degrees(std::atan2(way.x, way.z)), 0});
    PlayClip(object(), aniName);
    start(Move(goal, endRotation, moveSpeed));
}

Sequence CharAniController::Move(vec3 goal, int endRotation, float speed)
{
    constexpr float near = 0.1f;
    for (float left = glm::distance(object().position(), goal); left >= near;
         left = glm::distance(object().position(), goal))
    {
        co_await nextFrame();
        object().setPosition(glm::mix(object().position(), goal, std::min(1.f, speed * float(Time::frame) / left)));
    }
    object().setAngles({0, endRotation, 0});
    Rest();
}

void CharAniController::Begin(int charIndex)
{
    stopSequences();
    if (CharIndex < 0)
        CharIndex = charIndex;
}

void CharAniController::Rest()
{
    PlayClip(object(), "Idle01");
}

void CharAniController::TakeWeapon(const std::string& aniType)
{
    if (const auto hands = object().get<CharacterScript>())
        hands->EnableWeapon(aniType != "None");
}

void CharAniController::MakeEmoticon(const std::string& emoNum, float emoScale)
{
    Think(emoNum, emoScale, e_FieldBalloonGroup::EmotionHUD);
}

void CharAniController::MakeLabEmoticon(const std::string& emoticon)
{
    Think(emoticon, 1, e_FieldBalloonGroup::HV_EventHUD);
}

void CharAniController::Think(const std::string& emoticon, float scale, e_FieldBalloonGroup group)
{
    if (IsFriendTown())
        return;
    if (!emoticonPrefab)
    {
        emoticonPrefab = AddFieldHud(group, ResourcePaths::uiPrefabUrl + "EmoticonPrefab");
        if (emoticonPrefab)
            emoticonPrefab->setScale(vec3(scale));
    }
    if (emoticonPrefab)
        emoticonPrefab->get<HVEmoticon>()->StartHVEmoticon(object(), emoticon);
}

void CharAniController::DeleteEmoticon()
{
    if (emoticonPrefab)
        emoticonPrefab->destroy();
}

void CharAniController::MakeEffect(const std::string& effect)
{
    DeleteEffect();
    effectPrefab =
        instantiate(GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EFFECT, effect), object());
}

void CharAniController::DeleteEffect()
{
    if (effectPrefab)
        effectPrefab->destroy();
}

} // namespace quillhaven
