// Whether this device can do what the game asks of it. Each tries it once and tells of it on the screen.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

struct ItemData
{
    std::string name, url;
    int price = 0;

    std::string Text() const;
};

class JsonTest : public Component // loads a list of items
{
public:
    std::string url; // nothing to load without one

    void on_start() override;
    void on_destroy() override;

    static void describe(Class<JsonTest>);
};

class FileTest : public Component
{
public:
    void on_start() override;
};

class SocialTest : public Component // signs in, and wins an achievement
{
public:
    void on_start() override;
};

class TestPlayAni : public Component // the key D plays the object's "unit_down"
{
public:
    void on_update() override;
};

} // namespace quillhaven
