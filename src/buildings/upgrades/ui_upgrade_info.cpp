/*
 * Tells the player about one material: how much is held and needed, where it comes from, and a way
 * to buy what is missing. UIUpgradeInfoSet fills the screen and has UpgradeInfoScroll gather the
 * sources, which are either expedition places or buildings. A row passes its source up to
 * MoveUIProduct when clicked, which closes the screens and leads to the place, the building or the
 * shop. A purchase comes back through Bought, which runs the caller's follow-up and closes the
 * screen.
 */
#include "buildings/upgrades/ui_upgrade_info.h"

#include "buildings/shop/ui_building.h"
#include "buildings/upgrades/ui_popup_merge.h"
#include "buildings/upgrades/upgrade_costs.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "dungeon/dungeon_tables.h"
#include "events/places/event_object_tables.h"
#include "events/places/hv_event_objects_manager.h"
#include "production/storehouse/material_source.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/hand_in_town.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

void LookAtBuilding(const FieldUnit& unit)
{
    const bool isWorkshop = unit.unit_type == FIELD_FACTORY_V1 || unit.unit_type == FIELD_FACTORY_V2;
    const bool isSite = unit.pro_state == BUILDING_STATE_START || unit.pro_state == BUILDING_STATE_COMPLET_TOUCH;
    // A workshop still being built, or finished but not yet opened by a touch, cannot make the
    // material. A message says so, and the camera stays where it is.
    if (isWorkshop && isSite)
        return ShowMessage(Text(232));
    FieldCamScrollSpeed(20);
    FieldCamMoveToTarget(unit.cur_Prefab);
    ShowHandAt(unit);
    TutorialManager::Instance()->TutorialNextStep("MoveProduct"_lesson);
}

void LookAtPlace(int eventObject)
{
    const auto place = HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(eventObject);
    // Nothing happens if the place is not found in the town.
    if (!place)
        return;
    FieldCamMoveToTarget(place);
    ShowHandAt(place);
}

void ShowInShop(int building)
{
    const auto shop = OpenScreen<UIBuilding>();
    shop->StartUIBuilding();
    // The shop is started first and then turned to the tab of the building that is wanted.
    shop->ActiveTab(_fieldUnitShop_DB.find(building));
}

} // namespace

const GameScreen<UIUpgradeInfo> upgradeInfoScreen{e_UiPanel_UpgradeInfo, "UIPanelUpgradeInfo"};
const LayoutClasses upgradeInfoClasses{classOf<UIUpgradeInfoItem>, classOf<UpgradeInfoScroll>};

// --- A source

void UIUpgradeInfoItem::describe(Class<UIUpgradeInfoItem> c)
{
    using T = UIUpgradeInfoItem;
    c.fields<&T::picture, &T::nameLabel, &T::moveLabel>();
    c.click("moveBtn", &T::Click);
}

void UIUpgradeInfoItem::Show(MaterialSource shown)
{
    constexpr int explore = 235, goThere = 236, build = 237;
    source = shown;
    // A building above 0 makes this a building source. The button then offers to go there if the
    // player has one, and to build it if not. Other sources get the common expedition picture and
    // no name.
    if (source.building > 0)
    {
        picture->texture = HousePicture(source.building, 0);
        nameLabel->text = _fieldUnit_DB.find(source.building).name;
        moveLabel->text = Text(FieldUnitManager::Instance()->FieldUnitByIndex(source.building) ? goThere : build);
        return;
    }
    picture->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_BUILD, "dungeon_basic");
    nameLabel->text.clear();
    moveLabel->text = Text(explore);
}

void UIUpgradeInfoItem::Click()
{
    // The row does not act itself; the screen above it knows how to leave and where to go.
    object().getAbove<UIUpgradeInfo>()->MoveUIProduct(source);
}

void UpgradeInfoScroll::describe(Class<UpgradeInfoScroll> c)
{
    c.base<VKScroll>();
}

