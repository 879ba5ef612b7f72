#include "heroes/hero_tables.h"
#include "data/table_reading.h"

#include <algorithm>

#include "data/game_data_manager.h"
#include "engine/random.h"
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
    c.field("index", &R::index);
    c.field("name", &R::name);
    c.field("job", &R::job).leadsTo(heroJobAllData, &R::job);
    c.field("model", &R::model);
    c.field("thumb", &R::thumb);
    c.field("grade", &R::grade);
    c.field("point", &R::point);
    c.field("gradePointList", &R::gradePointList);
    c.field("gradeStartPointList", &R::gradeStartPointList);
    c.field("employGold", &R::employGold);
    c.field("employCash", &R::employCash);
    c.field("employ", &R::employ);
    c.field("heroText", &R::heroText);
    c.field("aniDungeon", &R::aniDungeon);
    c.field("aniShop", &R::aniShop);
    c.field("modelSize", &R::modelSize);
    c.field("weaponType", &R::weaponType);
    c.field("skillList", &R::skillList).leadsTo(skillAllData, &R::skillList);
    c.field("jobGroup", &R::jobGroup);
    c.field("gradeMax", &R::gradeMax);
    c.field("rare", &R::rare);
    c.at(22);
    c.field("ReinforcePointList", &R::ReinforcePointList);
    c.field("gender", &R::gender);
    c.field("tribe", &R::tribe);
    c.field("innStartAni", &R::innStartAni);
    c.mayEnd().field("narrationType", &R::narrationType);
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
    c.field("unitName", &s_JobUnitInfo::unitName);
    c.field("unitImage", &s_JobUnitInfo::unitImage);
}

void s_HeroJobData::columns(Columns<s_HeroJobData>& c)
{
    c.field("jobIndex", &s_HeroJobData::jobIndex);
    c.field("jobName", &s_HeroJobData::jobName);
    c.field("jobUnitList", &s_HeroJobData::jobUnitList);
    c.field("jobSort", &s_HeroJobData::jobSort);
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
    c.field("value", &s_SkillGradeData::value);
    c.field("amount", &s_SkillGradeData::amount);
}

void s_SkillData::columns(Columns<s_SkillData>& c)
{
    using R = s_SkillData;
    c.field("index", &R::index);
    c.field("name", &R::name);
    c.field("type", &R::type);
    c.field("grade_data", &R::grade_data);
    c.field("desc", &R::desc);
    c.field("icon", &R::icon);
}
Table<s_SkillData> skillAllData({"skill", &s_SkillData::index});

void s_AccessoryData::columns(Columns<s_AccessoryData>& c)
{
    using R = s_AccessoryData;
    c.field("index", &R::index);
    c.field("name", &R::name);
    c.field("img", &R::img);
    c.field("job", &R::job).leadsTo(heroJobAllData, &R::job);
    c.field("grade", &R::grade);
    c.field("point", &R::point);
    c.field("gold", &R::gold);
    c.field("cash", &R::cash);
    c.field("skill", &R::skill);
    c.field("skill_amount", &R::skill_amount);
    c.field("skill_desc", &R::skill_desc);
}
Table<s_AccessoryData> accessoryAllData({"AccessoryData", &s_AccessoryData::index});

void s_PowerItemData::columns(Columns<s_PowerItemData>& c)
{
    using R = s_PowerItemData;
    c.field("index", &R::index);
    c.field("name", &R::name);
    c.field("icon_name", &R::icon_name);
    c.field("job", &R::job).leadsTo(heroJobAllData, &R::job);
    c.field("grade", &R::grade);
    c.field("point", &R::point);
}
Table<s_PowerItemData> powerItemAllData({"CharacterPointUP", &s_PowerItemData::index});

void s_SummonData::columns(Columns<s_SummonData>& c)
{
    using R = s_SummonData;
    c.field("index", &R::index);
    c.field("summon_name", &R::summon_name);
    c.field("icon", &R::icon);
    c.mayEnd().at(6).field("desc", &R::desc);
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
}
Table<s_ThemaBookData> heroCollectThemaBook({"collectionthema", &s_ThemaBookData::thema_index});

void s_CollectHeroTakeData::columns(Columns<s_CollectHeroTakeData>& c)
{
    using R = s_CollectHeroTakeData;
    c.field("hero_index", &R::hero_index).leadsTo(charAllDataTable, &R::hero_index);
    c.field("take_type", &R::take_type);
    c.field("take_index", &R::take_index);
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
    c.field("index", &R::index);
    c.field("heroIndex", &R::heroIndex).leadsTo(charAllDataTable, &R::heroIndex);
    c.field("name", &R::name);
    c.field("job", &R::job).leadsTo(heroJobAllData, &R::job);
    c.field("grade", &R::grade);
    c.field("point", &R::point);
    c.field("accessoryList", &R::accessoryList, readAccessories).leadsTo(accessoryAllData, &R::accessoryList);
    c.field("useHero", &R::useHero);
    c.field("select_hero", &R::select_hero);
}

void GetUserHeroData()
{
    UserDataManager::Instance()->userHeroAllData = sampleHeroes.rows();
    UserDataManager::Instance()->isLoadMyHero = true;
}

} // namespace quillhaven
