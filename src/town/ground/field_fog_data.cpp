/*
 * Keeps the fog state of each area of the map and takes areas from hidden through open to clear. A
 * touch runs from SetCurrentTileFog through AskForPrice to the popup, whose button calls
 * DoFogUnlock; that pays, sends the request and notes the area in unlocking until DoFogUnlock_rev
 * clears it. cur_area_index carries the touched area through these steps, and the state
 * L3_FOG_UNLOCK must hold from the popup to the payment. Area numbers start at 1, places in areas
 * at 0.
 */
#include "town/ground/field_fog_data.h"

#include "core/analytics.h"
#include "core/state_manager.h"
#include "data/cash_prices.h"
#include "data/reward_item.h"
#include "net/db_send_manager.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "quests/quest_manager.h"
#include "rewards/text_hud.h"
#include "shops/hv_cash_popup.h"
#include "town/ground/field_fog_manager.h"
#include "town/ground/field_map_manager.h"
#include "town/ground/fog_requests.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int townMap = 1; // the only one with fog

const FieldFogArea_DB& RowOf(int area)
{
    for (const FieldFogArea_DB* row : _fieldFogArea_DB.findAll(area))
        if (row->map == townMap)
            return *row;
    // Stands for no such area; SetCurrentTileFog knows it by its area_index of 0.
    return _fieldFogArea_DB.none();
}

vec3 FlagPlaceOf(const FieldFogArea_DB& area)
{
    return {area.tag_tile_x, area.tag_height, -area.tag_tile_y};
}

// Of the block that is so many blocks away from that of the cell; 0 beyond the map.
int AreaAt(int column, int row, int blocksRight = 0, int blocksDown = 0)
{
    constexpr int size = TilemapsInfo::fog_area_size;
    // The division drops the place within the block: if size were 10, column 27 and one block to
    // the right would give (2 + 1) * 10 = 30.
    return FieldMapManager::Instance()->Get_Map_ATT_FOG((column / size + blocksRight) * size,
                                                        (row / size + blocksDown) * size);
}

int LevelOfPlayer()
{
    return UserDataManager::Instance()->UserLevel();
}

NeededItems PriceOf(const FieldFogArea_DB& area)
{
    NeededItems price{
        {area.mtrl1, area.mtrl1_amount}, {area.mtrl2, area.mtrl2_amount}, {HVCashPopupItem::gold, area.gold}};
    // Unused slots of the row go. A price left empty counts as held and costs no cash, so such an
    // area opens for nothing.
    std::erase_if(price, [](const s_NeedItemData& need) { return need.index < 1 || need.value < 1; });
    return price;
}

int MissingOf(const s_NeedItemData& need)
{
    const int64_t held = need.index == HVCashPopupItem::gold ? UserDataManager::Instance()->GetGold()
                                                             : MaterialInvenCountByIndex(need.index);
    // Of 50 needed with 30 held, 20 are missing; with 80 held it is 0, so a surplus never lowers
    // the cash for something else.
    return int(std::max<int64_t>(0, need.value - held));
}

int CashForMissing(const s_NeedItemData& need)
{
    const int missing = MissingOf(need);
    if (need.index != HVCashPopupItem::gold)
        return materialAllData.find(need.index).cash * missing;
    return missing > 0 ? TransNeedGoldCash(missing) : 0;
}

int CashForMissing(const NeededItems& price)
{
    int cash = 0;
    for (const s_NeedItemData& need : price)
        cash += CashForMissing(need);
    return cash;
}

bool IsHeld(const NeededItems& price)
{
    return std::ranges::all_of(price, [](const auto& need) { return MissingOf(need) == 0; });
}

// The cash for what is missing goes once the server has told how much it was.
void Pay(const NeededItems& price, int area)
{
    for (const s_NeedItemData& need : price)
    {
        // Splits the need in two: of 50 with 30 held, missing is 20 and held 30. Only the 30 are
        // taken from the stock here, so both must be worked out before it changes.
        const int missing = MissingOf(need), held = need.value - missing;
        if (missing > 0)
            SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, "재료 구매", need.index, missing,
                                                  CashForMissing(need));
        if (need.index != HVCashPopupItem::gold)
        {
            DeleteMaterialInvenCount(need.index, held);
            continue;
        }
        SendAnalyticsCustomEventSpendCurrency(e_RewardType::Gold, "수풀 제거", area, 0, held);
        UserDataManager::Instance()->SpendGold(held);
    }
}

} // namespace

