#include "buildings/castle/castle_story.h"
#include "data/table_reading.h"

#include "ui/sound_manager.h"

namespace quillhaven
{

void s_CastleStoryData::columns(Columns<s_CastleStoryData>& c)
{
    using R = s_CastleStoryData;
    c.field("index", &R::index);
    c.field("title", &R::title);
    c.field("content", &R::content);
    c.field("img", &R::img);
    c.field("castle_level", &R::castle_level);
    c.field("conv_index", &R::conv_index);
    c.field("title_sound", &R::title_sound).leadsTo(HVSoundManager::soundAllDataDic, &R::title_sound);
    c.field("bgm", &R::bgm).leadsTo(HVSoundManager::soundAllDataDic, &R::bgm);
}
Table<s_CastleStoryData> CastleStoryDataList({"castle_story", &s_CastleStoryData::index});

const s_CastleStoryData* CastleStoryOf(int castleLevel)
{
    for (const s_CastleStoryData& story : CastleStoryDataList)
        if (story.castle_level == castleLevel)
            return &story;
    return nullptr;
}

} // namespace quillhaven
