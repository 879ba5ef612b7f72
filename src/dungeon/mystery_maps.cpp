#include "dungeon/mystery_maps.h"

#include <algorithm>

namespace quillhaven
{

namespace
{

s_MysteryMapData FindMap(int s_MysteryMapData::*key, int value)
{
    const auto map = std::ranges::find(mysteryMapAllDataList, value, key);
    return map == mysteryMapAllDataList.end() ? s_MysteryMapData() : *map;
}

} // namespace

s_MysteryMapData MysteryMapDataByItemIndex(int index)
{
    return FindMap(&s_MysteryMapData::mysteryIndex, index);
}

s_MysteryMapData MysteryMapDataByBoadIdex(int index)
{
    return FindMap(&s_MysteryMapData::boardIndex, index);
}

} // namespace quillhaven
