/*
 * Fills the mailbox and keeps its four tabs in step with the lists in MailLists. StartUIPost
 * starts LoadLists, which waits for three answers, and areListsThere holds Refresh back until they
 * have come. Refresh then finds the tab that is on, puts its list in order in place and has
 * PostScroll show it, whose rows are filled by their place in that same list. A row keeps a copy
 * of its entry for opening it, and a countdown that runs out leads to a Refresh or a new request.
 */
#include "social/mail/ui_post.h"

#include <algorithm>
#include <tuple>

#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "social/guest_book/time_ago.h"
#include "social/mail/mail_records.h"
#include "social/mail/mail_requests.h"
#include "social/mail/ui_panel_post_notice.h"
#include "social/mail/ui_popup_post_reward.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Gives the largest unit that is at least 1 together with the next smaller one. Below a minute
// only seconds are left, so 45 gives one number, and 0 or less gives an empty text.
std::string InUnits(int seconds, int hoursText, int minutesText)
{
    constexpr int days = 275, hours = 276, minutes = 26, second = 58;
    const Duration left = std::chrono::seconds(seconds);
    if (left.days() >= 1)
        return toText(left.days()) + Text(days) + toText(left.hours()) + Text(hours);
    if (left.hours() >= 1)
        return toText(left.hours()) + Text(hoursText) + toText(left.minutes()) + Text(minutesText);
    if (left.minutes() >= 1)
        return toText(left.minutes()) + Text(minutes) + toText(left.seconds()) + Text(second);
    return left.seconds() >= 1 ? toText(left.seconds()) + Text(second) : "";
}

std::string LettersTime(int seconds)
{
    // Letters and notices differ only in the words used from one hour up to a day; the other
    // ranges read alike.
    return InUnits(seconds, 25, 277);
}

std::string NoticesTime(int seconds)
{
    return InUnits(seconds, 276, 26);
}

// Rows show entries whose time runs, and others.
void CountDown(Countdown& label, Instant end, Countdown::Form form)
{
    // Switched on again because the row may last have shown an entry for which Say switched it
    // off.
    label.setEnabled(true);
    label.CountTo(end, form);
}

void Say(Countdown& label, const std::string& text)
{
    // Switched off so that a count left from the row's previous entry does not write over this
    // text.
    label.setEnabled(false);
    label.object().get<Label>()->text = text;
}

// --- What a tab lists

std::vector<sPostNoticeData>& NoticesOf(PostScroll::eCurrentTabType tab)
{
    // NOTICE stands for the answers and COMMUNITY for the notices. EVENT would get the notices
    // too, so callers deal with letters before they come here.
    if (tab == PostScroll::NOTICE)
        return My<MailLists>().gPostNoticeReplyDataList;
    return tab == PostScroll::NEWS ? My<MailLists>().gPostNewsDataList : My<MailLists>().gPostNoticeDataList;
}

int CountIn(PostScroll::eCurrentTabType tab)
{
    return int(tab == PostScroll::EVENT ? My<MailLists>().postDataInfoList.size() : NoticesOf(tab).size());
}

bool HasNews(PostScroll::eCurrentTabType tab)
{
    // Letters are asked through IsNew, the other entries through their own flag. One hit is
    // enough, and an empty list has no news.
    if (tab == PostScroll::EVENT)
        return std::ranges::any_of(My<MailLists>().postDataInfoList, &s_PostDataInfo::IsNew);
    return std::ranges::any_of(NoticesOf(tab), &sPostNoticeData::postNewState);
}

// What is unread comes first, then what waits longest.
bool ComesFirst(const s_PostDataInfo& x, const s_PostDataInfo& y)
{
    // False sorts before true, which puts unread letters first. The end times are swapped between
    // the sides, so the later end wins: of two unread letters ending on day 3 and day 5, the
    // second leads. The number settles ties.
    return std::tie(x.postReadState, y.postEndTimeData, x.postNum) <
           std::tie(y.postReadState, x.postEndTimeData, y.postNum);
}

