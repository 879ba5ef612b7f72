#include "engine/input.h"

#include <algorithm>
#include <utility>

#include <SDL.h>

#include "engine/camera.h"
#include "engine/key_names.h"

namespace engine
{

namespace
{

TouchId touchOf(Uint8 mouseButton)
{
    return mouseButton == SDL_BUTTON_RIGHT ? rightButton : mouseButton == SDL_BUTTON_MIDDLE ? middleButton : leftButton;
}

// Fingers tell of themselves: the mouse events that the system makes from them are left out, and so are side buttons.
bool counts(const SDL_MouseButtonEvent& event)
{
    return event.which != SDL_TOUCH_MOUSEID && event.button <= SDL_BUTTON_RIGHT;
}

char letterOf(SDL_Keycode key) // 0: none
{
    if (('a' <= key && key <= 'z') || ('0' <= key && key <= '9'))
        return char(key);
    return key == SDLK_F1 ? f1Key : key == SDLK_LSHIFT || key == SDLK_RSHIFT ? shiftKey : '\0';
}

// Some systems measure the mouse in points, several pixels wide on a fine screen.
float pixelsPerPoint(Uint32 windowId)
{
    int points = 0;
    if (SDL_Window* window = SDL_GetWindowFromID(windowId))
        SDL_GetWindowSize(window, &points, nullptr);
    return points > 0 ? screenSize().x / float(points) : 1;
}

void beginFrameOf(std::vector<Touch>& touches)
{
    std::erase_if(touches, [](const Touch& touch) { return touch.phase == Touch::Phase::Ended; });
    for (Touch& touch : touches)
    {
        touch.phase = Touch::Phase::Stationary;
        touch.moved = {0, 0};
    }
}

} // namespace

void Input::press(TouchId id, vec2 at)
{
    coming_.push_back({id, at, Touch::Phase::Began});
}

void Input::move(TouchId id, vec2 at)
{
    coming_.push_back({id, at, Touch::Phase::Moved});
}

void Input::release(TouchId id, vec2 at)
{
    coming_.push_back({id, at, Touch::Phase::Ended});
}

void Input::turnWheel(float steps)
{
    comingWheel_ += steps;
}

void Input::pressBack()
{
    comingBack_ = true;
}

void Input::type(const std::string& text)
{
    comingText_ += text;
}

void Input::compose(const std::string& text)
{
    comingComposing_ = composed_ = text;
}

std::string Input::settleComposed()
{
    settled_ = composed_;
    compose("");
    return settled_;
}

void Input::endComposing()
{
    settleComposed();
    SDL_StopTextInput(); // or the system would go on with the same syllable
    SDL_StartTextInput();
}

void Input::take(const SDL_Event& event)
{
    const auto onMouse = [](const auto& mouse) { return vec2(mouse.x, mouse.y) * pixelsPerPoint(mouse.windowID); };
    const auto onScreen = [](const SDL_TouchFingerEvent& finger) { return vec2(finger.x, finger.y) * screenSize(); };
    switch (event.type)
    {
    case SDL_MOUSEBUTTONDOWN:
        if (counts(event.button))
            press(touchOf(event.button.button), onMouse(event.button));
        break;
    case SDL_MOUSEMOTION:
        if (event.motion.which != SDL_TOUCH_MOUSEID)
            for (const TouchId button : {middleButton, rightButton, leftButton})
                move(button, onMouse(event.motion));
        break;
    case SDL_MOUSEBUTTONUP:
        if (counts(event.button))
            release(touchOf(event.button.button), onMouse(event.button));
        break;
    case SDL_MOUSEWHEEL:
        turnWheel(event.wheel.preciseY);
        break;
    case SDL_FINGERDOWN:
        press(event.tfinger.fingerId, onScreen(event.tfinger));
        break;
    case SDL_FINGERMOTION:
        move(event.tfinger.fingerId, onScreen(event.tfinger));
        break;
    case SDL_FINGERUP:
        release(event.tfinger.fingerId, onScreen(event.tfinger));
        break;
    case SDL_TEXTEDITING:
        compose(event.edit.text);
        break;
    case SDL_TEXTINPUT:
        compose("");
        if (event.text.text != std::exchange(settled_, {}))
            type(event.text.text);
        break;
    case SDL_KEYDOWN:
        if (const SDL_Keycode key = event.key.keysym.sym; key == SDLK_BACKSPACE)
            type("\b");
        else if (key == SDLK_RETURN || key == SDLK_KP_ENTER)
            type(settleComposed() + "\n"); // the system types the syllable only after the key
        else if ((key == SDLK_ESCAPE || key == SDLK_AC_BACK) && !event.key.repeat)
            pressBack();
        else if (const char letter = letterOf(key); letter && !event.key.repeat)
            pressLetter(letter);
        break;
    case SDL_KEYUP:
        if (const char letter = letterOf(event.key.keysym.sym))
            releaseLetter(letter);
        break;
    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST || event.window.event == SDL_WINDOWEVENT_MINIMIZED)
            letGoOfAll(); // nobody may tell of the release
        break;
    }
}

bool Input::apply(const Happening& happening)
{
    auto& touches = happening.id == rightButton || happening.id == middleButton ? otherButtons_ : touches_;
    const auto isSame = [&](const Touch& touch) { return touch.id == happening.id; };
    const auto touch = std::find_if(touches.begin(), touches.end(), isSame);
    if (touch != touches.end() && (touch->phase == Touch::Phase::Began || touch->phase == Touch::Phase::Ended))
        return false; // a beginning and an end have a frame of their own

    pointer_ = happening.at;
    if (touch == touches.end())
    {
        if (happening.phase == Touch::Phase::Began) // else the mouse moves without a button
            touches.push_back({.id = happening.id, .at = happening.at});
        return true;
    }
    touch->moved += happening.at - touch->at;
    touch->at = happening.at;
    touch->phase = happening.phase == Touch::Phase::Ended ? Touch::Phase::Ended : Touch::Phase::Moved;
    return true;
}

void Input::letGo(TouchId id)
{
    for (auto* touches : {&touches_, &otherButtons_})
        std::erase_if(*touches, [id](const Touch& touch) { return touch.id == id; });
}

void Input::letGoOfAll()
{
    coming_.clear();
    touches_.clear();
    otherButtons_.clear();
}

bool Input::lists(TouchId id) const
{
    const auto isSame = [id](const Touch& touch) { return touch.id == id; };
    return std::ranges::any_of(touches_, isSame) || std::ranges::any_of(otherButtons_, isSame);
}

void Input::beginFrame()
{
    beginFrameOf(touches_);
    beginFrameOf(otherButtons_);
    std::erase_if(coming_, [this](const Happening& happening) { return apply(happening); });
    wheel_ = std::exchange(comingWheel_, 0.f);
    back_ = std::exchange(comingBack_, false);
    typed_ = std::exchange(comingText_, {});
    pressedLetters_ = std::exchange(comingPressed_, {});
    releasedLetters_ = std::exchange(comingReleased_, {});
    composing_ = std::exchange(comingComposing_, {});
}

} // namespace engine
