// The player sees a look on the buildings of their town before they buy or choose it.
#include "buildings/town_skin_manager.h"
#include "buildings/town_skin_requests.h"
#include "buildings/ui_building.h"
#include "core/state_manager.h"
#include "town/input/field_input_manager.h"
#include "town/input/ui_field_edit.h"
#include "town/map/field_unit_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_panel_dg_reward_script_v2.h"

namespace quillhaven
{

// True for a look tried from the shop as well as for one offered as a reward.
bool FieldInputManager::TriesLooks() const
{
    return selectObj.editMode == e_EditMode::TownSkin || selectObj.editMode == e_EditMode::TownSkinReward;
}

// Starts a preview. Only the sign of selectRewardIndex matters here: 0 is already a reward, -1
// means the shop. The mode stored from it is what both Close methods later read to choose their
// way back.
void FieldInputManager::SelectUnitObjectTownSkin(int previewSkinIndex, int selectRewardIndex)
{
    const auto state = StateManager::Instance();
    const auto units = FieldUnitManager::Instance();
    const bool isReward = selectRewardIndex >= 0;
    Clean_SelectObject();
    // Set after Clean_SelectObject, so that cleaning up the old selection can't undo the new mode.
    selectObj.editMode = isReward ? e_EditMode::TownSkinReward : e_EditMode::TownSkin;
    state->activeFieldEditState = false;
    state->activeCastleEditState = state->activeFullDragUI = true;
    TownSkinManager::Instance()->CurPreviewSkinIndex = previewSkinIndex;
    units->FieldUnitBalloonRemove();
    units->PreviewTownSkin(previewSkinIndex);
    UIFieldEdit::Instance()->ActiveFieldEditForTownSkin(previewSkinIndex, isReward);
}

// Shared by OK and cancel. It empties selectObj and the edit mode with it, so callers must read
// whether this is a reward before they call it.
void FieldInputManager::EndTrying()
{
    const auto state = StateManager::Instance();
    const auto units = FieldUnitManager::Instance();
    selectObj = {};
    state->activeCastleEditState = false;
    // The shop may still be open behind the preview; then this flag has to stay on.
    state->activeFullDragUI = bool(FindOpenScreen<UIBuilding>(e_UiPanel_Building));
    UIFieldEdit::Instance()->HideFieldEdit();
    units->ResetPreviewTownSkin(TownSkinManager::Instance()->CurPreviewSkinIndex);
    units->FieldUnitBalloonActive();
}

// The buildings put it on once the server has agreed.
void FieldInputManager::Close_EditUI_OK_TownSkin()
{
    const auto skins = TownSkinManager::Instance();
    const s_TownSkinData& skin = townSkinTable.find(skins->CurPreviewSkinIndex);
    const bool isReward = selectObj.editMode == e_EditMode::TownSkinReward;
    const int worn = skins->GetReplacedTownSkin(skin.index);
    const auto price = PriceKind(skin.costType);
    if (!MayEndEdit("CloseEditUIOK"))
        return;
    EndTrying();
    if (isReward)
        ResetEventEndReward();
    else if (const auto shop = FindOpenScreen<UIBuilding>(e_UiPanel_Building))
        shop->BuildingExit();

    // An owned look from the shop is only changed, whatever it costs. A reward goes to the buy
    // request without a look at the money. Otherwise the exact price is enough: at a cost of 500,
    // 500 buys and 499 ends in TellOfLack.
    if (!isReward && skins->IsHaveTownSkin(skin.index))
        DBSend_ChangeTownSkin(skin.index, worn);
    else if (isReward || OwnedMoney(price) >= skin.costAmount)
        DBSend_BuyTownSkin(skin.index, worn, isReward);
    else
        TellOfLack({price, skin.costAmount});
}

void FieldInputManager::Close_EditUI_CANCEL_TownSkin()
{
    const bool isReward = selectObj.editMode == e_EditMode::TownSkinReward;
    if (!MayEndEdit("CloseEditUICANCEL"))
        return;
    EndTrying();
    if (isReward)
    {
        // The panel is given the reward data before ResetEventEndReward runs, so the player
        // returns to the same offer.
        OpenScreen<UIPanelDGRewardScriptV2>(e_UiPanel_DGReward)
            ->StartUIPanelTownSkinReward(curEventRewardData, curEventRewardIndex);
        ResetEventEndReward();
    }
    else if (const auto shop = FindOpenScreen<UIBuilding>(e_UiPanel_Building))
        shop->BuildingMenuActiveMove(true, 0);
}

} // namespace quillhaven
