#include "heroes/hero_tables.h"
#include "data/table_reading.h"

#include <algorithm>

#include "data/game_data_manager.h"
#include "engine/random.h"
#include "heroes/user_heroes.h"
#include "ui/localization_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

int s_HeroData::StartPoint(int ofGrade) const
{
    const int last = int(gradeStartPointList.size()) - 1;
    return last < 0 ? 0 : gradeStartPointList[std::clamp(ofGrade - 1, 0, last)];
}

void s_HeroData::columns(Columns<s_HeroData>& c)
{
    using R = s_HeroData;
    c.fields<&R::index, &R::name>();
    c.keys<&R::job>(heroJobAllData);
    c.fields<&R::model, &R::thumb, &R::grade, &R::point, &R::gradePointList, &R::gradeStartPointList, &R::employGold,
             &R::employCash, &R::employ, &R::heroText, &R::aniDungeon, &R::aniShop, &R::modelSize, &R::weaponType>();
    c.keys<&R::skillList>(skillAllData);
    c.fields<&R::jobGroup, &R::gradeMax, &R::rare>();
    c.at(22);
    c.fields<&R::ReinforcePointList, &R::gender, &R::tribe, &R::innStartAni>();
    c.mayEnd().field<&R::narrationType>().mayLack();
    c.pictures<&R::thumb>();
}
Table<s_HeroData> charAllDataTable({"Character", &s_HeroData::index, Repeated::Malformed});

int GetNewHeroByGrade(int matchGrade)
{
    std::vector<int> kinds;
    for (const s_HeroData& hero : charAllDataTable)
        if (hero.employ > 0 && hero.grade == matchGrade)
            kinds.push_back(hero.index);
    return kinds.empty() ? 0 : kinds[randomInt(0, int(kinds.size()))];
}

void s_JobUnitInfo::columns(Columns<s_JobUnitInfo>& c)
{
    c.fields<&s_JobUnitInfo::unitName, &s_JobUnitInfo::unitImage>();
}

void s_HeroJobData::columns(Columns<s_HeroJobData>& c)
{
    c.fields<&s_HeroJobData::jobIndex, &s_HeroJobData::jobName, &s_HeroJobData::jobUnitList, &s_HeroJobData::jobSort>();
}
Table<s_HeroJobData> heroJobAllData({"JobData", &s_HeroJobData::jobIndex});

std::string GetHeroJobNameByJobIndex(int jobIndex)
{
    const s_HeroJobData* job = heroJobAllData.search(jobIndex);
    return job ? job->jobName : "0";
}

namespace
{

constexpr std::array attributeCircle{1, 3, 4, 2};

} // namespace

std::string GetAttributeName(int attributeType)
{
    constexpr int firstName = 416;
    const bool isKnown = attributeType >= 1 && attributeType <= int(attributeCircle.size());
    return isKnown ? Text(firstName + attributeType - 1) : "";
}

int GetAttributeValue(int stageAttributeType, int charAttributeType)
{
    const auto stage = std::ranges::find(attributeCircle, stageAttributeType);
    const auto hero = std::ranges::find(attributeCircle, charAttributeType);
    if (stage == attributeCircle.end() || hero == attributeCircle.end())
        return 0;
    constexpr std::array<size_t, 4> factors{1, 0, 3, 2}; // for the same, the next, the one across, the one before
    const size_t factor = factors[(hero - stage + 4) % 4];
    const auto& list = GameDataManager::Instance()->attributeList;
    return factor < list.size() ? list[factor] : 0;
}

void s_SkillGradeData::columns(Columns<s_SkillGradeData>& c)
{
    c.fields<&s_SkillGradeData::value, &s_SkillGradeData::amount>();
}

void s_SkillData::columns(Columns<s_SkillData>& c)
{
    using R = s_SkillData;
    c.fields<&R::index, &R::name, &R::type, &R::grade_data, &R::desc, &R::icon>();
    c.pictures<&R::icon>();
}
Table<s_SkillData> skillAllData({"skill", &s_SkillData::index});

void s_AccessoryData::columns(Columns<s_AccessoryData>& c)
{
    using R = s_AccessoryData;
    c.fields<&R::index, &R::name, &R::img>();
    c.keys<&R::job>(heroJobAllData);
    c.fields<&R::grade, &R::point, &R::gold, &R::cash, &R::skill, &R::skill_amount, &R::skill_desc>();
    c.pictures<&R::img>();
}
Table<s_AccessoryData> accessoryAllData({"AccessoryData", &s_AccessoryData::index});

void s_PowerItemData::columns(Columns<s_PowerItemData>& c)
{
    using R = s_PowerItemData;
    c.fields<&R::index, &R::name, &R::icon_name>();
    c.keys<&R::job>(heroJobAllData);
    c.fields<&R::grade, &R::point>();
    c.pictures<&R::icon_name>();
}
Table<s_PowerItemData> powerItemAllData({"CharacterPointUP", &s_PowerItemData::index});

void s_SummonData::columns(Columns<s_SummonData>& c)
{
    using R = s_SummonData;
    c.fields<&R::index, &R::summon_name, &R::icon>();
    c.pictures<&R::icon>();
    c.mayEnd().at(6).field<&R::desc>();
}
Table<s_SummonData> SummonAllData({"summon", &s_SummonData::index, Repeated::Malformed});

void s_CollectData::columns(Columns<s_CollectData>& c)
{
    using R = s_CollectData;
    c.field("index", &R::collect_index);
    c.field("collection_name", &R::collect_name);
    c.field("collection_character", &R::collect_hero_list).leadsTo(charAllDataTable, &R::collect_hero_list);
    c.field("reward_info", &R::reward_list);
}
Table<s_CollectData> heroCollectData({"collection", &s_CollectData::collect_index});

void s_ThemaBookData::columns(Columns<s_ThemaBookData>& c)
{
    using R = s_ThemaBookData;
    c.field("index", &R::thema_index);
    c.field("theme_name", &R::thema_name);
    c.field("collection_index", &R::collect_list).leadsTo(heroCollectData, &R::collect_list);
    c.field("theme_img", &R::thema_img);
    c.pictures<&R::thema_img>();
}
Table<s_ThemaBookData> heroCollectThemaBook({"collectionthema", &s_ThemaBookData::thema_index});

void s_CollectHeroTakeData::columns(Columns<s_CollectHeroTakeData>& c)
{
    using R = s_CollectHeroTakeData;
    c.keys<&R::hero_index>(charAllDataTable);
    c.fields<&R::take_type, &R::take_index>();
}
Table<s_CollectHeroTakeData> heroCollectTakeData({"Character_take", &s_CollectHeroTakeData::hero_index,
                                                  Repeated::Malformed});

namespace
{

// As many slots as every hero has.
void readAccessories(const Json& cell, std::vector<int>& accessories)
{
    readCell(cell, accessories);
    accessories.resize(3);
}

Table<s_UserHeroData> sampleHeroes({"UserHeroData"});

} // namespace

void s_UserHeroData::columns(Columns<s_UserHeroData>& c)
{
    using R = s_UserHeroData;
    c.field<&R::index>();
    c.keys<&R::heroIndex>(charAllDataTable);
    c.field<&R::name>();
    c.keys<&R::job>(heroJobAllData);
    c.fields<&R::grade, &R::point>();
    c.field<&R::accessoryList>(readAccessories).leadsTo(accessoryAllData, &R::accessoryList);
    c.fields<&R::useHero, &R::select_hero>();
}

void GetUserHeroData()
{
    My<HeroList>().userHeroAllData = sampleHeroes.rows();
}

} // namespace quillhaven
