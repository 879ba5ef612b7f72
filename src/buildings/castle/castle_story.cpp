/*
 * Reads the castle's story pages from their table and finds the page for a castle level.
 */
#include "buildings/castle/castle_story.h"
#include "data/table_reading.h"

#include "ui/sound_manager.h"

namespace quillhaven
{

void s_CastleStoryData::columns(Columns<s_CastleStoryData>& c)
{
    using R = s_CastleStoryData;
    c.fields<&R::index, &R::title, &R::content, &R::img, &R::castle_level, &R::conv_index>();
    c.keys<&R::title_sound, &R::bgm>(HVSoundManager::soundAllDataDic);
    c.pictures<&R::img>();
}
Table<s_CastleStoryData> CastleStoryDataList({"castle_story", &s_CastleStoryData::index});

// The first row with that level wins. The pointer leads into the table, so the caller must not
// delete it.
const s_CastleStoryData* CastleStoryOf(int castleLevel)
{
    for (const s_CastleStoryData& story : CastleStoryDataList)
        if (story.castle_level == castleLevel)
            return &story;
    return nullptr;
}

} // namespace quillhaven