// What expeditions bring is not made by buildings.
void UpgradeInfoScroll::StartUpgradeInfoScroll(const s_Material& material)
{
    // Expedition boards are asked first, and those without a place in the town are skipped.
    // Buildings are considered just when no place was found, so the two kinds do not mix in one
    // list.
    sources.clear();
    for (const int board : BoardsOf(material))
        if (const int place = dungeonBoardAllDataTable.find(board).eventObjectIndex; place > 0)
            sources.push_back({.eventObject = place});
    if (sources.empty())
        for (const int building : ParseStringToIntArray(material.building).value_or(std::vector<int>()))
            if (_fieldUnit_DB.has(building))
                sources.push_back({.building = building});
    ShowRows(int(sources.size()));
}

void UpgradeInfoScroll::itemCustom(Object& row, int realIndex)
{
    // The scroll's index may be negative, so its size alone counts: -2 shows the third source. An
    // index past the end leaves the row as it is.
    if (const size_t place = size_t(std::abs(realIndex)); place < sources.size())
        row.get<UIUpgradeInfoItem>()->Show(sources[place]);
}

// --- The material

void UIUpgradeInfo::describe(Class<UIUpgradeInfo> c)
{
    using T = UIUpgradeInfo;
    c.fields<&T::icon, &T::nameLabel, &T::descLabel, &T::buyMtrlItemCount, &T::mtrlBuyBtn, &T::sourceList>();
    c.click("mtrlBuyBtn", &T::UpgradeMtrlBuyOk).click("exitBtn", &T::ExitBtnClick);
}

void UIUpgradeInfo::UIUpgradeInfoSet(const s_Material& shown, int needed)
{
    material = shown.material_index;
    mtrlComCount = needed;
    // Drops the follow-up of an earlier use. A caller that wants one has to set it after this
    // call.
    onBought = nullptr;
    icon->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, shown.icon);
    nameLabel->text = shown.name;
    descLabel->text = shown.desc;
    sourceList->StartUpgradeInfoScroll(shown);
    ShowCount();
}

void UIUpgradeInfo::ShowCount()
{
    constexpr Color orange{200 / 255.f, 80 / 255.f, 48 / 255.f}, blue{10 / 255.f, 37 / 255.f, 67 / 255.f};
    const int64_t held = HeldOf({.index = material});
    const bool isMissing = held < mtrlComCount;
    // With 3 held and 5 needed the label reads "3/5" in orange and buying is possible. With 7 held
    // and 0 needed it reads "7" in blue, and the button is hidden.
    buyMtrlItemCount->text = std::to_string(held) + (mtrlComCount > 0 ? "/" + std::to_string(mtrlComCount) : "");
    buyMtrlItemCount->color = isMissing ? orange : blue;
    mtrlBuyBtn->object().setActive(mtrlComCount > 0);
    mtrlBuyBtn->setEnabled(isMissing);
}

void UIUpgradeInfo::UpgradeMtrlBuyOk()
{
    // What is missing is worked out again at the click, since the stock may have changed while the
    // screen was open. If nothing is missing, no offer appears.
    const NeededItems needed = {{.index = material, .value = mtrlComCount}};
    if (const NeededItems missing = MissingOf(needed); !missing.empty())
        OfferForCash(missing, callOf(this, &UIUpgradeInfo::Bought));
}

void UIUpgradeInfo::Bought()
{
    // Taken out before the call, so the follow-up runs once, and whatever it sets for later is
    // kept.
    if (const auto call = std::exchange(onBought, nullptr))
        call();
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

void UIUpgradeInfo::MoveUIProduct(MaterialSource source)
{
    // During a tutorial the click counts just when this step lets it pass.
    if (!TutorialManager::Instance()->TutorialPassByValue("MoveProduct"_lesson))
        return;
    PlayClick();
    // The clicked row belongs to the screens that close here. The source was passed as a copy, so
    // it can still be read below.
    UiManager::Instance()->CloseUIExceptMain();
    if (source.eventObject > 0)
        return LookAtPlace(source.eventObject);
    // A building the player already has is looked at in the town; one that is not there yet is
    // shown in the shop.
    if (const auto unit = FieldUnitManager::Instance()->FieldUnitByIndex(source.building))
        LookAtBuilding(*unit);
    else
        ShowInShop(source.building);
}

} // namespace quillhaven
