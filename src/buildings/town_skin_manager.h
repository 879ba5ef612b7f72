// The looks that the player has for castle and buildings.
#pragma once

#include <map>
#include <set>

#include "buildings/castle/castle_skins.h"
#include "core/singletons.h"

namespace quillhaven
{

class TownSkinManager : public HVSingleton<TownSkinManager>
{
public:
    // --- Looks of buildings. Each dresses all buildings of some kinds

    std::set<int> userTownSkinHash;           // that the player has
    std::map<int, int> curTownSkinIndexTable; // that are worn, by unit index
    int CurPreviewSkinIndex = 0;              // that the town tries on
    bool paysForSecond = false;               // the server: who wins one that they have already gets what it costs

    void InitTownSkinUserInfo(); // the town is another one
    bool IsHaveTownSkin(int skin) const { return userTownSkinHash.contains(skin); }
    int GetCurTownSkinIndex(int unitIndex) const; // 0: none
    int GetReplacedTownSkin(int skin) const;      // what the buildings wear that it is for; 0: nothing
    bool IsUseTownSkinBySkinIndex(int skin) const;

    // The buildings take off the first and put on the second; 0: none.
    void UpdateCurTownSkinIndex(int before, int after);
    void ChangeTownSkin(int before, int after, bool bought); // the same, for the player to see

    std::vector<int> GetSaleTownSkinGroupUIDataList() const; // groups with looks on sale
    std::vector<int> GetSaleTownSkinDataListBySkinGroup(int group) const;

    void CheckTownSkinNewStateForLevelUp();
    bool GetAllTownSkinNewState() const;
    bool GetGroupTownSkinNewState(int group) const; // one of its looks is new, or it has just been announced

    // --- Copies of castle skins

    std::vector<FieldCastleSkinData_DB> haveCastleSkinList;    // that can be worn
    std::vector<FieldCastleSkinData_DB> endTimeCastleSkinList; // whose time is over; none is worn
    bool isLoadedHaveCastleSkinList = false;                   // the server has told both
    bool isChangeCastleSkin = false;                           // the castle or other buildings are changing

    const FieldCastleSkinData_DB* WornCastleSkin() const; // null: the castle wears its own look
    void CheckEndTimeCastleSkinList();                    // tells of the ended ones, and drops them

    // Tells when the time of the worn one is over.
    void StartCheckCastleSkinEndTime();
    void StopCheckCastleSkinEndTime() { Co_checkCastleSkinEndTime.stop(); }

private:
    std::set<int> KindsThatChange(int before, int after) const;
    Sequence CoCheckCastleSkinEndTime();

    Running Co_checkCastleSkinEndTime;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::TownSkinManager>();
