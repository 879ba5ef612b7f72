// The town opens area by area. An area under fog can be opened once it lies beside a clear one and the player has its
// level: a touch shows its price, the server confirms, and its bushes blow away.
#pragma once

#include <set>

#include "core/game.h"
#include "engine/answer.h"
#include "engine/field/cells.h"
#include "town/ground/tilemaps_info.h"

namespace quillhaven
{

class FieldFogData
{
public:
    std::vector<int> untold; // cleared areas in which somebody has found something

    void LoadFieldFog_User(const Answer&);
    int Is_FieldAreaOpen(int area) const;            // its FogValue; -1: there is no such area
    bool IsSideAreaClear(int column, int row) const; // beside the block of that cell

    void MakeTagFog(); // looks anew which areas can be opened, and puts flags there

    // A touch on the ground. False when nothing can be asked there now.
    bool SetCurrentTileFog(int column, int row);
    bool Popup_FogUnlockUI();          // asks for the price, or tells why not; false: nothing is asked
    void DoFogUnlock(bool buyMissing); // the area that the player has touched
    void DoFogUnlock_rev(int area);    // the server has confirmed
    void OpenCurFogBush(int area);     // the storm is over

private:
    void OpenIfPossible(int area, int column, int row);
    void AskForPrice();

    std::vector<FogValue> areas; // by number, from 1
    std::set<int> unlocking;     // the server is being asked
    int cur_area_index = 0;      // touched last
    Cell touched;
};

} // namespace quillhaven
