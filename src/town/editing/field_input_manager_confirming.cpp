// How an edit of the town ends: the player puts down what they hold, takes it back, buys, stores or sells it. Each
// ending picks from the same steps, and all close alike.
#include "adventures/animal_tables.h"
#include "adventures/zoo/ui_panel_animal_museum.h"
#include "buildings/shop/ui_building.h"
#include "buildings/ui_tree_reward.h"
#include "core/analytics.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/guide.h"
#include "engine/json.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "quests/quest_manager.h"
#include "rewards/field_drop_item_prefab.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "town/editing/field_build_grid.h"
#include "town/editing/field_input_manager.h"
#include "town/editing/laid_in_rows.h"
#include "town/editing/ui_field_edit.h"
#include "town/fighters/field_event_manager.h"
#include "town/units/field_area_data.h"
#include "town/units/field_unit_manager.h"
#include "town/units/unit_requests.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "town/views/work_guide_bubble.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int dust = 1, light = 2; // effects of a model

// A Free price is checked against the stock of its material, any other kind against the purse, so
// PlaceNewUnit can compare one amount without knowing what is paid with.
int64_t Owned(const UnitPrice& price)
{
    return price.kind == PriceKind::Free ? MaterialInvenCountByIndex(price.material) : OwnedMoney(price.kind);
}

// Checks nothing itself: PlaceNewUnit has compared the amount with Owned before. Gold and Cash are
// both reported as spent, but the spending quest counts Gold alone.
void Take(const UnitPrice& price, const FieldUnit& unit)
{
    constexpr const char* reason = "건물 건설";
    if (price.kind == PriceKind::Gold || price.kind == PriceKind::Cash)
        SendAnalyticsCustomEventSpendCurrency(e_RewardType(price.kind), reason, unit.unit_index, 1, price.amount);
    if (price.kind == PriceKind::Gold)
        QuestManager::Instance()->QuestStateChange(eMissionKind::SPEND_GOLD_FOR_BUILD, unit.unit_att_type,
                                                   price.amount);
    // Material and money are separate steps, since a price can name a material as well as a kind.
    if (price.material > 0)
        DeleteMaterialInven(price.material, price.amount);
    TakeMoney(price.kind, price.amount);
}

// Into the shop's storage.
void FlyAway(const FieldUnit& unit)
{
    const auto icon = AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, GameDataManager::fieldDropItemPrefab);
    // Without the icon or its flight part nothing flies, and the storing goes on all the same.
    if (const auto flight = icon ? icon->get<FieldDropItemPrefab>() : nullptr)
        flight->StartDropItemPrefab(unit.cur_Prefab, {e_RewardType::Building, unit.unit_index, 0});
}

// With all that go along.
std::vector<FieldUnitPtr> PiecesWith(const FieldUnitPtr& held)
{
    // The result is a copy, so it stays whole when the manager clears its own list, even for an
    // answer that arrives much later.
    const auto& group = FieldUnitManager::Instance()->_replace_SelectList;
    return group.empty() ? std::vector{held} : group;
}

// Buildings show and sound when they are finished.
void Greet(const FieldUnit& unit)
{
    constexpr int fanfare = 9;
    if (!IsLaidInRows(unit.unit_type) && unit.unit_type != FIELD_DECO_3DAY)
        return;
    // Expects at least one unit_model_script below the prefab; the first one carries the effect.
    unit.cur_Prefab->getBelow<unit_model_script>().front()->CreateEffect(light);
    HVSoundManager::Instance()->StartSound(fanfare);
}

// The player has built all that it asked for.
void EndWorkGuide(int unitIndex)
{
    const FieldUnitShopData_DB& offer = _fieldUnitShop_DB.find(unitIndex);
    const auto guide = ShownWorkGuide();
    // The shown guide must point at this very kind. If the offer's buildMaxCount is 3, the bubble
    // stays after the second and is clicked away after the third.
    if (guide && guide->targetUnit && guide->targetUnit->unit_index == unitIndex &&
        offer.buildCount >= offer.buildMaxCount)
        guide->WorkBubbleClick(true);
}

