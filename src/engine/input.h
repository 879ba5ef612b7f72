// Touches, keys and typed text. The left mouse button is a touch, so that a desktop plays like a phone. Tests set the
// same state by hand.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/vectors.h"

union SDL_Event;

namespace engine
{

using TouchId = int64_t; // of a finger: the device's own
constexpr TouchId leftButton = -1, rightButton = -2, middleButton = -3;

struct Touch
{
    enum class Phase
    {
        Began,
        Moved,
        Stationary,
        Ended
    };

    TouchId id = 0;
    vec2 at{0, 0}, moved{0, 0}; // pixels, y down; `moved` since the last frame
    Phase phase = Phase::Began;
};

class Input
{
public:
    // A touch that has ended is still listed in that frame; one that is just gone was let go. A click shorter than a
    // frame is spread over two.
    const std::vector<Touch>& touches() const { return touches_; }
    const std::vector<Touch>& otherButtons() const { return otherButtons_; } // right and middle: for the UI only
    float wheel() const { return wheel_; }                                   // notches, positive away from the player
    bool backPressed() const { return back_; }                               // in this frame
    const std::string& typed() const { return typed_; } // UTF-8, with '\b' for backspace and '\n' for return
    // What the player is still putting together, as Korean syllables are, in a frame in which it changes. It stands
    // behind the typed text, in place of what it was before.
    const std::optional<std::string>& composing() const { return composing_; }
    void endComposing(); // it stays as it stands
    // Letters as keys, 'a' to 'z', in this frame. Whoever plays with them asks keyPressed() in engine/ui/keys.h.
    bool letterPressed(char letter) const { return pressedLetters_.find(letter) != std::string::npos; }
    bool letterReleased(char letter) const { return releasedLetters_.find(letter) != std::string::npos; }
    vec2 pointer() const { return pointer_; }

    // What happens on the device, or in a test, until the next frame takes it.
    void press(TouchId id, vec2 at);
    void move(TouchId id, vec2 at);
    void release(TouchId id, vec2 at);
    void turnWheel(float steps);
    void pressBack();
    void pressLetter(char letter) { comingPressed_ += letter; }
    void releaseLetter(char letter) { comingReleased_ += letter; }
    void type(const std::string& text);
    void compose(const std::string& text);
    void take(const SDL_Event&);

    void beginFrame(); // takes what has happened since the last one

    // Nothing comes of such a touch any more, neither a click nor a drop.
    void letGo(TouchId);
    void letGoOfAll();
    bool lists(TouchId) const;

private:
    struct Happening
    {
        TouchId id;
        vec2 at;
        Touch::Phase phase;
    };

    bool apply(const Happening&); // false: it has to wait for the next frame
    std::string settleComposed(); // returns it

    std::vector<Happening> coming_;
    std::vector<Touch> touches_, otherButtons_;
    float comingWheel_ = 0, wheel_ = 0;
    bool comingBack_ = false, back_ = false;
    std::string comingText_, typed_;
    std::string comingPressed_, pressedLetters_, comingReleased_, releasedLetters_;
    std::optional<std::string> comingComposing_, composing_;
    std::string composed_;
    std::string settled_; // composed text that was taken as it stood: the system still types it
    vec2 pointer_{0, 0};
};

Input& input();

} // namespace engine
