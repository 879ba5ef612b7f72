// What a tap on a row of an elephant's or the whale's order shows: where the goods come from, and the ways to deliver
// them.
#pragma once

#include "shops/orders/delivery_row.h"
#include "ui/widgets/coupon_button.h"

namespace quillhaven
{

class ElephantItem;
class WhaleShopItem;

class DeliveryTooltip : public Component
{
public:
    bool MtrlLoad();          // delivers from the storehouse, or offers what is missing for gems
    void MtrlHelp();          // asks friends
    void MtrlLink();          // leads to where the goods are made
    void CouponUse(int slot); // 1 or 2; the first press asks, the second counts

protected:
    // How high the box is, by the number of its coupons, and where its last buttons stand.
    struct Plan
    {
        std::array<int, 3> heights;
        std::array<float, 3> places;
    };

    void Show(DeliveryRow&, const Plan&);
    int CouponCount() const;

    virtual bool MayDeliver() { return true; } // and it begins
    virtual void DeliveryIsCancelled() {}
    virtual bool IsHelpOnTheWay() const = 0;
    virtual int OrderNumber() const = 0;

    template <class T>
    static void DescribeTooltip(Class<T> c)
    {
        c.template fields<&T::mtrlName, &T::itemInfoLabel, &T::timeLabel, &T::timeGroup, &T::mainSprite, &T::helpButton,
                          &T::loadButton, &T::linkButton, &T::couponButton, &T::couponButton_2>();
        c.click("loadButton", &T::MtrlLoad).lesson(&T::LoadLesson);
        c.click("helpButton", &T::MtrlHelp).lesson(&T::HelpLesson).click("linkButton", &T::MtrlLink).lesson();
        c.click("couponButton", &T::UseFirst).lesson().click("couponButton_2", &T::UseSecond).lesson();
    }

    Ref<DeliveryRow> row;
    Ref<Label> mtrlName, itemInfoLabel, timeLabel;
    Ref<Object> timeGroup, helpButton, loadButton, linkButton;
    Ref<Sprite> mainSprite;
    Ref<CouponButton> couponButton, couponButton_2;

private:
    void UseFirst() { CouponUse(1); }
    void UseSecond() { CouponUse(2); }
    void ShowSource();
    void Arrange(const Plan&);
    void Hide();
    std::string LoadLesson() const;
    std::string HelpLesson() const;
};

class ElephantShopItemToolTip : public DeliveryTooltip
{
public:
    void ElephantShopItemToolTipSet(ElephantItem&);
    void AdView();

    static void describe(Class<ElephantShopItemToolTip>);

private:
    bool MayDeliver() override;
    void DeliveryIsCancelled() override;
    bool IsHelpOnTheWay() const override; // one row of a board at a time
    int OrderNumber() const override;

    Ref<Object> mainTr, arrowTr, mtrlItem, adItem;
};

class WhaleShopItemToolTip : public DeliveryTooltip
{
public:
    void WhaleShopItemToolTipSet(WhaleShopItem&);

    static void describe(Class<WhaleShopItemToolTip>);

private:
    bool IsHelpOnTheWay() const override; // one row of a line at a time
    int OrderNumber() const override;
    void Place(int line);

    Ref<Object> gArrowTrf;
    Ref<TextureView> mtrlIcon, itemTex;
    Ref<Label> goldLabel, xpLabel, mtrlCount, mtrlSaveCount;
};

} // namespace quillhaven
