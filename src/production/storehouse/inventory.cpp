/*
 * Keeps what the player holds: materials, maps, accessories, power items, and the buildings that
 * stand in the town or lie in storage. AddInvenItem sorts a reward by its kind into the right
 * stock and can then tell the server; DeleteInvenItem takes back some of these kinds. The stocks
 * of items are lists of a kind with its count, which share a few small templates. For materials,
 * storehouseFill is counted beside the list, so both have to change together, as they do in
 * InsertMaterialInven and RemoveMaterial.
 */
#include "production/storehouse/inventory.h"

#include <algorithm>
#include <optional>

#include "adventures/animal_manager.h"
#include "data/game_data_manager.h"
#include "dungeon/stamina.h"
#include "events/season/season_event_manager.h"
#include "heroes/hero_requests.h"
#include "heroes/hero_tables.h"
#include "heroes/user_heroes.h"
#include "production/product_manager.h"
#include "production/storehouse/hero_items.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/ware_info.h"
#include "shops/orders/delivery_marks.h"
#include "town/units/save_activity_requests.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

Ref<GameDataManager> Game()
{
    return GameDataManager::Instance();
}

template <class Stack>
auto FindStack(std::vector<Stack>& stacks, int kind)
{
    // Taking the entry apart by position lets one template serve lists whose members have
    // different names. It needs entries of exactly two members, the kind first.
    return std::ranges::find_if(stacks, [kind](const Stack& stack) {
        const auto& [index, count] = stack;
        return index == kind;
    });
}

// Takes a stack out of its list. None when nothing of the kind is held.
template <class Stack>
std::optional<int> TakeStack(std::vector<Stack>& stacks, int kind)
{
    const auto found = FindStack(stacks, kind);
    if (found == stacks.end())
        return {};
    const auto [index, count] = *found;
    stacks.erase(found);
    return count;
}

template <class Stack>
void Insert(std::vector<Stack>& stacks, int kind, int count)
{
    // Joins the new pieces with those held: 3 held and 2 added become a single entry of 5, which
    // moves to the end of the list.
    const int held = TakeStack(stacks, kind).value_or(0);
    stacks.push_back({kind, held + count});
}

// Returns what is left, below 0 when there was less.
template <class Stack>
std::optional<int> Remove(std::vector<Stack>& stacks, int kind, int count)
{
    const auto held = TakeStack(stacks, kind);
    if (!held)
        return {};
    // With 3 held and 5 to remove, the result is -2 and the entry is gone. With 5 held and 5 to
    // remove it is 0, and the entry is gone, too, so no stack of 0 stays behind.
    const int left = *held - count;
    if (left > 0)
        stacks.push_back({kind, left});
    return left;
}

void CheckMuseum(int material)
{
    if (materialAllData.find(material).category == s_Material::ofAnimals)
        AnimalManager::Instance()->CheckAnimalMuseumIconBalloon();
}

void StockHasChanged()
{
    NoticeItemCheck();
    Game()->FieldUnitUpgradeBalloonSetAll();
}

void CountFill(int material, int pieces)
{
    if (FillsStorehouse(materialAllData.find(material)))
        ProductManager::Instance()->storehouseFill += pieces;
}

std::optional<int> RemoveMaterial(int material, int count)
{
    // A count below 1 is treated as if nothing were held: nothing changes and no notice is
    // refreshed.
    const auto left = count > 0 ? Remove(Game()->materialAllInvenData, material, count) : std::nullopt;
    if (left)
    {
        // Takes off only what was really there. With 3 held and 5 asked for, left is -2, and the
        // fill changes by 2 - 5 = -3. With 8 held, left is 3, and it changes by 0 - 5 = -5.
        CountFill(material, std::max(-*left, 0) - count);
        StockHasChanged();
        CheckMuseum(material);
        if (const auto gauge = UiManager::Instance()->GetWareInfo())
            gauge->WareCountSet();
    }
    return left;
}

