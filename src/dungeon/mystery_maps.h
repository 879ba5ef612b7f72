// Maps that lead to boards of their own, and how battles there are fought. No table has them: whoever learns of some
// fills the lists.
#pragma once

#include <string>
#include <vector>

namespace quillhaven
{

struct s_MysteryMapData
{
    int mysteryIndex = 0, boardIndex = 0;
    std::string title, subTitle, content, iconImg;
    int userLevel = 0, grade = 0, portalEffect = 0;
    int mapkind = 0, mapValue = 0; // 1 for gold, 2 for cash, 3 for training
    int playTime = 0, stageCount = 0;
    int sellGold = 0, useMaterialIndex = 0;
    std::string rewardImg_1, rewardImg_2, rewardImg_3;
};
inline std::vector<s_MysteryMapData> mysteryMapAllDataList;

// The first one; one of zeros when there is none.
s_MysteryMapData MysteryMapDataByItemIndex(int index);
s_MysteryMapData MysteryMapDataByBoadIdex(int index);

struct s_BattleAlgorithmSub
{
    std::string type, algorithm;
};

struct s_BattleAlgorithm
{
    std::vector<s_BattleAlgorithmSub> char_HP, char_AT, char_MA, char_SH, hero_AD, monster_AD, char_real_HP,
        monster_real_HP;
    std::vector<std::string> resultMent;
};
inline s_BattleAlgorithm dungeonBattleAlgorithm;
inline std::vector<std::string> dungeonJobClassName;

} // namespace quillhaven
