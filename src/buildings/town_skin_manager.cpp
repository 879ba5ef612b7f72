#include "buildings/town_skin_manager.h"

#include <algorithm>

#include "buildings/building_tables.h"
#include "buildings/shop/ui_building.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/preferences.h"
#include "engine/text.h"
#include "shops/ui_popup_one.h"
#include "town/editing/field_input_manager.h"
#include "town/units/field_unit_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

bool IsTownIdle()
{
    return StateManager::Instance()->IsNotActiveUIWork() && !FieldInputManager::Instance()->obj_move_flag &&
           !IsFriendTown();
}

bool IsNew(const s_TownSkinData& skin)
{
    return skin.sellOff == 1 && skin.new_state != 0;
}

bool IsAnnounced() // and the player has yet to look at it
{
    return preferences().number("NewBuildSkin") != GameDataManager::Instance()->newBuildSkin;
}

template <class Row, class IsShown>
std::vector<int> SortedKeys(Table<Row>& table, IsShown isShown)
{
    std::vector<std::pair<int, int>> places;
    for (const Row& row : table)
        if (isShown(row))
            places.emplace_back(row.sortingPriority, row.index);
    std::ranges::sort(places);
    std::vector<int> keys;
    for (const auto& [priority, key] : places)
        keys.push_back(key);
    return keys;
}

} // namespace

// --- Looks of buildings

void TownSkinManager::InitTownSkinUserInfo()
{
    userTownSkinHash.clear();
    curTownSkinIndexTable.clear();
    isChangeCastleSkin = false; // the last town may have been left meanwhile
}

int TownSkinManager::GetCurTownSkinIndex(int unitIndex) const
{
    const auto worn = curTownSkinIndexTable.find(unitIndex);
    return worn == curTownSkinIndexTable.end() ? 0 : worn->second;
}

int TownSkinManager::GetReplacedTownSkin(int skin) const
{
    const auto& kinds = townSkinTable.find(skin).unitIndexHash;
    return kinds.empty() ? 0 : GetCurTownSkinIndex(*kinds.begin());
}

bool TownSkinManager::IsUseTownSkinBySkinIndex(int skin) const
{
    const auto wearsIt = [skin](const auto& worn) { return worn.second == skin; };
    return skin != 0 && std::ranges::any_of(curTownSkinIndexTable, wearsIt);
}

// Some of the buildings may wear another one since.
std::set<int> TownSkinManager::KindsThatChange(int before, int after) const
{
    const auto isKnown = [](int skin) { return skin == 0 || townSkinTable.search(skin); };
    if (before == after || !isKnown(before) || !isKnown(after))
        return {};
    std::set<int> kinds = townSkinTable.find(after == 0 ? before : after).unitIndexHash;
    if (after == 0)
        std::erase_if(kinds, [&](int kind) { return GetCurTownSkinIndex(kind) != before; });
    return kinds;
}

void TownSkinManager::UpdateCurTownSkinIndex(int before, int after)
{
    for (const int kind : KindsThatChange(before, after))
        curTownSkinIndexTable[kind] = after;
}

// The happiness of what is taken off goes at once; that of the new one comes when the buildings have changed.
void TownSkinManager::ChangeTownSkin(int before, int after, bool bought)
{
    const std::set<int> kinds = KindsThatChange(before, after);
    std::set<int> replaced;
    for (const int kind : kinds)
        replaced.insert(GetCurTownSkinIndex(kind));
    UpdateCurTownSkinIndex(before, after);
    for (const int skin : replaced)
        if (!IsUseTownSkinBySkinIndex(skin))
            UserDataManager::Instance()->AddHappyPoint(-townSkinTable.find(skin).hp_point);
    if (const auto shop = FindOpenScreen<UIBuilding>())
        shop->UpdateTownSkinItem();
    FieldUnitManager::Instance()->ChangeTownSkin(kinds, after, bought);
}

