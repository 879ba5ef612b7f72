// Before clothes are bought or sold: what they are, and what they come to.
#pragma once

#include <functional>

#include "custom/closet/costume_price.h"
#include "custom/custom_item_prefab.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class CostumeBill : public GuidedScreen
{
protected:
    void Begin();
    Ref<CustomItemPrefab> AddItem();
    void LineItemsUp();
    void SetLabelPosition(const CostumePrice&);

    template <class Screen>
    static void describeBill(Class<Screen> c)
    {
        using T = CostumeBill;
        c.template fields<&T::itemGroup, &T::goldGroup, &T::cashGroup, &T::customMileageGroup, &T::goldLabel,
                          &T::cashLabel, &T::customMileageLabel, &T::priceBackground>();
        c.click("applyBtn", &Screen::ApplyBtnClick).click("exitBtn", &Screen::ExitBtnClick);
    }

    Ref<Object> itemGroup, goldGroup, cashGroup, customMileageGroup;
    Ref<Label> goldLabel, cashLabel, customMileageLabel;
    Ref<Sprite> priceBackground;
};

class UIPanelCustomBuy : public CostumeBill
{
public:
    std::function<void()> ApplyClickCallBack, CancelClickCallBack;
    Ref<Label> titleLabel;

    void StartUIPanelCustomBuy(const std::vector<s_CharCustomData>&);
    void StartUIPanelCustomBuySet(const s_PackageData&);
    void ApplyBtnClick();
    void ExitBtnClick() override;

    static void describe(Class<UIPanelCustomBuy> c)
    {
        describeBill(c);
        c.field<&UIPanelCustomBuy::titleLabel>();
    }

private:
    CostumePrice total;
};

class UIPanelCustomSell : public CostumeBill
{
public:
    std::function<void(int64_t gold)> ApplyClickCallBack;
    std::function<void()> CancelClickCallBack;

    void StartUIPanelCustomSell(const std::vector<s_CharCustomData>&);
    void ApplyBtnClick();
    void ExitBtnClick() override;

    static void describe(Class<UIPanelCustomSell> c) { describeBill(c); }

private:
    int64_t totalSellGold = 0;
};

} // namespace quillhaven
