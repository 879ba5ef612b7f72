// How a building leaves the shop: the player touches its row, and if they may have it, they place it in the town. It is
// paid for there.
#include <algorithm>
#include <cmath>
#include <span>

#include "buildings/shop/building_item.h"
#include "buildings/shop/building_item_field_citizen.h"
#include "buildings/shop/ui_building.h"
#include "buildings/shop/ui_popup_deco_sell.h"
#include "data/game_data_manager.h"
#include "engine/field/cells.h"
#include "engine/text.h"
#include "engine/ui/follow_target.h"
#include "events/places/hv_event_objects_manager.h"
#include "production/storehouse/inventory.h"
#include "town/editing/field_build_grid.h"
#include "town/editing/field_input_manager.h"
#include "town/editing/placing_requests.h"
#include "town/ground/field_map_manager.h"
#include "town/scenes/town_camera.h"
#include "town/units/event_units.h"
#include "town/units/field_unit_manager.h"
#include "town/units/shop_tabs.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_user_guide_popup.h"
#include "ui/field_hud.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Passed to ShowUserGuide with the number to tell: the people needed, the people too many, or the
// castle level asked for.
enum Guide
{
    NeedsWorkers = 1,
    NeedsRoom = 2,
    NeedsCastleLevel = 15,
};

// The nearest free ground where the building can also be touched afterwards.
Cell GroundNear(Cell wanted, const FieldUnitData_DB& kind, int rotate)
{
    // Each cell of the map is tested once, so a map of 50 by 40 cells costs 2000 checks of the
    // ground.
    const auto map = FieldMapManager::Instance();
    std::vector<Cell> free;
    for (int column = 0; column < map->Get_MapWidth(); ++column)
        for (int row = 0; row < map->Get_MapHeight(); ++row)
            if (FieldBuildGrid::Instance()->Is_BuidableArea(cellCorner({column, row}), kind.build_size_x,
                                                            kind.build_size_z, rotate, kind.ground))
                free.push_back({column, row});
    // Nearest first, measured between corner cells: from {10, 10} to {13, 14} is 5. Being stable,
    // it leaves equally near cells in loop order, the lower column first.
    std::ranges::stable_sort(
        free, {}, [wanted](Cell cell) { return std::hypot(cell.column - wanted.column, cell.row - wanted.row); });
    // The middle of the building decides, not its corner: 3 by 3 cells at {10, 20} are looked up
    // at {11, 21}.
    const auto isSeen = [&kind](Cell cell) {
        return !IsHidden({cell.column + kind.build_size_x / 2, cell.row + kind.build_size_z / 2});
    };
    const auto found = std::ranges::find_if(free, isSeen);
    // If all free cells are hidden, the nearest of them has to do. With no free cell at all the
    // wanted one comes back, although it is not free.
    return found != free.end() ? *found : free.empty() ? wanted : free.front();
}

} // namespace

void UIBuilding::BuyBuildingListItem(BuildingItem& row)
{
    // While a thing still waits for its place, no second one may be started.
    if (closeLockState)
        return;
    if (row.itemType == e_BuildingShopItemType::Character)
        return row.fieldCitizenInfo->BuidingItemClickCallBack();
    if (row.itemType != e_BuildingShopItemType::Building)
        return row.StartPackageDetailOpen();
    PlayClick();
    // In this state the touch goes to RotateAni alone, and nothing is placed.
    if (_fieldUnitShop_DB.find(row.key).rotateState == 1)
        return row.RotateAni();
    TapOffer(_fieldUnitShop_DB.find(row.key));
}

void UIBuilding::TapOffer(const FieldUnitShopData_DB& offer)
{
    const auto tutorial = TutorialManager::Instance();
    const std::string step = toText(offer.unit_index);
    if (!tutorial->TutorialPassByValue(step))
        return;
    // Comes before the checks of level and money, as such an offer is not bought here but looked
    // for in the town.
    if (offer.silhouette == 0)
        return ShowWhereBlueprintLies(offer);
    const bool isStored = BuildingInvenCountByUnitIndex(offer.unit_index) > 0;
    // What is stored already belongs to the player, so level and price don't count. On the storage
    // tab an offer with none left ends here. IsOpenToPlayer stands before CanAfford because both
    // may put up a message, and a refusal by the first keeps the second quiet.
    if (!isStored && (GetActiveStorageTab() || !IsOpenToPlayer(offer) || !CanAfford(offer)))
        return;
    PlaceInTown(offer, isStored);
    tutorial->TutorialNextStep(step);
    // Asked after the step has moved on, and only if a unit was really created. The finger is
    // switched off while the held unit stands on ground it can't have.
    if (FieldInputManager::Instance()->HeldUnit() && tutorial->TutorialState())
        tutorial->TutorialFingerActiveSet(!FieldBuildGrid::Instance()->is_crash_area);
}

