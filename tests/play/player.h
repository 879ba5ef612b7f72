// Plays the game as a player would, without a window and on a clock that runs as fast as the machine: touches what
// stands on the screen, types, waits and reads. What can't be done throws an error that tells what stood there instead.
//
//     Player player({.scenes = {"introScene", "StartScene"}});
//     player.waitToSee("Start");
//     player.tap("Start");
//
// TAP_AGAIN_AFTER=0.1 ./test Market taps everything twice, 0.1 seconds apart, as hasty fingers do.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/runtime.h"

engine::vec2 pixelOf(const engine::Object&); // the middle of what can be touched or seen of it

class Player
{
public:
    explicit Player(const engine::RuntimeSettings& settings) : game(settings) { game.device.language = "en"; }

    void wait(double seconds);
    void waitUntil(const std::function<bool()>& condition, double most = 10,
                   const std::string& awaited = "what should come");
    void waitToSee(const std::string& text, double most = 10);

    // A target is a text on the screen or an object's path, which may start at any object: "OK", "Shop/Close".
    void tap(const std::string& target) { hold(target, 0); }
    void tap(const engine::Object&); // one of several of its name
    void hold(const std::string& target, double seconds);
    void drag(const std::string& from, const std::string& to);
    void drag(const std::string& from, engine::vec2 way); // in pixels, y down
    void type(const std::string& text);
    void pressBack();
    void resize(int width, int height); // pulls at the window's corner

    std::vector<std::string> texts() const;   // all that can be read, without the marks for colours
    bool sees(const std::string& text) const; // also as a part of a longer one

    engine::Runtime game;

private:
    void frame();
    void hold(const std::function<engine::vec2()>& place, double seconds);
    void press(engine::vec2 at, double seconds);
    void drag(engine::vec2 from, engine::vec2 to);
    engine::vec2 placeOf(const std::string& target) const;
    [[noreturn]] void fail(const std::string& what) const;

    bool isServerSilent();

    int givenUp = 0; // answers that the server keeps back, but nobody awaits any more
    int lastAsked = 0, patience = 0;
};
