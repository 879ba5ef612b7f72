/*
 * Shows the six tabs of people in one scrolling list, sends gifts and thanks from its rows, and
 * decides when the friends are fetched anew. Opening goes through StartUIPanelFriendListSelect,
 * which reloads old data and then selects the tab of all friends. Tab changes end in SelectToggle,
 * which hands a copy of the people to FriendScroll. Gifts and thanks run in the one sequence
 * called sending, and the tabs rest until it ends. The flags isFirstLoad and resetSPGift ask for a
 * fetch and are cleared only when Reload has its answer.
 */
#include "social/friends/ui_panel_friend_list.h"

#include <algorithm>

#include "account/auth_manager.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "engine/services.h"
#include "engine/text.h"
#include "rewards/reward_flights.h"
#include "rewards/text_hud.h"
#include "services/ui_panel_popup_invite.h"
#include "social/friends/friend_item_prefab.h"
#include "social/friends/friend_requests.h"
#include "social/friends/social_gifts.h"
#include "social/friends/social_manager.h"
#include "social/friends/ui_panel_friend_search.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_sprite_popup.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/moving_message.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Returns copies, so a mark set in the shown list doesn't reach SocialManager. A number without a
// case of its own gives all friends.
std::vector<s_FriendData> PeopleOf(int tab)
{
    const auto social = SocialManager::Instance();
    switch (tab)
    {
    case UIPanelFriendList::HelpCalls:
        return social->GetHelpCallFriendsList();
    case UIPanelFriendList::Helpers:
        return social->myHelpFriendsList;
    case UIPanelFriendList::Followers:
        return social->myFollowFriendsList;
    case UIPanelFriendList::Recommended:
        return social->GetNominationFriendsList();
    case UIPanelFriendList::InNeed:
        return social->GetMyFriendHelpList();
    default:
        return social->GetMyFriendsList();
    }
}

bool HasNewGifts()
{
    const Instant reset = SocialGiftManager::Instance()->ResetGiftTime;
    // A time that hasn't been set counts as no new gifts.
    return reset.isSet() && HasCome(reset);
}

int TextOfNobody(int tab)
{
    // Indexed by tab, so the order must follow the tab numbers; at throws for a tab beyond the
    // six.
    constexpr std::array texts{858, 2067, 1021, 2068, 2069, 859};
    return texts.at(size_t(tab));
}

} // namespace

const GameScreen<UIPanelFriendList> friendListScreen{e_UiPanel_FriendList, "UIPanelFriendList"};
const LayoutClasses friendScrollClass{classOf<FriendScroll>};

// --- The rows

void FriendScroll::ShowFriends(std::vector<s_FriendData> people, int tab)
{
    // Stored before ShowRows, because itemCustom fills the rows from nowList.
    nowList = std::move(people);
    shownTab = tab;
    ShowRows(int(nowList.size()));
    // Scrolling is on only if the rows are wider than the window. With rows of 200 and a window of
    // 900, four rows (800) stand still and five (1000) scroll.
    mScroll->setEnabled(!IsLed() && float(nowList.size()) * float(itemSize) > mPanel->clipSize.x);
}

void FriendScroll::itemCustom(Object& row, int realIndex)
{
    row.get<FriendItemPrefab>()->StartFriendItemPrefab(nowList[size_t(realIndex)], shownTab);
}

void FriendScroll::ShowAsGifted(int64_t user)
{
    // The list needs the mark as well as the visible buttons, because itemCustom fills a row from
    // nowList again when scrolling brings the person back.
    const auto one = std::ranges::find(nowList, user, &s_FriendData::friendUserId);
    if (one != nowList.end())
        one->spGiftState = 1;
    for (int i = 0; i < baseCount; ++i)
        mChildren[size_t(i)]->get<FriendItemPrefab>()->UpdateSPGiftBtnState();
}

Ref<Object> FriendScroll::RowOf(int64_t user) const
{
    // Searches only the row objects that exist, so a person who is scrolled out of them gives an
    // empty Ref. Callers have to expect that.
    for (int i = 0; i < baseCount; ++i)
        if (const auto& row = mChildren[size_t(i)]; row->get<FriendItemPrefab>()->Shown().friendUserId == user)
            return row;
    return {};
}

