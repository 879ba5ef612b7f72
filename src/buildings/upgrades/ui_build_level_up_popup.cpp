/*
 * Fills the popup that follows a building's rise to a new level. UIBuildLevelUpPopupStart stores
 * the unit, hides the reward groups, writes a general title, name and picture, and then lets the
 * unit's type pick the Show method that adds to these or replaces them. The level has already been
 * raised by then, so "before" values are read at level - 1. The missions are told last. For a
 * castle, Close leaves a mark that on_hidden picks up to start the story on the castle's own
 * object.
 */
#include "buildings/upgrades/ui_build_level_up_popup.h"

#include "buildings/castle/castle_skins.h"
#include "buildings/castle/castle_story.h"
#include "buildings/castle/ui_castle_upgrade.h"
#include "buildings/town_buff_manager.h"
#include "core/game_res_manager.h"
#include "engine/text.h"
#include "quests/quest_manager.h"
#include "town/editing/field_input_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/units/shop_tabs.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

TexturePtr ItemPicture(int material)
{
    return GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM,
                                                                 materialAllData.find(material).icon);
}

// Levels above the first may have pictures of their own: "bakery_001_02".
TexturePtr BuildingPicture(const FieldUnit& unit)
{
    // View 0 or 1 gives no suffix, and from 10 on the padding zero goes: view 12 ends in "_12".
    const int view = unit._upgrade_DB().view;
    const std::string look = view > 1 ? (view < 10 ? "_0" : "_") + std::to_string(view) : "";
    return GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_BUILD,
                                                                 unit._unit_DB().model_name + look);
}

// What a workshop makes more of
std::string BonusIcon(const FieldUnit& unit)
{
    // Units of another type, and indexes that are not listed here, fall through to
    // upgrade_icon_00. The barns of FIELD_FACTORY_V2 therefore get that icon too.
    if (unit.unit_type == FIELD_FACTORY_V1)
        switch (unit.unit_index)
        {
        case 34:
            return "upgrade_icon_03";
        case 36:
        case 39:
        case 48:
        case 49:
            return "upgrade_icon_01";
        case 43:
            return "upgrade_icon_02";
        case 44:
        case 52:
            return "upgrade_icon_04";
        }
    return "upgrade_icon_00";
}

// The castle's new level has opened a page of the town's story.
Sequence ShowStory(FieldUnitPtr castle)
{
    // The castle is a by-value parameter, so the coroutine keeps its own pointer to it across this
    // wait.
    co_await nextFrame(); // the popup is still closing
    // The story is looked up by the level just reached. A level without a story ends here and
    // opens nothing.
    const s_CastleStoryData* story = CastleStoryOf(castle->level);
    if (!story)
        co_return;
    OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(castle, true, story->index);
    FieldInputManager::Instance()->Clean_SelectObject();
}

} // namespace

const GameScreen<UIBuildLevelUpPopup> buildLevelUpPopupScreen{
    e_UiPanel_BuildLevelUp, "UIPanelBuildLevelUpPopup", {.z = -1000}};

void UIBuildLevelUpPopup::describe(Class<UIBuildLevelUpPopup> c)
{
    using T = UIBuildLevelUpPopup;
    c.fields<&T::titleLabel, &T::buildLabel, &T::buildTexture, &T::rewardXp, &T::bonusLabel, &T::rewardSlot,
             &T::rewardMaterial, &T::rewardWare, &T::roomBefore, &T::roomAfter, &T::rewradMerge, &T::peopleBefore,
             &T::peopleAfter, &T::mtrlTime, &T::timeLabel, &T::rewardCatle>();
    // The name "rewardCatle" is bound twice: above as the object that is switched on and off, here
    // as the list of cells to fill.
    c.field<&T::castleInfoArr>("rewardCatle");
    c.click("okBtn", &T::ExitBtnClick).click("Cover", &T::ExitBtnClick);
}

void UIBuildLevelUpPopup::UIBuildLevelUpPopupStart(const FieldUnitPtr& building,
                                                   const s_ThirdProductMakeMaterialData& product)
{
    HVSoundManager::Instance()->StartSound(11);
    curFieldUnit = building;
    isPlayCastleUpStory = false;
    // Each Show method switches on just the group it needs, so whatever an earlier building left
    // visible has to go first.
    for (const auto& reward : {rewardXp, rewardWare, rewradMerge, mtrlTime, rewardCatle})
        reward->setActive(false);
    // This comes before the switch because ShowProduct and ShowCastleBuildings write their own
    // title and name over these, and some cases hide the picture again.
    ShowBuilding();
    switch (building->unit_type)
    {
    case FIELD_FACTORY_V1:
    case FIELD_FACTORY_V2:
        ShowBonus();
        break;
    case FIELD_FACTORY_V3:
        ShowProduct(product);
        break;
    case FIELD_STORAGE:
        ShowRoom();
        break;
    case FIELD_MERGE:
        ShowPeople();
        break;
    case FIELD_CASTLE:
        ShowCastleBuildings();
        break;
    case FIELD_LAB:
        ShowResearched();
        break;
    default:
        break;
    }
    TellMissions();
}