void FieldFogData::LoadFieldFog_User(const Answer& answer)
{
    const FogValue unknown = StateManager::Instance()->activeFog ? FOG_HIDDEN : FOG_CLEAR;
    areas.assign(size_t(FieldMapManager::Instance()->GetCurrentMapAreaCount()), unknown);
    for (const Answer& area : answer["data"])
        if (const size_t place = size_t(area.AsInt() - 1); place < areas.size())
            areas[place] = FOG_CLEAR;
    untold.clear();
    for (const Answer& area : answer["untold"])
        untold.push_back(Number(area));
    unlocking.clear();
}

int FieldFogData::Is_FieldAreaOpen(int area) const
{
    // The -1 for a number outside the map lies below FOG_HIDDEN, which SetCurrentTileFog relies
    // on.
    return area >= 1 && size_t(area) <= areas.size() ? areas[size_t(area) - 1] : -1;
}

bool FieldFogData::IsSideAreaClear(int column, int row) const
{
    const auto isClear = [&](int right, int down) {
        // Beyond the map AreaAt gives 0, which is never FOG_CLEAR here, so the map's edge opens
        // nothing. Blocks that touch only at a corner do not count either.
        return Is_FieldAreaOpen(AreaAt(column, row, right, down)) == FOG_CLEAR;
    };
    return isClear(-1, 0) || isClear(1, 0) || isClear(0, -1) || isClear(0, 1);
}

void FieldFogData::OpenIfPossible(int area, int column, int row)
{
    // Only a hidden area changes, so a clear one cannot fall back to open. Being FOG_HIDDEN also
    // proves that the number lies within areas, which the index below needs.
    if (Is_FieldAreaOpen(area) == FOG_HIDDEN && LevelOfPlayer() >= RowOf(area).req_level &&
        IsSideAreaClear(column, row))
        areas[size_t(area) - 1] = FOG_OPEN;
}

void FieldFogData::MakeTagFog()
{
    const auto flags = FieldFogManager::Instance();
    // All flags are made anew from the states, so this can be called again after each change
    // without doubling them.
    flags->ClearAllFlag();
    for (const FieldFogArea_DB& row : _fieldFogArea_DB)
    {
        if (row.map != townMap)
            continue;
        // An area without a place for its flag is not opened here, but a touch may have opened it,
        // and then it still gets its flag below.
        if (row.tag_tile_x >= 1 || row.tag_tile_y >= 1)
            OpenIfPossible(row.area_index, row.tag_tile_x, row.tag_tile_y);
        if (Is_FieldAreaOpen(row.area_index) != FOG_OPEN)
            continue;
        if (IsOwnTown())
            flags->MakeFlagFog(row.area_index, FlagPlaceOf(row));
        FieldMapManager::Instance()->Generate_Fog_Update(row.area_index);
    }
}

bool FieldFogData::SetCurrentTileFog(int column, int row)
{
    const auto map = FieldMapManager::Instance();
    const auto light = FieldFogManager::Instance();
    const auto state = StateManager::Instance();
    const auto tutorial = TutorialManager::Instance();
    const int area = AreaAt(column, row);
    const std::string action = "Area" + std::to_string(area);
    if (Is_FieldAreaOpen(area) < FOG_HIDDEN || RowOf(area).area_index == 0 || !IsOwnTown() ||
        unlocking.contains(area) || !tutorial->TutorialPassByValue(action))
        return false;

    // Has to be read before cur_area_index changes, or the comparison would hold for whichever
    // area is touched.
    const bool isLit = light->fogSel && cur_area_index == area;
    cur_area_index = area;
    touched = {column, row};
    if (!isLit)
        map->Clear_Bush_Fog();
    OpenIfPossible(area, column, row);
    const int fog = Is_FieldAreaOpen(area);
    if (fog == FOG_CLEAR)
        return true;

    const bool isBusy = state->GetLevel_3_State() != L3_NO_WORK;
    // An open area is lit only while nothing else is going on; one still hidden is lit even then,
    // unless it already is.
    if (fog == FOG_OPEN ? !isBusy : !isLit)
    {
        light->FogTimerStart();
        map->Select_Bush_Fog(area);
    }
    if (isBusy)
        return false;
    // DoFogUnlock refuses to work in any other state. AskForPrice takes it back when no popup
    // opens.
    state->SetLevel_3_State(L3_FOG_UNLOCK);
    AskForPrice();
    tutorial->TutorialNextStep(action);
    return true;
}

