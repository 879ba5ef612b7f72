#include "engine/input.h"

#include <cstring>

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/runtime.h"

namespace
{

using namespace engine;

// The touches of a frame as text: "began 10 20, ended 5 5 by 1 0".
std::string frame(Input& input)
{
    input.beginFrame();
    std::string text;
    for (const Touch& touch : input.touches())
    {
        const char* const phases[] = {"began", "moved", "stationary", "ended"};
        text += (text.empty() ? "" : ", ") + std::string(phases[int(touch.phase)]) + " " +
                std::to_string(int(touch.at.x)) + " " + std::to_string(int(touch.at.y));
        if (touch.moved != vec2(0))
            text += " by " + std::to_string(int(touch.moved.x)) + " " + std::to_string(int(touch.moved.y));
    }
    return text;
}

TEST(InputTest, AnEndedTouchIsListedInItsFrame)
{
    Input input;
    input.press(0, {10, 20});
    EXPECT_EQ(frame(input), "began 10 20");
    EXPECT_EQ(frame(input), "stationary 10 20");
    input.move(0, {11, 20});
    input.move(0, {13, 25});
    EXPECT_EQ(frame(input), "moved 13 25 by 3 5");
    input.move(0, {14, 25});
    input.release(0, {14, 26});
    EXPECT_EQ(frame(input), "ended 14 26 by 1 1");
    EXPECT_EQ(frame(input), "");
}

TEST(InputTest, EveryClickHasAFrameForItsBeginningAndOneForItsEnd)
{
    Input input;
    for (int click = 0; click < 2; ++click)
    {
        input.press(0, {1, 1});
        input.release(0, {2, 1});
    }
    input.press(7, {5, 5}); // another finger waits for nobody
    EXPECT_EQ(frame(input), "began 1 1, began 5 5");
    EXPECT_EQ(frame(input), "ended 2 1 by 1 0, stationary 5 5");
    EXPECT_EQ(frame(input), "stationary 5 5, began 1 1");
    EXPECT_EQ(frame(input), "stationary 5 5, ended 2 1 by 1 0");
}

TEST(InputTest, TakesWhatTheDeviceTells)
{
    Runtime game{{.width = 200, .height = 100}};
    Input& input = game.input;
    const auto button = [&](Uint32 type, Uint8 which, Uint32 mouse = 0) {
        SDL_Event event{};
        event.button = {.type = type, .which = mouse, .button = which, .x = 3, .y = 4};
        input.take(event);
    };
    const auto key = [&](SDL_Keycode code) {
        SDL_Event event{};
        event.key = {.type = SDL_KEYDOWN, .keysym = {.sym = code}};
        input.take(event);
    };

    button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT);
    button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_RIGHT);
    button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, SDL_TOUCH_MOUSEID); // made from a finger that tells of itself
    SDL_Event finger{};
    finger.tfinger = {.type = SDL_FINGERDOWN, .fingerId = 1ll << 40, .x = 0.5f, .y = 0.5f};
    input.take(finger);
    SDL_Event text{};
    text.text = {.type = SDL_TEXTINPUT, .text = "밀"};
    input.take(text);
    key(SDLK_BACKSPACE);
    key(SDLK_RETURN);
    key(SDLK_ESCAPE);

    EXPECT_EQ(frame(input), "began 3 4, began 100 50");
    ASSERT_EQ(input.otherButtons().size(), 1u); // of no concern to the town
    EXPECT_EQ(input.otherButtons()[0].id, rightButton);
    EXPECT_EQ(input.typed(), "밀\b\n");
    EXPECT_TRUE(input.backPressed());
    frame(input);
    EXPECT_FALSE(input.backPressed() || !input.typed().empty());
}

TEST(InputTest, WhatIsHeldIsLetGoWhenTheWindowGoesAway)
{
    for (const Uint8 away : {SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_MINIMIZED})
    {
        Input input;
        input.press(leftButton, {1, 1});
        input.press(rightButton, {1, 1});
        input.beginFrame();
        input.press(7, {5, 5}); // not taken yet
        SDL_Event event{};
        event.window = {.type = SDL_WINDOWEVENT, .event = away};
        input.take(event);
        input.move(leftButton, {50, 1});
        EXPECT_EQ(frame(input), "");
        EXPECT_TRUE(input.otherButtons().empty());
        input.release(leftButton, {60, 1}); // told after all
        input.press(leftButton, {70, 1});
        EXPECT_EQ(frame(input), "began 70 1");
    }
}

TEST(InputTest, ASyllableIsComposedThenTypedOnce)
{
    Input input;
    const auto compose = [&](const char* text) {
        SDL_Event event{.type = SDL_TEXTEDITING};
        std::strcpy(event.edit.text, text);
        input.take(event);
    };
    const auto type = [&](const char* text) {
        SDL_Event event{.type = SDL_TEXTINPUT};
        std::strcpy(event.text.text, text);
        input.take(event);
    };
    const auto expect = [&](const char* typed, std::optional<std::string> composing) {
        input.beginFrame();
        EXPECT_EQ(input.typed(), typed);
        EXPECT_EQ(input.composing(), composing);
    };
    compose("하");
    expect("", "하");
    expect("", std::nullopt);
    compose("");
    type("하");
    compose("ㄱ");
    expect("하", "ㄱ");

    SDL_Event enter{};
    enter.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_RETURN}};
    input.take(enter); // told before the syllable that it ends
    compose("");
    type("ㄱ");
    type("ㄱ");
    expect("ㄱ\nㄱ", "");

    compose("ㄴ");
    input.endComposing();
    type("ㄴ");
    expect("", "");
}

} // namespace
