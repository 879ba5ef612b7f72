// The player's friends, and people who may become friends. From here the player visits them, sends them gifts and
// thanks them for their help.
#pragma once

#include "engine/time_values.h"
#include "engine/ui/label.h"
#include "engine/ui/toggle.h"
#include "engine/ui/tween.h"
#include "tutorial/guided_screen.h"
#include "ui/widgets/vk_scroll.h"
#include "user/records/friend_data.h"

namespace quillhaven
{

class Countdown;
class FriendItemPrefab;
class MovingMessage;
struct s_RewardItemData;

class FriendScroll : public VKScroll
{
public:
    void ShowFriends(std::vector<s_FriendData>, int tab);
    void ShowAsGifted(int64_t user);       // and whether others can get a gift
    Ref<Object> RowOf(int64_t user) const; // while it is in use
    void PointAtFriend(int64_t user);      // brings their row into the window

    static void describe(Class<FriendScroll> c) { c.base<VKScroll>(); }

private:
    void itemCustom(Object& row, int realIndex) override;

    std::vector<s_FriendData> nowList;
    int shownTab = 0;
};

class UIPanelFriendList : public GuidedScreen
{
public:
    enum Tab
    {
        HelpCalls, // their boards lack something
        AllFriends,
        Helpers, // whom the player has yet to thank
        Followers,
        Recommended,
        InNeed, // of care, by day or at night
    };

    void StartUIPanelFriendList();
    void StartUIPanelFriendListSelect(const s_FriendData&); // marks one of them
    void SelectToggle(int tab);
    void ShowAgain() { SelectToggle(seleteToggleIndex); } // something has changed

    // For the rows
    bool IsOfAnotherDay() const; // the list
    void RenewalFriendList();
    void AskForVisitDate(int64_t user, const Ref<Object>& asker); // shown over the asker, or in the open question
    bool SendGift(const s_FriendData&);                           // false, with a message, where there can be none
    void SendThanks(const s_FriendData&, const Ref<Object>& button);
    bool IsSending() const { return sending.lasts(); }

    // The tutorial
    void TabBoxActive(const std::string& tabName);
    void FriendListAutoScroll(int user) { friendScroll->PointAtFriend(user); }

    void ExitBtnClick() override;
    void SystemCloseCall() override { Close(); }

    void on_create() override;

    static void describe(Class<UIPanelFriendList>);

private:
    void Close() override;
    void ToggleClick(int tab);
    void TabBoxActiveSet(bool);
    void FriendListAlramDotCheck(bool isFirst);
    void ShowPlatform();

    Sequence Reload();
    Sequence SelectFriend(int64_t marked, bool isOld);
    Sequence ShowVisitDate(int64_t user, Ref<Object> asker);
    Sequence CoWaitFollowerList(bool isFirst);
    Sequence CoWaitHelpedList(bool isFirst);
    Sequence CoWaitGiftReset();
    Sequence ShowIndicatorDelay();
    void ShowIndicator();
    void HideIndicator();

    void SPGiftLabelUpdate();
    void OnPressSPTooltip(bool held);
    void PopupMsgDoNotSendSPGift(const std::string&);
    Sequence CoGiftRewardAni(int64_t user);
    Sequence ThanksPostRewardAni(int64_t user);
    void FlyPoints(int64_t from, const s_RewardItemData&);
    void StartSending(Sequence);
    Sequence RestTabs();

    void JoinBtnClick();
    Sequence CoResetFriendList();
    void FBInviteBtnClick();
    void SearchBtnClick();
    void GuideBtnClick();
    void InviteBtnClick();

    int seleteToggleIndex = AllFriends;
    bool isFirstLoad = true;
    Instant lastOpenTime;         // of the last request for the list
    bool resetSPGift = false;     // new gifts have come since
    bool isCallVisitInfo = false; // a date is on its way
    Running sending;              // the latest gift or word of thanks: the tabs rest until it has come
    Running Co_indicator, Co_SetFriendList, Co_GiftReset, Co_GiftMessage, Co_tabs;

    std::vector<Ref<Toggle>> toggleArry;
    Ref<FriendScroll> friendScroll;
    Ref<MovingMessage> moveMsg;
    Ref<Label> noFriendLabel, spLabel, spGiftLabel, spMsgLabel, fbInterItemAmountLabel;
    Ref<Countdown> spTooltipTimeLabel;
    Ref<Object> helpAlramDot, helpedAlramDot, followerAlramDot, nominationAlramDot, careAlramDot, indicator, spGift,
        spTransform, spTootipObj, spMsgObj, joinBtn, fbInviteBtn, fbInterObj, LinkShareBtn;
};

} // namespace quillhaven
