#include "shops/hv_cash_popup_item.h"

#include "core/game_res_manager.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "production/storehouse/material_tables.h"
#include "rewards/hv_item_info_script.h"
#include "ui/localization_manager.h"
#include "ui/widgets/held_count.h"

namespace quillhaven
{

namespace
{

constexpr int goldText = 69;
constexpr float badgeMargin = 50;

} // namespace

const LayoutClasses cashPopupItemClass{classOf<HVCashPopupItem>};

void HVCashPopupItem::describe(Class<HVCashPopupItem> c)
{
    using T = HVCashPopupItem;
    c.fields<&T::itemTexture, &T::nameLabel, &T::countBadge, &T::countLabel, &T::heldLabel>();
}

void HVCashPopupItem::SetItem(const s_NeedItemData& need)
{
    const bool isGold = need.index == gold;
    const s_Material& material = materialAllData.find(need.index);
    itemTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM,
                                                                                 isGold ? "icon_gold" : material.icon);
    nameLabel->text = isGold ? Text(goldText) : material.name;
    object().get<HVItemInfoScript>()->SetItemInfo(isGold ? 0 : need.index, e_UITooltipType::ACQUISITION);
}

void HVCashPopupItem::MtrlCountLabelDefaltSet(const s_NeedItemData& need)
{
    heldLabel->object().setActive(false);
    countLabel->text = formatText("X {0}", need.value);
    MarkShort(*countLabel, false);
    const float width = countLabel->printedSize().x;
    countLabel->object().setPosition({-width / 2, 0, 0});
    FitBadge(width);
}

void HVCashPopupItem::MtrlCountLabelSet(const s_NeedItemData& need, int64_t held)
{
    const bool isGold = need.index == gold;
    heldLabel->object().setActive(!isGold);
    heldLabel->text = toText(held);
    countLabel->text = (isGold ? "" : "/") + toText(need.value);
    MarkShort(*countLabel, isGold && held < need.value);
    MarkShort(*heldLabel, held < need.value);
    const float heldWidth = isGold ? 0 : heldLabel->printedSize().x, width = countLabel->printedSize().x;
    countLabel->object().setPosition({(heldWidth - width) / 2, 0, 0});
    FitBadge(heldWidth + width);
}

void HVCashPopupItem::FitBadge(float textWidth)
{
    countBadge->width = int(textWidth + badgeMargin);
}

void HVCashPopupItem::HideCount()
{
    countBadge->object().parent()->setActive(false);
    nameLabel->width = 126; // in two lines, as the next one stands close
    nameLabel->height = 72;
    nameLabel->object().setPosition({0, -64, 0});
}

std::vector<Ref<HVCashPopupItem>> FillItemGroup(const Ref<Object>& itemGroup, const NeededItems& needs)
{
    itemGroup->destroyChildren();
    std::vector<Ref<HVCashPopupItem>> items;
    for (const s_NeedItemData& need : needs)
    {
        items.push_back(addChild(itemGroup, "UI/UIHVCash/HVCashPopupItem")->get<HVCashPopupItem>());
        items.back()->SetItem(need);
    }
    return items;
}

void ItemGroupReposition(const std::vector<Ref<HVCashPopupItem>>& items, float distance, float pos_y)
{
    float x = -distance * float(items.size() - 1) / 2;
    for (const auto& item : items)
    {
        item->object().setPosition({x, pos_y, 0});
        x += distance;
    }
}

} // namespace quillhaven
