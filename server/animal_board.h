// The board on which animals are found. There is a new one each day, with free keys for its first tiles.
#pragma once

#include "server/account.h"

namespace quillhaven
{

struct AnimalBoard
{
    static constexpr auto part = "animalBoard";
    static constexpr int freeKeys = 8;

    std::string end; // of its day, "yyyyMMddHHmmss"
    int keys = 0, opened = 0;
    std::set<int> tiles, legends; // that are open, and those of them that hid a legend
    bool isSeen = false, hasWatched = false;

    void addKeyForVideo()
    {
        ++keys;
        --opened; // the next tiles cost no more for it
        hasWatched = true;
    }

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(AnimalBoard, end, keys, opened, tiles, legends, isSeen, hasWatched)
};

} // namespace quillhaven