void FriendScroll::PointAtFriend(int64_t user)
{
    constexpr int inWindow = 3;
    constexpr float strength = 8;
    // If the user isn't listed, the search gives the end and place equals the size, which the next
    // check catches.
    const auto place = std::ranges::find(nowList, user, &s_FriendData::friendUserId) - nowList.begin();
    if (place == std::ssize(nowList))
        return;
    // The row is looked up when this runs, not now, since scrolling gives the row objects to other
    // people.
    const auto point = [this, user] {
        if (const auto row = RowOf(user))
            PointAt(*row);
    };
    // The first three are in view without scrolling and only wait for 0.3 seconds. For place 5
    // with rows of 200 the panel moves by (5 - 3 + 1) * 200 = 600, which leaves places 3, 4 and 5
    // in view.
    if (place < inWindow)
        later(0.3, point);
    else
        mScroll->springTo(vec2(mPanel->object().position()) - vec2(float(place - inWindow + 1) * float(itemSize), 0),
                          strength, point);
}

// --- The screen

void UIPanelFriendList::describe(Class<UIPanelFriendList> c)
{
    using T = UIPanelFriendList;
    // The six toggles are used by index as tab numbers, so their order has to match.
    c.field<&T::toggleArry>(6);
    c.fields<&T::friendScroll, &T::moveMsg, &T::noFriendLabel, &T::spLabel, &T::spGiftLabel, &T::spMsgLabel,
             &T::spTooltipTimeLabel, &T::helpAlramDot, &T::helpedAlramDot, &T::followerAlramDot, &T::nominationAlramDot,
             &T::careAlramDot, &T::indicator, &T::spGift, &T::spTransform, &T::spTootipObj, &T::spMsgObj, &T::joinBtn,
             &T::fbInviteBtn, &T::fbInterObj, &T::fbInterItemAmountLabel, &T::LinkShareBtn>();
    c.click("exitBtn", &T::ExitBtnClick).click("searchBtn", &T::SearchBtnClick).lesson();
    c.click("guideBtn", &T::GuideBtnClick);
    c.click("joinBtn", &T::JoinBtnClick).lesson().click("fbInviteBtn", &T::FBInviteBtnClick);
    c.click("LinkShareBtn", &T::InviteBtnClick).lesson();
    c.method<&T::TabBoxActive>();
    c.method<&T::FriendListAutoScroll>();
}

void UIPanelFriendList::on_create()
{
    for (size_t tab = 0; tab < toggleArry.size(); ++tab)
    {
        toggleArry[tab]->onChange = {callOf(this, &UIPanelFriendList::ToggleClick, int(tab))};
        listenTo(toggleArry[tab]->object()).onClick = {[](Object&) { PlayClick(); }};
    }
    listenTo(*spGift).onPress = {[this](Object&, bool held) { OnPressSPTooltip(held); }};
}

void UIPanelFriendList::StartUIPanelFriendList()
{
    StartUIPanelFriendListSelect({});
}

void UIPanelFriendList::StartUIPanelFriendListSelect(const s_FriendData& marked)
{
    constexpr int invitesFrom = 7;
    const auto user = UserDataManager::Instance();
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    // The dots for calls and care aren't hidden here, because FriendListAlramDotCheck below sets
    // them either way.
    for (const auto& hidden : {followerAlramDot, helpedAlramDot, nominationAlramDot, spTootipObj, spMsgObj, indicator})
        hidden->setActive(false);
    LinkShareBtn->setActive(user->UserLevel() >= invitesFrom);
    ShowPlatform();

    isCallVisitInfo = false;
    TabBoxActiveSet(true);
    ShowMoneyOn({}, {}, spLabel);
    SPGiftLabelUpdate();

    // Adds to the flag instead of setting it: a reset noted by CoWaitGiftReset while the screen
    // was open earlier must last until Reload has fetched.
    resetSPGift |= HasNewGifts();
    // lastOpenTime is set when a fetch ends, so the minute counts from there. Opening again after
    // 45 seconds shows the known list, after 61 seconds it is fetched.
    const bool isOld = isFirstLoad || IsOfAnotherDay() || resetSPGift || utcNow() - lastOpenTime > 60s;
    if (isOld)
        ShowIndicator();
    // Followers and helpers are fetched at each opening. The flag is passed by value, because
    // Reload may clear isFirstLoad while these still wait.
    start(CoWaitFollowerList(isFirstLoad));
    start(CoWaitHelpedList(isFirstLoad));
    FriendListAlramDotCheck(true);
    // A renewal time that has come also causes a fetch, but without the indicator, which depends
    // on isOld alone.
    restart(Co_SetFriendList,
            SelectFriend(marked.friendUserId, isOld || HasCome(SocialManager::Instance()->AdView_RenewalTime)));
    // Ends at once if resetSPGift is still set. In that case Reload starts it again after the
    // answer.
    restart(Co_GiftReset, CoWaitGiftReset());
}

