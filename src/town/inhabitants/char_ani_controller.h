// How somebody in the town moves and feels. Of the feature itself there are the emoticons and the bubbles so far.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class HVCitizenSpeechBubbleScript;

// On every character.
class CharAniController : public Component
{
public:
    void MakeLabEmoticon(const std::string& emoticon); // a picture of the atlas "Emoticons"
    void DeleteEmoticon();
    void MakeBubble(const std::string& text, double time);

    void on_destroy() override { DeleteEmoticon(); }

private:
    Ref<Object> emoticonPrefab;
    Ref<HVCitizenSpeechBubbleScript> speechBubble;
};

} // namespace quillhaven