// Most rows show themselves what is missing.
bool UIBuilding::IsOpenToPlayer(const FieldUnitShopData_DB& offer)
{
    constexpr int needsLevel = 1176;
    // Only public buildings get a message about the level. With level 5 and user_lv 8, a house
    // whose castle level is met is refused without a word.
    const bool isLevelReached = UserDataManager::Instance()->UserLevel() >= offer.user_lv;
    if (HasAll(offer))
        return false;
    if (offer.unit_att_type == PublicBuildings && !isLevelReached)
        ShowMaxPlacedFieldCharMsg(needsLevel);
    else if (castleLevel < offer.castle_lv)
        ShowUserGuide(NeedsCastleLevel, offer.castle_lv);
    else
        return isLevelReached && FieldUnitManager::MayBuildAnother(offer.unit_index);
    return false;
}

bool UIBuilding::CanAfford(const FieldUnitShopData_DB& offer) const
{
    const auto user = UserDataManager::Instance();
    const UnitPrice due = PriceOf(offer);
    const int64_t people = user->GetPopulationLimit(), room = user->GetTotalPopulationLimit();
    // Above 0 there is no room: 95 people and 10 more with room for 100 give 5, the number the
    // guide tells. Exactly full gives 0 and passes.
    const int64_t tooMany = people + offer.pop_incr - room;
    // Only the first lack is told, in the order money, workers, room. Having just the amount due
    // is enough, and nothing is taken here.
    if (due.amount > OwnedMoney(due.kind))
        TellOfLack(due);
    else if (people < offer.pop_need)
        ShowUserGuide(NeedsWorkers, offer.pop_need);
    else if (offer.unit_att_type == Houses && tooMany > 0)
        ShowUserGuide(NeedsRoom, int(tooMany));
    else
        return true;
    return false;
}

void UIBuilding::PlaceInTown(const FieldUnitShopData_DB& offer, bool isStored)
{
    const auto units = FieldUnitManager::Instance();
    const auto tutorial = TutorialManager::Instance();
    // Written for bought and stored pieces alike, so that no value is left over from the last
    // placing.
    GameDataManager::Instance()->InvenBuildSet = isStored;
    BuildingMenuActiveMove(false, 0);

    // A lesson may name the place: "unit,x,y,z". It holds the building there, so the ground has to be free.
    const auto named = ParseStringToIntArray(tutorial->tutorialData.value);
    vec3 place;
    if (tutorial->TutorialState() && named && named->size() == 4)
    {
        // The third number, the height, is not used, and the row is the fourth without its sign:
        // "120,14,0,-9" wants column 14, row 9.
        const Cell wanted{(*named)[1], std::abs((*named)[3])};
        place = cellCorner(GroundNear(wanted, _fieldUnit_DB.find(offer.unit_index), offer.rotate));
    }
    else
        place = units->GetAsidePosForSameUnit(offer.unit_index, offer.rotate);
    units->CreateFieldUnit_Buy(offer.unit_index, place, offer.rotate);
    // Takes back the move from above; otherwise the shop would wait at the side for a unit that
    // nobody holds.
    if (!FieldInputManager::Instance()->HeldUnit()) // there is no model of it
        BuildingMenuActiveMove(true, 0);
}

// Somewhere in the town, perhaps still under fog.
void UIBuilding::ShowWhereBlueprintLies(const FieldUnitShopData_DB& offer)
{
    const auto place = HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(offer.eventunit_index);
    // Without a place to show, the shop stays open as it was.
    if (!place)
        return;
    FieldCamMoveToTarget(place);
    if (const auto balloon = AddFieldHud(e_FieldBalloonGroup::BlueprintHUD, GameDataManager::blueprintBalloonPrefab))
    {
        const Cell cell = cellUnder(place->worldPosition());
        // Fog over the place's own cell picks the balloon's text: the first if it is clear, the
        // second if not.
        const bool isClear = FieldMapManager::Instance()->Get_Map_ATT_FOG_value(cell.column, cell.row) == FOG_CLEAR;
        balloon->get<UIFollowTargetGapPosition>()->target = place;
        balloon->getBelow<Label>(true).front()->text = isClear ? offer.baloon_text1 : offer.baloon_text2;
    }
    BuildingExit();
}

// --- Selling what lies in storage

void UIBuilding::DecoSellPopup(int unitIndex)
{
    const auto popup = OpenScreen<UIPopupDecoSell>();
    // Through this object the popup finds the shop again when the player agrees, and calls
    // Sell_DecoUnit.
    popup->contentsObject = &object();
    popup->DecoSellPopup(unitIndex);
}

void UIBuilding::Sell_DecoUnit(int unitIndex)
{
    // Sells a single piece, the first in the list: of three stored, two stay. If none is stored,
    // no request goes out.
    const auto& all = GameDataManager::Instance()->buildingInvenAllData;
    const auto stored = all.find(unitIndex);
    if (stored != all.end() && !stored->second.guidList.empty())
        start(ShowSale(DBSend_Sell_DecoUnit(stored->second.guidList.front())));
}

Sequence UIBuilding::ShowSale(PendingAnswer agreement)
{
    // Money and list are read again only after the answer, since before it they would still show
    // the state without the sale.
    co_await agreement;
    ResetGoldCash();
    list->ResetChildItems();
    ItemScaleEff(goldLabel->object());
}

} // namespace quillhaven
