// A page of the town's story for each level of the castle.
#pragma once

#include "data/table.h"

namespace quillhaven
{

struct s_CastleStoryData
{
    int index = 0;
    std::string title, content, img;
    int castle_level = 0;
    int conv_index = 0;
    int title_sound = 0, bgm = 0;

    static void columns(Columns<s_CastleStoryData>&);
};
extern Table<s_CastleStoryData> CastleStoryDataList;

const s_CastleStoryData* CastleStoryOf(int castleLevel); // null when that level tells nothing

} // namespace quillhaven
