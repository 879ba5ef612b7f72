// In place of advertisements: a few seconds in which nobody wants anything of the player. Who stays to the end gets the
// reward.
#pragma once

#include "core/game.h"
#include "engine/services.h"

namespace quillhaven
{

struct QuietVideos : RewardedVideos
{
    void start(std::function<void()> started) override { started(); }
    bool ready() const override { return true; }
    void show() override;
};

} // namespace quillhaven