void PutInOrder(PostScroll::eCurrentTabType tab)
{
    if (tab == PostScroll::EVENT)
    {
        // Works on the shared list itself, so that a row's place is also the index of its letter.
        std::erase_if(My<MailLists>().postDataInfoList, &s_PostDataInfo::HasEnded);
        std::ranges::sort(My<MailLists>().postDataInfoList, ComesFirst);
        return;
    }
    auto& notices = NoticesOf(tab);
    // Answers are spared because their postEndDateTime is shown as a time gone by; tested like the
    // rest, they would be dropped for being past.
    std::erase_if(notices,
                  [](const sPostNoticeData& notice) { return !notice.IsAnswer() && HasCome(notice.postEndDateTime); });
    // Sorted downwards by confirmNotice, then by number: a pair of 1 and 4 stands before 0 and 9.
    std::ranges::sort(notices, std::greater(),
                      [](const sPostNoticeData& notice) { return std::pair(notice.confirmNotice, notice.postNum); });
}

} // namespace

const LayoutClasses postClasses{classOf<PostItem>, classOf<PostNoticeItem>, classOf<PostScroll>};

// --- A letter

void PostItem::describe(Class<PostItem> c)
{
    using T = PostItem;
    c.fields<&T::heroSprite, &T::postTitle, &T::postSubTitle, &T::postTimeLabel, &T::newTag>();
    c.field<&T::rewardItems>("rewardItems", 3).click("rewardButton", &T::GetPostRewardItem);
}

void PostItem::itemSet(const s_PostDataInfo& letter, int place)
{
    constexpr int waits = 1635;
    postData = letter;
    listIndex = place;
    if (letter.postKind == ePostKind::AD)
        heroSprite->ShowFilm();
    else
        heroSprite->ShowSender(letter);
    postTitle->text = letter.Title();
    postSubTitle->text = letter.postSubTitle;
    newTag->setActive(!letter.postReadState);
    ShowGoods(rewardItems, letter.postRewardList);
    // Assigned rather than added, since a row is filled many times and would otherwise gather
    // callbacks. Refresh then drops the ended letter.
    postTimeLabel->onEnd = {callOf(object().getAbove<UIPost>().get(), &UIPost::Refresh)};
    if (IsPermanent(letter.postKind))
        Say(*postTimeLabel, Text(waits));
    else
        CountDown(*postTimeLabel, letter.postEndTimeData, LettersTime);
}

void PostItem::GetPostRewardItem()
{
    // Lessons count rows from 1, so the row at place 0 goes by PostItemClick1.
    doGuided("PostItemClick"_lesson + std::to_string(listIndex + 1),
             [this] { OpenScreen<UIPopupPostReward>()->StartUIPopupPostReward(postData); });
}

// --- A notice, a piece of news or an answer

void PostNoticeItem::describe(Class<PostNoticeItem> c)
{
    using T = PostNoticeItem;
    c.fields<&T::gHeroTex, &T::gPostTitleLabel, &T::gPostMessageLabel, &T::gPostTimeLabel, &T::newTag>();
    c.click("gReceieveBtn", &T::ReceieveBtnClick);
}

void PostNoticeItem::SetItem(const sPostNoticeData& notice)
{
    gPostNoticeData = notice;
    gPostTitleLabel->text = notice.postTitle;
    gPostMessageLabel->text = notice.postMessage;
    newTag->setActive(notice.postNewState);
    if (notice.IsAnswer())
    {
        gHeroTex->ShowPlayer(notice.replyGuid, notice.texLink);
        // For an answer this time tells how long ago it was, so nothing counts down.
        Say(*gPostTimeLabel, TimeAgo(notice.postEndDateTime));
    }
    else
    {
        gHeroTex->ShowHero(notice.gHeroNum);
        gPostTimeLabel->onEnd = {DBSend_PostCommuntyList}; // others may hang there
        CountDown(*gPostTimeLabel, notice.postEndDateTime, NoticesTime);
    }
}

void PostNoticeItem::ReceieveBtnClick()
{
    OpenScreen<UIPanelPostNotice>()->StartUI(gPostNoticeData);
}

// --- A tab

void PostScroll::describe(Class<PostScroll> c)
{
    c.base<VKScroll>();
}

void PostScroll::ShowTab(eCurrentTabType tab)
{
    constexpr int inWindow = 4;
    // Set before the rows are made and shown, because itemCustom reads it to choose the list and
    // the kind of row.
    gCurrentTabType = tab;
    MakeRows(tab == EVENT ? "PostScrollItem" : "PostNoticeItem");
    ShowRows(CountIn(tab));
    mScroll->setEnabled(CountIn(tab) > inWindow);
}

