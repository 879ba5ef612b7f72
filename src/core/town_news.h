// What the game asks its server when a town loads, the player's or a friend's. Each question stands beside its request:
//
//     const TownNews animalNews{{.mode = "animaldungeon", .ask = AskForAnimalBoard}};
//
// All are asked at once, and the town waits for the answers. Whoever needs to know something else first names its mode:
//
//     const TownNews peopleNews{{.mode = "mypeople", .ask = AskForPeople, .after = {"eventinfo"}}};
//
// What nobody needs before the town is open lists how it is asked for then:
//
//     const TownOpenings rouletteOpens{{DBSend_RouletteInfo}};
#pragma once

#include <string_view>
#include <vector>

#include "engine/listed.h"
#include "net/pending_answer.h"

namespace quillhaven
{

enum class TownOf
{
    Anybody,
    Player,
    Friend,
};

struct TownQuestion
{
    std::string_view mode;
    PendingAnswer (*ask)();
    std::vector<std::string_view> after = {};
    TownOf of = TownOf::Anybody;
    bool onceBuilt = false; // its answer needs the buildings and people, who are there by then
};
using TownNews = Listed<TownQuestion>;

struct TownOpening
{
    void (*ask)();
    TownOf of = TownOf::Anybody;
};
using TownOpenings = Listed<TownOpening>;

// As the loading goes on:
void AskForTown();      // and forgets what a broken-off loading has asked
void AskForBuiltTown(); // the rest
bool IsTownTold();      // all that was asked for; asks what has waited for another answer, too
void AskForOpenTown();

} // namespace quillhaven
