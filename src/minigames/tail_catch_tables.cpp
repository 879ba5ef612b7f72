#include "minigames/tail_catch_tables.h"
#include "data/table_reading.h"

#include "heroes/hero_tables.h"

namespace quillhaven
{

void s_TailCatchRankData::columns(Columns<s_TailCatchRankData>& c)
{
    using R = s_TailCatchRankData;
    c.field("minRank", &R::minRank);
    c.field("maxRank", &R::maxRank);
    c.field("rankValueNum", &R::rankValueNum);
    c.mayEnd().field("rankValueMaxNum", &R::rankValueMaxNum);
}

namespace
{

struct SpeedOfRank : s_TailCatchRankData
{
    static void columns(Columns<SpeedOfRank>& c)
    {
        c.field("minRank", &SpeedOfRank::minRank);
        c.field("maxRank", &SpeedOfRank::maxRank);
        c.field("rankSeed", &SpeedOfRank::rankSeed);
    }
};

void readSpeeds(const Json& cell, std::vector<s_TailCatchRankData>& ranks)
{
    std::vector<SpeedOfRank> speeds;
    readCell(cell, speeds);
    ranks.assign(speeds.begin(), speeds.end());
}

void readRanks(const Json& cell, std::array<int, 2>& ranks)
{
    for (size_t i = 0; int& rank : ranks)
        ListItem{i++}(cell, rank);
}

} // namespace

void s_TailCatchData::columns(Columns<s_TailCatchData>& c)
{
    using R = s_TailCatchData;
    c.field("gameTime", &R::gameTime);
    c.field("xGridCount", &R::xGridCount);
    c.field("yGridCount", &R::yGridCount);
    c.at(4).field("cloverRankPercentage", &R::cloverRankPercentage);
    c.at(6).field("npcCrtRank_Amount", &R::npcCrtRank_Amount);
    c.field("objCrtRank_Amount", &R::objCrtRank_Amount);
    c.field("Rank_ChtMoveSpd", &R::Rank_ChtMoveSpd, readSpeeds);
    c.field("pointIcon", &R::pointIcon);
    c.field("GetPoint", &R::GetPoint);
}
Table<s_TailCatchData> tailCatchDataList({"tail_catch"});

void s_TailCatchObjData::columns(Columns<s_TailCatchObjData>& c)
{
    using R = s_TailCatchObjData;
    c.field("objIndex", &R::objIndex);
    c.field("objUrl", &R::objUrl);
    c.field("objPrf", &R::objPrf);
    c.field("objAngle", &R::objAngle);
    c.field("objStep", &R::objStep, readRanks);
}
Table<s_TailCatchObjData> tailCatchObjDataList({"tail_catch_Obj", &s_TailCatchObjData::objIndex});

void s_TailCatchCrtData::columns(Columns<s_TailCatchCrtData>& c)
{
    using R = s_TailCatchCrtData;
    c.field("charIndex", &R::charIndex).leadsTo(charAllDataTable, &R::charIndex);
    c.field("charStep", &R::charStep, readRanks);
}
Table<s_TailCatchCrtData> tailCatchCharDataList({"tail_catch_Crt", &s_TailCatchCrtData::charIndex});

} // namespace quillhaven
