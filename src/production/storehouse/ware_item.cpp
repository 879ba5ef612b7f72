/*
 * Fills one cell of a goods list with picture, count and market bonus, and keeps the stack so that
 * whoever set onChosen can read it from the touched cell.
 */
#include "production/storehouse/ware_item.h"

#include "engine/text.h"
#include "rewards/reward_icons.h"
#include "social/market/social_market_manager.h"
#include "ui/number_texts.h"

namespace quillhaven
{

const LayoutClasses wareItemClass{classOf<WareItem>};

void WareItem::describe(Class<WareItem> c)
{
    c.fields<&WareItem::itemSprite, &WareItem::itemCount, &WareItem::mtrlBonus>();
}

void WareItem::itemSet(const s_MaterialInven& stack, e_PopWareType type)
{
    wareMtrlInven = stack;
    IconTextureSetByRewardDate(itemSprite,
                               {.reward_kind = e_RewardType::Mater, .reward_value = stack.material_Inven_Index});
    itemCount->text = toText(stack.material_Inven_Count);
    // Null if the market has no bonus for this good. Label and text are set either way, so a cell
    // filled again keeps nothing of its former good.
    const int* bonus = SocialMarketManager::Instance()->marketBonusDataDic.find(stack.material_Inven_Index);
    const bool isShown = type == e_PopWareType::SocialShop && bonus;
    mtrlBonus->object().setActive(isShown);
    mtrlBonus->text = isShown ? CountText(*bonus) : "";
}

void WareItem::on_click()
{
    if (onChosen)
        onChosen(*this);
}

} // namespace quillhaven
