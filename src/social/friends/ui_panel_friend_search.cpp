#include "social/friends/ui_panel_friend_search.h"

#include <algorithm>

#include "account/auth_manager.h"
#include "engine/services.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "rewards/text_hud.h"
#include "social/friends/friend_requests.h"
#include "social/friends/profile_pictures.h"
#include "social/friends/ui_panel_friend_list.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/typed_text.h"

namespace quillhaven
{

namespace
{

constexpr int shadowWidth = 64; // of both sides

} // namespace

const GameScreen<UIPanelFriendSearch> friendSearchScreen{e_UiPanel_FriendSearch, "UIPanelFriendSearch"};
const LayoutClasses friendSearchClasses{classOf<FriendSearchItemPrefab>, classOf<FriendSearchScroll>};

// --- Somebody who was found

void FriendSearchItemPrefab::describe(Class<FriendSearchItemPrefab> c)
{
    using T = FriendSearchItemPrefab;
    c.fields<&T::photoTexture, &T::nameLabel, &T::levelLabel, &T::btnLabel, &T::addFriendBtn>();
    c.click("addFriendBtn", &T::AddFriendBtnClick);
}

void FriendSearchItemPrefab::StartFriendSearchItemPrefab(const s_FriendData& data)
{
    constexpr int isFriend = 905, add = 906;
    friendData = data;
    nameLabel->text = NameOfPerson(data);
    levelLabel->text = "LV." + toText(data.friendLevel);
    btnLabel->text = Text(data.selectFriend == 1 ? isFriend : add);
    addFriendBtn->setEnabled(data.selectFriend == 0);
    photoTexture->texture = GetProfileTexture(data.profileIndex, data.friendUserId);
}

void FriendSearchItemPrefab::AddFriendBtnClick()
{
    PlayClick();
    if (Befriend(friendData, 0))
        object().getAbove<UIPanelFriendSearch>()->AddFriendOkCallback(friendData);
}

// --- All of them

void FriendSearchScroll::ShowFound(const std::vector<s_FriendData>& found)
{
    nowSearchFriendList = found;
    isLastShown = false;
    ShowRows(int(found.size()));
    mScroll->setEnabled(float(found.size()) * float(itemSize) > mPanel->clipSize.y);
}

// The rows that are there show them as the player scrolls on.
void FriendSearchScroll::Append(const std::vector<s_FriendData>& found)
{
    nowSearchFriendList.insert(nowSearchFriendList.end(), found.begin(), found.end());
    isLastShown = false;
    minIndex = 1 - int(nowSearchFriendList.size());
}

void FriendSearchScroll::MarkAsFriend(int64_t user)
{
    const auto one = std::ranges::find(nowSearchFriendList, user, &s_FriendData::friendUserId);
    if (one != nowSearchFriendList.end())
        one->selectFriend = 1;
    ResetChildItems();
}

void FriendSearchScroll::itemCustom(Object& row, int realIndex)
{
    const auto place = size_t(-realIndex);
    isLastShown |= place + 1 == nowSearchFriendList.size();
    row.get<FriendSearchItemPrefab>()->StartFriendSearchItemPrefab(nowSearchFriendList[place]);
}

// --- The popup

void UIPanelFriendSearch::describe(Class<UIPanelFriendSearch> c)
{
    using T = UIPanelFriendSearch;
    c.fields<&T::input, &T::itemUiWrapContent, &T::body, &T::below, &T::scrollViewGroup, &T::hint, &T::faceBookBtn>();
    c.field<&T::noticePlace>().field<&T::window>("Window").field<&T::shadow>("Shadow");
    c.click("exitBtn", &T::ExitBtnClick).click("searchBtn", &T::SearchBtnClick);
    c.click("faceBookBtn", &T::FaceBookBtnClick);
}

void UIPanelFriendSearch::on_create()
{
    input->onChange = {callOf(this, &UIPanelFriendSearch::InputText)};
    input->onSubmit = {callOf(this, &UIPanelFriendSearch::SearchBtnClick)};
}

void UIPanelFriendSearch::StartUIPanelFriendSearch(int tab)
{
    constexpr int typeHere = 1153;
    nowToggle = tab;
    input->hint = Text(typeHere);
    input->setValue("");
    searchText.clear();
    scarchStartItemIndex = 0;
    serverReturn = true;
    scrollViewGroup->setActive(false);
    hint->setActive(true);
    body->setPosition({0, 470, 0});
    window->height = 600;
    shadow->height = window->height + shadowWidth;
    const bool hasNetwork = AuthManager::Instance()->IsFacebookLogined() || services().signIn->offers("Facebook");
    faceBookBtn->setActive(hasNetwork);
    below->setPosition({0, hasNetwork ? -84 : 0, 0});
}

// All hangs on the upper edge.
void UIPanelFriendSearch::Grow()
{
    constexpr double way = 0.2;
    constexpr int high = 1020;
    PositionTween::begin(*body, way, {0, 510, 0});
    HeightTween::begin(window->object(), way, high);
    HeightTween::begin(shadow->object(), way, high + shadowWidth);
}

void UIPanelFriendSearch::InputText()
{
    input->setValue(CheckInputTextWithSpace(input->value()));
}

void UIPanelFriendSearch::Say(int text)
{
    constexpr int aboveEdge = 20;
    noticePlace->setPosition({0, aboveEdge - window->height, 0});
    UiTextHudDepthWaitTime(noticePlace, Text(text), 0);
}

void UIPanelFriendSearch::SearchBtnClick()
{
    constexpr size_t shortest = 2;
    constexpr int isTooShort = 889;
    PlayClick();
    if (!serverReturn)
        return;
    if (textLength(input->value()) < shortest)
        return Say(isTooShort);
    if (input->value() == searchText)
        return;
    searchText = input->value();
    scarchStartItemIndex = 0;
    start(Search());
}

Sequence UIPanelFriendSearch::Search()
{
    serverReturn = false;
    const Answer answer = co_await DBSend_GetFindFriend(searchText, scarchStartItemIndex);
    serverReturn = true;
    SearchServerCallback(FoundPeopleIn(answer["data"][1]), Number(answer["data"][0]));
}

void UIPanelFriendSearch::SearchServerCallback(const std::vector<s_FriendData>& found, int nextItemIndex)
{
    constexpr int nobody = 882;
    const bool isFurtherPage = scarchStartItemIndex > 0;
    scarchStartItemIndex = nextItemIndex;
    if (isFurtherPage)
        return itemUiWrapContent->Append(found);
    if (found.empty())
        Say(nobody);
    if (!scrollViewGroup->activeSelf())
    {
        hint->setActive(false);
        scrollViewGroup->setActive(true);
        scrollViewGroup->get<AlphaTween>()->replay();
        Grow();
    }
    itemUiWrapContent->ShowFound(found);
    itemUiWrapContent->mScroll->onDragEnd = callOf(this, &UIPanelFriendSearch::ScrolOnMomentumMove);
}

void UIPanelFriendSearch::ScrolOnMomentumMove()
{
    if (serverReturn && scarchStartItemIndex != 0 && itemUiWrapContent->WasLastShown())
        start(Search());
}

void UIPanelFriendSearch::AddFriendOkCallback(const s_FriendData& added)
{
    constexpr int isFriendNow = 885;
    Say(isFriendNow);
    itemUiWrapContent->MarkAsFriend(added.friendUserId);
}

void UIPanelFriendSearch::FaceBookBtnClick()
{
    PlayClick();
    const auto account = AuthManager::Instance();
    if (account->IsFacebookLogined())
        account->FacebookInvite();
    else
        account->SignIn(e_SocialPlatformType::Facebook);
}

void UIPanelFriendSearch::ExitBtnClick()
{
    PlayClick();
    if (!serverReturn)
        return;
    Close();
    if (const auto list = FindOpenScreen<UIPanelFriendList>(); list && nowToggle == UIPanelFriendList::AllFriends)
        list->ShowAgain();
}

} // namespace quillhaven
