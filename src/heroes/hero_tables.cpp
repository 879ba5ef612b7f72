#include "heroes/hero_tables.h"

#include <algorithm>

namespace quillhaven
{

TableList heroTables()
{
    return {&charAllDataTable, &heroJobAllData, &accessoryAllData, &heroCollectThemaBook, &heroCollectData};
}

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
    c.field("skillList", &R::skillList);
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

} // namespace quillhaven
