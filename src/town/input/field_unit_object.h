// A building as the player sees it, with the balloon over its roof.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"
#include "town/map/field_unit.h"

namespace quillhaven
{

class FieldUnitObject : public Component
{
public:
    std::shared_ptr<FieldUnit> fieldUnit; // which it shows

    void FieldUnitProductStart(bool) {}

    void FieldUnitUpgradeBalloonSet() {}
    void ShowReadyResearch() {}
    void ShowReadyCollectReward() {}
    void ShowADUnitFreeIcon() {}
    void ShowBlockradeIconBallon() {}
    void ShowReadySellIcon() {}
    void ShowFriendHelpIcon(int64_t /*user*/, const std::string& /*photo*/) {}
    void ShowAchieveIcon() {}
    void ShowReady3dayEvent() {}
    void DeleteBalloonVisible() {}
    bool HasItemBalloon() const { return false; }
};

} // namespace quillhaven
