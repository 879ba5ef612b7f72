// Lets the game run with the server's clock going along.
#pragma once

#include <gtest/gtest.h>

#include "core/game_time_manager.h"
#include "engine/runtime.h"
#include "user/user_data_manager.h"

class PassingTime : public testing::Test
{
protected:
    void pass(double seconds)
    {
        using namespace quillhaven;
        const auto clock = GameTimeManager::Instance();
        const Instant start = clock->g_ServerTime;
        for (double passed = 0.25; passed <= seconds; passed += 0.25)
        {
            clock->g_ServerTime = start + Duration::ofSeconds(passed);
            game.frame(0.25);
        }
        clock->g_ServerTime = start + Duration::ofSeconds(seconds);
    }

    quillhaven::Instant in(double seconds) const
    {
        return quillhaven::GameTimeManager::Instance()->g_ServerTime + quillhaven::Duration::ofSeconds(seconds);
    }

    quillhaven::Runtime game{{}};
    quillhaven::Ref<quillhaven::UserDataManager> user = quillhaven::UserDataManager::Instance();
};