void FieldFogData::AskForPrice()
{
    if (!Popup_FogUnlockUI())
        StateManager::Instance()->SetLevel_3_State(L3_NO_WORK);
}

bool FieldFogData::Popup_FogUnlockUI()
{
    constexpr int levelTooLow = 91, notYet = 410, refused = 6;
    if (StateManager::Instance()->activeCastleEditState)
        return false;
    const FieldFogArea_DB& area = RowOf(cur_area_index);
    const bool hasLevel = LevelOfPlayer() >= area.req_level;
    // A player of level 9 before an area for level 12 is told the level; one who has the level but
    // no clear block beside the area gets the other text.
    if (!hasLevel || area.req_level < 1 || Is_FieldAreaOpen(cur_area_index) != FOG_OPEN)
    {
        UiTextHudPosition(cellCentre(touched), hasLevel ? Text(notYet) : Text(levelTooLow, area.req_level),
                          {.depth = 100});
        HVSoundManager::Instance()->StartSound(refused);
        return false;
    }

    const NeededItems price = PriceOf(area);
    const auto popup = OpenScreen<UIPanelHVCashPopupScript>();
    popup->StartFogAreaPopupMaterials(price, CashForMissing(price));
    // Records whether something was missing when the price was shown. If the stock shrinks before
    // the button is pressed, DoFogUnlock asks again instead of spending cash that was not agreed
    // to.
    popup->OkBtnClickCallback = [buyMissing = !IsHeld(price)](const std::any&) {
        FieldMapManager::Instance()->fieldFogData.DoFogUnlock(buyMissing);
    };
    DBSendManager::Instance()->BuyMtrlLogInfo.SetInfo(e_SaveActivityType::BUYMTRL_FOG, area.area_index, area.map);
    return true;
}

void FieldFogData::DoFogUnlock(bool buyMissing)
{
    constexpr int levelTooLow = 411;
    constexpr double answer = 3; // seconds at most until the storm begins
    const auto state = StateManager::Instance();
    // A second press finds L3_NO_WORK, set at the end of a successful purchase, and does not pay
    // twice.
    if (state->GetLevel_3_State() != L3_FOG_UNLOCK || cur_area_index < 1)
        return;
    const FieldFogArea_DB& area = RowOf(cur_area_index);
    if (LevelOfPlayer() < area.req_level)
    {
        state->SetLevel_3_State(L3_FOG_UNLOCK_FAIL);
        return ShowMessage(Text(levelTooLow));
    }
    const NeededItems price = PriceOf(area);
    if (Is_FieldAreaOpen(cur_area_index) != FOG_OPEN || (!buyMissing && !IsHeld(price)))
        return AskForPrice(); // which tells what is missing
    // Must come before Pay, which takes materials and gold at once.
    if (UserDataManager::Instance()->GetCash() < CashForMissing(price))
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();

    Pay(price, cur_area_index);
    DBSend_SetFieldFogState(cur_area_index, 1);
    // The area stays FOG_OPEN for now; this entry is what keeps a touch from selling it again.
    unlocking.insert(cur_area_index);
    FieldFogManager::Instance()->ShowLand(answer);
    state->SetLevel_3_State(L3_NO_WORK);
}

void FieldFogData::DoFogUnlock_rev(int area)
{
    if (Is_FieldAreaOpen(area) < 0)
        return;
    areas[size_t(area) - 1] = FOG_CLEAR;
    unlocking.erase(area);
    untold.push_back(area);
    FieldFogManager::Instance()->PlayFogClearEffectDirect(area, FlagPlaceOf(RowOf(area)));
    // Needs the new FOG_CLEAR above: the areas beside this one may now open and get their flags.
    MakeTagFog();
}

void FieldFogData::OpenCurFogBush(int area)
{
    FieldMapManager::Instance()->Generate_Fog_Update(area);
    // A conv of 0 means that nobody has anything to say about this area.
    if (const int conversation = RowOf(area).conv; conversation > 0)
        OpenTalk(conversation);
}

} // namespace quillhaven
