#include "adventures/animal_manager.h"

#include <algorithm>

#include "adventures/animal_tables.h"
#include "adventures/zoo/ui_panel_animal_upgrade.h"
#include "adventures/zoo/ui_panel_animal_upgrade_complete.h"
#include "adventures/zoo/ui_panel_animal_upgrade_popup.h"
#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "core/local_push.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "data/resource_paths.h"
#include "production/storehouse/material_stock.h"
#include "rewards/field_drop_item_prefab.h"
#include "rewards/reward_flights.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"

namespace quillhaven
{

namespace
{

using enum e_RewardType;

FieldUnitPtr HouseOf(const s_UserAnimalData& animal)
{
    return FieldUnitManager::Instance()->FieldUnitByIndex(animal.animalFieldUnitIndex);
}

bool CanMoveIn(const s_AnimalData& animal)
{
    return !animal.animalMaterialAmount.empty() &&
           MaterialInvenCountByIndex(animal.animalMaterialIndex) >= animal.animalMaterialAmount.front() &&
           !FieldUnitManager::Instance()->FieldUnitByIndex(animal.animalFieldUnitIndex);
}

void ShowReadyRank(const s_UserAnimalData& own)
{
    constexpr int rises = 3;
    const s_AnimalData& animal = GetAnimalDataByFieldUnitIndex(own.animalFieldUnitIndex);
    const int pieces = animal.PiecesForNextRank(own.animalRank);
    const FieldUnitPtr house = HouseOf(own);
    const auto building = PartOf<FieldUnitObject>(house);
    if (building && house->pro_state == PRODUCT_STATE_NONE && !building->HasItemBalloon() && pieces > 0 &&
        MaterialInvenCountByIndex(animal.animalMaterialIndex) >= pieces)
        building->ShowReadyUpgrade(rises);
}

// It was credited already. None: there is no HUD to which it could fly.
Ref<Object> Fly(const FieldUnitPtr& house, const s_RewardItemData& reward)
{
    const auto icon = HudCounter(reward.reward_kind)
                          ? AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, ResourcePaths::fieldDropItemPrefab)
                          : nullptr;
    if (!icon)
        return {};
    const auto flight = icon->get<FieldDropItemPrefab>();
    flight->StartDropItemPrefab(house->cur_Prefab, reward);
    flight->ItemBezierCurveSingleEndCallBack = DropCurveSingleEnd;
    return icon;
}

} // namespace

void AnimalManager::on_update()
{
    if (StateManager::Instance()->activeChangeScene || !IsOwnTown())
        return;
    for (AnimalTimeScript& timer : feedTimeDataScriptList)
        if (timer.FeedTimeUpdate())
            FeedTimeUpdate(UpdateUserAnimalDataByFieldUnitIndex(timer.userAnimalData));
}

void AnimalManager::FeedTimeUpdate(const s_UserAnimalData& animal)
{
    const auto screen = FindOpenScreen<UIPanelAnimalUpgrade>();
    if (screen && screen->userAnimalData.animalFieldUnitIndex == animal.animalFieldUnitIndex)
        screen->TimeLabelUpdate(animal.animalFeedDelayTime);
}

// --- The animals

s_UserAnimalData* AnimalManager::Find(int house)
{
    const auto animal = std::ranges::find(userAnimalDataList, house, &s_UserAnimalData::animalFieldUnitIndex);
    return animal == userAnimalDataList.end() ? nullptr : &*animal;
}

void AnimalManager::StartTimer(const s_UserAnimalData& animal)
{
    const auto houseOf = [](const AnimalTimeScript& timer) { return timer.userAnimalData.animalFieldUnitIndex; };
    auto timer = std::ranges::find(feedTimeDataScriptList, animal.animalFieldUnitIndex, houseOf);
    if (timer == feedTimeDataScriptList.end())
        timer = feedTimeDataScriptList.emplace(timer);
    timer->FeedTimeStart(animal);
}

