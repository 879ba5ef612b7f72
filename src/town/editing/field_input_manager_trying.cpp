// The player sees a look on the castle or on other buildings before they buy or choose it.
#include "buildings/castle/castle_packages.h"
#include "buildings/shop/ui_building.h"
#include "buildings/town_skin_manager.h"
#include "buildings/town_skin_requests.h"
#include "core/state_manager.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "town/editing/field_input_manager.h"
#include "town/editing/ui_field_edit.h"
#include "town/editing/ui_field_edit_castle_skin.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "ui/open_screen.h"

namespace quillhaven
{

namespace
{

Ref<UIBuilding> Shop()
{
    return FindOpenScreen<UIBuilding>();
}

} // namespace

bool FieldInputManager::TriesLooks() const
{
    using enum e_EditMode;
    const e_EditMode mode = selectObj.editMode;
    return mode == TownSkin || mode == TownSkinReward || mode == BuyCastle;
}

void FieldInputManager::BeginPreview(e_EditMode mode)
{
    const auto state = StateManager::Instance();
    Clean_SelectObject();
    selectObj.editMode = mode;
    state->activeFieldEditState = false;
    state->activeCastleEditState = true;
    FieldUnitManager::Instance()->FieldUnitBalloonRemove();
}

void FieldInputManager::EndPreview()
{
    selectObj = {};
    StateManager::Instance()->activeCastleEditState = false;
    UIFieldEdit::Instance()->HideFieldEdit();
    FieldUnitManager::Instance()->FieldUnitBalloonActive();
}

// --- Looks of buildings

void FieldInputManager::SelectUnitObjectTownSkin(int previewSkinIndex, int selectRewardIndex)
{
    const bool isReward = selectRewardIndex >= 0;
    BeginPreview(isReward ? e_EditMode::TownSkinReward : e_EditMode::TownSkin);
    TownSkinManager::Instance()->CurPreviewSkinIndex = previewSkinIndex;
    FieldUnitManager::Instance()->PreviewTownSkin(previewSkinIndex);
    UIFieldEdit::Instance()->ActiveFieldEditForTownSkin(previewSkinIndex, isReward);
}

// The buildings put it on once the server has agreed.
void FieldInputManager::Close_EditUI_OK_TownSkin()
{
    const auto skins = TownSkinManager::Instance();
    const s_TownSkinData& skin = townSkinTable.find(skins->CurPreviewSkinIndex);
    const bool isReward = selectObj.editMode == e_EditMode::TownSkinReward;
    const int worn = skins->GetReplacedTownSkin(skin.index);
    const auto price = PriceKind(skin.costType);
    EndPreview();
    FieldUnitManager::Instance()->ResetPreviewTownSkin(skin.index);
    if (isReward)
        ResetEventEndReward();
    else if (const auto shop = Shop())
        shop->BuildingExit();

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
    EndPreview();
    FieldUnitManager::Instance()->ResetPreviewTownSkin(TownSkinManager::Instance()->CurPreviewSkinIndex);
    if (isReward)
    {
        OpenScreen<UIPanelDGRewardScriptV2>()->StartUIPanelTownSkinReward(curEventRewardData, curEventRewardIndex);
        ResetEventEndReward();
    }
    else if (const auto shop = Shop())
        shop->BuildingMenuActiveMove(true, 0);
}

// --- Looks of the castle

void FieldInputManager::SelectCastleSkin(const FieldUnitPtr& castle)
{
    constexpr float allOfIt = 1.5f; // of the camera
    BeginPreview(e_EditMode::BuyCastle);
    FieldCamSetPosition(*castle->cur_Prefab);
    ZoomDistance(allOfIt);
    UIFieldEditCastleSkin::Instance()->ActiveFieldEditCastleSkin(*castle);
}

void FieldInputManager::EndCastlePreview()
{
    EndPreview();
    UIFieldEditCastleSkin::Instance()->HideFieldEditCastleSkin();
}

// The castle keeps it on until the player has said whether it shall stay so.
void FieldInputManager::Close_EditUI_OK_CastleSkin()
{
    const auto skin = FieldUnitManager::Instance()->GetUnitOfType(FIELD_CASTLE)->CastleSkinData;
    const UnitPrice price = PriceOf(*skin);
    if (price.amount > OwnedMoney(price.kind))
    {
        Close_EditUI_CANCEL_CastleSkin();
        return TellOfLack(price);
    }
    EndCastlePreview();
    if (const auto shop = Shop())
        shop->BuildingExit();
    DBSend_BuyCastleSkin(*skin);
}

void FieldInputManager::Close_EditUI_CANCEL_CastleSkin()
{
    EndCastlePreview();
    FieldUnitManager::Instance()->ShowSkinCastle();
    if (const auto shop = Shop())
        shop->BuildingMenuActiveMove(true, 0);
}

} // namespace quillhaven
