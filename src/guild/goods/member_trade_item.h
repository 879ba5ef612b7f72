// What a member asks for, on a floor of the hall and in the list of trade. There it can be touched.
#pragma once

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/guild_records.h"

namespace quillhaven
{

class Countdown;

class MemberTradeItem : public Component
{
public:
    s_TradeMemberData tradeMemberData;

    void itemSet(const s_TradeMemberData&);
    void ActionUserOrderState(); // the player has touched their own
    void Give();                 // one of it, to another member

    void on_create() override;
    void on_update() override; // others help while the player looks on

    static void describe(Class<MemberTradeItem>);

private:
    void ItemClick();
    void UpdateUserTradeState();
    void ShowGood(TextureView& icon, Label& given, Label& asked) const;
    void WaitIsOver();

    void AskForGood();
    void UIPopupWareCallback(const s_RewardItemData&);
    void OfferChange();
    void ChangeTrade();
    void Refuse(int code);
    void UpdateTradeList(); // from its beginning
    Sequence GiveOne();
    Sequence Collect();

    Ref<Object> memberObj, userObj;                      // somebody else's, or the player's own:
    Ref<Object> startOrderObj, runOrderObj, EndOrderObj; // none yet, asked for, and the wait for the next one
    Ref<TextureView> itemSprite, useritemSprite;
    Ref<Label> itemGetCount, itemAskCount, memberName, useritemGetCount, useritemAskCount;
    Ref<Countdown> userAskTimeLabel;
};

} // namespace quillhaven
