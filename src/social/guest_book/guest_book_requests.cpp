#include "social/guest_book/guest_book_requests.h"

#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "social/guest_book/guest_book.h"
#include "social/guest_book/open_guest_book.h"
#include "social/guest_book/ui_panel_guest_book.h"
#include "social/guest_book/ui_panel_popup_block.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

c_GuestBookMessage::List NotesIn(const Answer& rows, size_t firstPlace)
{
    c_GuestBookMessage::List notes;
    for (const Answer& row : rows)
    {
        auto note = std::make_shared<c_GuestBookMessage>();
        note->ItemIndex = int(firstPlace + notes.size());
        note->guestBookId = int(row[0].AsInt());
        note->guestUserId = row[2].AsInt();
        note->nickname = row[3].AsText();
        note->thumbnail = row[4].AsText();
        note->comments = row[5].AsText();
        note->commentsTime = readInstant(row[6].AsText());
        note->replyNumber = int(row[7].AsInt());
        note->level = int(row[8].AsInt());
        notes.push_back(std::move(note));
    }
    return notes;
}

// The player may have gone on to another book.
void DBCallBack_GuestBook(const Answer& answer)
{
    const Answer &data = answer["data"], &pong = answer["pong"];
    s_GuestBookInfo& book = ShownGuestBook();
    const bool isFirst = pong[1].AsInt() == 1;
    if (pong[2].AsInt() != book.userGuid)
        return;
    if (isFirst)
        book.commentsList.clear();
    book.comment_totalCount = int(data[0].AsInt());
    book.storageDate = int(data[1].AsInt());
    book.owner_comments = data[2].AsText();
    for (auto& note : NotesIn(data[3], book.commentsList.size()))
        book.commentsList.push_back(std::move(note));
    book.firstON = book.update = false;
    if (const auto screen = FindOpenScreen<UIPanelGuestBook>())
        screen->PageHasCome(isFirst);
}

void DBCallBack_GuestBookReply(const Answer& answer)
{
    if (const auto screen = FindOpenScreen<UIPanelGuestBook>())
        screen->AnswersHaveCome(int(answer["pong"][1].AsInt()), NotesIn(answer["data"][0], 0));
}

// The book is read anew where something has changed.
void DBCallBack_ChangeGuestBook(const Answer& answer)
{
    const bool isAnswer = answer["pong"][1].AsInt() != 0;
    if (const auto screen = FindOpenScreen<UIPanelGuestBook>())
        isAnswer ? screen->UpdateReply() : screen->UpdateGuestBook();
}

constexpr int64_t isBanned = 1207;

void DBCallBack_Write_GuestBook(const Answer& answer)
{
    if (answer["retcd"].AsInt() != isBanned)
        return DBCallBack_ChangeGuestBook(answer);
    if (const auto screen = FindOpenScreen<UIPanelGuestBook>())
        screen->NoteIsRefused(answer["pong"][2].AsText());
}

void DBCallBack_BlockList_GuestBook(const Answer& answer)
{
    auto& blocked = My<GuestBookLists>().GuestBookBlockList;
    blocked.clear();
    for (const Answer& row : answer["data"])
        blocked.push_back({.userGuid = row[0].AsInt(), .nickName = row[1].AsText()});
    if (const auto popup = FindOpenScreen<UIPanelPopupBlock>())
        popup->UpdatePopupBlock(answer["pong"][1].AsInt());
}

const ServerModes guestBookModes{
    {"bbsinfo", Script::Social, DBCallBack_GuestBook, {.beginsWith = NoId}},
    {"bbsublist", Script::Social, DBCallBack_GuestBookReply, {.beginsWith = NoId}},
    {"bbswrite",
     Script::Social,
     DBCallBack_Write_GuestBook,
     {.judgesItself = true, .accepted = {0, isBanned}, .beginsWith = NoId}},
    {"bbsdel", Script::Social, DBCallBack_ChangeGuestBook, {.beginsWith = NoId}},
    {"bbsintro", Script::Social},
    {"bbsban", Script::Social, DBCallBack_ChangeGuestBook},
    {"bbsbanlist", Script::Social, DBCallBack_BlockList_GuestBook},
};

} // namespace

void DBSend_GuestBookPage(int page)
{
    ShownGuestBook().update = true;
    Send("bbsinfo", {ShownGuestBook().userGuid, page},
         {.ping = {page, ShownGuestBook().userGuid}, .netLock = page == 1});
}

void DBSend_GuestBookReply(int note)
{
    Send("bbsublist", {ShownGuestBook().userGuid, note}, {.ping = {note}});
}

void DBSend_Write_GuestBook(int answered, std::string_view text)
{
    const int isAnswer = answered != 0;
    Send("bbswrite", {ShownGuestBook().userGuid, UserDataManager::Instance()->UserGuid(), answered, isAnswer, text},
         {.ping = {isAnswer, text}}); // which comes back where it isn't wanted
}

void DBSend_Delete_GuestBook(int note, bool isAnswer)
{
    Send("bbsdel", {ShownGuestBook().userGuid, note, int(isAnswer)}, {.ping = {int(isAnswer)}});
}

void DBSend_Intro_GuestBook(std::string_view text)
{
    Send("bbsintro", {text});
}

void DBSend_Block_GuestBook(int64_t writer)
{
    Send("bbsban", {writer}, {.ping = {0}});
}

void DBSend_BlockList_GuestBook(int64_t unblocked)
{
    Send("bbsbanlist", {unblocked}, {.ping = {unblocked}});
}

} // namespace quillhaven
