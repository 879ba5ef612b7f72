// What the player holds of materials, accessories, power items, maps and buildings, and how rewards reach them and
// costs are paid. Once the server has confirmed a change, these make it.
#pragma once

#include <string>

#include "data/reward_item.h"
#include "user/records/save_activity.h"

namespace quillhaven
{

struct s_PowerItemInvenData;

// --- Rewards and costs

struct InvenGain
{
    bool IsUpdateServer = false; // the server does not know yet of this gold, experience or material
    bool EventObjStep = false;   // came from an event object, which counts for missions
    bool IsNetLock = false;
    e_SaveActivityType saveType = e_SaveActivityType::NONE;
    std::vector<int> saveList = {};
};

void AddInvenItem(const s_RewardItemData&, const InvenGain& = {});
void DeleteInvenItem(const s_RewardItemData&);

// --- Materials

// `initState`: the server is telling what there is, nothing of it is new.
void InsertMaterialInven(int material, int count, bool initState);
void DeleteMaterialInven(int material, int count);
int DeleteMaterialInvenCount(int material, int count); // what is left, below 0 when there was less
void Clear_materialAllInvenData();

// --- What heroes can be given, see hero_items.h

void AddAccessoryInvenList(int accessory, int count);
bool SubAccessoryInvenList(int accessory); // one; false when there is none
void AddPowerItemInvenList(int kind, int count);
bool SubPowerItemInvenList(int kind); // all of the kind
s_PowerItemInvenData PowerItemInvenDataByIndex(int kind);
int PowerItemInvenDataUpdate(int kind, int count); // 0: there is none, 1: there are so many, 2: none is left

// --- Maps of dungeons

void InsertMapInven(int map, int count);
void DeleteMapInven(int map, int count);

// --- Buildings that stand in the town, by unit index

void Clear_BuildingInMapCount();
void Add_buildingInMapCount(int building);
void Sub_buildingInMapCount(int building);
int GetCount_BuildingInMapCount(int building);

// --- Buildings in storage

int BuildingInvenCount();
int BuildingInvenCountByUnitIndex(int building);
void BuildingInvenAddData(int building, const std::string& guid);
void BuildingInvenRemoveData(int building, const std::string& guid); // the longest stored when it isn't there

} // namespace quillhaven
