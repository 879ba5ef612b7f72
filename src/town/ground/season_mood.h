// How the town feels while an event is on: the colour of its light, its music, and what falls from the sky in place of
// snow. Each mood is a layout, FieldObject/Effect/Mood_….json.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class SeasonMood : public Component
{
public:
    Color light;
    int music = 0; // in place of the town's own; 0: none
    Ref<Object> falling;

    void on_start() override;
    void on_destroy() override;

    static void describe(Class<SeasonMood>);
};

void ShowSeasonMood(const std::string& name); // empty: none

} // namespace quillhaven
