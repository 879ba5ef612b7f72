// Gives the player one thing, and the same again for a video. Caring for a friend's town ends here.
#pragma once

#include "data/reward_item.h"
#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"
#include "ui/ui_panels.h"

namespace quillhaven
{

class DGRewardItemInfo;

class PanelRewardScript : public HVUIPanelInterface
{
public:
    // It is the player's at once. `_update`: the server does not know of it yet, but of the care with that number.
    void ShowRewardPop(e_RewardType _reward_kind, int _reward_value, int _reward_amount, bool _update,
                       e_UiPanel _panelType, int care_num, bool _show_ad);

    void AdView();
    void ServerViewBtnCallback(int _type); // a video has ended; 1: it was watched
    void OkClick();
    void ExitBtnClick() override { OkClick(); }

    static void describe(Class<PanelRewardScript>);

private:
    void RewardItemUiEvent(const s_RewardItemData&);

    s_RewardItemData itemData, watched;          // what is shown, and what the video brings
    int64_t Save_friendUserId = 0;               // whose town it was when the video began
    e_UiPanel target_panelType = e_UiPanel_Main; // where gold, cash and energy fly
    Ref<Label> convRewardTitleLabel;
    Ref<DGRewardItemInfo> item;
    Ref<Object> adButton, okButton;
};

} // namespace quillhaven
