// Hears what the game would tell its makers.
#pragma once

#include "engine/json.h"
#include "engine/services.h"

struct ToldEvents : engine::Analytics
{
    std::vector<std::pair<std::string, engine::OrderedJson>> all;

    void send(std::string_view event, double, const engine::OrderedJson& values) override
    {
        all.emplace_back(event, values);
    }

    // Of the last event with this name; null when there was none.
    engine::OrderedJson valueOf(std::string_view event, const char* name) const
    {
        engine::OrderedJson value;
        for (const auto& [told, values] : all)
            if (told == event)
                value = values.value(name, engine::OrderedJson());
        return value;
    }
};

inline ToldEvents& hearEvents()
{
    auto events = std::make_unique<ToldEvents>();
    ToldEvents& heard = *events;
    engine::services().analytics = std::move(events);
    return heard;
}
