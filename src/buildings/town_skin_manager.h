// The looks that the player has for castle and buildings.
#pragma once

#include "buildings/castle_skins.h"
#include "core/singletons.h"

namespace quillhaven
{

class TownSkinManager : public HVSingleton<TownSkinManager>
{
public:
    int TownSkinServerCallState = 0; // 0: the server has not answered yet

    void CheckTownSkinNewStateForLevelUp() {}
    int GetCurTownSkinIndex(int /*unitIndex*/) const { return 0; } // which the player has chosen; 0: none
    bool IsHaveTownSkin(int /*skin*/) const { return false; }      // bought. Still to come, as all before

    std::vector<int> GetSaleTownSkinGroupUIDataList() const; // groups with looks on sale
    bool GetAllTownSkinNewState() const;
    bool GetGroupTownSkinNewState(int group) const; // one of its looks is new, or it has just been announced

    // --- Copies of castle skins

    std::vector<FieldCastleSkinData_DB> haveCastleSkinList;    // that can be worn
    std::vector<FieldCastleSkinData_DB> endTimeCastleSkinList; // whose time is over; none is worn
    bool isLoadedHaveCastleSkinList = false;                   // the server has told both
    bool isChangeCastleSkin = false;                           // the castle is changing

    FieldCastleSkinData_DB* GethaveCastleSkinList(int index, int itemNumber); // null when there is no such copy
    void CheckEndTimeCastleSkinList();                                        // tells of the ended ones, and drops them
    void SettingSkinData();                                                   // the castle wears another one

    // Tells when the time of the worn one is over.
    void StartCheckCastleSkinEndTime();
    void StopCheckCastleSkinEndTime() { Co_checkCastleSkinEndTime.stop(); }

private:
    Sequence CoWaitLoadedSkinList();
    Sequence CoCheckCastleSkinEndTime();

    Running Co_checkCastleSkinEndTime;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::TownSkinManager>();
