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
    c.fields<&R::getIntimacyPoint, &R::getUserGold, &R::getUserExp, &R::animalMaxLevel>();
}

void s_AnimalIntimacyLevelData::columns(Columns<s_AnimalIntimacyLevelData>& c)
{
    using R = s_AnimalIntimacyLevelData;
    c.fields<&R::intimacyLevel, &R::intimacyMaxExp, &R::feedDelayTime>();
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
    c.fields<&R::animalIndex, &R::animalType, &R::animalGrade>();
    c.keys<&R::animalMaterialIndex>(materialAllData);
    c.keys<&R::animalFieldUnitIndex>(_fieldUnit_DB);
    c.field<&R::animalImage>(commaList);
    c.field<&R::animalName>();
    c.field<&R::animalMaterialAmount>(readAmounts);
    c.field<&R::model_name>(commaList);
    c.keys<&R::animalFeedIndex>(materialAllData);
    c.fields<&R::animalFeedAmount, &R::animalFeedReward, &R::animalIntimacyLevel, &R::animalStageModelName,
             &R::animalHP, &R::animalPlayTime, &R::animalSuccessStep, &R::animalDungeonName, &R::animalDungeonModelName,
             &R::animalStagePositon, &R::animalStageScale, &R::animalStageRotation, &R::waterPosition, &R::waterScale,
             &R::waterScaleMuseum, &R::animalSound, &R::animalUiState>();
}
Table<s_AnimalData> AnimalAllData({"AnimalTableData", &s_AnimalData::animalIndex, Repeated::Kept, {}, numberRanks});

const s_AnimalData& AnimalOfHouse(int unitIndex)
{
    const auto animal = std::ranges::find(AnimalAllData, unitIndex, &s_AnimalData::animalFieldUnitIndex);
    return animal == AnimalAllData.end() ? AnimalAllData.none() : *animal;
}

} // namespace quillhaven