void AnimalManager::SetUserAnimalData(std::vector<s_UserAnimalData> animals)
{
    if (!IsOwnTown())
        return;
    userAnimalDataList = std::move(animals);
    for (const s_UserAnimalData& animal : userAnimalDataList)
        StartTimer(animal);
    StartAnimalHouseUpdateCheck();
}

s_UserAnimalData AnimalManager::GetUserAnimalDataByFieldUnitIndex(int house) const
{
    const auto* animal = const_cast<AnimalManager*>(this)->Find(house);
    return animal ? *animal : s_UserAnimalData();
}

void AnimalManager::UpdateUserAnimalDataIntimacy(int house, int intimacyLevel, int intimacyNowPoint)
{
    if (s_UserAnimalData* animal = Find(house))
    {
        animal->animalIntimacyLevel = intimacyLevel;
        animal->animalIntimacyNowPoint = intimacyNowPoint;
    }
}

void AnimalManager::UpdateUserAnimalDataRank(int house, int rank)
{
    if (s_UserAnimalData* animal = Find(house))
        animal->animalRank = rank;
}

s_UserAnimalData AnimalManager::UpdateUserAnimalDataByFieldUnitIndex(const s_UserAnimalData& changed)
{
    s_UserAnimalData* animal = Find(changed.animalFieldUnitIndex);
    if (!animal)
        return {};
    const int rank = animal->animalRank;
    *animal = changed;
    animal->animalRank = rank;
    return *animal;
}

// --- Feeding

void AnimalManager::AnimalFoodCoolTimeSet(int house)
{
    s_UserAnimalData animal = GetUserAnimalDataByFieldUnitIndex(house);
    if (animal.animalFieldUnitIndex == 0)
        return;
    animal.animalFeedDelayTime =
        GetAnimalDataByFieldUnitIndex(house).AtIntimacyLevel(animal.animalIntimacyLevel).feedDelayTime;
    StartTimer(animal);
    UpdateUserAnimalDataByFieldUnitIndex(animal);
    if (const FieldUnitPtr unit = HouseOf(animal))
        AddLocalPushDataForFieldUnit(*unit, animal.animalIndex);
}

void AnimalManager::ResetFeedTime(const FieldUnit& house)
{
    for (AnimalTimeScript& timer : feedTimeDataScriptList)
        if (timer.userAnimalData.animalFieldUnitIndex == house.unit_index)
            timer.ResetFeedTime();
}

void AnimalManager::FeedRewardEventStart(const FieldUnitPtr& house)
{
    start(FeedRewardDrop(house));
}

Sequence AnimalManager::FeedRewardDrop(FieldUnitPtr house)
{
    constexpr double betweenFlights = 0.7;
    const s_UserAnimalData animal = GetUserAnimalDataByFieldUnitIndex(house->unit_index);
    const s_AnimalRankData& meal = GetAnimalDataByFieldUnitIndex(house->unit_index).AtRank(animal.animalRank);
    const s_RewardItemData gold{Gold, 0, meal.getUserGold}, exp{Exp, 0, meal.getUserExp};
    Ref<Object> flight;
    if (gold.reward_amount > 0)
    {
        FieldUnitObject::Credit(gold);
        SendAnalyticsCustomEventGetCurrency(Gold, "동물 먹이주기", house->unit_index, 0, gold.reward_amount);
        flight = Fly(house, gold);
    }
    if (exp.reward_amount > 0)
    {
        FieldUnitObject::Credit(exp);
        if (gold.reward_amount > 0)
            co_await seconds(betweenFlights);
        flight = Fly(house, exp);
    }
    const auto hasLanded = [flight] { return !flight; };
    co_await until(hasLanded);
    if (LevelUpCheck.erase(house->unit_index) == 0)
        co_return;
    const auto isTurn = [] { return !IsOpen(e_UiPanel_AnimalUpgrade) && !IsOpen(e_UiPanel_AnimalUpgradePopup); };
    co_await until(isTurn); // the next one may be eating, or have its popup
    OpenScreen<UIPanelAnimalUpgradePopup>()->StartUIPanelAnimalUpgradePopup(house->unit_index);
}

