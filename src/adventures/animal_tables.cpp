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

namespace
{

// Ranks and levels count from 1.
template <class Row>
const Row& Nearest(const std::vector<Row>& rows, int number)
{
    static const Row none{};
    return rows.empty() ? none : rows[size_t(std::clamp(number, 1, int(rows.size())) - 1)];
}

const s_AnimalData& FirstAnimal(int s_AnimalData::*column, int value)
{
    const auto animal = std::ranges::find(AnimalAllData, value, column);
    return animal == AnimalAllData.end() ? AnimalAllData.none() : *animal;
}

} // namespace

const s_AnimalRankData& s_AnimalData::AtRank(int rank) const
{
    return Nearest(animalFeedReward, rank);
}

const s_AnimalIntimacyLevelData& s_AnimalData::AtIntimacyLevel(int level) const
{
    return Nearest(animalIntimacyLevel, level);
}

const std::string& s_AnimalData::PictureAt(int rank) const
{
    return Nearest(animalImage, rank);
}

const std::string& s_AnimalData::ModelAt(int rank) const
{
    return Nearest(model_name, rank);
}

int s_AnimalData::PiecesForNextRank(int rank) const
{
    return rank >= 0 && rank < MaxRank() ? animalMaterialAmount[size_t(rank)] : 0;
}

const s_AnimalData& GetAnimalDataByAnimalIndex(int index)
{
    return AnimalAllData.find(index);
}

const s_AnimalData& GetAnimalDataByFieldUnitIndex(int unitIndex)
{
    return FirstAnimal(&s_AnimalData::animalFieldUnitIndex, unitIndex);
}

const s_AnimalData& GetAnimalDataByMaterialIndex(int material)
{
    return FirstAnimal(&s_AnimalData::animalMaterialIndex, material);
}

std::vector<const s_AnimalData*> GetAnimalDataListByAnimalType(int grade)
{
    std::vector<const s_AnimalData*> animals;
    for (const s_AnimalData& animal : AnimalAllData)
        if (animal.animalGrade == grade && animal.animalUiState == 1)
            animals.push_back(&animal);
    return animals;
}

} // namespace quillhaven