void PostScroll::MakeRows(const std::string& layout)
{
    constexpr int count = 6;
    // Rows are rebuilt only when the layout changes: going from letters to notices does so, from
    // notices to news does not.
    if (std::exchange(rowLayout, layout) == layout)
        return;
    object().destroyChildren();
    for (int i = 0; i < count; ++i)
        instantiate("Prefabs/Q_UI_Prefabs/" + layout, object());
}

void PostScroll::itemCustom(Object& row, int realIndex)
{
    // The index may be negative, so -2 means place 2. There can be more rows than entries, and a
    // place past the end is left alone.
    const int place = std::abs(realIndex);
    if (place >= CountIn(gCurrentTabType))
        return;
    if (gCurrentTabType == EVENT)
        row.get<PostItem>()->itemSet(My<MailLists>().postDataInfoList[size_t(place)], place);
    else
        row.get<PostNoticeItem>()->SetItem(NoticesOf(gCurrentTabType)[size_t(place)]);
}

// --- The mailbox

const GameScreen<UIPost> postScreen{e_UiPanel_Post, "UIPanelPost"};

void UIPost::describe(Class<UIPost> c)
{
    using T = UIPost;
    // Toggles and tags stand in the order of eCurrentTabType, as their index is cast to it.
    c.field<&T::gToggleList>(4)
        .field<&T::newTags>(4)
        .fields<&T::gPostScroll, &T::emptyMent, &T::goldLabel, &T::cashLabel>();
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPost::on_create()
{
    for (int tab = 0; tab < int(gToggleList.size()); ++tab)
        gToggleList[size_t(tab)]->onChange = {callOf(this, &UIPost::ClickItem, tab)};
}

// Nothing shows before all of it has come: then the letters do.
void UIPost::StartUIPost()
{
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->UiPanelAlpha(0, false);
    ShowMoneyOn(goldLabel, cashLabel);
    // Cleared before the toggle is set, so that a ClickItem set off by it returns without showing
    // old lists.
    areListsThere = false;
    gToggleList.front()->setValue(true);
    for (const auto& widget : {Ref<Object>(gPostScroll->object()), emptyMent})
        widget->setActive(false);
    start(LoadLists());
}

Sequence UIPost::LoadLists()
{
    // All three requests are made before the first wait, so their waiting times overlap and the
    // order of the waits does not matter.
    const PendingAnswer letters = DBSend_GetPostBoxList(), notices = DBSend_PostCommuntyList(),
                        answers = DBSend_PostNoticeList();
    co_await letters;
    co_await notices;
    co_await answers;
    // Has to come before Refresh, which does nothing while this is false.
    areListsThere = true;
    Refresh();
}

void UIPost::Close()
{
    StopShowingMoney();
    GuidedScreen::Close();
}

void UIPost::ClickItem(int tab)
{
    // The toggle being switched off reports a change too; only the one now on may refresh.
    if (!gToggleList[size_t(tab)]->value() || !areListsThere)
        return;
    PlayClick();
    Refresh();
}

void UIPost::Refresh()
{
    if (!areListsThere)
        return;
    // One toggle has to be on, as its position in the list becomes the tab.
    const auto on = std::ranges::find_if(gToggleList, [](const Ref<Toggle>& tab) { return tab->value(); });
    const auto tab = PostScroll::eCurrentTabType(on - gToggleList.begin());
    // Ordering comes first because it may drop entries, and both the rows and the empty message go
    // by what is left.
    PutInOrder(tab);
    gPostScroll->object().setActive(true);
    gPostScroll->ShowTab(tab);
    emptyMent->setActive(CountIn(tab) == 0);
    SetNewTag();
}

void UIPost::SetNewTag()
{
    gPostScroll->ResetChildItems();
    // Worked out anew from the lists for every tab, so whoever marks an entry as read must do so
    // in the list before calling this.
    for (int tab = 0; tab < int(newTags.size()); ++tab)
        newTags[size_t(tab)]->setActive(HasNews(PostScroll::eCurrentTabType(tab)));
}

} // namespace quillhaven
