#include "town/editing/ui_info.h"

#include "buildings/castle/ui_castle_upgrade.h"
#include "core/state_manager.h"
#include "town/editing/field_input_manager.h"
#include "town/ground/field_map_manager.h"
#include "town/units/field_unit_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"

namespace quillhaven
{

const LayoutClasses infoClasses{classOf<UIinfo>, classOf<UIinfo2>};

void UIinfo::describe(Class<UIinfo> c)
{
    c.methods<&UIinfo::UIExit, &UIinfo::ProductExit, &UIinfo::ArchivePeriodExit, &UIinfo::ArchiveNormalExit,
              &UIinfo::HeroBuyUIExit, &UIinfo::UIUpgrade_Castle, &UIinfo::UIBuy, &UIinfo::UIBuy_Gold,
              &UIinfo::UIBuy_Cash>();
}

void UIinfo2::describe(Class<UIinfo2> c)
{
    c.method<&UIinfo2::UIExit>();
}

void UIinfo::UIExit()
{
    const auto state = StateManager::Instance();
    const auto input = FieldInputManager::Instance();
    FieldUnitManager::Instance()->FieldUnitNoRoadIconCheck();
    switch (state->GetLevel_3_State())
    {
    case L3_FOG_UNLOCK:
        state->SetLevel_3_State(L3_NO_WORK);
        break;
    case L3_OPEN_MENU_PRODUCT:
    case L3_OPEN_MENU_UPGRADE:
        input->ZoomPrevTarget();
        [[fallthrough]];
    case L3_EVENT_UNLOCK:
        input->Clean_SelectObject();
        state->SetLevel_3_State(L3_NO_WORK);
        break;
    default:
        input->Clean_SelectObject();
    }
    object().setActive(false);
    UiManager::Instance()->CloseUiPanelGameObj(object()); // if it was opened as a screen
    state->activeFullUI = state->activeFullDragUI = false;
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(1, false);
}

void UIinfo::ArchiveNormalExit()
{
    const auto state = StateManager::Instance();
    FieldInputManager::Instance()->Clean_SelectObject();
    object().setActive(false);
    state->activeFullUI = state->activeFullDragUI = false;
}

void UIinfo::ProductExit()
{
    UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_Product);
    StateManager::Instance()->activeFullUI = false;
}

void UIinfo::UIBuy()
{
    BuyFog(false);
    if (StateManager::Instance()->GetLevel_3_State() == L3_EVENT_UNLOCK)
        FieldInputManager::Instance()->OpenUnitBuildUI();
}

void UIinfo::BuyFog(bool withCash)
{
    const auto state = StateManager::Instance();
    object().setActive(false);
    state->activeFullUI = false;
    if (state->GetLevel_3_State() == L3_FOG_UNLOCK)
        FieldMapManager::Instance()->fieldFogData.DoFogUnlock(withCash);
}

void UIinfo::UIUpgrade_Castle()
{
    const auto state = StateManager::Instance();
    object().setActive(false);
    state->activeFullUI = false;
    if (state->GetLevel_3_State() != L3_FOG_UNLOCK)
        return;
    state->SetLevel_3_State(L3_NO_WORK);
    if (!FieldInputManager::Instance()->MoveToCameraAndSelect_UnitObject(FIELD_CASTLE))
        return;
    OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(FieldUnitManager::Instance()->GetUnitOfType(FIELD_CASTLE),
                                                        false, -1);
}

void UIinfo2::UIExit()
{
    const auto state = StateManager::Instance();
    const LEVEL3_WORK_STATE work = state->GetLevel_3_State();
    if (work == L3_FOG_UNLOCK || work == L3_EVENT_UNLOCK)
        state->SetLevel_3_State(L3_NO_WORK);
    if (work == L3_EVENT_UNLOCK)
        FieldInputManager::Instance()->Clean_SelectObject();
    object().setActive(false);
    state->activeFullUI = false;
}

} // namespace quillhaven