void UIBuildLevelUpPopup::ShowBuilding()
{
    titleLabel->text = Text(734);
    buildLabel->text = "Lv" + toText(curFieldUnit->level) + " " + curFieldUnit->_unit_DB().name;
    buildTexture->texture = BuildingPicture(*curFieldUnit);
    FitInto(*buildTexture, 420, 300);
    // ShowResearched and ShowCastleBuildings may have switched the picture off the last time the
    // popup was used.
    buildTexture->object().setActive(true);
}

void UIBuildLevelUpPopup::ShowProduct(const s_ThirdProductMakeMaterialData& product)
{
    // The level just reached names the new product, which takes the place of the building in both
    // the label and the picture.
    const int learnt = curFieldUnit->_upgrade_DB().upgrade_reward_material;
    titleLabel->text = Text(735);
    buildLabel->text = materialAllData.find(learnt).name;
    buildTexture->texture = ItemPicture(learnt);
    FitInto(*buildTexture, 300, 300);
    // Without a production time the whole time group stays hidden, although its label is still
    // written.
    mtrlTime->setActive(product.product_time > 0);
    // product_time already has the reduction taken off, so adding it back gives the full time.
    // With a product_time of 540 and a reduce_time of 60, the call gets 600 and -60.
    timeLabel->text = IntSecondToTimeLabel2(product.reduce_time + product.product_time, -product.reduce_time);
}

void UIBuildLevelUpPopup::ShowBonus()
{
    const s_UpgradeData& level = curFieldUnit->_upgrade_DB();
    // A material picture belongs to FIELD_FACTORY_V2 alone, and there just for levels that name a
    // material. Other workshops show the percentage and the icon.
    const bool isBarn = curFieldUnit->unit_type == FIELD_FACTORY_V2;
    rewardXp->setActive(true);
    bonusLabel->text = std::to_string(level.upgrade_reward_amount) + "%";
    rewardSlot->spriteName = BonusIcon(*curFieldUnit);
    rewardMaterial->object().setActive(isBarn && level.upgrade_reward_material > 0);
    rewardMaterial->texture = ItemPicture(level.upgrade_reward_material);
}

void UIBuildLevelUpPopup::ShowRoom()
{
    // Reads the capacity from the upgrade table for a given level. A storehouse that has just
    // reached level 4 shows the rows of levels 3 and 4.
    const auto roomAt = [&](int level) {
        return std::to_string(UpgradeDataByIndexLevel(curFieldUnit->unit_index, level).warehouse_capa);
    };
    rewardWare->setActive(true);
    roomBefore->text = roomAt(curFieldUnit->level - 1);
    roomAfter->text = roomAt(curFieldUnit->level);
}

void UIBuildLevelUpPopup::ShowPeople()
{
    // Asked from the previous level, so the "next" value of the result is the level just reached.
    // With 4, 6 and 20 the labels read "4/20" and "6/20".
    const auto [before, now, most] =
        UpgradeMaxPeopleCnt(curFieldUnit->unit_index, curFieldUnit->level - 1, curFieldUnit->upgrade_max_level);
    rewradMerge->setActive(true);
    peopleBefore->text = formatText("{0}/{1}", before, most);
    peopleAfter->text = formatText("{0}/{1}", now, most);
}

void UIBuildLevelUpPopup::ShowCastleBuildings()
{
    const int level = curFieldUnit->level;
    titleLabel->text = Text(1215);
    buildLabel->text = Text(1216, level, CastleName(*curFieldUnit));

    // One iterator runs through the cells for the three lists below, so each list goes on where
    // the one before it stopped.
    auto cell = castleInfoArr.begin();
    size_t count = 0;
    // The count grows by the full size of a list even when the cells have run out. With six cells
    // and lists of 4, 1 and 2, six things are shown and the count is 7. The member function passed
    // as set decides how a cell presents its thing.
    const auto show = [&](const auto& things, auto set) {
        count += things.size();
        for (const auto* thing : things)
            if (cell != castleInfoArr.end())
                ((**cell++).*set)(*thing);
    };
    show(BuildingsOfCastleLevel(PublicBuildings, level), &UIPanelCastleUpgradeBuildInfo::SetBuildInfo);
    show(BuildingsOfCastleLevel(Labs, level), &UIPanelCastleUpgradeBuildInfo::SetBuildInfo);
    show(GetVipInfoDataListByCastleLevel(level), &UIPanelCastleUpgradeBuildInfo::SetVipCitizenInfo);
    // The castle's picture and the cells take turns: the picture stays just for a level that
    // unlocks nothing, and then the room for people is told instead.
    buildTexture->object().setActive(count == 0);
    if (count > 0)
        ArrangeCells(count);
    else
        ShowRoomForPeople();

    // The unit manager is told of the new castle level whether or not there was something to show
    // in the cells.
    FieldUnitManager::Instance()->CastleLevelUpBuildingList(level);
    FieldUnitManager::Instance()->BuildShopNewMarkCheck();
}

