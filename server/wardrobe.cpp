#include "server/wardrobe.h"

#include <algorithm>

#include "engine/time_values.h"
#include "server/game_tables.h"

namespace quillhaven
{

const Json& costumeRow(const Folder& tables, int kind)
{
    return tableRow(tableRows(tables, "CharCustomData.json"), "customIndex", kind);
}

// All skins are theirs, and what makes them a man or a woman.
void Wardrobe::begin(int newSex, const std::vector<int>& costumes, const Folder& tables)
{
    sex = newSex;
    add(CostumeOfSex(sex), true);
    for (const int kind : costumes)
        add(kind, true);
    for (const Json& row : tableRows(tables, "CharCustomData.json"))
        if (row["customType"] == int(SkinCostume) && std::ranges::count(costumes, row["customIndex"].get<int>()) == 0)
            add(row["customIndex"]);
}

int64_t Wardrobe::add(int kind, bool isWorn)
{
    const int64_t key = nextKey++;
    items[key] = {.kind = kind};
    if (isWorn)
        wear(key);
    return key;
}

void Wardrobe::wear(int64_t key)
{
    Costume& costume = items.at(key);
    if (!std::exchange(costume.isWorn, true))
        costume.earnsSince = toText(utcNow());
}

Json Wardrobe::list(bool onlyWorn) const
{
    Json costumes = Json::array();
    for (const auto& [key, costume] : items)
        if (costume.isWorn || !onlyWorn)
            costumes.push_back(
                {costume.kind, costume.isWorn ? 1 : 0, key, costume.earnsSince.empty() ? "0" : costume.earnsSince});
    return costumes;
}

} // namespace quillhaven
