// What a building shows while it changes behind its curtain.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class upgrade_ani : public Component // sets the animator's flag "Run"
{
public:
    double upgrade_start_time = 0;

    void on_shown() override;

    static void describe(Class<upgrade_ani>);
};

class upgrade_dust : public Component
{
public:
    double upgrade_start_time = 0;
    int upgrade_size = 1; // in cells; from 4 on the largest

    void on_shown() override;

    static void describe(Class<upgrade_dust>);
};

} // namespace quillhaven