// What belongs to a social network is there only where the player can sign in to one.
void UIPanelFriendList::ShowPlatform()
{
    constexpr int rewardTaken = 2;
    const auto user = UserDataManager::Instance();
    const bool isSignedIn = AuthManager::Instance()->IsFacebookLogined();
    const bool canJoin = !isSignedIn && services().signIn->offers("Facebook");
    joinBtn->setActive(canJoin);
    fbInviteBtn->setActive(isSignedIn);
    // The reward for joining is shown only while the player can still join and hasn't taken it.
    fbInterObj->setActive(canJoin && user->FBInterRewardState != rewardTaken);
    fbInterItemAmountLabel->text = CountText(user->FBInterRewardAmount);
}

void UIPanelFriendList::ExitBtnClick()
{
    PlayClick();
    // The screen can't be left by this button while a gift or thanks is being sent.
    if (!IsSending())
        Leave();
}

void UIPanelFriendList::Close()
{
    StopShowingMoney();
    GuidedScreen::Close();
}

// --- The list, as the server tells it

bool UIPanelFriendList::IsOfAnotherDay() const
{
    // Counts whole days, so 23:59 and 00:01 are different days although only two minutes apart.
    const auto dayOf = [](Instant time) { return (time - Instant()).days(); };
    const Instant told = SocialManager::Instance()->RenewalFriendListServerTime;
    return told.isSet() && dayOf(told) != dayOf(GameTimeManager::Instance()->g_ServerTime);
}

Sequence UIPanelFriendList::Reload()
{
    // The flags change only after the answer. If the sequence is stopped while it waits, the next
    // opening fetches again.
    co_await DBSend_GetFriendsList();
    isFirstLoad = resetSPGift = false;
    lastOpenTime = utcNow();
    SPGiftLabelUpdate();
    HideIndicator();
    restart(Co_GiftReset, CoWaitGiftReset());
}

void UIPanelFriendList::RenewalFriendList()
{
    constexpr int isNew = 78010;
    moveMsg->Say(Text(isNew));
    // Empties the rows at once, so that nobody acts on the outdated list while the new one is
    // fetched.
    friendScroll->ShowFriends({}, seleteToggleIndex);
    ShowIndicator();
    restart(Co_SetFriendList, SelectFriend(0, true));
}

Sequence UIPanelFriendList::SelectFriend(int64_t marked, bool isOld)
{
    if (isOld)
        co_await Reload();
    // Marked after the fetch and before SelectToggle, which copies the entries out of the table; a
    // later mark wouldn't reach the rows.
    SocialManager::Instance()->SelectFriend(marked);
    SelectToggle(AllFriends);
}

Sequence UIPanelFriendList::CoWaitFollowerList(bool isFirst)
{
    co_await DBSend_FollowFriendsList();
    // The dot appears only on the first load. Later openings fetch the list but leave it hidden.
    followerAlramDot->setActive(isFirst && !PeopleOf(Followers).empty());
}

Sequence UIPanelFriendList::CoWaitHelpedList(bool isFirst)
{
    co_await DBSend_GetMyHelpList();
    helpedAlramDot->setActive(isFirst && !PeopleOf(Helpers).empty());
}

// An answer that comes at once never shows it.
void UIPanelFriendList::ShowIndicator()
{
    // Stops a delay that is still running, so an earlier one can't show the indicator after this
    // one has been ended.
    HideIndicator();
    Co_indicator = start(ShowIndicatorDelay());
}

Sequence UIPanelFriendList::ShowIndicatorDelay()
{
    co_await seconds(0.5);
    indicator->setActive(true);
}

void UIPanelFriendList::HideIndicator()
{
    Co_indicator.stop();
    indicator->setActive(false);
}

void UIPanelFriendList::AskForVisitDate(int64_t user, const Ref<Object>& asker)
{
    // Only one question runs at a time: the exchange returns the old flag, and further presses are
    // ignored until the answer clears it.
    if (!std::exchange(isCallVisitInfo, true))
        start(ShowVisitDate(user, asker));
}

Sequence UIPanelFriendList::ShowVisitDate(int64_t user, Ref<Object> asker)
{
    constexpr int lastSeen = 458;
    co_await DBSend_GetFriendInfo(user, 0, 0);
    // visitFriendData holds whoever was looked up last, so it is read right after the wait.
    const std::string line = Text(lastSeen) + " : " + DateOfVisit(SocialManager::Instance()->visitFriendData.lsatVisit);
    isCallVisitInfo = false;
    // An open popup takes the line. Otherwise it appears at the asker, if that still exists after
    // the wait.
    if (const auto popup = FindOpenScreen<UIPanelHVSpritePopupScript>())
        popup->ShowVisitDate(line);
    else if (asker)
        UiTextHudDepth(asker, line, overScreens);
}