void TellOfAnimal(int house)
{
    // Grades 0 and 1 share a label. The clamp below keeps the index inside the table: grade 5 is
    // told as the last entry, grade -1 as the first.
    constexpr std::array rarities{"노말", "노말", "레어", "전설"}; // by grade
    const s_AnimalData& animal = GetAnimalDataByFieldUnitIndex(house);
    // Index 0 stands for a house without an animal, and then no event is sent.
    if (animal.animalIndex == 0)
        return;
    auto values = UserValues();
    values["Animal_Buy_Index"] = animal.animalIndex;
    values["Animal_Buy_Rare"] = rarities[size_t(std::clamp(animal.animalGrade, 0, 3))];
    values["Animal_Buy_Type"] = animal.animalType;
    SendAllAnalyticsCustomEvent("ANIMAL_BUY_STATS", values);
}

void TellOfBuilding(const FieldUnit& unit)
{
    auto values = UserValues();
    values["Building_Index"] = unit.unit_index;
    values["Building_Type"] = unit.unit_att_type;
    SendAllAnalyticsCustomEvent("BUILDING_BUILD", values);
    // These events come on top of BUILDING_BUILD, so a zoo house with an animal is told of twice,
    // once as a building and once as an animal.
    if (unit.unit_type == FIELD_DECO_3DAY)
        SendAllAnalyticsCustomEvent("3DAY_STEP_1", UserValues());
    if (unit.unit_type == FIELD_ZOO_HOUSE)
        TellOfAnimal(unit.unit_index);
}

// A new quest may have come first, or the player has gone to see a friend.
Sequence GreetFromTree()
{
    co_await seconds(1);
    co_await until([] { return StateManager::Instance()->IsTownQuiet(); });
    OpenScreen<UITreeReward>()->UITreeRewardStart(true);
}

} // namespace

// --- Steps

bool FieldInputManager::MayEndEdit(std::string_view step) const
{
    // A second finger on the screen blocks the ending, and so does a guide that refuses the step.
    // With no allows function set, every step passes. The step's name is the text the guide is
    // asked about, so renaming it at a caller changes the question.
    return input().touches().size() <= 1 && (!guide().allows || guide().allows(std::string(step)));
}

// Puts a moved unit down where it is now. It needs a held unit and leaves selectObj filled, so the
// caller has to follow it with CloseEdit.
void FieldInputManager::SelectObj_EditUI_OK()
{
    const FieldUnitPtr unit = HeldUnit();
    const auto units = FieldUnitManager::Instance();
    // Compares with what TakeInHand noted. A single piece set back on its old cell at its old
    // angle sends nothing to the server, while a group of two or more is sent in any case.
    const bool hasChanged = selectObj.oriCell != Cell{unit->pos_x, unit->pos_z} ||
                            selectObj.oriRotate != unit->rotate_y || units->_replace_SelectList.size() > 1;
    LiftHeld(false);
    units->RepositionFieldUnit_Complete(unit);
    units->RepositionSelectObjectGroup();
    if (hasChanged)
        DBSend_Get_Place(PlaceMode::Move, *unit);
    units->ClearAsideReplaceSelectObject();
    selectObj.fieldUnitObject->NoRoadIconCheck();
}

// Brings a moved unit back to the cell and angle noted by TakeInHand. Nothing is sent, because the
// move was not yet told to the server. As after SelectObj_EditUI_OK, CloseEdit must follow.
void FieldInputManager::SelectObj_EditUI_CANCEL()
{
    const FieldUnitPtr unit = HeldUnit();
    const auto units = FieldUnitManager::Instance();
    unit->pos_x = selectObj.oriCell.column;
    unit->pos_z = selectObj.oriCell.row;
    // The exchange restores the angle and hands back the one it replaces. Taken at 0 and turned to
    // 270, the unit gets 0 again and its model is shown anew; unturned, the model is left alone.
    if (std::exchange(unit->rotate_y, selectObj.oriRotate) != selectObj.oriRotate)
        ShowHeldTurned();
    // Comes after ShowHeldTurned, which may have put another object into selectObj; that one has
    // to be lowered.
    LiftHeld(false);
    units->RepositionFieldUnit_Complete(unit);
    units->SelectReplaceClear();
    selectObj.fieldUnitObject->NoRoadIconCheck();
}

