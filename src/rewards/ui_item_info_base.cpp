#include "rewards/ui_item_info_base.h"

#include "engine/text.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/reward_icons.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

template <class T>
Ref<T> GetOrAdd(const Ref<Object>& object)
{
    if (!object)
        return {};
    const auto present = object->get<T>();
    return present ? present : object->add<T>();
}

} // namespace

const LayoutClasses itemInfoBaseClass{classOf<UIItemInfoBase>};

void UIItemInfoBase::describe(Class<UIItemInfoBase> c)
{
    using T = UIItemInfoBase;
    c.fields<&T::NOMAL_ICON_SIZE, &T::BUILDING_ICON_SIZE, &T::HERO_ICON_SIZE, &T::FIELDCHAR_ICON_SIZE, &T::itemTexture,
             &T::itemSprite, &T::itemLabel>();
}

void UIItemInfoBase::SetItemInfo(const s_RewardItemData& item, bool tooltip)
{
    Show(ItemTextureObj(), false);
    Show(ItemSpriteObj(), false);
    const bool isMoney = item.reward_kind == e_RewardType::Gold || item.reward_kind == e_RewardType::Cash;
    if (isMoney && itemSprite)
    {
        itemSprite->spriteName = item.reward_kind == e_RewardType::Gold ? "category_gold" : "category_cash";
        itemSprite->width = itemSprite->height = NOMAL_ICON_SIZE;
        return Show(ItemSpriteObj(), true);
    }
    if (!itemTexture)
        return;
    itemTexture->width = itemTexture->height = IconSize(item.reward_kind);
    const bool canBeHeld = tooltip && !isMoney;
    TextureCollider()->size = itemTexture->size();
    TextureCollider()->setEnabled(canBeHeld);
    if (canBeHeld)
        TextureTooltipScript()->SetReward(item);
    itemTexture = IconTextureSetByRewardDate(itemTexture, item);
    Show(ItemTextureObj(), true);
}

int UIItemInfoBase::IconSize(e_RewardType kind) const
{
    if (kind == e_RewardType::Building)
        return BUILDING_ICON_SIZE;
    if (kind == e_RewardType::FieldCharacter)
        return FIELDCHAR_ICON_SIZE;
    return IsHero(kind) ? HERO_ICON_SIZE : NOMAL_ICON_SIZE;
}

Ref<TouchArea> UIItemInfoBase::TextureCollider()
{
    return GetOrAdd<TouchArea>(ItemTextureObj());
}

Ref<HVItemInfoScript> UIItemInfoBase::TextureTooltipScript()
{
    const auto tooltip = GetOrAdd<HVItemInfoScript>(ItemTextureObj());
    if (tooltip)
        tooltip->itemTexture = ItemTextureObj();
    return tooltip;
}

void UIItemInfoBase::SetItemLabelText(int amount, bool show)
{
    SetItemLabelText(toText(amount), show);
}

void UIItemInfoBase::SetItemLabelText(const std::string& text, bool show)
{
    if (itemLabel)
        itemLabel->text = text;
    SetActiveItemLabel(show);
}

void UIItemInfoBase::SetItemLabelText(const std::string& format, const std::vector<std::string>& values)
{
    const std::vector<FormatValue> given(values.begin(), values.end());
    const std::string text = formatValues(format, given);
    SetItemLabelText(text, text.find('{') == text.npos);
}

void UIItemInfoBase::SetActiveItemLabel(bool show)
{
    Show(ItemLabelObj(), show);
}

void UIItemInfoBase::SetItemTexture(e_ResourceType type, const std::string& name)
{
    if (itemTexture)
        itemTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(type, name);
}

} // namespace quillhaven
