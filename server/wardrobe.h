// What a player has to wear.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/game.h"
#include "custom/costumes.h"
#include "engine/files.h"
#include "engine/json.h"

namespace quillhaven
{

struct Costume
{
    int kind = 0; // in the table "CharCustomData"
    bool isWorn = false;
    std::string earnsSince; // once it has been worn
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Costume, kind, isWorn, earnsSince)
};

const Json& costumeRow(const Folder& tables, int kind);

// What men and women come in: head, body and skin.
inline const std::vector<int>& firstCostumes(int sex)
{
    static const std::vector<int> man{131, 132, 7}, woman{133, 134, 7};
    return sex == 1 ? man : woman;
}

struct Wardrobe
{
    static constexpr auto part = "wardrobe";

    int sex = 0;                      // 1 male, 2 female; 0: the player hasn't made a character yet
    std::map<int64_t, Costume> items; // by the number that tells two of a kind apart
    int64_t nextKey = 1;

    void begin(int sex, const std::vector<int>& costumes, const Folder& tables); // as a new character
    int64_t add(int kind, bool isWorn = false);
    void wear(int64_t key);         // from now on it earns
    Json list(bool onlyWorn) const; // as the game reads it
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Wardrobe, sex, items, nextKey)
};

} // namespace quillhaven
