// Where a resident is invited, rises a grade and gets a place in the town.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class BuildingItemFieldCitizen;
struct s_VipData;

class UIPanelPopupFieldChar : public Component
{
public:
    void StartPopupFieldChar(const s_VipData&, Ref<BuildingItemFieldCitizen> /*row*/, int /*castleLevel*/) {}
    void SetPopupFieldChar(const s_VipData&) {} // the resident has changed
};

} // namespace quillhaven
