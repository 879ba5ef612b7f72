#include "social/guest_book/ui_panel_guest_book.h"

#include "custom/hv_char_customize_manager.h"
#include "engine/text.h"
#include "net/db_send_manager.h"
#include "rewards/text_hud.h"
#include "social/friends/friend_requests.h"
#include "social/guest_book/guest_book_requests.h"
#include "social/guest_book/open_guest_book.h"
#include "social/guest_book/ui_panel_popup_block.h"
#include "town/scenes/field_ani_manager.h"
#include "town/scenes/input_tables.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/typed_text.h"
#include "ui/ui_main.h"
#include "ui/widgets/hv_model_render_queue.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int longestIntro = 50, longestNote = 100;

void CountLetters(Label& label, const std::string& text, int most)
{
    label.text = std::to_string(textLength(text)) + "/" + std::to_string(most);
}

void CheckTyped(InputField& input, Label& count, int most)
{
    input.setValue(CheckInputTextWithSpace(input.value()));
    CountLetters(count, input.value(), most);
}

} // namespace

const GameScreen<UIPanelGuestBook> guestBookScreen{e_UiPanel_GuestBook, "UIPanelGuestbook", {.z = -1000}};

void UIPanelGuestBook::describe(Class<UIPanelGuestBook> c)
{
    using T = UIPanelGuestBook;
    c.fields<&T::levelLabel, &T::nicknameLabel, &T::introLabel, &T::helpLabel, &T::emptyLabel, &T::introCount,
             &T::commentCount>();
    c.fields<&T::avatarParent, &T::introInput, &T::commentInput, &T::commentsScroll, &T::replyScroll, &T::commentsView,
             &T::replyGroupObj, &T::writeGroup, &T::blockBtn, &T::introBtn>();
    c.field<&T::noticePlace>();
    c.click("exitBtn", &T::ExitBtnClick).click("backBtn", &T::CloseReplyBtnClick);
    c.click("blockBtn", &T::blockFreeBtnClick).click("introBtn", &T::InputMyOkClick);
    c.click("writeBtn", &T::InputGuestBookOkClick);
}

void UIPanelGuestBook::on_create()
{
    introInput->onChange = {callOf(this, &UIPanelGuestBook::InputMyText)};
    introInput->onSubmit = {callOf(this, &UIPanelGuestBook::InputMyOkClick)};
    commentInput->onChange = {callOf(this, &UIPanelGuestBook::InputGuestBookText)};
    commentInput->onSubmit = {callOf(this, &UIPanelGuestBook::InputGuestBookOkClick)};
}

void UIPanelGuestBook::StartGeustBook()
{
    constexpr int opening = 80;
    const s_GuestBookInfo& book = ShownGuestBook();
    isOwn = book.userGuid == UserDataManager::Instance()->UserGuid();
    HVSoundManager::Instance()->StartSound(opening);
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->UiPanelAlpha(0, false);
    levelLabel->text = Text(1771, book.userLevel);
    nicknameLabel->text = book.nickName;
    for (const Component* own :
         std::initializer_list<Component*>{blockBtn.get(), introBtn.get(), introInput.get(), introCount.get()})
        own->object().setActive(isOwn);
    introInput->setValue("");
    commentInput->setValue("");
    commentsScroll->StartItemList({});
    emptyLabel->object().setActive(false);
    helpLabel->text = "";
    MakeAvatar();
    CharFieldAni(Hello);
    UpdateGuestBook();
}

void UIPanelGuestBook::on_hidden()
{
    if (avatar)
        avatar->destroy();
}

// --- Its owner

void UIPanelGuestBook::MakeAvatar()
{
    if (avatar)
        avatar->destroy();
    avatar = HVCharCustomizeManager::Instance()->GetCopyCustomCharSetParent(avatarParent, isOwn ? PlayerCharacter
                                                                                                : OtherPlayerCharacter);
}

void UIPanelGuestBook::CharFieldAni(Greeting greeting)
{
    if (avatar)
        FieldAniManager::Instance()->FieldAni_CharAni(avatar,
                                                      {.characterIndex = isOwn ? PlayerCharacter : OtherPlayerCharacter,
                                                       .actionIndex = s_FieldAniData::once,
                                                       .actionValue1 = greeting == Hello ? "None_Hello" : "None_thanks",
                                                       .leftPrefab = "0",
                                                       .rightPrefab = "0",
                                                       .centerPrefab = "0"});
}

void UIPanelGuestBook::Say(int text)
{
    UiTextHudMulti(noticePlace, Text(text), {.depth = overScreens});
}

void UIPanelGuestBook::InputMyText()
{
    CheckTyped(*introInput, *introCount, longestIntro);
}

