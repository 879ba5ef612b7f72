#include "adventures/continent_tables.h"
#include "data/table_reading.h"

#include "engine/text.h"
#include "production/storehouse/material_tables.h"

namespace quillhaven
{

void s_worldStageData::columns(Columns<s_worldStageData>& c)
{
    using R = s_worldStageData;
    c.keys<&R::worldStageIndex>(ContStageDataDic);
    c.fields<&R::worldStageButtonImage, &R::worldStageButtonPos>();
}

void s_ContWorldData::columns(Columns<s_ContWorldData>& c)
{
    using R = s_ContWorldData;
    c.fields<&R::worldIndex, &R::worldName, &R::worldState, &R::worldImg, &R::worldStageCount,
             &R::worldStageDataList>();
    c.pictures<&R::worldImg>();
}
Table<s_ContWorldData> ContWorldDataList({"cont_world", &s_ContWorldData::worldIndex});

namespace
{

// "D_theme05" is 5, and what has no number is 0.
void readThemes(const Json& cell, std::vector<int>& themes)
{
    std::vector<std::string> names;
    readCell(cell, names);
    for (std::string& name : names)
    {
        std::erase_if(name, [](char letter) { return letter < '0' || letter > '9'; });
        themes.push_back(parseNumber<int>(name).value_or(0));
    }
}

} // namespace

void s_ContStageData::columns(Columns<s_ContStageData>& c)
{
    using R = s_ContStageData;
    c.fields<&R::stageIndex, &R::stageName, &R::stageLevel, &R::stagePlayCharIndex, &R::stageSize, &R::stageCharPos>();
    c.at(7).fields<&R::stageDesc, &R::stageBackPrefeb, &R::stageLocIndex>();
    c.keys<&R::stageRewardIndex>(ContRewardDataList);
    c.at(12).field<&R::stageTheme>(readThemes);
    c.keys<&R::stageUseItem>(materialAllData);
    c.field<&R::stageTitle>();
}
Table<s_ContStageData> ContStageDataDic({"cont_stage", &s_ContStageData::stageIndex, Repeated::Malformed});

namespace
{

void readFocus(const Json& cell, vec2& focus)
{
    if (!listOf(cell).empty())
        readCell(cell, focus);
}

void numberTiles(std::vector<s_ContLocData>& tiles)
{
    for (int index = 0; s_ContLocData & tile : tiles)
        tile.locIndex = index++;
}

} // namespace

void s_ContLocData::columns(Columns<s_ContLocData>& c)
{
    using R = s_ContLocData;
    c.fields<&R::tileLoc, &R::tileName, &R::roadState, &R::chanegeTileName>();
    c.keys<&R::objectIndex>(ContObjectDataList);
    c.keys<&R::objectReward>(ContRewardDataList);
    c.fields<&R::touchConvIndex, &R::rewardConvIndex, &R::deleteFogList, &R::relicIndex, &R::acCloud>();
    c.at(11).field("objectEff", &R::objectStartEff, ListItem{0});
    c.at(11).field("objectEff", &R::objectEndEff, ListItem{1});
    c.at(11).field("objectEff", &R::objectAfterEff, ListItem{2});
    c.fields<&R::zoomIn, &R::shake>();
    c.field<&R::focusPos>(readFocus);
}
Table<s_ContLocData> ContLocDataList({.asset = "cont_loc_1", .key = &s_ContLocData::locIndex, .refine = numberTiles});

void GetContLocData(int stageIndex)
{
    ContLocDataList.useAsset("cont_loc_" + toText(stageIndex));
}

void s_ContObjectData::columns(Columns<s_ContObjectData>& c)
{
    using R = s_ContObjectData;
    c.fields<&R::objectIndex, &R::objectName, &R::objectType>();
    c.keys<&R::objectChangeType>(ContObjectDataList);
    c.fields<&R::objectLayer, &R::objectPrefeb>();
    c.keys<&R::objectNeedMtrlIndex>(materialAllData);
    c.field<&R::objectNeedMtrlAmount>();
    c.at(9).fields<&R::objectTouchSound, &R::objectActionSound, &R::objectAfterActionSound>();
}
Table<s_ContObjectData> ContObjectDataList({"cont_object", &s_ContObjectData::objectIndex, Repeated::Malformed});

void s_ContRewardData::columns(Columns<s_ContRewardData>& c)
{
    using R = s_ContRewardData;
    c.field<&R::rewardIndex>();
    c.field(
        "reward_kind", [](auto& row) -> auto& { return row.rewardItemData.reward_kind; });
    c.field(
        "reward_value", [](auto& row) -> auto& { return row.rewardItemData.reward_value; });
    c.field(
        "reward_amount", [](auto& row) -> auto& { return row.rewardItemData.reward_amount; });
}
Table<s_ContRewardData> ContRewardDataList({"cont_reward", &s_ContRewardData::rewardIndex, Repeated::Malformed});

} // namespace quillhaven
