/*
 * Shows materials with the amounts held, in two kinds of widgets: one for what a stage takes, one
 * for what the shop offers. Their Start methods store the material's index and set its icon, and
 * the Reset methods read the stock anew. Nothing here watches the stock, so a Reset has to be
 * called after it changes. A tap on a shop item is passed to UIPanelContinentAdventure.
 */
#include "adventures/continent/ctnt_materials.h"

#include "adventures/continent/ui_panel_continent_adventure.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "production/storehouse/material_stock.h"
#include "rewards/reward_icons.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses ctntMaterialClasses{classOf<CtntUseRewardItem>, classOf<CtntUseItemSet>};

// --- What the stage takes

void CtntUseRewardItem::describe(Class<CtntUseRewardItem> c)
{
    c.fields<&CtntUseRewardItem::mtrlImg, &CtntUseRewardItem::mtrlAmount>();
}

void CtntUseRewardItem::StartCtntUseRewardItem(int mtrlIndex)
{
    useMtrlIndex = mtrlIndex;
    IconTextureSetByRewardDate(mtrlImg, {e_RewardType::Mater, mtrlIndex});
    // The first filling is quiet; only later changes pop.
    ResetCtntUseRewardItem(true);
}

void CtntUseRewardItem::ResetCtntUseRewardItem(bool quietly)
{
    const int held = MaterialInvenCountByIndex(useMtrlIndex);
    // With none held the number disappears and the icon turns half transparent.
    mtrlAmount->object().setActive(held > 0);
    mtrlAmount->text = toText(held);
    mtrlImg->color.a = held > 0 ? 1 : 0.5f;
    if (!quietly)
        ItemScaleEff(mtrlImg->object());
}

// --- What the shop sells

void CtntUseItemSet::describe(Class<CtntUseItemSet> c)
{
    c.fields<&CtntUseItemSet::mtrlImg, &CtntUseItemSet::mtrlAmount>();
}

void CtntUseItemSet::on_create()
{
    object().get<Button>()->onClick = {callOf(this, &CtntUseItemSet::ItemClick)};
}

void CtntUseItemSet::StartCtntUseItemSet(const s_ContShopData& offers)
{
    mtrlIndex = offers.mtrlIndex;
    IconTextureSetByRewardDate(mtrlImg, {e_RewardType::Mater, mtrlIndex});
    CtntMtrlAmountReset();
}

void CtntUseItemSet::CtntMtrlAmountReset()
{
    // Here a 0 is shown as a number, and the icon isn't dimmed.
    mtrlAmount->text = toText(MaterialInvenCountByIndex(mtrlIndex));
}

void CtntUseItemSet::CtntMtrlAmountResetAc()
{
    CtntMtrlAmountReset();
    ItemScaleEff(mtrlImg->object());
}

void CtntUseItemSet::ItemClick()
{
    object().getAbove<UIPanelContinentAdventure>()->ItemClick(*this);
}

} // namespace quillhaven
