// How the town feels in each season and while an event is on: the colour of its light, its music, and what falls from
// the sky. Each mood is a layout, FieldObject/Effect/Mood_….json, which also says what the land wears, see
// town_dress.h.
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

enum class Occasion
{
    None,
    Festival, // the season's own
    Fair      // brings its music and confetti to any season
};

void ShowSeasonMood(const std::string& season, Occasion);

// On the way to the town: as the player saw it last, until its own comes, or what this hangs on has gone.
void ShowLastSeason(Object&);

} // namespace quillhaven