// With keep_edit the town stays in edit mode with empty hands; without it, the full town and its
// balloons return.
void FieldInputManager::CloseEdit(bool keep_edit)
{
    const auto state = StateManager::Instance();
    // From here HeldUnit gives null, so callers must copy the unit and the edit mode beforehand if
    // they still need them.
    selectObj = {};
    selectObjNew = nullptr;
    dragsHeld = false;
    // BringIntoView may have left a building as the target; this sets it to the middle of the
    // present view.
    target_pos = GetCurWorldCenter();
    FieldBuildGrid::Instance()->HideGrid();
    HideTouchRing();
    state->activeFieldEditState = keep_edit;
    if (keep_edit)
        return UIFieldEdit::Instance()->ShowEditModeInfo(edit_area_flag);
    ShowRoadLayout(false);
    UIFieldEdit::Instance()->HideFieldEdit();
    FieldUnitManager::Instance()->FieldUnitBalloonActive();
}

// --- OK and cancel

void FieldInputManager::Close_EditUI_OK()
{
    if (selectObj.editMode == e_EditMode::BuyCastle)
        return Close_EditUI_OK_CastleSkin(); // a popup has asked
    if (!MayEndEdit("CloseEditUIOK"))
        return;
    // The special modes come before the check for a held unit, since HeldUnit knows just moving,
    // buying and rewards and would end the method here.
    if (StateManager::Instance()->activeScreenShotState)
        return Close_EditUI_OK_ScreenShot();
    if (TriesLooks())
        return Close_EditUI_OK_TownSkin();
    const FieldUnitPtr last = preBuildObject.PrevfieldUnit;
    // In a row of purchases the piece before this one may still await the server's answer; until
    // it has come, the next can't be put down. The same goes for a spot where the held one doesn't
    // fit.
    if (!HeldUnit() || FieldBuildGrid::Instance()->is_crash_area || (last && last->Net_Check == e_NET_CHECK::WAIT_DATA))
        return;
    // A held unit that isn't being moved is a purchase or a reward, and both are placed as new.
    if (selectObj.editMode != e_EditMode::Reposition)
        return PlaceNewUnit();
    SelectObj_EditUI_OK();
    CloseEdit(true);
}

void FieldInputManager::Close_EditUI_CANCEL(float delayTime, bool keep_edit)
{
    if (!MayEndEdit("CloseEditUICANCEL"))
        return;
    if (StateManager::Instance()->activeScreenShotState)
        return Close_EditUI_CANCEL_ScreenShot();
    if (selectObj.editMode == e_EditMode::BuyCastle)
        return Close_EditUI_CANCEL_CastleSkin();
    if (TriesLooks())
        return Close_EditUI_CANCEL_TownSkin();
    if (!StateManager::Instance()->activeFieldEditState)
        return;
    const FieldUnitPtr unit = HeldUnit();
    const bool isNew = unit && selectObj.editMode != e_EditMode::Reposition;
    if (unit && !isNew)
        SelectObj_EditUI_CANCEL();
    // Read before CloseEdit, which resets the mode.
    const bool isReward = selectObj.editMode == e_EditMode::Reward;
    // Cancelling something new leaves edit mode even if keep_edit is set, because the player goes
    // back to the screen it came from.
    CloseEdit(keep_edit && !isNew);
    if (!isNew)
        return;
    // A new unit has no old place to return to, so it is removed, and the run of purchases is
    // forgotten with it.
    FieldUnitManager::Instance()->DeleteFieldUnit(unit);
    preBuildObject = {};
    if (unit->unit_type == FIELD_ZOO_HOUSE)
        OpenScreen<UIPanelAnimalMuseum>()->StartUIPanelAnimalMuseum();
    else if (isReward)
        OpenScreen<UIPanelDGRewardScriptV2>()->StartUIPanelEventEndReward(curEventRewardData, curEventRewardIndex);
    else if (const auto shop = FindOpenScreen<UIBuilding>())
        shop->BuildingMenuActiveMove(true, delayTime);
}

// --- A new one