void UIBuildLevelUpPopup::ShowRoomForPeople()
{
    // The castle borrows the group and labels of the manor, but shows plain pop_qty numbers
    // without a maximum.
    const auto roomAt = [&](int level) {
        return std::to_string(UpgradeDataByIndexLevel(curFieldUnit->unit_index, level).pop_qty);
    };
    rewradMerge->setActive(true);
    peopleBefore->text = roomAt(curFieldUnit->level - 1);
    peopleAfter->text = roomAt(curFieldUnit->level);
}

void UIBuildLevelUpPopup::ShowResearched()
{
    constexpr int crops = 100;
    buildTexture->object().setActive(false);
    const auto& levels = TownBuffManager::Instance()->cur_BuffUnitList;
    // Level 1 sits at position 0. A level of 0 wraps round to a huge position and fails the bounds
    // check below, just as a level beyond the list does.
    const auto position = size_t(curFieldUnit->level - 1);
    // A level without an entry gives an empty group. The count is then 0 and ArrangeCells hides
    // the cells.
    const s_LabLevelGroupUnit researched = position < levels.size() ? levels[position] : s_LabLevelGroupUnit();
    const size_t count = std::min(researched.unitList.size(), castleInfoArr.size());
    // In the crops group the list holds farm units, which are turned into the material they stand
    // for. In other groups the numbers are looked up in the shop's table as buildings.
    for (size_t i = 0; i < count; ++i)
        if (researched.group == crops)
            castleInfoArr[i]->SetMtrlInfo(MaterialDataByFarmUnitIndex(researched.unitList[i]));
        else
            castleInfoArr[i]->SetBuildInfo(_fieldUnitShop_DB.find(researched.unitList[i]));
    ArrangeCells(count);
}

// Three in a row, and each row in the middle.
void UIBuildLevelUpPopup::ArrangeCells(size_t count)
{
    constexpr int inRow = 3;
    constexpr float distance = 176, upperRow = 84, lowerRow = -132;
    rewardCatle->setActive(true);
    for (size_t i = 0; i < castleInfoArr.size(); ++i)
    {
        // shown is how many cells this row really has, which centres a row that is not full. With
        // a count of 5, the first row lies at x -176, 0 and 176, and the second at -88 and 88. A
        // count of up to 3 makes a single row at height 0.
        const int row = int(i) / inRow, shown = std::min(int(count) - row * inRow, inRow);
        const float y = int(count) <= inRow ? 0 : row == 0 ? upperRow : lowerRow;
        // Cells past the count are switched off, which also clears what a previous building had
        // filled.
        castleInfoArr[i]->object().setActive(i < count);
        castleInfoArr[i]->object().setPosition({distance * (float(int(i) % inRow) - float(shown - 1) / 2), y, 0});
    }
}

void UIBuildLevelUpPopup::TellMissions()
{
    const auto quests = QuestManager::Instance();
    const int kind = curFieldUnit->unit_index, tab = curFieldUnit->unit_att_type, level = curFieldUnit->level;
    // The first report passes 1 for this one upgrade, while the other two pass the level that was
    // reached.
    quests->ArchiveStateChange(ARCHIVE_FieldUnitUpgrade, kind, tab, 1);
    quests->ArchiveStateChange(ARCHIVE_FieldUnitUpgradeLevel, kind, tab, level);
    quests->ArchiveStateChange(ARCHIVE_FieldUnitUpgradeLevelCategory, kind, tab, level);
}

void UIBuildLevelUpPopup::Close()
{
    // Set before the base class closes, so that the mark is there when on_hidden runs. Being
    // hidden without Close leaves it false, and no story follows.
    isPlayCastleUpStory = curFieldUnit->unit_type == FIELD_CASTLE;
    GuidedScreen::Close();
}

void UIBuildLevelUpPopup::on_hidden()
{
    const auto castle = PartOf<FieldUnitObject>(curFieldUnit);
    // The exchange comes first in the condition, so the mark is cleared even when the castle has
    // no object in the town, and a later hide does not repeat the story. The castle's object runs
    // the coroutine because this popup is going away.
    if (std::exchange(isPlayCastleUpStory, false) && castle)
        castle->start(ShowStory(curFieldUnit));
}

} // namespace quillhaven
