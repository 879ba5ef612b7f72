#include "adventures/animal_tables.h"

#include "data/table_reading.h"
#include <algorithm>

#include "production/storehouse/material_tables.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

void s_AnimalRankData::columns(Columns<s_AnimalRankData>& c)
{
    using R = s_AnimalRankData;
    c.field("getIntimacyPoint", &R::getIntimacyPoint);
    c.field("getUserGold", &R::getUserGold);
    c.field("getUserExp", &R::getUserExp);
    c.field("animalMaxLevel", &R::animalMaxLevel);
}

void s_AnimalIntimacyLevelData::columns(Columns<s_AnimalIntimacyLevelData>& c)
{
    using R = s_AnimalIntimacyLevelData;
    c.field("intimacyLevel", &R::intimacyLevel);
    c.field("intimacyMaxExp", &R::intimacyMaxExp);
    c.field("feedDelayTime", &R::feedDelayTime);
}

namespace
{

void readAmounts(const Json& cell, std::vector<int>& amounts)
{
    commaList(cell, amounts);
    std::erase_if(amounts, [](int amount) { return amount <= 0; });
}

void numberRanks(std::vector<s_AnimalData>& animals)
{
    for (s_AnimalData& animal : animals)
        for (int rank = 0; s_AnimalRankData & reward : animal.animalFeedReward)
            reward.rankIndex = rank++;
}

} // namespace

void s_AnimalData::columns(Columns<s_AnimalData>& c)
{
    using R = s_AnimalData;
    c.field("animalIndex", &R::animalIndex);
    c.field("animalType", &R::animalType);
    c.field("animalGrade", &R::animalGrade);
    c.field("animalMaterialIndex", &R::animalMaterialIndex).leadsTo(materialAllData, &R::animalMaterialIndex);
    c.field("animalFieldUnitIndex", &R::animalFieldUnitIndex).leadsTo(_fieldUnit_DB, &R::animalFieldUnitIndex);
    c.field("animalImage", &R::animalImage, commaList);
    c.field("animalName", &R::animalName);
    c.field("animalMaterialAmount", &R::animalMaterialAmount, readAmounts);
    c.field("model_name", &R::model_name, commaList);
    c.field("animalFeedIndex", &R::animalFeedIndex).leadsTo(materialAllData, &R::animalFeedIndex);
    c.field("animalFeedAmount", &R::animalFeedAmount);
    c.field("animalFeedReward", &R::animalFeedReward);
    c.field("animalIntimacyLevel", &R::animalIntimacyLevel);
    c.field("animalStageModelName", &R::animalStageModelName);
    c.field("animalHP", &R::animalHP);
    c.field("animalPlayTime", &R::animalPlayTime);
    c.field("animalSuccessStep", &R::animalSuccessStep);
    c.field("animalDungeonName", &R::animalDungeonName);
    c.field("animalDungeonModelName", &R::animalDungeonModelName);
    c.field("animalStagePositon", &R::animalStagePositon);
    c.field("animalStageScale", &R::animalStageScale);
    c.field("animalStageRotation", &R::animalStageRotation);
    c.field("waterPosition", &R::waterPosition);
    c.field("waterScale", &R::waterScale);
    c.field("waterScaleMuseum", &R::waterScaleMuseum);
    c.field("animalSound", &R::animalSound);
    c.field("animalUiState", &R::animalUiState);
}
Table<s_AnimalData> AnimalAllData({"AnimalTableData", &s_AnimalData::animalIndex, Repeated::Kept, {}, numberRanks});

const s_AnimalData& AnimalOfHouse(int unitIndex)
{
    const auto animal = std::ranges::find(AnimalAllData, unitIndex, &s_AnimalData::animalFieldUnitIndex);
    return animal == AnimalAllData.end() ? AnimalAllData.none() : *animal;
}

} // namespace quillhaven