void FieldInputManager::PlaceNewUnit()
{
    const FieldUnitPtr unit = HeldUnit();
    const auto units = FieldUnitManager::Instance();
    const bool isReward = selectObj.editMode == e_EditMode::Reward;
    // A reward is not looked up in storage. Otherwise a stored piece of the same kind is used up
    // first, and then no price is asked.
    const std::string stored = isReward ? "" : StoredGuid(unit->unit_index);
    const UnitPrice price = isReward || !stored.empty() ? UnitPrice{} : PriceOf(*unit);
    // With 499 Gold a price of 500 is refused; with exactly 500 it goes through.
    if (price.amount > Owned(price))
    {
        // Nothing has been taken yet, so an ordinary cancel is enough to undo the purchase.
        Close_EditUI_CANCEL(0, false);
        return TellOfLack(price);
    }
    Take(price, *unit);
    // Has to happen before EndPurchase counts what is left. With two in storage one remains and is
    // offered next; with one, the count is 0.
    if (!stored.empty())
        BuildingInvenRemoveData(unit->unit_index, stored);

    LiftHeld(false);
    units->StandNewUnit(unit, !stored.empty());
    // Buying and rewards share one request, told apart by isReward. A stored piece goes out under
    // its old guid; the callback works on copies, since the answer comes after this method has
    // ended.
    if (stored.empty())
        DBSend_Get_Place(PlaceMode::Buy, *unit, {.price = price.kind, .isReward = isReward});
    else
        DBSend_Get_Place(PlaceMode::In, *unit, {.stored = stored}).Then([=, number = unit->local_guid] {
            units->UpdateFieldUnitNew(number, stored); // unless the server has named it anew
        });
    units->ClearAsideReplaceSelectObject();
    Greet(*unit);
    TellOfBuilding(*unit);
    // Taking a piece out of storage is not building, so it doesn't close the guide.
    if (stored.empty())
        EndWorkGuide(unit->unit_index);
    // Stays last, as it empties selectObj or fills it with the next piece.
    EndPurchase(unit, !stored.empty());
}

// Roads, flowers and their like are laid in a row, until the player owns as many as there may be.
void FieldInputManager::EndPurchase(const FieldUnitPtr& placed, bool fromStorage)
{
    constexpr float soon = 0.5f, afterALook = 0.7f; // seconds
    const auto game = GameDataManager::Instance();
    const bool isReward = selectObj.editMode == e_EditMode::Reward;
    const bool isLaidInRows = IsLaidInRows(placed->unit_type) && !isReward;
    const bool isStored = BuildingInvenCountByUnitIndex(placed->unit_index) > 0;
    // Stored pieces are offered until none is left. After that InvenBuildSet ends the row; without
    // it, the row goes on while MayBuildAnother agrees.
    if (isLaidInRows && (isStored || (!game->InvenBuildSet && FieldUnitManager::MayBuildAnother(placed->unit_index))))
        return OfferNext(placed);

    CloseEdit(false);
    game->InvenBuildSet = false;
    preBuildObject = {};
    if (placed->unit_type == FIELD_DECO_3DAY)
    {
        // Noted before the greeting starts, which waits on its own while the rest of this method
        // goes on.
        FieldEventManager::Instance()->threeDayEventData.threeDayUnit = placed;
        WithSession().start(GreetFromTree());
    }
    const auto shop = FindOpenScreen<UIBuilding>();
    // A reward didn't come from the shop, so the shop is left as it is. Otherwise the menu returns
    // after 0.5 seconds for a stored piece and 0.7 for a bought row piece, while for a building
    // the shop closes.
    if (isReward)
        ResetEventEndReward();
    else if (shop && (fromStorage || isLaidInRows))
        shop->BuildingMenuActiveMove(true, fromStorage ? soon : afterALook, fromStorage);
    else if (shop)
        shop->BuildingExit();
}

// Runs once the reward stands. After a cancel both values are still needed to open the reward
// screen again.
void FieldInputManager::ResetEventEndReward()
{
    curEventRewardIndex = 0;
    curEventRewardData = {};
}

void FieldInputManager::OfferNext(const FieldUnitPtr& placed)
{
    const vec3 next = NextPlace(*placed);
    // Set after NextPlace, which writes preBuildObject anew with an empty PrevfieldUnit.
    // Close_EditUI_OK needs it to wait for this piece's answer.
    preBuildObject.PrevfieldUnit = placed;
    // Otherwise HeldUnit would still name the piece just placed, and SelectUnitObject would cancel
    // it, which deletes a new unit.
    selectObj = {};
    FieldUnitManager::Instance()->CreateFieldUnit_Buy(placed->unit_index, next, placed->rotate_y);
}

