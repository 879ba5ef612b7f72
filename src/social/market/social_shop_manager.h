// The shop of the town, and the whale that carries its goods.
// The feature itself is still to come.
#pragma once

#include <array>
#include <functional>

#include "core/singletons.h"
#include "engine/time_values.h"

namespace quillhaven
{

// A friend who has delivered something for the player.
struct s_helpFriendInfo
{
    std::string helpFriendPhoto, helpFriendNickName;
    int helpFriendLevel = 0;
    int64_t helpFriendUserId = 0;
    int helpFriendShopNum = 0; // the board
};

class SocialShopManager : public NamedManager<SocialShopManager>
{
public:
    static constexpr const char* objectName = "SocialShopManager";

    int dragonshop_level = 0;
    std::array<int, 3> npcShopState{};
    Duration slotRefleshTimeSpan;                     // until the town's shop has other goods
    int dragonShopAdValue = 0, dragonShopAdCount = 0; // cash for a video, and how many are left today
    bool npcShopCallState = false;                    // the server has told what the town's shop offers
    int whaleShopCallState = 0;                       // 1: what the whale wants is to be asked anew
    std::vector<int> elephantShopNum;                 // the boards with orders
    int npcShopDealerNum = 0;                         // the hired dealer, by character; 0: none
    Duration dealerEmployNextBuyTimeSpan;             // until another one can be hired
    int seasonBuildOpenCount = 0;                     // buildings of a season on sale
    std::function<void()> SeasonBuildChkCallback;     // the open building shop hears when it changes. Still to come
    int whaleShopNum = 0;                             // 0: there is no whale
    int dragonShopNum = 0;                            // 0: there is no dragon
    Instant whaleDeliveryWaitTimeDate;                // when it is back
    Duration whaleDeliveryWaitTimeSpan;               // left until then
    std::vector<s_helpFriendInfo> elephantHelpFriendInfoList, whaleHelpFriendInfoList;

    std::array<bool, 4> socialShopHelpState{}; // of the friend whose town is shown: help is wanted at their boards

    void SocialShopInit() {}
    void SocialShopTimerStart() {} // once a second: what has come to its end there
    void ReloadData() {}
    // Shows those of the marks whose buyers want more of the material than the player holds.
    void SocialMarketNeedMtrlChk(int /*material*/, const std::vector<Ref<Object>>& /*marks*/) {}
    int gNewPostGuestbookNewCount = 0;
    void CheckMainUIGuestBookNew() {} // marks the HUD when somebody wrote
    void ShowReadyNpcShopSet(int /*mark*/, int /*state*/, bool /*reset*/) {}
};

} // namespace quillhaven
