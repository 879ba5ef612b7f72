/*
 * Equips a figure: weapon models in its hands, a shadow under its feet, effects and a speech
 * bubble. Its own weapons are known only as children of the two hands, while those taken for a
 * time are also kept in changeWeapon1 and changeWeapon2. SetDefultWeapon and ChangeWeapon both go
 * through EnableWeapon, which throws away the borrowed ones. EffStart plays whatever startEff and
 * the last EffSetting have named.
 */
#include "town/people/character_script.h"

#include "core/game_res_manager.h"
#include "engine/random.h"
#include "engine/text.h"
#include "town/people/hv_citizen_speech_bubble_script.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

Ref<Object> PutInto(const Ref<Object>& hand, const std::string& weapon)
{
    if (!hand || weapon.empty() || weapon == "0")
        return {};
    const auto made = instantiate(GameResManager::Instance()->GetCharWeapon(weapon), hand);
    if (made)
        made->setLayers(hand->layer);
    return made;
}

void ShowAllIn(const Ref<Object>& hand, bool shown)
{
    if (hand)
        for (const auto& weapon : hand->children())
            weapon->setActive(shown);
}

void PlayEffectOn(const std::string& name, const Ref<Object>& where, const std::string& layer)
{
    constexpr double longest = 5;
    const auto effect =
        name.empty() ? nullptr : GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EFFECT, name);
    const auto made = instantiate(effect, where);
    if (!made)
        return;
    ChangeLayersRecursively(*made, layer);
    // Nobody keeps hold of the effect, so this is what takes it away again.
    made->destroyAfter(longest);
}

} // namespace

void CharacterScript::on_create()
{
    AddShadow();
}

void CharacterScript::AddShadow()
{
    constexpr vec3 aboveGround{0, 0.02f, 0};
    // A second call adds no second shadow, and sizes outside 1 to 3 get none; size 2 asks for
    // Hero_Shadow_002.
    if (shadow || modelSize < 1 || modelSize > 3)
        return;
    const std::string name = "Hero_Shadow_00" + toText(modelSize);
    shadow = instantiate(GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EFFECT, name), object());
    if (!shadow)
        return;
    shadow->setPosition(aboveGround);
    shadow->setLayers(object().layer);
}

void CharacterScript::EnableShadow(bool shown)
{
    if (shadow)
        shadow->setActive(shown);
}

void CharacterScript::SetShadowChar(vec3 scale)
{
    if (shadow)
        shadow->setScale(scale);
}

void CharacterScript::SetDefultWeapon(const std::string& left, const std::string& right)
{
    // weapon1 is the right hand, although the left one comes first in the arguments. A missing
    // hand is passed over and the other still gets its weapon.
    for (const auto& [hand, weapon] : {std::pair(weapon1, right), {weapon2, left}})
    {
        if (!hand)
            continue;
        hand->destroyChildren();
        PutInto(hand, weapon);
    }
    EnableWeapon(false);
}

void CharacterScript::ChangeWeapon(const std::string& left, const std::string& right)
{
    // Has to come first: it destroys what was borrowed before. Called after the new weapons are in
    // place, it would destroy them as well.
    EnableWeapon(false);
    changeWeapon1 = PutInto(weapon1, right);
    changeWeapon2 = PutInto(weapon2, left);
}

void CharacterScript::EnableWeapon(bool shown)
{
    for (const auto& borrowed : {changeWeapon1, changeWeapon2})
        if (borrowed)
            borrowed->destroy();
    ShowAllIn(weapon1, shown);
    ShowAllIn(weapon2, shown);
}

void CharacterScript::EffSetting(const std::string& start, const std::string& end, const Ref<Object>& targets,
                                 const std::string& layer)
{
    startEff = start;
    endEff = end;
    targetGroup = targets;
    effLayer = layer;
}

void CharacterScript::EffStart()
{
    PlayEffectOn(startEff, object(), effLayer);
    // With 3 targets the index is 0, 1 or 2. Without a group, or with an empty one, only the first
    // effect plays.
    if (const int targets = targetGroup ? int(targetGroup->childCount()) : 0; targets > 0)
        PlayEffectOn(endEff, targetGroup->child(size_t(randomInt(0, targets))), effLayer);
}

void CharacterScript::MakeBubble(const std::string& text, double time)
{
    // A bubble already there gets the new text, so that two never overlap.
    if (speechBubble)
        speechBubble->SpeechBubbleUpdate(text, time);
    else
        speechBubble = Say(object(), text, time);
}

const LayoutClasses characterClass{classOf<CharacterScript>};

void CharacterScript::describe(Class<CharacterScript> c)
{
    using T = CharacterScript;
    c.fields<&T::weapon1, &T::weapon2, &T::modelSize, &T::startEff>();
    c.method<&T::EffStart>();
}

} // namespace quillhaven
