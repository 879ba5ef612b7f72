// What a play has earned: it is the player's at once, is then counted before their eyes, and flies to the HUD when they
// go. A touch before the end shows all of it.
#pragma once

#include <functional>

#include "adventures/night_action/night_action_tables.h"
#include "data/reward_item.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class NightActionEndScreen : public HVUIPanelInterface
{
public:
    std::function<void()> PanelCloseCallback;

    void BackBgClick();
    void ExitBtnClick() override;

    static void describe(Class<NightActionEndScreen>);

protected:
    void Begin(const s_NightActionData&, int gold);
    Sequence TotalGoldLabelAin(); // runs until all is shown
    void Stamp();                 // it is done
    virtual void EndAniSkip();

    Ref<Object> goldGroup; // unless there is none

private:
    void RewardItemUiEvent();

    Ref<Label> ribbonTitleLabel, noMonsterLabel, goldLabel;
    Ref<Object> goldTexture, completedSprite, bottomLabel;
    s_RewardItemData endUiRewardEventData;
    bool isShown = false; // all of it
};

} // namespace quillhaven