void Take(const s_RewardItemData& item, bool fromEventObject)
{
    const auto user = UserDataManager::Instance();
    switch (item.reward_kind)
    {
    case e_RewardType::Gold:
    case e_RewardType::RouletteStar:
        user->AddGold(item.reward_amount, false, false, fromEventObject ? GoldFrom::Places : GoldFrom::Anywhere);
        break;
    case e_RewardType::Cash:
        user->AddCash(item.reward_amount, false);
        break;
    case e_RewardType::Exp:
        user->AddExp(item.reward_amount, false);
        break;
    case e_RewardType::SocialPoint:
        user->AddSocialPoint(item.reward_amount, false);
        break;
    case e_RewardType::Mater:
        InsertMaterialInven(item.reward_value, item.reward_amount, false);
        break;
    case e_RewardType::Accessory:
        AddAccessoryInvenList(item.reward_value, 1);
        break;
    case e_RewardType::MysteryMap:
        InsertMapInven(item.reward_value, item.reward_amount);
        break;
    case e_RewardType::Character:
        // A plain hero comes in with 1 where a graded one brings reward_grade.
        AddHeroUserHeroList(item.reward_value, item.rewardKey, false, 1);
        MarkNewHero(item.reward_value);
        break;
    case e_RewardType::GradedCharacter:
        AddHeroUserHeroList(item.reward_value, item.rewardKey, true, item.reward_grade);
        MarkNewHero(item.reward_value);
        break;
    case e_RewardType::ReinforceSton:
        AddPowerItemInvenList(item.reward_value, 1);
        break;
    case e_RewardType::Stamina:
        My<StaminaGauge>().AddUserHealthGage(item.reward_amount);
        break;
    case e_RewardType::MiniGameClover:
        user->AddMiniGameChip(item.reward_amount);
        break;
    case e_RewardType::MiniGameItem:
        SeasonEventManager::Instance()->AddMiniGameItem(eMiniItem(item.reward_value), item.reward_amount, false);
        break;
    case e_RewardType::Coupon:
        user->AddCoupon(eCouponItem(item.reward_value), item.reward_amount, false);
        break;
    default: // comes with an answer of its own
        break;
    }
}

void TellServer(const s_RewardItemData& item, const InvenGain& gain)
{
    const bool isMaterial = item.reward_kind == e_RewardType::Mater;
    // The server hears here of materials, gold and experience alone. For any other kind this
    // returns without a request, even if the caller asked for one.
    if (!isMaterial && item.reward_kind != e_RewardType::Gold && item.reward_kind != e_RewardType::Exp)
        return;
    // The entry has to be in the list before the request below is made. The material's index goes
    // along only for materials; gold and experience send 0.
    Add_SaveActivity_List(item.reward_kind, item.reward_amount, isMaterial ? item.reward_value : 0);
    DBSend_Get_SaveActivity(gain.saveType, {.netLock = gain.IsNetLock, .saveList = gain.saveList});
}

} // namespace

void AddInvenItem(const s_RewardItemData& item, const InvenGain& gain)
{
    // The player's stock changes first, whether or not the server is told.
    Take(item, gain.EventObjStep);
    if (gain.IsUpdateServer)
        TellServer(item, gain);
}

// Takes back the kinds listed here and passes over all others without a word. Gold, cash and
// experience go through the same calls that add them, with the amount negated.
void DeleteInvenItem(const s_RewardItemData& item)
{
    const auto user = UserDataManager::Instance();
    switch (item.reward_kind)
    {
    case e_RewardType::Gold:
        user->AddGold(-item.reward_amount, false);
        break;
    case e_RewardType::Cash:
        user->AddCash(-item.reward_amount, false);
        break;
    case e_RewardType::Exp:
        user->AddExp(-item.reward_amount, false);
        break;
    case e_RewardType::Mater:
        DeleteMaterialInven(item.reward_value, item.reward_amount);
        break;
    case e_RewardType::Accessory:
        // Each accessory has an entry of its own, so an amount of 3 takes out up to three. Once
        // none is left, the remaining rounds do nothing.
        for (int taken = 0; taken < item.reward_amount; ++taken)
            SubAccessoryInvenList(item.reward_value);
        break;
    case e_RewardType::MysteryMap:
        DeleteMapInven(item.reward_value, item.reward_amount);
        break;
    default:
        break;
    }
}

// Materials

void InsertMaterialInven(int material, int count, bool initState)
{
    if (count < 1)
        return;
    Insert(Game()->materialAllInvenData, material, count);
    CountFill(material, count);
    // initState leaves out only the refresh of notices and upgrade balloons. The fill, the museum
    // and the animal houses are seen to either way.
    if (!initState)
        StockHasChanged();
    CheckMuseum(material);
    AnimalManager::Instance()->AnimalHouseUpdateCheck(material);
}

void DeleteMaterialInven(int material, int count)
{
    RemoveMaterial(material, count);
}

int DeleteMaterialInvenCount(int material, int count)
{
    // Below 0 is the shortage: 3 held and 5 asked for give -2. The 0 stands for a stock used up
    // exactly as well as for nothing held.
    return RemoveMaterial(material, count).value_or(0);
}

