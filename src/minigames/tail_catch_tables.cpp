#include "minigames/tail_catch_tables.h"
#include "data/table_reading.h"

#include "heroes/hero_tables.h"

namespace quillhaven
{

void s_TailCatchRankData::columns(Columns<s_TailCatchRankData>& c)
{
    using R = s_TailCatchRankData;
    c.fields<&R::minRank, &R::maxRank, &R::rankValueNum>();
    c.mayEnd().field<&R::rankValueMaxNum>();
}

namespace
{

struct SpeedOfRank : s_TailCatchRankData
{
    static void columns(Columns<SpeedOfRank>& c)
    {
        c.fields<&SpeedOfRank::minRank, &SpeedOfRank::maxRank, &SpeedOfRank::rankSeed>();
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
    c.fields<&R::gameTime, &R::xGridCount, &R::yGridCount>();
    c.at(4).field<&R::cloverRankPercentage>();
    c.at(6).fields<&R::npcCrtRank_Amount, &R::objCrtRank_Amount>();
    c.field<&R::Rank_ChtMoveSpd>(readSpeeds);
    c.fields<&R::pointIcon, &R::GetPoint>();
}
Table<s_TailCatchData> tailCatchDataList({"tail_catch"});

void s_TailCatchObjData::columns(Columns<s_TailCatchObjData>& c)
{
    using R = s_TailCatchObjData;
    c.fields<&R::objIndex, &R::objUrl, &R::objPrf, &R::objAngle>();
    c.field<&R::objStep>(readRanks);
}
Table<s_TailCatchObjData> tailCatchObjDataList({"tail_catch_Obj", &s_TailCatchObjData::objIndex});

void s_TailCatchCrtData::columns(Columns<s_TailCatchCrtData>& c)
{
    using R = s_TailCatchCrtData;
    c.keys<&R::charIndex>(charAllDataTable);
    c.field<&R::charStep>(readRanks);
}
Table<s_TailCatchCrtData> tailCatchCharDataList({"tail_catch_Crt", &s_TailCatchCrtData::charIndex});

} // namespace quillhaven
