#include "town/people/char_ani_controller.h"

#include <cmath>

#include "core/game_res_manager.h"
#include "core/state_manager.h"
#include "data/resource_paths.h"
#include "engine/animation/animator.h"
#include "engine/layers.h"
#include "engine/ui/panel.h"
#include "heroes/user_heroes.h"
#include "town/people/character_script.h"
#include "town/people/emoticon_prefab_script.h"
#include "ui/field_hud.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

// Signs of buildings cover what floats there, and take the touch.
Ref<Object> PlaceBelowSigns()
{
    constexpr const char* name = "BelowSigns";
    const auto group = GetFieldHudGroup(e_FieldBalloonGroup::HV_EventHUD);
    if (const auto made = group->child(name))
        return made;
    Object& place = world().create(name, group);
    place.add<Panel>().depth = -100;
    return &place;
}

} // namespace

const LayoutClasses charAniControllerClass{classOf<CharAniController>};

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

CharAniController& ControllerOf(Object& character)
{
    const auto controller = character.get<CharAniController>();
    return controller ? *controller : character.add<CharAniController>();
}

void CharAniController::CharAniStartByModelType(const std::string& aniType, const std::string& aniName, bool loop)
{
    CharConvAniStart(CharIndex, aniType, aniName, loop);
}

void CharAniController::CharConvAniStart(int charIndex, const std::string& aniType, const std::string& aniName,
                                         bool loop)
{
    TakeWeapon(aniType);
    CharAniStartByCharIndex(charIndex, aniType, aniName, loop, 1);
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
    const double length = Play(aniType, aniName, aniSpeed);
    HearSteps(aniName == "Walk");
    if (length > 0 && (!loop || aniType == "Ready"))
        later(length, [this] { Rest(); });
}

void CharAniController::CharAniStartByUserCharIndex(int userCharIndex, const std::string& aniType,
                                                    const std::string& aniName, bool loop, float aniSpeed)
{
    CharAniStartByCharIndex(GetUserHeroDataByUserIndex(userCharIndex).heroIndex, aniType, aniName, loop, aniSpeed);
}

double CharAniController::CitizenFieldAniStart(const std::string& aniType, const std::string& aniName, float aniSpeed)
{
    TakeWeapon(aniType);
    return Play(aniType, aniName, aniSpeed);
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
    Play(aniType, aniName, moveSpeed / stepSpeed);
    HearSteps(aniName == "Walk");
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

double CharAniController::Play(const std::string& aniType, const std::string& aniName, float speed)
{
    const double armed = aniType == "None" ? 0 : PlayClip(object(), aniType + "_" + aniName, speed);
    return armed > 0 ? armed : PlayClip(object(), aniName, speed);
}

void CharAniController::Rest()
{
    PlayClip(object(), "Idle01");
    HearSteps(false);
}

void CharAniController::HearSteps(bool heard)
{
    constexpr int steps = 106;
    constexpr float fully = 149, atAll = 150; // cells away
    if (heard && object().layer != uiLayer)
        HVSoundManager::Instance()->StartObjSound(object(), steps, fully, atAll);
    else
        HVSoundManager::Instance()->StopObjSound(object());
}

void CharAniController::TakeWeapon(const std::string& aniType)
{
    if (const auto hands = object().get<CharacterScript>())
        hands->EnableWeapon(aniType != "None");
}

void CharAniController::MakeEmoticon(const std::string& emoNum, const std::string& balloonNum, int emoAni)
{
    constexpr float small = 0.8f;
    if (const auto bubble = Bubble(e_FieldBalloonGroup::EmotionHUD, small))
        bubble->StartEmoticonPrefab(object(), emoNum, balloonNum, emoAni);
}

void CharAniController::MakeLabEmoticon(const std::string& emoNum, int emoAni, int bgNum)
{
    const auto bubble = Bubble(e_FieldBalloonGroup::HV_EventHUD);
    if (!bubble)
        return;
    if (emoNum == "41") // they would like to talk
        bubble->object().setParent(PlaceBelowSigns(), false);
    bubble->StartLabEmoticonPrefab(object(), emoNum, emoAni, bgNum);
}

void CharAniController::MakeFieldCharTaskIcon(const std::string& itemIcon, float iconScale,
                                              const std::string& eventBubble)
{
    if (const auto bubble = Bubble(e_FieldBalloonGroup::HV_EventHUD))
        bubble->StartSeasonEmoticonPrefab(object(), itemIcon, iconScale, eventBubble);
}

// The one that they have keeps its group and size.
Ref<EmoticonPrefabScript> CharAniController::Bubble(e_FieldBalloonGroup group, float scale)
{
    if (IsFriendTown())
        return {};
    if (emoticonPrefab)
        return emoticonPrefab;
    if (const auto made = AddFieldHud(group, ResourcePaths::uiPrefabUrl + "EmoticonPrefab"))
    {
        made->setScale(vec3(scale));
        emoticonPrefab = made->get<EmoticonPrefabScript>();
    }
    return emoticonPrefab;
}

void CharAniController::SetTouchCallBack(std::function<void()> call)
{
    if (emoticonPrefab)
        emoticonPrefab->SetClickCallBack(std::move(call));
}

bool CharAniController::IsEmoticon() const
{
    return bool(emoticonPrefab);
}

void CharAniController::SetVisibleEmoticon(bool shown)
{
    if (emoticonPrefab)
        emoticonPrefab->object().setActive(shown);
}

void CharAniController::DeleteEmoticon()
{
    if (emoticonPrefab)
        emoticonPrefab->EmoticonBubbleDelete();
}

void CharAniController::MakeEffect(const std::string& effect, vec3 place, float yaw)
{
    DeleteEffect();
    effectPrefab =
        instantiate(GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EFFECT, effect), object());
    if (!effectPrefab)
        return;
    effectPrefab->setPosition(place);
    effectPrefab->setAngles({0, yaw, 0});
}

void CharAniController::DeleteEffect()
{
    if (effectPrefab)
        effectPrefab->destroy();
}

} // namespace quillhaven
