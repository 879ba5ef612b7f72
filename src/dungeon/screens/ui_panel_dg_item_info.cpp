/*
 * Shows one of four information pages in a shared panel. Each Start method picks its page through
 * ShowOnly, which hides the other three, so the panel can change pages without being closed first.
 * The page of materials is filled from a fixed table by board, and the one for the guild takes its
 * percentage from HVGuildManager.
 */
#include "dungeon/screens/ui_panel_dg_item_info.h"

#include <map>

#include "core/game_res_manager.h"
#include "guild/hv_guild_manager.h"
#include "production/storehouse/material_tables.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

namespace
{

// By boards: the materials that their stages can bring
const std::map<int, std::vector<int>> finds{
    {1, {603, 606, 600, 601, 700}},
    {2, {604, 607, 701}},
    {3, {609, 608, 600, 601, 702}},
    {11, {800, 801, 802, 803, 804, 805, 806, 807, 808}},
};

} // namespace

const GameScreen<UIPanelDGItemInfo> dgItemInfoScreen{e_UiPanel_DGItemInfo, "UIPanelDGItemInfo", {.z = -3000}};

void UIPanelDGItemInfo::describe(Class<UIPanelDGItemInfo> c)
{
    using T = UIPanelDGItemInfo;
    c.fields<&T::itemInfoBoard, &T::bossInfoObj, &T::dailyInfoObj, &T::gGuildDonationExplainObj,
             &T::gGuildDonationLabel, &T::textureBoard>();
    c.click("backCollider", &T::ExitBtnClick);
}

void UIPanelDGItemInfo::StartUIPanelDGItemInfo(int board)
{
    const auto found = finds.find(board);
    // A board without a row has nothing to show, so the panel closes before any page is touched.
    if (found == finds.end())
        return ExitBtnClick();
    ShowOnly(itemInfoBoard);
    // Board 2 has three materials, so the first three slots are lit and the others hidden.
    // Materials beyond the last slot would be left out.
    for (size_t i = 0; i < textureBoard.size(); ++i)
    {
        const auto& slot = textureBoard[i];
        slot->object().setActive(i < found->second.size());
        if (!slot->object().activeSelf())
            continue;
        const s_Material& material = materialAllData.find(found->second[i]);
        slot->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, material.icon);
        // Each slot that is used needs a label below it, since the first one found is taken
        // without a check.
        slot->object().getBelow<Label>().front()->text = material.name;
    }
}

void UIPanelDGItemInfo::StartGuildDonationExplainInfo()
{
    constexpr int blessing = 1664;
    ShowOnly(gGuildDonationExplainObj);
    gGuildDonationLabel->text = Text(blessing, HVGuildManager::Instance()->gGuildDonationPercent);
}

void UIPanelDGItemInfo::ShowOnly(const Ref<Object>& page)
{
    // The page must be one of these four, or all of them go dark.
    for (const auto& other : {itemInfoBoard, bossInfoObj, dailyInfoObj, gGuildDonationExplainObj})
        other->setActive(other == page);
}

} // namespace quillhaven
