// What a character carries and casts: weapons, a shadow, and what flashes up where it acts.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class HVCitizenSpeechBubbleScript;

class CharacterScript : public Component
{
public:
    Ref<Object> weapon1, weapon2; // the right hand and the left one
    int modelSize = 0;            // 1 to 3 cast a shadow
    std::string startEff;         // see EffSetting

    void EnableShadow(bool shown);
    void SetShadowChar(vec3 scale);

    // Weapons go by the names of their templates; "" or "0" leaves the hand empty.
    void SetDefultWeapon(const std::string& left, const std::string& right); // its own; it puts them away at first
    void ChangeWeapon(const std::string& left, const std::string& right);    // takes these instead, until the next call
    void EnableWeapon(bool shown);                                           // its own

    // What flashes up as often as it acts: the first effect on the character, the other one on one of the targets.
    void EffSetting(const std::string& startEff, const std::string& endEff, const Ref<Object>& targetGroup,
                    const std::string& effLayer);
    void EffStart();

    void MakeBubble(const std::string& text, double time);

    void on_create() override;

    static void describe(Class<CharacterScript>);

private:
    void AddShadow();

    std::string endEff, effLayer = "Default";
    Ref<Object> targetGroup; // has one child for each target
    Ref<Object> shadow, changeWeapon1, changeWeapon2;
    Ref<HVCitizenSpeechBubbleScript> speechBubble;
};

} // namespace quillhaven