void Clear_materialAllInvenData()
{
    Game()->materialAllInvenData.clear();
    // The fill is not summed up from the list, so it must go back to 0 together with it, or later
    // inserts would add to an old count.
    ProductManager::Instance()->storehouseFill = 0;
}

// What heroes can be given

void AddAccessoryInvenList(int accessory, int count)
{
    // Never joined with an entry of the same accessory, so that SubAccessoryInvenList can take out
    // a single one.
    My<HeroItems>().userAccessoryInvenList.push_back({accessory, count});
}

bool SubAccessoryInvenList(int accessory)
{
    return TakeStack(My<HeroItems>().userAccessoryInvenList, accessory).has_value();
}

void AddPowerItemInvenList(int kind, int count)
{
    // A reference, since a kind already held has its count raised in place and keeps its position
    // in the list.
    auto& items = My<HeroItems>().userPowerItemInvenList;
    const auto item = FindStack(items, kind);
    if (item == items.end())
        items.push_back({kind, count});
    else
        item->item_count += count;
}

bool SubPowerItemInvenList(int kind)
{
    return TakeStack(My<HeroItems>().userPowerItemInvenList, kind).has_value();
}

s_PowerItemInvenData PowerItemInvenDataByIndex(int kind)
{
    auto& items = My<HeroItems>().userPowerItemInvenList;
    const auto item = FindStack(items, kind);
    // Gives a copy, or a blank entry when the kind is not held, so changing the result does not
    // change the stock.
    return item == items.end() ? s_PowerItemInvenData() : *item;
}

// Sets the count rather than adding to it. Returns 0 when the kind is not held, 1 when the new
// count stays, and 2 when a count below 1 has removed the entry.
int PowerItemInvenDataUpdate(int kind, int count)
{
    auto& items = My<HeroItems>().userPowerItemInvenList;
    const auto item = FindStack(items, kind);
    if (item == items.end())
        return 0;
    item->item_count = count;
    if (count >= 1)
        return 1;
    items.erase(item);
    return 2;
}

// Maps of dungeons

void InsertMapInven(int map, int count)
{
    Insert(Game()->mapAllInvenData, map, count);
}

void DeleteMapInven(int map, int count)
{
    Remove(Game()->mapAllInvenData, map, count);
}

// Buildings in the town

void Clear_BuildingInMapCount()
{
    Game()->buildingInMapCount.clear();
}

void Add_buildingInMapCount(int building)
{
    // A building not counted before starts at 0 here, so its first call makes it 1.
    ++Game()->buildingInMapCount[building];
}

void Sub_buildingInMapCount(int building)
{
    const auto game = Game();
    const auto found = game->buildingInMapCount.find(building);
    if (found != game->buildingInMapCount.end())
        --found->second;
}

int GetCount_BuildingInMapCount(int building)
{
    const auto game = Game();
    // Searched with find, because the index operator would add an entry of 0 for each building
    // asked about.
    const auto found = game->buildingInMapCount.find(building);
    return found == game->buildingInMapCount.end() ? 0 : found->second;
}

// Buildings in storage

int BuildingInvenCount()
{
    size_t count = 0;
    // One entry holds all stored buildings of a kind, so the guids are counted, not the entries.
    for (const auto& [building, stored] : Game()->buildingInvenAllData)
        count += stored.guidList.size();
    return int(count);
}

int BuildingInvenCountByUnitIndex(int building)
{
    const auto game = Game();
    const auto found = game->buildingInvenAllData.find(building);
    return found == game->buildingInvenAllData.end() ? 0 : int(found->second.guidList.size());
}

void BuildingInvenAddData(int building, const std::string& guid)
{
    const auto game = Game();
    // The first guid of a kind makes the entry, along with the building's type; later ones are
    // added to its list.
    const auto [place, isNew] = game->buildingInvenAllData.try_emplace(building);
    if (isNew)
        place->second = {building, guid, _fieldUnit_DB.find(building).unit_type};
    else
        place->second.guidList.push_back(guid);
}

void BuildingInvenRemoveData(int building, const std::string& guid)
{
    const auto game = Game();
    const auto found = game->buildingInvenAllData.find(building);
    if (found == game->buildingInvenAllData.end())
        return;
    std::vector<std::string>& guids = found->second.guidList;
    const auto stored = std::find(guids.begin(), guids.end(), guid);
    // A guid that is not in the list takes out the first one instead, so the count still falls by
    // one. This needs a list that is not empty, which holds because an entry is made with a guid
    // and erased below with its last.
    guids.erase(stored == guids.end() ? guids.begin() : stored);
    if (guids.empty())
        game->buildingInvenAllData.erase(found);
}

} // namespace quillhaven
