#include "adventures/continent_tables.h"
#include "data/table_reading.h"

#include "engine/text.h"
#include "production/storehouse/material_tables.h"

namespace quillhaven
{

void s_worldStageData::columns(Columns<s_worldStageData>& c)
{
    using R = s_worldStageData;
    c.field("worldStageIndex", &R::worldStageIndex).leadsTo(ContStageDataDic, &R::worldStageIndex);
    c.field("worldStageButtonImage", &R::worldStageButtonImage);
    c.field("worldStageButtonPos", &R::worldStageButtonPos);
}

void s_ContWorldData::columns(Columns<s_ContWorldData>& c)
{
    using R = s_ContWorldData;
    c.field("worldIndex", &R::worldIndex);
    c.field("worldName", &R::worldName);
    c.field("worldState", &R::worldState);
    c.field("worldImg", &R::worldImg);
    c.field("worldStageCount", &R::worldStageCount);
    c.field("worldStageDataList", &R::worldStageDataList);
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
    c.field("stageIndex", &R::stageIndex);
    c.field("stageName", &R::stageName);
    c.field("stageLevel", &R::stageLevel);
    c.field("stagePlayCharIndex", &R::stagePlayCharIndex);
    c.field("stageSize", &R::stageSize);
    c.field("stageCharPos", &R::stageCharPos);
    c.at(7).field("stageDesc", &R::stageDesc);
    c.field("stageBackPrefeb", &R::stageBackPrefeb);
    c.field("stageLocIndex", &R::stageLocIndex);
    c.field("stageRewardIndex", &R::stageRewardIndex).leadsTo(ContRewardDataList, &R::stageRewardIndex);
    c.at(12).field("stageTheme", &R::stageTheme, readThemes);
    c.field("stageUseItem", &R::stageUseItem).leadsTo(materialAllData, &R::stageUseItem);
    c.field("stageTitle", &R::stageTitle);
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
    c.field("tileLoc", &R::tileLoc);
    c.field("tileName", &R::tileName);
    c.field("roadState", &R::roadState);
    c.field("chanegeTileName", &R::chanegeTileName);
    c.field("objectIndex", &R::objectIndex).leadsTo(ContObjectDataList, &R::objectIndex);
    c.field("objectReward", &R::objectReward).leadsTo(ContRewardDataList, &R::objectReward);
    c.field("touchConvIndex", &R::touchConvIndex);
    c.field("rewardConvIndex", &R::rewardConvIndex);
    c.field("deleteFogList", &R::deleteFogList);
    c.field("relicIndex", &R::relicIndex);
    c.field("acCloud", &R::acCloud);
    c.at(11).field("objectEff", &R::objectStartEff, ListItem{0});
    c.at(11).field("objectEff", &R::objectEndEff, ListItem{1});
    c.at(11).field("objectEff", &R::objectAfterEff, ListItem{2});
    c.field("zoomIn", &R::zoomIn);
    c.field("shake", &R::shake);
    c.field("focusPos", &R::focusPos, readFocus);
}
Table<s_ContLocData> ContLocDataList({.asset = "cont_loc_1", .refine = numberTiles});

void GetContLocData(int stageIndex)
{
    ContLocDataList.useAsset("cont_loc_" + toText(stageIndex));
}

void s_ContObjectData::columns(Columns<s_ContObjectData>& c)
{
    using R = s_ContObjectData;
    c.field("objectIndex", &R::objectIndex);
    c.field("objectName", &R::objectName);
    c.field("objectType", &R::objectType);
    c.field("objectChangeType", &R::objectChangeType).leadsTo(ContObjectDataList, &R::objectChangeType);
    c.field("objectLayer", &R::objectLayer);
    c.field("objectPrefeb", &R::objectPrefeb);
    c.field("objectNeedMtrlIndex", &R::objectNeedMtrlIndex).leadsTo(materialAllData, &R::objectNeedMtrlIndex);
    c.field("objectNeedMtrlAmount", &R::objectNeedMtrlAmount);
    c.at(9).field("objectTouchSound", &R::objectTouchSound);
    c.field("objectActionSound", &R::objectActionSound);
    c.field("objectAfterActionSound", &R::objectAfterActionSound);
}
Table<s_ContObjectData> ContObjectDataList({"cont_object", &s_ContObjectData::objectIndex, Repeated::Malformed});

void s_ContRewardData::columns(Columns<s_ContRewardData>& c)
{
    using R = s_ContRewardData;
    c.field("rewardIndex", &R::rewardIndex);
    c.field(
        "reward_kind", [](auto& row) -> auto& { return row.rewardItemData.reward_kind; });
    c.field(
        "reward_value", [](auto& row) -> auto& { return row.rewardItemData.reward_value; });
    c.field(
        "reward_amount", [](auto& row) -> auto& { return row.rewardItemData.reward_amount; });
}
Table<s_ContRewardData> ContRewardDataList({"cont_reward", &s_ContRewardData::rewardIndex, Repeated::Malformed});

} // namespace quillhaven