// Beside the last one, in the direction in which the player lays them.
vec3 FieldInputManager::NextPlace(const FieldUnit& placed)
{
    constexpr int nearby = 2;
    const CellArea area = FieldAreaData::Footprint(placed);
    const PreBuildObject before = preBuildObject;
    const int columns = area.column - before.BuildPos.column, rows = area.row - before.BuildPos.row;
    const bool isRow =
        before.BuildIndex == placed.unit_index && std::abs(columns) <= nearby && std::abs(rows) <= nearby;
    Cell next = before.nextBuildPos; // of a step aside, too
    // Single cells laid at column 10 and then 11 of one row lead to column 12. A diagonal step
    // keeps the place that was already offered, and a first piece or a far one leads one depth
    // further along the rows.
    if (!isRow || columns == 0 || rows == 0)
    {
        const Cell way = isRow ? Cell{glm::sign(columns), glm::sign(rows)} : Cell{0, 1};
        next = {area.column + way.column * area.columns, area.row + way.row * area.rows};
    }
    preBuildObject = {placed.unit_index, {area.column, area.row}, next, nullptr};
    return cellCorner(next);
}

// --- Out of the town

// Until the server has put it into storage, it stays where it is and can't be touched.
void FieldInputManager::Close_EditUI_INVEN()
{
    const FieldUnitPtr unit = HeldUnit();
    const bool canBeStored = unit && IsLaidInRows(unit->unit_type) && unit->unit_type != FIELD_ROAD;
    // Only something that already stands can be stored, not a purchase still in the hand. Roads go
    // through Delete_SelectObject instead.
    if (!canBeStored || selectObj.editMode != e_EditMode::Reposition || input().touches().size() > 1)
        return;
    const auto units = FieldUnitManager::Instance();
    const std::vector<FieldUnitPtr> pieces = PiecesWith(unit);
    // The answer works on its own copy of the pieces, because the selection is cleared below. The
    // shop's counts are set once, after the last piece is stored.
    DBSend_Get_Place(PlaceMode::Out, *unit).Then([=] {
        for (const FieldUnitPtr& piece : pieces)
            units->StoreFieldUnit(piece->guid);
        units->BuildShopDecoAddCountSet();
    });
    for (const FieldUnitPtr& piece : pieces)
    {
        // PressWhileEditing passes over locked pieces, so none can be picked up while the answer
        // is awaited.
        PartOf<FieldUnitObject>(piece)->is_TouchLock = true;
        PartOf<unit_model_script>(piece)->CreateEffect(dust);
    }
    FlyAway(*unit);
    units->ClearAsideReplaceSelectObject();
    CloseEdit(true);
}

// A road is gone at once, so that the next piece can be taken. Where it is kept, the player may lay it again, also
// before there is an answer.
void FieldInputManager::Delete_SelectObject()
{
    const FieldUnitPtr road = HeldUnit();
    const bool canBeRemoved = road && road->unit_type == FIELD_ROAD && selectObj.editMode == e_EditMode::Reposition;
    if (!canBeRemoved || input().touches().size() > 1)
        return;
    const auto units = FieldUnitManager::Instance();
    // The request, the dust and the flying icon all use the road, so they come before it is
    // deleted.
    DBSend_Get_Place(PlaceMode::Sell, *road);
    PartOf<unit_model_script>(road)->CreateEffect(dust);
    if (My<StorageRules>().keepsRoads)
    {
        FlyAway(*road);
        // The group must be read before DeleteSelectedPieces. The guids go into storage at once,
        // where StoredGuid can find them.
        for (const FieldUnitPtr& piece : PiecesWith(road))
            BuildingInvenAddData(piece->unit_index, piece->guid);
    }
    units->DeleteSelectedPieces();
    units->DeleteFieldUnit(road);
    CloseEdit(true);

    // The local pointer still knows the cell of the removed road, and the search starts there. If
    // nothing movable is found, edit mode stays open with empty hands.
    const FieldUnitPtr next = units->FindRoadToSelect(road->pos_x, road->pos_z);
    if (!next || !CanBeMoved(*next))
        return;
    // ActiveReposition takes its unit from here, and it needs CloseEdit to have emptied the hand
    // first.
    selectObj.fieldUnitObject = PartOf<FieldUnitObject>(next);
    ActiveReposition();
}

void FieldInputManager::Open_BuildStore_Mode()
{
    // This may be refused, for instance while two fingers are down; the flag below then still
    // stands and the shop stays shut.
    Close_EditUI_CANCEL(0, false);
    if (!StateManager::Instance()->activeFieldEditState) // else the player must finish something first
        UiManager::Instance()->GetUiMainScript()->UIPanelBuilding();
}

} // namespace quillhaven
