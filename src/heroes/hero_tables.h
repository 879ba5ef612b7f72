// Everybody with a model as the tables know them, heroes and monsters: their kinds, jobs, skills and weapons, and the
// book in which heroes are collected.
#pragma once

#include "data/reward_item.h"
#include "data/table.h"
#include "user/records/hero_works.h"

namespace quillhaven
{

inline constexpr int fighters = 1, workers = 2; // job groups; only fighters have power

struct s_HeroData
{
    int index = 0;
    std::string name, heroText;
    std::string model, thumb;
    int job = 0;
    int jobGroup = 0; // 1 fights, 2 works in the town
    int grade = 0;    // with which it comes, and the highest one
    int gradeMax = 0;
    int rare = 0;
    int point = 0;                                        // power
    std::vector<int> gradePointList, gradeStartPointList; // power with which each grade ends and begins
    std::vector<int> ReinforcePointList;                  // what it is worth to the hero who trains with it, by grade
    std::vector<int> skillList;
    int employ = 0; // 1: can be hired at the inn
    int employGold = 0, employCash = 0;
    int modelSize = 0, gender = 0, tribe = 0;
    std::string aniDungeon, aniShop, innStartAni, weaponType;
    int narrationType = 0; // how it speaks

    int StartPoint(int ofGrade) const; // beyond the last grade, that of the last

    static void columns(Columns<s_HeroData>&);
};
extern Table<s_HeroData> charAllDataTable;

inline const s_HeroData& GetCharAllDataByCharIndex(int kind)
{
    return charAllDataTable.find(kind);
}
int GetNewHeroByGrade(int matchGrade); // a kind that can be hired, by chance; 0 when there is none of the grade

// A building in which a job is done.
struct s_JobUnitInfo
{
    std::string unitName, unitImage;

    static void columns(Columns<s_JobUnitInfo>&);
};

struct s_HeroJobData
{
    int jobIndex = 0;
    std::string jobName;
    std::vector<s_JobUnitInfo> jobUnitList;
    int jobSort = 0; // its place in lists

    static void columns(Columns<s_HeroJobData>&);
};
extern Table<s_HeroJobData> heroJobAllData;

std::string GetHeroJobNameByJobIndex(int jobIndex); // "0" when there is none

// Stages and characters have attributes, 1 to 4, which stand in a circle. How far the character's is from the stage's
// decides how well they match.
std::string GetAttributeName(int attributeType);
int GetAttributeValue(int stageAttributeType, int charAttributeType);

struct s_SkillGradeData
{
    int value = 0; // what it is good for; 0: everything
    int amount = 0;

    static void columns(Columns<s_SkillGradeData>&);
};

struct s_SkillData
{
    int index = 0, type = 0;
    std::string name, desc, icon;
    std::vector<s_SkillGradeData> grade_data; // by the hero's grade, from 1

    static void columns(Columns<s_SkillData>&);
};
extern Table<s_SkillData> skillAllData;

struct s_AccessoryData
{
    int index = 0;
    std::string name, img;
    int job = 0; // that can carry it
    int grade = 0, point = 0;
    int gold = 0, cash = 0;
    int skill = 0, skill_amount = 0;
    std::string skill_desc;

    static void columns(Columns<s_AccessoryData>&);
};
extern Table<s_AccessoryData> accessoryAllData;

// Makes a hero stronger.
struct s_PowerItemData
{
    int index = 0;
    std::string name, icon_name;
    int job = 0, grade = 0;
    int point = 0; // that it adds

    static void columns(Columns<s_PowerItemData>&);
};
extern Table<s_PowerItemData> powerItemAllData;

struct s_SummonData
{
    int index = 0;
    std::string summon_name, icon, desc;
    int type = 0, give_count = 0;

    static void columns(Columns<s_SummonData>&);
};
extern Table<s_SummonData> SummonAllData;

// A page of the book: heroes who belong together, and the reward for having had them all.
struct s_CollectData
{
    int collect_index = 0;
    std::string collect_name;
    std::vector<int> collect_hero_list; // kinds; 0 for an empty box
    std::vector<s_RewardItemData> reward_list;

    static void columns(Columns<s_CollectData>&);
};
extern Table<s_CollectData> heroCollectData;

struct s_ThemaBookData
{
    int thema_index = 0;
    std::string thema_name, thema_img;
    std::vector<int> collect_list; // its pages

    static void columns(Columns<s_ThemaBookData>&);
};
extern Table<s_ThemaBookData> heroCollectThemaBook;

extern Table<s_CollectHeroTakeData> heroCollectTakeData;

// The player's heroes become those of a sample roster, as long as no server tells of others.
void GetUserHeroData();

} // namespace quillhaven
