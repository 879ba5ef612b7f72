// How somebody in the town moves and feels. On every character.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

enum class e_FieldBalloonGroup;

// How long it takes the model; 0 when it doesn't know how.
double PlayClip(const Object& model, const std::string& clip, float speed = 1);

class CharAniController : public Component
{
public:
    int CharIndex = -1; // in the table of characters, once somebody has addressed it by that

    // Once or again and again, and then it is idle. For the type "None" it puts its weapon away.
    void CharFieldAniStart(int charIndex, const std::string& aniType, const std::string& aniName, int startRotation,
                           bool loop, bool weaponCheck);
    void CharAniStartByCharIndex(int charIndex, const std::string& aniType, const std::string& aniName, bool loop,
                                 float aniSpeed);

    // Straight there, so many cells a second.
    void CharMoveStartByCharIndex(int charIndex, vec3 goal, const std::string& aniType, const std::string& aniName,
                                  int endRotation, float moveSpeed, bool weaponCheck);

    // In a cloud over their head; a picture of the atlas "Emoticons". Nobody thinks in a friend's town.
    void MakeEmoticon(const std::string& emoNum, float emoScale);
    void MakeLabEmoticon(const std::string& emoticon);
    void DeleteEmoticon();

    void MakeEffect(const std::string& effect); // one at a time
    void DeleteEffect();

    void on_destroy() override { DeleteEmoticon(); }

private:
    void Begin(int charIndex);
    void Rest();
    void TakeWeapon(const std::string& aniType);
    void Think(const std::string& emoticon, float scale, e_FieldBalloonGroup);
    Sequence Move(vec3 goal, int endRotation, float speed);

    Ref<Object> emoticonPrefab, effectPrefab;
};

} // namespace quillhaven
