// The animals of the zoo: what they eat, how fond they grow of the player, and the game in which they are found.
#pragma once

#include "data/table.h"

namespace quillhaven
{

// What a meal brings at a rank.
struct s_AnimalRankData
{
    int rankIndex = 0; // from 0
    int getIntimacyPoint = 0, getUserGold = 0, getUserExp = 0;
    int animalMaxLevel = 0;

    static void columns(Columns<s_AnimalRankData>&);
};

struct s_AnimalIntimacyLevelData
{
    int intimacyLevel = 0, intimacyMaxExp = 0;
    int feedDelayTime = 0; // until it is hungry again

    static void columns(Columns<s_AnimalIntimacyLevelData>&);
};

struct s_AnimalData
{
    int animalIndex = 0, animalType = 0, animalGrade = 0;
    std::string animalName;
    int animalMaterialIndex = 0;           // the material that stands for it
    std::vector<int> animalMaterialAmount; // of it, for each rank
    int animalFieldUnitIndex = 0;          // its house
    std::vector<std::string> animalImage, model_name;
    std::vector<int> animalSound;

    int animalFeedIndex = 0, animalFeedAmount = 0;
    std::vector<s_AnimalRankData> animalFeedReward;
    std::vector<s_AnimalIntimacyLevelData> animalIntimacyLevel;

    // The game
    std::string animalDungeonName, animalDungeonModelName, animalStageModelName;
    int animalHP = 0, animalPlayTime = 0;
    std::vector<int> animalSuccessStep;

    // How it stands on its stage and in the museum
    vec3 animalStagePositon{0}, animalStageRotation{0}, waterPosition{0};
    float animalStageScale = 0, waterScale = 0, waterScaleMuseum = 0;
    int animalUiState = 0; // 1: the museum shows it

    // Of a rank or a level that it doesn't have, the nearest one.
    const s_AnimalRankData& AtRank(int rank) const;
    const s_AnimalIntimacyLevelData& AtIntimacyLevel(int level) const;
    const std::string& PictureAt(int rank) const;
    const std::string& ModelAt(int rank) const;

    int MaxRank() const { return int(animalMaterialAmount.size()); }
    int PiecesForNextRank(int rank) const; // 0: there is none; from rank 0 it moves into the town

    static void columns(Columns<s_AnimalData>&);
};
extern Table<s_AnimalData> AnimalAllData;

// The first ones; none are rows of zeros.
const s_AnimalData& GetAnimalDataByAnimalIndex(int index);
const s_AnimalData& GetAnimalDataByFieldUnitIndex(int unitIndex);
const s_AnimalData& GetAnimalDataByMaterialIndex(int material);
std::vector<const s_AnimalData*> GetAnimalDataListByAnimalType(int grade); // that the museum shows

} // namespace quillhaven
