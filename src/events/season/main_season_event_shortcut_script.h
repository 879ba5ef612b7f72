// The event that is on, on the HUD: how far it has come, whether a reward waits, and the ways to its places in the
// town.
#pragma once

#include "data/field_unit_type.h"
#include "dungeon/screens/shortcut_panel.h"

namespace quillhaven
{

void GoToEventBuilding(FIELD_UNIT_TYPE); // it answers as if it had been tapped

class MainSeasonEventShortcutScript : public ShortcutPanel
{
public:
    void ShortcutBtnClick();
    void ShortcutListCheck(bool hasReward);

    void on_create() override;

    static void describe(Class<MainSeasonEventShortcutScript>);

private:
    void FillIcons() override;
    void IconClick(int place);

    bool hasReward = false;
    Ref<Object> rewardGroup;
};

} // namespace quillhaven
