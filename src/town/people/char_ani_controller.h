// How somebody in the town moves and feels. On every character.
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class EmoticonPrefabScript;
enum class e_FieldBalloonGroup;

// How long it takes the model; 0 when it doesn't know how.
double PlayClip(const Object& model, const std::string& clip, float speed = 1);

class CharAniController : public Component
{
public:
    int CharIndex = -1; // in the table of characters, once somebody has addressed it by that

    // What it does, once or again and again; then it is idle. The type names the weapon that it holds, and "None" makes
    // it put that away. What it can't do with a weapon it does as without.
    void CharAniStartByModelType(const std::string& aniType, const std::string& aniName, bool loop);
    void CharConvAniStart(int charIndex, const std::string& aniType, const std::string& aniName, bool loop);
    void CharFieldAniStart(int charIndex, const std::string& aniType, const std::string& aniName, int startRotation,
                           bool loop, bool weaponCheck);

    // The same, whatever it holds. Nobody is "Ready" for ever.
    void CharAniStartByCharIndex(int charIndex, const std::string& aniType, const std::string& aniName, bool loop,
                                 float aniSpeed);
    void CharAniStartByUserCharIndex(int userCharIndex, const std::string& aniType, const std::string& aniName,
                                     bool loop, float aniSpeed); // a hero that the player has

    // Again and again, while its own sequences go on. Returns how long it takes.
    double CitizenFieldAniStart(const std::string& aniType, const std::string& aniName, float aniSpeed = 1);

    // Straight there, so many cells a second. Steps fit a speed of `stepSpeed`.
    static constexpr float stepSpeed = 0.5f;
    void CharMoveStartByCharIndex(int charIndex, vec3 goal, const std::string& aniType, const std::string& aniName,
                                  int endRotation, float moveSpeed, bool weaponCheck);

    // Over its head, one at a time; see EmoticonPrefabScript for the numbers. In a friend's town there is none.
    void MakeEmoticon(const std::string& emoNum, const std::string& balloonNum = "0", int emoAni = 1);
    void MakeLabEmoticon(const std::string& emoNum, int emoAni = 0, int bgNum = 1);
    void MakeFieldCharTaskIcon(const std::string& itemIcon, float iconScale, const std::string& eventBubble = "");
    void SetTouchCallBack(std::function<void()>);
    bool IsEmoticon() const;
    void SetVisibleEmoticon(bool);
    void DeleteEmoticon();

    void MakeEffect(const std::string& effect, vec3 place = vec3(0), float yaw = 0); // one at a time
    void DeleteEffect();

    void on_destroy() override { DeleteEmoticon(); }

private:
    void Begin(int charIndex);
    double Play(const std::string& aniType, const std::string& aniName, float speed = 1);
    void Rest();
    void HearSteps(bool);
    void TakeWeapon(const std::string& aniType);
    Ref<EmoticonPrefabScript> Bubble(e_FieldBalloonGroup, float scale = 1);
    Sequence Move(vec3 goal, int endRotation, float speed);

    Ref<EmoticonPrefabScript> emoticonPrefab;
    Ref<Object> effectPrefab;
};

// Many models have none until somebody wants them to move.
CharAniController& ControllerOf(Object& character);

} // namespace quillhaven
