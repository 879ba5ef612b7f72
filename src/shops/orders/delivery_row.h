// A row of an elephant's or the whale's order: goods, how many of them the player holds, and what they bring. It shows
// the order of its board in the town's records, changes it when something is delivered, and lets its screen go on.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "quests/mission_kinds.h"
#include "shops/orders/delivery_requests.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

// In what the boards differ.
struct s_DeliveryKind
{
    HelpKind help;
    eMissionKind carried;
    std::string_view goldReason; // for the analytics
    eCouponItem coupon;          // that is good for these goods only
    float countHeight;           // of the numbers, in the row
};
const s_DeliveryKind& DeliveryKindOf(HelpKind);

class DeliveryRow : public Component
{
public:
    s_Order_material_info materialInfo; // as the row shows it
    int cashCountValue = 0;             // pieces that the player lacks; 0 or less: there are enough

    const s_DeliveryKind& Kind() const { return DeliveryKindOf(help); }
    int RowIndex() const { return rowIndex; }
    virtual int ShopNum() const = 0; // the board
    FieldUnitPtr Board() const;
    const std::vector<s_Order_material_info>& Lines() const; // of the whole board
    const std::string& Stamp() const { return stamp; }       // by which the server knows the order that the row shows
    virtual bool IsForVideo() const { return false; }

    std::string ExpText() const;
    void MtrlAmountSet();
    void ShowStock(Label& held, Label& wanted, float height) const; // side by side, in red when it is too little
    virtual void SetHelpPhoto();

    void MtrlBuyOrderOk(); // delivers it, with gems for what is missing

    // Answers
    void ShopItemFriendHelpOk();
    void ShopItemRewardOk(const s_Order_material_info& answer);

protected:
    explicit DeliveryRow(HelpKind help) : help(help) {}

    void Keep(const s_Order_material_info&, int index);
    void ShowIcon(const std::string& icon);
    void ShowHelp();

    virtual int HelpLine() const = 0; // by which the guild names the row
    virtual std::string HelpText() const = 0;
    virtual bool ShowsCount() const { return materialInfo.product_reward_state == 0; }
    virtual void ShowDelivered() = 0;                    // now
    virtual void Leave(const s_Order_material_info&) {}  // the goods are on their way
    virtual void GoOn(const s_Order_material_info&) = 0; // the rewards fly
    virtual void HelperIsThanked() = 0;                  // who has brought it
    virtual Ref<Object> Counter(e_RewardType) const = 0; // on the screen

    template <class T>
    static void DescribeRow(Class<T> c)
    {
        c.template fields<&T::mtrlTexture, &T::mtrlCount, &T::mtrlSaveCount, &T::friendHelpMark, &T::helpUserTexture>();
    }

    Ref<TextureView> mtrlTexture, helpUserTexture;
    Ref<Label> mtrlCount, mtrlSaveCount;
    Ref<Object> friendHelpMark;

private:
    template <class Edit>
    void Change(Edit edit); // the board's record, of which this is a copy
    void FriendHasDelivered(const s_Order_material_info& answer);
    void ThankHelper();
    void EndHelp();
    void DropRewards(bool wasForVideo);

    const HelpKind help;
    int rowIndex = 0;
    std::string stamp;
};

} // namespace quillhaven
