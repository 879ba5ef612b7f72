// A device that notes what it would call the player for.
#pragma once

#include <map>

#include "engine/services.h"

struct NotedCalls : engine::Notifications
{
    std::map<int, engine::Notification>& noted; // by id

    explicit NotedCalls(std::map<int, engine::Notification>& noted) : noted(noted) {}
    void schedule(const engine::Notification& call) override { noted[call.id] = call; }
    void cancelAll() override { noted.clear(); }
};
