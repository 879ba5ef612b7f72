#include "social/guest_book/guest_book_scroll.h"

#include "core/state_manager.h"
#include "shops/ui_popup.h"
#include "social/friends/visit.h"
#include "social/guest_book/guest_book_requests.h"
#include "social/guest_book/open_guest_book.h"
#include "social/guest_book/time_ago.h"
#include "social/guest_book/ui_panel_guest_book.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_sprite_popup.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

bool IsPlayer(int64_t user)
{
    return user == UserDataManager::Instance()->UserGuid();
}

} // namespace

const LayoutClasses guestBookClasses{classOf<GuestBookItem>, classOf<GuestBookScroll>};

// --- A note

void GuestBookItem::describe(Class<GuestBookItem> c)
{
    using T = GuestBookItem;
    c.fields<&T::photoGroup, &T::cardGroup, &T::headGroup, &T::toolTip, &T::replyGroup, &T::photo, &T::levelLabel,
             &T::nicknameLabel, &T::commentLabel, &T::timeLabel, &T::replyCountLabel, &T::background, &T::deleteBtn,
             &T::moreBtn>();
    c.click("deleteBtn", &T::DeletetBtnClick).click("moreBtn", &T::MoreBtnClick).click("replyBtn", &T::ReplyBtnClick);
    c.click("tearBtn", &T::DeletetBtnClick).click("blockBtn", &T::ToolTipBlockBtnClick);
    c.click("photo", &T::VisitGuestBookHome);
    c.method<&T::DeleteComment>();
}

int GuestBookItem::GetHeight()
{
    constexpr int gap = 20;
    return background->height + gap;
}

void GuestBookItem::SetComments(const GuestBookNote& note, Role as)
{
    constexpr int low = 182, high = 244, most = 99;
    guestBookMessage = note;
    role = as;
    photo->ShowPlayer(note->guestUserId, note->thumbnail);
    levelLabel->text = LevelText(note->level);
    nicknameLabel->text = note->nickname;
    commentLabel->text = note->comments;
    timeLabel->text = TimeAgo(note->commentsTime);
    replyCountLabel->text = note->replyNumber > most ? "99+" : std::to_string(note->replyNumber);
    background->height = commentLabel->printedSize().y > 2.5f * float(commentLabel->fontSize) ? high : low;
    object().get<TouchArea>()->size.y = float(background->height);
    headGroup->setPosition({0, float(background->height) / 2, 0});
    TakeSide();
    ShowButtons();
}

// As people do who talk to one another.
void GuestBookItem::TakeSide()
{
    constexpr float photoAt = 456, cardAt = 62;
    const float side = role == Answer ? 1 : -1;
    photoGroup->setPosition({side * photoAt, 0, 0});
    cardGroup->setPosition({-side * cardAt, 0, 0});
}

void GuestBookItem::ShowButtons()
{
    const bool isPlayers = IsPlayer(guestBookMessage->guestUserId),
               isInPlayersBook = IsPlayer(ShownGuestBook().userGuid);
    HideToolTip();
    replyGroup->setActive(role == Note);
    deleteBtn->object().setActive(role != Answered && isPlayers);
    moreBtn->object().setActive(role != Answered && !isPlayers && isInPlayersBook);
}

void GuestBookItem::MoreBtnClick()
{
    const bool opens = !toolTip->activeSelf();
    PlayClick();
    object().getAbove<GuestBookScroll>()->HideToolTips();
    toolTip->setActive(opens);
}

void GuestBookItem::DeletetBtnClick()
{
    constexpr int sure = 1775;
    PlayClick();
    const auto popup = OpenScreen<UIPopup>();
    popup->contentsObject = &object();
    popup->CommentDelete(Text(sure));
}

void GuestBookItem::DeleteComment()
{
    const bool isAnswer = role != Note;
    object().getAbove<UIPanelGuestBook>()->ReadAnewAfter(
        DBSend_Delete_GuestBook(guestBookMessage->guestBookId, isAnswer), isAnswer);
}

void GuestBookItem::ToolTipBlockBtnClick()
{
    constexpr int sure = 1772, whatFollows = 1773;
    PlayClick();
    const auto popup = OpenScreen<UIPanelHVSpritePopupScript>();
    popup->StartHVSpritePopupByTextureBlock(Text(sure), guestBookMessage->nickname, Text(whatFollows),
                                            photo->object().get<TextureView>()->texture, false);
    popup->OkBtnResponse = [book = object().getAbove<UIPanelGuestBook>(), writer = guestBookMessage->guestUserId,
                            ofAnswer = role != Note](const std::string&) {
        book->ReadAnewAfter(DBSend_Block_GuestBook(writer, ofAnswer), false);
    };
}

void GuestBookItem::ReplyBtnClick()
{
    PlayClick();
    object().getAbove<UIPanelGuestBook>()->ShowReplyScroll(guestBookMessage);
}

void GuestBookItem::VisitGuestBookHome()
{
    const int64_t writer = guestBookMessage->guestUserId;
    if (IsPlayer(writer) || writer == StateManager::Instance()->visitfriendData.friendUserId)
        return; // here they are
    const s_FriendData host{
        .friendUserId = writer, .friendLevel = guestBookMessage->level, .friendNickName = guestBookMessage->nickname};
    PlayClick();
    UiManager::Instance()->CloseUIExceptMain();
    VisitTown(host);
}

// --- All of them

void GuestBookScroll::describe(Class<GuestBookScroll> c)
{
    c.base<UIVariableWrapContent>();
    c.field<&GuestBookScroll::reply_Mode>();
}

void GuestBookScroll::on_create()
{
    onInitializeItem = [this](Object& row, int, int index) { Fill(row, size_t(std::abs(index))); };
}

void GuestBookScroll::StartItemList(const c_GuestBookMessage::List& notes)
{
    itemList.assign(notes.begin(), notes.end());
    SortBasedOnScrollMovement();
    mScroll->resetPosition();
    WrapContent();
}

void GuestBookScroll::AddItems(const c_GuestBookMessage::List& notes)
{
    itemList.assign(notes.begin(), notes.end());
    SetIndexInfo();
    WrapContent();
}

void GuestBookScroll::Refill()
{
    for (size_t i = 0; i < mChildren.size(); ++i)
        UpdateItem(*mChildren[i], int(i));
}

void GuestBookScroll::HideToolTips()
{
    for (const auto& row : mChildren)
        row->get<GuestBookItem>()->HideToolTip();
}

void GuestBookScroll::Fill(Object& row, size_t place)
{
    if (place >= itemList.size())
        return;
    const auto noteAt = [this](size_t at) { return std::static_pointer_cast<c_GuestBookMessage>(itemList[at]); };
    const GuestBookNote note = noteAt(place);
    const auto answerOf = [&] {
        return note->guestUserId == noteAt(0)->guestUserId ? GuestBookItem::WritersAnswer : GuestBookItem::Answer;
    };
    if (reply_Mode)
        row.get<GuestBookItem>()->SetComments(note, place == 0 ? GuestBookItem::Answered : answerOf());
    else
        row.get<GuestBookItem>()->SetComments(note, GuestBookItem::Note);
    if (!reply_Mode && place + 1 == itemList.size())
        AskForMore();
}

void GuestBookScroll::AskForMore()
{
    constexpr int inPage = 10;
    const int read = int(itemList.size());
    if (!ShownGuestBook().update && ShownGuestBook().comment_totalCount > read)
        object().getAbove<UIPanelGuestBook>()->LoadPage(read / inPage + 1);
}

} // namespace quillhaven
