/*
 * Shows the looks of one group on a card over the shop's list and lets the player buy, put on or
 * take off each of them. The card passes the group to its scroll, which keeps the looks' indices
 * and has the rows read the table by them. What a tap does depends on whether the look is owned
 * and worn at that moment. UpdateScrollItem draws the rows again after such a change.
 */
#include "buildings/shop/town_skin_detail_obj.h"

#include "buildings/building_tables.h"
#include "buildings/shop/building_scroll.h"
#include "buildings/shop/ui_building.h"
#include "buildings/town_skin_manager.h"
#include "buildings/town_skin_requests.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "town/editing/field_input_manager.h"
#include "town/units/field_unit_manager.h"
#include "ui/common_texts.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

enum // texts
{
    UndressHouses = 607,
    BuildFirstToBuy = 1548,
    DressHouses = 1584,
    BuildFirstToWear = 1919,
};

// None of the buildings that it is for stands in the town yet.
bool HasNobodyToWear(const s_TownSkinData& skin, int message)
{
    // One suitable building in the town is enough.
    if (FieldUnitManager::Instance()->IsBuildTownSkinTarget(skin.index))
        return false;
    // The message names the first unit of the look, so the look must have at least one. Tap makes
    // sure of that before it comes here.
    ShowMessage(Text(message, _fieldUnit_DB.find(*skin.unitIndexHash.begin()).name));
    return true;
}

} // namespace

const LayoutClasses townSkinDetailObjClasses{classOf<TownSkinDetailObj>, classOf<TownSkinItem>,
                                             classOf<TownSkinScroll>};

// --- One look

void TownSkinItem::describe(Class<TownSkinItem> c)
{
    using T = TownSkinItem;
    c.fields<&T::title, &T::itemImg, &T::newMark, &T::kinds, &T::happyInfo, &T::happyPoint, &T::priceInfo, &T::costIcon,
             &T::cost, &T::usedIcon, &T::mountBtn, &T::mountLabel, &T::lockInfo, &T::lockLabel, &T::itemMask>();
}

void TownSkinItem::on_create()
{
    object().get<Button>()->onClick = {callOf(this, &TownSkinItem::Tap)};
}

void TownSkinItem::UpdateTownSkinItem(const s_TownSkinData& shown)
{
    constexpr int side = 250;
    // Set first, because the table access below and ShowTerms go by it.
    skin = shown.index;
    // The mark is read before the next line clears it. The argument can be the very entry that is
    // changed, so the other order would never show the mark.
    newMark->setActive(shown.new_state == 1);
    townSkinTable.change(skin)->new_state = 0; // the player has seen it
    title->text = shown.skinName;
    ShowBuildingPicture(*itemImg, shown.thumbnail, side);
    ShowKinds(shown.unitIndexHash);
    happyInfo->setActive(shown.hp_point != 0 &&
                         UserDataManager::Instance()->UserLevel() >= GameDataManager::happyPointShowLevel);
    // Negative numbers bring their own sign: 5 becomes "+5" and -3 stays "-3".
    happyPoint->text = (shown.hp_point > 0 ? "+" : "") + toText(shown.hp_point);
    ShowTerms(shown);
}

// Whoever looks for a house knows it by its picture.
void TownSkinItem::ShowKinds(const std::set<int>& units)
{
    constexpr int side = 56;
    constexpr float distance = 62;
    const auto icons = kinds->children();
    auto unit = units.begin();
    for (const auto& icon : icons)
    {
        // A look for a single kind shows no icons. With 3 kinds and 5 icons, the first three are
        // switched on and the rest off; kinds beyond the number of icons are not shown.
        icon->setActive(units.size() > 1 && unit != units.end());
        // The iterator moves on only for an icon in use, so it cannot run past the end of the set.
        if (icon->activeSelf())
            ShowBuildingPicture(*icon->get<Sprite>(), _fieldUnit_DB.find(*unit++).model_name, side);
    }
    LineUp(icons, distance);
}

// A look is in one of three states: owned, on sale, or locked. Owning it outweighs the other two,
// so an owned look shows neither price nor lock, even if it is no longer sold.
void TownSkinItem::ShowTerms(const s_TownSkinData& shown)
{
    const auto skins = TownSkinManager::Instance();
    const bool isOwned = skins->IsHaveTownSkin(skin), isWorn = skins->IsUseTownSkinBySkinIndex(skin);
    const bool isLevelReached = UserDataManager::Instance()->UserLevel() >= shown.minLevel;
    const bool isSold = shown.sellOff == 1 && isLevelReached;
    usedIcon->object().setActive(isOwned);
    usedIcon->spriteName = isWorn ? "char_fieldicon" : "char_fieldgicon";
    mountBtn->setActive(isOwned);
    mountBtn->get<Sprite>()->spriteName = isWorn ? "button_orange" : "button_green";
    mountLabel->text = Text(isWorn ? UndressHouses : DressHouses);
    priceInfo->setActive(!isOwned && isSold);
    costIcon->spriteName = IconOf(PriceKind(shown.costType));
    cost->text = shown.costAmount < 1 ? Text(CostsNothing) : toText(shown.costAmount);
    for (const auto& part : {lockInfo, itemMask})
        part->setActive(!isOwned && !isSold);
    // Reached by a look on sale, the lock can only be due to the player's level; for the others
    // the table has its own text.
    lockLabel->text = shown.sellOff == 1 ? Text(FromLevel) + toText(shown.minLevel) : shown.condition_text;
}