// --- Tabs

void UIPanelFriendList::ToggleClick(int tab)
{
    // Only a toggle that is now on selects its tab; one that has gone off is passed over.
    if (toggleArry[size_t(tab)]->value())
        SelectToggle(tab);
}

void UIPanelFriendList::SelectToggle(int tab)
{
    // A toggle that is already on goes straight through to the code below. That is how
    // RemoveNomiationFollowFriendList gets the current tab shown anew.
    if (const auto& toggle = toggleArry[size_t(tab)]; !toggle->value())
        return toggle->setValue(true); // which comes back here
    const auto people = PeopleOf(tab);
    const bool isEmpty = people.empty();
    // Keeps the tab that is being left, because the helpers' dot goes out on leaving while those
    // of followers and recommended people go out on entering.
    const int former = std::exchange(seleteToggleIndex, tab);
    noFriendLabel->object().setActive(isEmpty);
    noFriendLabel->text = Text(TextOfNobody(tab));
    friendScroll->ShowFriends(people, tab);
    FriendListAlramDotCheck(false);
    if (former == Helpers)
        helpedAlramDot->setActive(false);
    if (tab == Followers && !isEmpty)
        followerAlramDot->setActive(false);
    if (tab == Recommended)
        nominationAlramDot->setActive(false);
    // An empty tab doesn't move the lesson on.
    if (!isEmpty && tab == AllFriends)
        TutorialManager::Instance()->TutorialNextStep("MyFriendTab"_lesson);
    if (!isEmpty && tab == Recommended)
        TutorialManager::Instance()->TutorialNextStep("NominationFriendTab"_lesson);
}

void UIPanelFriendList::FriendListAlramDotCheck(bool isFirst)
{
    constexpr size_t fewFriends = 6;
    const auto social = SocialManager::Instance();
    helpAlramDot->setActive(!PeopleOf(HelpCalls).empty());
    careAlramDot->setActive(!PeopleOf(InNeed).empty());
    // Decided only at opening, and only for a player with fewer than six friends. Tab changes
    // don't bring the dot back once the tab has been seen.
    if (isFirst)
        nominationAlramDot->setActive(social->myFriendsTable.size() < fewFriends &&
                                      !social->nominationFriendsList.empty());
}

void UIPanelFriendList::TabBoxActiveSet(bool on)
{
    for (const auto& toggle : toggleArry)
        toggle->object().get<TouchArea>()->setEnabled(on && !IsLed());
}

void UIPanelFriendList::TabBoxActive(const std::string& tabName)
{
    const int tab = tabName == "MyFriendTab" ? AllFriends : tabName == "NominationFriendTab" ? Recommended : -1;
    // While IsLed holds, this switches all tabs off despite the true, and then only the named one
    // is switched on. An unknown name gives -1 and adds none.
    TabBoxActiveSet(true);
    if (tab >= 0)
        toggleArry[size_t(tab)]->object().get<TouchArea>()->setEnabled(true);
}

// --- Gifts

void UIPanelFriendList::SPGiftLabelUpdate()
{
    const auto gifts = SocialGiftManager::Instance();
    spGiftLabel->text = "X" + toText(gifts->CurGiftCount);
    spTooltipTimeLabel->CountTo(gifts->ResetGiftTime, IntSecondToTimeStringForLab);
}

void UIPanelFriendList::OnPressSPTooltip(bool held)
{
    spTootipObj->setActive(held);
}

// The next day brings new gifts, and another list.
Sequence UIPanelFriendList::CoWaitGiftReset()
{
    // With the reset already noted, HasNewGifts could hold at once and close the screen while the
    // fetch is under way.
    if (resetSPGift)
        co_return;
    co_await until(HasNewGifts);
    // Set before closing, so that the next opening fetches. While IsLed holds the screen stays
    // open and only the flag remains.
    resetSPGift = true;
    if (!IsLed())
        Close();
}

void UIPanelFriendList::PopupMsgDoNotSendSPGift(const std::string& message)
{
    constexpr double stays = 2;
    spMsgLabel->text = message;
    spMsgObj->setActive(true);
    spMsgObj->get<AlphaTween>()->replay();
    spMsgObj->get<ScaleTween>()->replay();
    // Without this the timer of an earlier message would hide the new one: a message shown 1.5
    // seconds after another would vanish after half a second.
    Co_GiftMessage.stop();
    Co_GiftMessage = later(stays, [this] { spMsgObj->setActive(false); });
}

