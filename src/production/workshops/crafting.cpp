#include "production/workshops/crafting.h"

#include "core/lessons.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/material_stock.h"
#include "production/workshops/ui_panel_crafting_reward.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

int CraftingWork::Source() const
{
    return state == eCraftingState::CRAFTING ? material.craft_material1 : material.decompositionMat;
}

int CraftingWork::EachTime() const
{
    return state == eCraftingState::CRAFTING ? material.craft_material1_amount : 1;
}

int CraftingWork::PiecesEachTime() const
{
    return state == eCraftingState::CRAFTING ? 1 : material.decompositionDesAmt;
}

NeededItems CraftingWork::Needs() const
{
    return {{.index = Source(), .value = SourceAmount()}, {.index = HVCashPopupItem::gold, .value = Gold()}};
}

int CraftingWork::MostTimes() const
{
    const auto timesFor = [](int64_t held, int needed) { return needed > 0 ? held / needed : 0; };
    return int(std::max<int64_t>(1, std::min(timesFor(MaterialInvenCountByIndex(Source()), EachTime()),
                                             timesFor(UserDataManager::Instance()->GetGold(), material.craft_gold))));
}

namespace
{

void DBCallBack_Crafting(const Answer&)
{
    const auto screen = UiManager::Instance()->GetUIPanelGameObject(e_UiPanel_CraftingReward);
    if (const auto result = ScreenOf<UIPanelCraftingReward>(screen))
        result->CraftingRewardServerCallback();
}

} // namespace

const ServerModes craftingModes{
    {"craft", Script::Mtrl, DBCallBack_Crafting},
    {"decompose", Script::Mtrl, DBCallBack_Crafting},
};

void DBSend_Crafting(int material, int pieces)
{
    Send("craft", {material, pieces, int(IsLed())});
}

void DBSend_Decomposition(int material, int times)
{
    Send("decompose", {material, times, int(IsLed())});
}

} // namespace quillhaven
