// Videos for a reward. Each is over at once, or when the test says so.
#pragma once

#include "engine/services.h"
#include "tests/play/player.h"

struct TestVideos : engine::RewardedVideos
{
    explicit TestVideos(const engine::RewardedVideos& former) : RewardedVideos(former) {}

    bool atOnce = true, broken = false;
    int shown = 0;

    bool ready() const override { return true; }
    void show() override
    {
        ++shown;
        if (broken)
            onShowFailed();
        else if (atOnce)
            end(true);
    }
    void end(bool watched)
    {
        if (watched)
            onRewarded();
        onClosed();
    }
};

inline TestVideos& bringVideos(Player& player) // which has none
{
    auto& place = player.game.services.rewardedVideos;
    auto videos = std::make_unique<TestVideos>(*place);
    TestVideos& brought = *videos;
    place = std::move(videos);
    return brought;
}
