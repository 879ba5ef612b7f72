#include "heroes/hero_scroll.h"

#include "engine/jobs.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "heroes/ui_hero.h"
#include "town/views/field_unit_object.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"

namespace quillhaven
{

namespace
{

struct Job
{
    std::string icon;
    int text = 0, background = -1; // which of the row's
};

Job JobOf(int group)
{
    switch (group)
    {
    case HERO_WARRIOR:
        return {"icon_job_06", 256, 0};
    case HERO_FARMER:
        return {"icon_job_07", 257, 2};
    case HERO_MINER:
        return {"icon_job_05", 258};
    case HERO_CHEF:
        return {"icon_job_08", 259, 1};
    default:
        return {};
    }
}

void Write(const Object& row, const char* child, const std::string& text)
{
    if (const auto label = row.child(child))
        label->get<Label>()->text = text;
}

void ShowChildren(const Ref<Object>& group, const std::function<bool(int)>& isShown)
{
    if (group)
        for (const auto& child : group->children())
            child->setActive(isShown(child->index()));
}

void ShowPrice(Object& row, const FieldNpcData_DB& hero)
{
    enum
    {
        ForGold = 1,
        ForCash,
    };
    const auto button = row.child("Button");
    if (!button)
        return;
    const auto ask = [line = Ref(&row)] { line->getAbove<UIHero>()->ClickHeroItem(line); };
    button->get<Button>()->onClick = {ask};
    if (hero.buy_type != ForGold && hero.buy_type != ForCash)
        return;
    const bool isForGold = hero.buy_type == ForGold;
    button->child("Currency")->get<Sprite>()->spriteName = isForGold ? "icon_gold_01" : "icon_dia_01";
    button->child("Price")->get<Label>()->text = toText(isForGold ? hero.buy_gold : hero.buy_cash);
}

std::vector<FieldNpcData_DB> KindsOf(const std::vector<FieldNpc>& heroes)
{
    std::vector<FieldNpcData_DB> kinds;
    for (const FieldNpc& hero : heroes)
        kinds.push_back(hero._npc_DB);
    return kinds;
}

// Who works there; none for a building without such work.
int WorkersOf(FIELD_UNIT_TYPE building)
{
    switch (building)
    {
    case FIELD_HOUSE:
        return HERO_WARRIOR;
    case FIELD_FACTORY_V1:
    case FIELD_FACTORY_V10:
        return HERO_FARMER;
    default:
        return NPC_NONE;
    }
}

} // namespace

const LayoutClasses heroScrollClasses{classOf<HeroInvenScroll>, classOf<HeroItem>, classOf<HeroScroll>};

void HeroRows::Show(std::vector<FieldNpcData_DB> heroes)
{
    constexpr int fitting = 4; // they needn't be moved

    heroList = std::move(heroes);
    ShowRows(int(heroList.size()));
    for (const auto& row : mChildren)
        if (const auto drag = row->get<ScrollDrag>())
            drag->setEnabled(int(heroList.size()) > fitting);
}

void HeroRows::itemCustom(Object& row, int index)
{
    const size_t place = size_t(std::abs(index));
    if (place >= heroList.size())
        return;
    const FieldNpcData_DB& hero = heroList[place];
    const Job job = JobOf(hero.job_group);
    const std::string level = LevelText(hero.level);
    row.get<HeroItem>()->heroItem = hero;
    Write(row, "Name", hero.name);
    Write(row, "JobName", job.text > 0 ? Text(job.text) : "");
    Write(row, "Label", level);
    Write(row, "Level", level);
    Write(row, "HP", formatText("{0}/999", hero.base_hp));
    Write(row, "MP", formatText("{0}/999", hero.base_ap));
    ShowChildren(row.child("Star"), [&](int star) { return star < hero.grade; });
    ShowChildren(row.child("Background"), [&](int background) { return background == job.background; });
    if (const auto icon = row.child("Texture"))
        icon->get<Sprite>()->spriteName = job.icon;
    ShowPrice(row, hero);
}

void HeroScroll::startHeroScroll(HERO_LIST_TYPE type, FIELD_UNIT_TYPE building)
{
    const auto people = FieldNpcManager::Instance();
    Show(type == HERO_LIST_BUY ? people->HeroList(WorkersOf(building)) : KindsOf(people->HeroInvenList));
}

void HeroInvenScroll::startHeroScroll(HERO_LIST_TYPE type)
{
    const auto people = FieldNpcManager::Instance();
    if (type == HERO_LIST_BUY)
        return Show(people->HeroList(HERO_WARRIOR));
    const auto& building = object().getAbove<UIHero>()->productObj;
    const auto unit = building->get<FieldUnitObject>()->fieldUnit;
    Show(KindsOf(people->HeroInvenListByJop(WorkersOf(unit->unit_type))));
}

} // namespace quillhaven
