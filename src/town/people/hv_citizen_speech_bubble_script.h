// What somebody in the town says, in a bubble over them.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class HVCitizenSpeechBubbleScript : public Touchable
{
public:
    // For so many seconds; 0: again and again, until it is touched.
    void SpeechBubbleSetting(const Ref<Object>& speaker, const std::string& text, double endTime);
    void SpeechBubbleUpdate(const std::string& text, double endTime);
    void SpeechBubbleDelete() { object().destroy(); }

    void OnTouchClick();
    void on_click() override { OnTouchClick(); }
    void on_late_update() override;

    static void describe(Class<HVCitizenSpeechBubbleScript>);

private:
    Sequence Speak(double endTime);

    Ref<Object> speech;
    Ref<Sprite> back;
    Ref<Label> label;
    Running speaking;
};

void FloatOverHead(Object& bubble, const Ref<Object>& somebody);
bool MayTouchPeople(); // or what floats over them: not while the player is busy, or in a friend's town

// In a new bubble; none without a HUD.
Ref<HVCitizenSpeechBubbleScript> Say(const Ref<Object>& speaker, const std::string& text, double endTime);

} // namespace quillhaven