void UIPanelGuestBook::InputMyOkClick()
{
    constexpr int emptyIntro = 1905, saved = 77012;
    PlayClick();
    if (introInput->value().empty())
        return Say(emptyIntro);
    introInput->setValue(WordFilteringChat(introInput->value()));
    introInput->select(false);
    DBSend_Intro_GuestBook(introInput->value());
    Say(saved);
}

// --- What is written

void UIPanelGuestBook::UpdateGuestBook()
{
    sel_GuestBookMessage = nullptr;
    ShowWriteGroup();
    LoadPage(1);
}

Sequence UIPanelGuestBook::ReadPage(int page)
{
    constexpr int noIntro = 1766, daysKept = 1764, nobodyHasWritten = 77016;
    const Answer answer = co_await DBSend_GuestBookPage(page);
    const s_GuestBookInfo& book = ShownGuestBook();
    if (page > 1)
    {
        commentsScroll->AddItems(book.commentsList);
        co_return;
    }
    introInput->hint = Text(noIntro);
    if (isOwn)
        introInput->setValue(book.owner_comments);
    introLabel->text = isOwn ? "" : book.owner_comments;
    helpLabel->text = Text(daysKept, book.storageDate);
    emptyLabel->text = Text(answer["isWithdrawn"].AsInt() == 1 ? hasMovedAway : nobodyHasWritten);
    emptyLabel->object().setActive(book.commentsList.empty());
    commentsScroll->StartItemList(book.commentsList);
}

void UIPanelGuestBook::ShowReplyScroll(const GuestBookNote& note)
{
    sel_GuestBookMessage = note;
    ShowWriteGroup();
    replyScroll->StartItemList({note});
    UpdateReply();
}

void UIPanelGuestBook::UpdateReply()
{
    if (sel_GuestBookMessage)
        start(ReadAnswers(sel_GuestBookMessage));
}

Sequence UIPanelGuestBook::ReadAnswers(GuestBookNote note)
{
    const Answer answer = co_await DBSend_GuestBookReply(note->guestBookId);
    if (note != sel_GuestBookMessage)
        co_return; // the player has gone on
    c_GuestBookMessage::List talk = NotesIn(answer["data"][0]);
    note->replyNumber = int(talk.size());
    talk.insert(talk.begin(), note);
    replyScroll->StartItemList(talk);
}

Sequence UIPanelGuestBook::WaitForChange(PendingAnswer change, bool ofAnswer)
{
    co_await change;
    ofAnswer ? UpdateReply() : UpdateGuestBook();
}

void UIPanelGuestBook::CloseReplyBtnClick()
{
    PlayClick();
    sel_GuestBookMessage = nullptr;
    ShowWriteGroup();
    commentsScroll->Refill(); // there may be more answers now
}

// In their own book, players only answer.
void UIPanelGuestBook::ShowWriteGroup()
{
    const bool isTalk = bool(sel_GuestBookMessage);
    replyGroupObj->setActive(isTalk);
    commentsView->setActive(!isTalk);
    writeGroup->setActive(isTalk || !isOwn);
    helpLabel->object().setActive(!isTalk && isOwn);
    commentInput->setValue("");
}

void UIPanelGuestBook::InputGuestBookText()
{
    CheckTyped(*commentInput, *commentCount, longestNote);
}

void UIPanelGuestBook::InputGuestBookOkClick()
{
    constexpr int tooShort = 1776;
    constexpr size_t shortest = 5;
    PlayClick();
    if (textLength(commentInput->value()) < shortest)
        return Say(tooShort);
    start(Write(WordFilteringChat(commentInput->value())));
    commentInput->setValue("");
    CharFieldAni(Thanks);
}

Sequence UIPanelGuestBook::Write(std::string text)
{
    constexpr int isClosedToPlayer = 84005, isTornOut = 84025;
    const int answered = sel_GuestBookMessage ? sel_GuestBookMessage->guestBookId : 0;
    const Answer answer = co_await DBSend_Write_GuestBook(answered, text);
    const int64_t code = answer["retcd"].AsInt();
    if (code == 0)
    {
        answered != 0 ? UpdateReply() : UpdateGuestBook();
        co_return;
    }
    if (code == offerEnded)
        UpdateGuestBook();
    commentInput->setValue(text);
    const int reason = code != offerEnded ? isClosedToPlayer : answered != 0 ? isTornOut : hasMovedAway;
    Say(reason);
}

void UIPanelGuestBook::blockFreeBtnClick()
{
    PlayClick();
    OpenScreen<UIPanelPopupBlock>()->StartPopupBlock();
}

} // namespace quillhaven
