/*
 * Fills the rows of two scrolling lists, one for goods and one for accessories. Show takes the
 * data over and asks CellScroll for as many cells as there are entries; FillCell then gives a cell
 * the entry at its place together with the callbacks. The accessory list also remembers a chosen
 * place, and Choose has the cells reset so that the button can appear there.
 */
#include "guild/goods/guild_inven_lists.h"

#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "rewards/reward_icons.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses guildInvenListClasses{classOf<GuildInvenMaterialPrefabScript>,
                                          classOf<GuildInvenAccessoryPrefabScript>, classOf<GuildMaterialList>,
                                          classOf<GuildAccessoryList>};

// --- Goods

void GuildInvenMaterialPrefabScript::describe(Class<GuildInvenMaterialPrefabScript> c)
{
    using T = GuildInvenMaterialPrefabScript;
    c.fields<&T::icon, &T::countLabel>();
}

void GuildInvenMaterialPrefabScript::StartGuildInvenMaterialPrefab(const s_RewardItemData& line)
{
    // Kept so that whoever is handed this cell on a click can read what it stands for.
    itemData = line;
    IconTextureSetByRewardDate(icon, line);
    countLabel->text = toText(line.reward_amount);
}

void GuildMaterialList::describe(Class<GuildMaterialList> c)
{
    c.base<CellScroll>();
}

void GuildMaterialList::Show(std::vector<s_RewardItemData> shown)
{
    // The lines have to be in place before ShowCells, as FillCell looks them up by place.
    lines = std::move(shown);
    ShowCells(int(lines.size()));
}

void GuildMaterialList::FillCell(Object& cell, int place)
{
    const auto item = cell.get<GuildInvenMaterialPrefabScript>();
    // The callback is copied when the cell is filled, so it has to be set on the list before Show.
    item->onClick = onClick;
    item->StartGuildInvenMaterialPrefab(lines[size_t(place)]);
}

// --- What heroes can carry

void GuildInvenAccessoryPrefabScript::describe(Class<GuildInvenAccessoryPrefabScript> c)
{
    using T = GuildInvenAccessoryPrefabScript;
    c.fields<&T::boxSprite, &T::itemSprite, &T::weaponGrade, &T::infoGroup, &T::getBtn, &T::nameLabel,
             &T::attackLabel>();
    c.click("getBtn", &T::GetBtnClick);
}

void GuildInvenAccessoryPrefabScript::StartGuildInvenAccessoryPrefabScript(const s_AccessoryData& accessory)
{
    constexpr int mark = 29;
    accessoryIndex = accessory.index;
    nameLabel->text = accessory.name;
    boxSprite->spriteName = formatText("item_bg_{0}", accessory.grade);
    itemSprite->spriteName = accessory.img;
    attackLabel->text = formatText("+{0}", accessory.point);
    GradeMarkReposition(*weaponGrade, accessory.grade, mark, 0);
    GetBtnVisible(false);
}

void GuildInvenAccessoryPrefabScript::GetBtnVisible(bool shown)
{
    getBtn->setActive(shown);
    infoGroup->setActive(!shown);
}

void GuildAccessoryList::describe(Class<GuildAccessoryList> c)
{
    c.base<CellScroll>();
}

void GuildAccessoryList::Show(std::vector<int> shown)
{
    accessories = std::move(shown);
    // Indexes the table does not know are dropped before the cells are counted, since FillCell
    // looks up each one that is left.
    std::erase_if(accessories, [](int accessory) { return !accessoryAllData.has(accessory); });
    // A place chosen in the former list would mean another accessory in this one.
    chosen = -1;
    ShowCells(int(accessories.size()));
}

void GuildAccessoryList::FillCell(Object& cell, int place)
{
    const auto item = cell.get<GuildInvenAccessoryPrefabScript>();
    item->StartGuildInvenAccessoryPrefabScript(accessoryAllData.find(accessories[size_t(place)]));
    // An empty onTake counts as false, so without it the button that would call it stays hidden.
    item->GetBtnVisible(place == chosen && onTake);
    // Holds the place and not the accessory, so it has to be set anew whenever the cell gets
    // another place.
    item->onClick = [this, place] { Choose(place); };
    item->AccessoryGetCallback = onTake;
}

void GuildAccessoryList::Choose(int place)
{
    // Set before the reset, because FillCell compares each place with it.
    chosen = place;
    ResetChildItems();
    if (onClick)
        onClick(accessories[size_t(place)]);
}

} // namespace quillhaven
