// How the town feels in each season and while an event is on: the colour of its light, its music, and what falls from
// the sky. Each mood is a layout, FieldObject/Effect/Mood_….json.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class SeasonMood : public Component
{
public:
    Color light;
    int music = 0; // in place of the town's own, while there is something to celebrate; 0: none
    bool isFestive = false;
    Ref<Object> falling;

    void on_start() override;
    void on_destroy() override;

    static void describe(Class<SeasonMood>);
};

void ShowSeasonMood(const std::string& name, bool isFestive); // empty: none

} // namespace quillhaven