void TownSkinItem::Tap()
{
    const auto skins = TownSkinManager::Instance();
    const s_TownSkinData& shown = townSkinTable.find(skin);
    PlayClick();
    // The lock shown by ShowTerms is what bars the tap. Nothing is done either while a change of
    // looks is under way, or for a look without units, which HasNobodyToWear could not name.
    if (lockInfo->activeSelf() || skins->isChangeCastleSkin || shown.unitIndexHash.empty())
        return;
    if (!skins->IsHaveTownSkin(skin))
        BuyTownSkin(shown);
    else if (skins->IsUseTownSkinBySkinIndex(skin))
        DBSend_ChangeTownSkin(0, skin);
    else
        MountTownSkin(shown);
}

void TownSkinItem::BuyTownSkin(const s_TownSkinData& shown)
{
    if (HasNobodyToWear(shown, BuildFirstToBuy))
        return;
    // The shop slides away without delay, so that the player can choose in the town.
    FindOpenScreen<UIBuilding>()->BuildingMenuActiveMove(false, 0);
    FieldInputManager::Instance()->SelectUnitObjectTownSkin(skin);
}

void TownSkinItem::MountTownSkin(const s_TownSkinData& shown)
{
    if (!HasNobodyToWear(shown, BuildFirstToWear))
        DBSend_ChangeTownSkin(skin, TownSkinManager::Instance()->GetReplacedTownSkin(skin));
}

// --- All of the group

void TownSkinScroll::describe(Class<TownSkinScroll> c)
{
    c.base<VKScroll>();
}

void TownSkinScroll::StartTownSkinScroll(int group, int link)
{
    // Has to come before ShowRows and ScrollTo, which both depend on these indices.
    skins = TownSkinManager::Instance()->GetSaleTownSkinDataListBySkinGroup(group);
    ShowRows(int(skins.size()));
    mScroll->setEnabled(!IsLed());
    ScrollTo(link);
}

void TownSkinScroll::itemCustom(Object& row, int index)
{
    row.get<TownSkinItem>()->UpdateTownSkinItem(townSkinTable.find(skins[size_t(index)]));
}

// The shop may have been opened for one that stands out of sight.
void TownSkinScroll::ScrollTo(int link)
{
    constexpr int inSight = 3, before = 2;
    constexpr float strength = 8;
    // A look that is not in this group gives the size of the list and ends here, as do places 0 to
    // 2, which are in sight already. Place 5 moves the list by 5 - 2 = 3 rows and so comes to
    // stand third.
    const auto place = int(std::ranges::find(skins, link) - skins.begin());
    if (place < inSight || place == int(skins.size()))
        return;
    // ShowRows has just laid the list out, so this is taken as its beginning.
    const vec3 start = mPanel->object().position();
    mScroll->springTo({start.x - float((place - before) * itemSize), start.y}, strength, [this, link] {
        // The row is looked up after the scroll has ended, among the objects there at that time.
        for (const auto& row : mChildren)
            if (row->get<TownSkinItem>()->skin == link)
                PointTutorialFingerAt(*row);
    });
}

// --- The card that holds them

void TownSkinDetailObj::describe(Class<TownSkinDetailObj> c)
{
    using T = TownSkinDetailObj;
    c.base<ShopDetail>();
    c.field<&T::title>("groupName");
    c.field<&T::thumbnail>();
    c.field<&T::list>("looks");
}

void TownSkinDetailObj::StartTownSkinDetailOpenAni(BuildingScroll& from, const s_TownSkinGroupUIData& group,
                                                   vec2 resetPosition)
{
    constexpr int side = 260;
    title->text = group.skinName;
    ShowBuildingPicture(*thumbnail, group.thumbnail, side);
    Unfold(from, resetPosition);
    // The unit the shop was opened for is passed on, so that a link to a look leads on to its row.
    list->StartTownSkinScroll(group.group, from.uiBuild->shopLinkUnitIndex);
}

void TownSkinDetailObj::UpdateScrollItem()
{
    list->UpdateScrollItem();
}

} // namespace quillhaven