bool UIPanelFriendList::SendGift(const s_FriendData& one)
{
    constexpr int isTooNew = 1444, noneLeft = 1365;
    const auto gifts = SocialGiftManager::Instance();
    // Each refusal shows its message and returns false through the comma. True means only that
    // sending has begun, not that the server has agreed.
    if (one.friendLevel < GameDataManager::friendBtnLevel)
        return PopupMsgDoNotSendSPGift(Text(isTooNew)), false;
    if (gifts->CurGiftCount < 1)
        return PopupMsgDoNotSendSPGift(Text(noneLeft)), false;
    StartSending(CoGiftRewardAni(one.friendUserId));
    return true;
}

Sequence UIPanelFriendList::CoGiftRewardAni(int64_t user)
{
    constexpr int someLeft = 1364, noneLeft = 1365;
    const s_RewardItemData points = co_await DBSend_SendSocialGift(user);
    friendScroll->ShowAsGifted(user);
    // DBSend_SendSocialGift lowered the count when it sent, so this is what remains after this
    // gift: 2 if there were 3.
    const int left = SocialGiftManager::Instance()->CurGiftCount;
    PopupMsgDoNotSendSPGift(left > 0 ? Text(someLeft, left) : Text(noneLeft));
    SPGiftLabelUpdate();
    FlyPoints(user, points);
    // Keeps sending alive while the points fly, so the tabs stay off that much longer.
    co_await seconds(0.7);
}

// --- Thanks

void UIPanelFriendList::SendThanks(const s_FriendData& helper, const Ref<Object>& button)
{
    constexpr int thanks = 1570;
    // Said at once, without waiting for the answer.
    UiTextHudDepth(button, Text(thanks, helper.friendNickName), overScreens);
    StartSending(ThanksPostRewardAni(helper.friendUserId));
}

Sequence UIPanelFriendList::ThanksPostRewardAni(int64_t user)
{
    const s_RewardItemData points = co_await DBSend_HelpReturnPost(user);
    co_await seconds(0.2);
    // Has to come before ShowAgain. The answer has taken the helper out of myHelpFriendsList, but
    // the rows still show the old copy, and the points start from there.
    FlyPoints(user, points);
    co_await seconds(0.5);
    ClearTexHudObject();
    ShowAgain();
}

void UIPanelFriendList::FlyPoints(int64_t from, const s_RewardItemData& points)
{
    const auto row = friendScroll->RowOf(from);
    // If the person's row isn't among the row objects, the points start from the gift button.
    FlyReward(row ? row : spGift, points, true, spTransform->worldPosition());
}

void UIPanelFriendList::StartSending(Sequence what)
{
    // Started before RestTabs, which takes a sequence that doesn't last as finished and would
    // switch the tabs on again at once.
    sending = start(std::move(what));
    restart(Co_tabs, RestTabs());
}

Sequence UIPanelFriendList::RestTabs()
{
    TabBoxActiveSet(false);
    const auto hasCome = [this] { return !sending.lasts(); };
    co_await until(hasCome);
    TabBoxActiveSet(true);
}

// --- Buttons

void UIPanelFriendList::JoinBtnClick()
{
    PlayClick();
    AuthManager::Instance()->SignIn(e_SocialPlatformType::Facebook);
    // The sign-in isn't finished when SignIn returns, so a sequence waits for it and then shows
    // the buttons and the list anew.
    start(CoResetFriendList());
}

Sequence UIPanelFriendList::CoResetFriendList()
{
    const auto joined = [] { return AuthManager::Instance()->IsFacebookLogined(); };
    co_await until(joined);
    ShowPlatform();
    ShowAgain();
}

void UIPanelFriendList::FBInviteBtnClick()
{
    PlayClick();
    AuthManager::Instance()->FacebookInvite();
}

void UIPanelFriendList::SearchBtnClick()
{
    PlayClick();
    OpenScreen<UIPanelFriendSearch>()->StartUIPanelFriendSearch(seleteToggleIndex);
}

void UIPanelFriendList::GuideBtnClick()
{
    constexpr int aboutFriends = 58;
    PlayClick();
    OpenGuide(aboutFriends);
}

void UIPanelFriendList::InviteBtnClick()
{
    PlayClick();
    OpenScreen<UIPanelPopupInvite>()->StartPopupInvite();
}

} // namespace quillhaven