void AnimalManager::StartAnimalRoutine()
{
    emoticonFieldUnitIndexTable.clear();
    LevelUpCheck.clear();
    restart(Co_CheckFeedHUD, CheckFeedHUD());
    StartAnimalHouseUpdateCheck();
}

// What was about to be told of an animal is told no more.
const SessionEnds animalsEnd{{[] {
    AnimalManager::Instance()->stopSequences();
    AnimalManager::Instance()->LevelUpCheck.clear();
}}};

Sequence AnimalManager::CheckFeedHUD()
{
    for (;;)
    {
        co_await seconds(1);
        if (!IsOwnTown() || StateManager::Instance()->game_Load_Stage != LOAD_DATA_END ||
            IsOpen(e_UiPanel_AnimalUpgrade))
            continue;
        for (const s_UserAnimalData& animal : userAnimalDataList)
            if (animal.animalFeedDelayTime < 1)
                SetAnimalItemBalloon(animal);
    }
}

void AnimalManager::SetAnimalItemBalloon(const s_UserAnimalData& animal)
{
    const FieldUnitPtr house = HouseOf(animal);
    const auto building = PartOf<FieldUnitObject>(house);
    if (building && house->pro_state == PRODUCT_STATE_NONE &&
        emoticonFieldUnitIndexTable.insert(house->unit_index).second)
        building->ShowAnimalIconBalloon();
}

void AnimalManager::DeleteAnimalItemBallon(const FieldUnitPtr& house)
{
    later(1, [this, kind = house->unit_index] { emoticonFieldUnitIndexTable.erase(kind); });
}

// --- Ranks

void AnimalManager::StartWaitLevelUpPop(const FieldUnitPtr& house)
{
    restart(Co_WaitLevelUpPop, WaitLevelUpPop(house));
}

Sequence AnimalManager::WaitLevelUpPop(FieldUnitPtr house)
{
    constexpr int showsOff = 1;
    const auto isSeen = [house] { return house->pro_state == PRODUCT_STATE_NONE; };
    co_await until(isSeen);
    if (const auto model = PartOf<unit_model_script>(house))
        model->AnimalAction(showsOff);
    co_await seconds(2);
    OpenScreen<UIPanelAnimalUpgradeComplete>()->StartUIPanelAnimalUpgradePopup(house);
}

void AnimalManager::StartAnimalHouseUpdateCheck()
{
    if (IsOwnTown())
        std::ranges::for_each(userAnimalDataList, ShowReadyRank);
}

void AnimalManager::AnimalHouseUpdateCheck(int material)
{
    if (!IsOwnTown() || materialAllData.find(material).category != s_Material::ofAnimals)
        return;
    for (const s_UserAnimalData& animal : userAnimalDataList)
        if (GetAnimalDataByFieldUnitIndex(animal.animalFieldUnitIndex).animalMaterialIndex == material)
            ShowReadyRank(animal);
}

void AnimalManager::CheckAnimalMuseumIconBalloon()
{
    const auto museum = PartOf<FieldUnitObject>(FieldUnitManager::Instance()->GetUnitOfType(FIELD_ZOO_MUSEUM));
    if (!museum || IsFriendTown())
        return;
    museum->DeleteBalloonVisible();
    if (std::ranges::any_of(AnimalAllData, CanMoveIn))
        museum->ShowAnimalMuseumIconBalloon();
}

// --- The board

int AnimalManager::GetRestLegendaryCount() const
{
    return int(userAnimalDungeonInfo.rewardLegendaryList.size()) -
           int(userAnimalDungeonInfo.openStageLegendaryList.size());
}

} // namespace quillhaven
