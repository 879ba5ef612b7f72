// The town's shop: a skipper sells materials there, and a hired dealer finds others. Besides, the numbers that the
// order boards share, the counters of new mail, and the step that lets the shops' time pass.
#pragma once

#include <array>
#include <functional>
#include <map>

#include "core/singletons.h"
#include "engine/time_values.h"
#include "social/mail/mail_records.h"

namespace quillhaven
{

struct s_NpcShopSlotMtrlInfo
{
    static constexpr int forVideo = 9999; // stands for cash among materials, which a video brings

    int slotNum = 0; // from 1
    int mtrlNum = 0, mtrlCount = 0;
    int priceType = 0, price = 0; // 1: gold, 2: cash; for all of it
    int discountType = 0;         // 1: it costs less than usual
    int sellState = 0;            // 1: bought
    int discountValue = 0;        // percent

    bool IsReduced() const { return discountType == 1 && sellState == 0; }
    const char* PriceIcon() const { return priceType == 1 ? "category_gold" : "category_cash"; }
    const char* BoxPicture() const
    {
        return sellState == 1 ? "shop_goods_sold" : IsReduced() ? "shop_goods_reduced" : "shop_goods";
    }
};

struct s_NpcShopMtrlSearchInfo
{
    int mtrlNum = 0, mtrlCount = 0, mtrlPrice = 0; // gold, for all of it
};

struct s_NpcShopEmployDealerInfo
{
    int dealerNum = 0; // a character
    int employCashPrice = 0, employDayTime = 0;
};

// What can be had for a video, again and again.
struct s_NpcShopAd
{
    int adLv = 0;          // of the player, from which on there are any; 0: there are none
    std::string adTimeStr; // as the server wants to hear it again
    Instant adTimeDate;    // when there is the next one

    bool IsOpen() const;
};

// A friend who has delivered something for the player.
struct s_helpFriendInfo
{
    std::string helpFriendPhoto, helpFriendNickName;
    int helpFriendLevel = 0;
    int64_t helpFriendUserId = 0;
    int helpFriendShopNum = 0; // the board
};

class SocialShopManager : public NamedManager<SocialShopManager>, public MailLists
{
public:
    static constexpr const char* objectName = "SocialShopManager";

    void SocialShopTimerStart(); // once a second
    void SocialShopInit();       // the player leaves the game's world
    void ReloadData() { whaleShopNum = 0; }

    // --- The town's shop

    std::map<int, s_NpcShopSlotMtrlInfo> npcShopSlotMtrlInfoAllData; // by slot
    int basicSlotCount = 0, maxSlotCount = 0;
    std::array<int, 4> npcShopSlotPrice{}; // in cash, for one slot more, by how many were added before
    Instant slotRefleshTime;               // when there are other goods
    Duration slotRefleshTimeSpan;
    s_NpcShopAd npcShopRefreshAd; // other goods at once
    bool npcShopCallState = true; // its goods are being asked for, or the materials are still unknown

    std::vector<s_NpcShopEmployDealerInfo> npcShopEmployDealerInfoList; // who can be hired
    int npcShopDealerNum = 0;                                           // who is, by character; 0: nobody
    Instant dealerEmployEndTime;
    Duration dealerEmployEndTimeSpan;
    std::vector<s_NpcShopMtrlSearchInfo> npcShopMtrlSearchInfoList; // what the dealer has found
    Instant dealerEmployNextBuyTime;                                // until then the dealer rests
    Duration dealerEmployNextBuyTimeSpan;
    s_NpcShopAd npcShopDealerAd; // the dealer is awake at once

    // What the balloon over the building tells: new goods, no dealer, a discount.
    enum BalloonMark
    {
        NewGoods,
        NoDealer,
        Discount,
    };
    std::array<int, 3> npcShopState{};
    void ShowReadyNpcShopSet(int mark, int state, bool reset); // `reset`: only draws it anew
    void SaleShopItemChk();                                    // whether there still is a discount

    int SlotPrice() const; // of the next slot

    // --- The order boards

    int dragonShopNum = 0; // 0: there is no dragon
    int dragonshop_level = 0;
    int dragonShopAdValue = 0, dragonShopAdCount = 0; // cash for a video, and how many are left today
    int DragonAniKeySet() const;                      // a dragon who brings no other order, if there is one

    std::vector<int> elephantShopNum; // the boards with orders
    std::array<std::string, 3> elephantShopRefreshTime;
    int elephantShopOrderSaveCount = 0;

    int whaleShopNum = 0;           // 0: there is no whale
    bool whaleShopCallState = true; // what it wants is being asked for
    bool deliveryState = false;     // it is on its way,
    bool whaleActive = false;       // or the player has heard that it is back
    std::string whaleShopRefreshTimeStart;
    Instant whaleRefreshTimeDate, whaleDeliveryWaitTimeDate; // when it wants something else, and when it is back
    Duration whaleRefreshTimeSpan, whaleDeliveryWaitTimeSpan;

    std::vector<s_helpFriendInfo> elephantHelpFriendInfoList, whaleHelpFriendInfoList;
    std::array<bool, 4> socialShopHelpState{}; // of the friend whose town is shown: help is wanted at their boards

    // Shows those of the marks (dragon, elephant, whale, daily mission, season pass) whose owners want more of the
    // material than the player holds.
    void SocialMarketNeedMtrlChk(int material, const std::vector<Ref<Object>>& marks);

    // --- New mail, and who wrote into the guest book

    int newPostCount = 0;
    int gNewPostNewsNewCount = 0, gNewPostCommunityNewCount = 0, gNewPostReplyNewCount = 0;
    int gNewPostGuestbookNewCount = 0;
    void CheckMainUIPostNew() const;
    void CheckMainUIGuestBookNew() const;
    void CheckMainUIProfileRedDot() const; // the same, but never takes the mark away

    // --- Buildings of a season

    int seasonBuildOpenCount = 0;                 // on sale
    std::function<void()> SeasonBuildChkCallback; // the open building shop hears when that changes
    void SeasonBuildChk();

private:
    void NpcShopStep();
    void DealerStep();

    // Who wants how much of each material. Gathered once for all rows of a list.
    static constexpr int elephants = 3;
    enum Buyer
    {
        Dragon,
        Elephant, // the first of them
        Whale = Elephant + elephants,
        DailyMission,
        SeasonPass,
        buyers,
    };
    void GatherWanted();
    std::array<std::map<int, int>, buyers> wanted;
    long gatheredAt = -1; // in which frame
};

} // namespace quillhaven