// --- What the building shop shows

std::vector<int> TownSkinManager::GetSaleTownSkinGroupUIDataList() const
{
    return SortedKeys(townSkinGroupUITable, [](const s_TownSkinGroupUIData& group) {
        return std::ranges::any_of(townSkinTable,
                                   [&](const auto& skin) { return skin.sellOff != 0 && skin.group == group.index; });
    });
}

std::vector<int> TownSkinManager::GetSaleTownSkinDataListBySkinGroup(int group) const
{
    return SortedKeys(townSkinTable,
                      [=](const s_TownSkinData& skin) { return skin.sellOff != 0 && skin.group == group; });
}

void TownSkinManager::CheckTownSkinNewStateForLevelUp()
{
    const auto level = UserDataManager::Instance()->UserLevel();
    for (const s_TownSkinData& skin : townSkinTable)
        if (skin.sellOff == 1 && skin.minLevel == level)
            townSkinTable.change(skin.index)->new_state = 1;
}

bool TownSkinManager::GetAllTownSkinNewState() const
{
    return std::ranges::any_of(townSkinTable, IsNew) || IsAnnounced();
}

bool TownSkinManager::GetGroupTownSkinNewState(int group) const
{
    return std::ranges::any_of(townSkinTable, [=](const auto& skin) { return skin.group == group && IsNew(skin); }) ||
           (group == GameDataManager::Instance()->newBuildSkin && IsAnnounced());
}

// --- Copies of castle skins

const FieldCastleSkinData_DB* TownSkinManager::WornCastleSkin() const
{
    const auto worn = std::ranges::find(haveCastleSkinList, true, &FieldCastleSkinData_DB::isUsed);
    return worn == haveCastleSkinList.end() ? nullptr : &*worn;
}

void TownSkinManager::CheckEndTimeCastleSkinList()
{
    if (IsFriendTown() || endTimeCastleSkinList.empty())
        return;
    const auto ended = std::exchange(endTimeCastleSkinList, {});
    for (const FieldCastleSkinData_DB& skin : ended)
        DBSend_DeleteCastleSkin(skin.index, skin.item_number);

    const size_t others = ended.size() - 1;
    const std::string text = Text(others > 0 ? 769 : 770);
    if (const auto popup = OpenScreen<UIPopupOne>())
        popup->DeleteCastleSkin(formatText(text, ended[0].skin_name, ended[0].GetPeriodDay(), others));
}

void TownSkinManager::StartCheckCastleSkinEndTime()
{
    if (!IsFriendTown())
        restart(Co_checkCastleSkinEndTime, CoCheckCastleSkinEndTime());
}

Sequence TownSkinManager::CoCheckCastleSkinEndTime()
{
    for (;;)
    {
        while (IsLed())
            co_await seconds(1);
        while (!IsTownIdle())
            co_await seconds(1);

        const auto* worn = WornCastleSkin();
        const bool isKnown = isLoadedHaveCastleSkinList && !isChangeCastleSkin;
        if (isKnown && (!worn || worn->endTime == Instant::latest()))
            co_return;
        if (isKnown && worn->IsEndTime())
            break;
        co_await seconds(1);
    }
    {
        isChangeCastleSkin = true;
        const Hold told(nullptr, [this](auto) { isChangeCastleSkin = false; }); // also when all this begins anew
        if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
            hud->StartToastPopupCastleSkinEnd();
        co_await seconds(3);
    }
    // The player may try another one on first.
    while (!IsTownIdle() || isChangeCastleSkin)
        co_await seconds(1);
    const auto* worn = WornCastleSkin();
    if (worn && !worn->IsEndTime())
        co_return; // and has bought it
    if (worn)
        DBSend_DeleteCastleSkin(worn->index, worn->item_number);
    FieldUnitManager::Instance()->CompleteFieldUnit_ReleaseCastleSkin();
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::TownSkinManager>();
