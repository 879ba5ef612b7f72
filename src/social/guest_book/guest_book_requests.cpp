#include "social/guest_book/guest_book_requests.h"

#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "social/guest_book/open_guest_book.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

c_GuestBookMessage::List NotesIn(const Answer& rows, size_t firstPlace)
{
    c_GuestBookMessage::List notes;
    for (const Answer& row : rows)
    {
        auto note = std::make_shared<c_GuestBookMessage>();
        note->ItemIndex = int(firstPlace + notes.size());
        note->guestBookId = Number(row[0]);
        note->guestUserId = row[2].AsInt();
        note->nickname = row[3].AsText();
        note->thumbnail = row[4].AsText();
        note->comments = row[5].AsText();
        note->commentsTime = readInstant(row[6].AsText());
        note->replyNumber = Number(row[7]);
        note->level = Number(row[8]);
        notes.push_back(std::move(note));
    }
    return notes;
}

namespace
{

// The player may have gone on to another book.
void DBCallBack_GuestBook(const Answer& answer)
{
    const Answer &data = answer["data"], &pong = answer["pong"];
    s_GuestBookInfo& book = ShownGuestBook();
    if (pong[2].AsInt() != book.userGuid)
        return;
    if (pong[1].AsInt() == 1)
        book.commentsList.clear();
    book.comment_totalCount = Number(data[0]);
    book.storageDate = Number(data[1]);
    book.owner_comments = data[2].AsText();
    for (auto& note : NotesIn(data[3], book.commentsList.size()))
        book.commentsList.push_back(std::move(note));
    book.firstON = book.update = false;
}

constexpr int64_t isBanned = 1207;

void DBCallBack_BlockList_GuestBook(const Answer& answer)
{
    auto& blocked = My<GuestBookLists>().GuestBookBlockList;
    const Answer& rows = answer["data"];
    if (!rows.empty()) // else the others may stay
        blocked.clear();
    for (const Answer& row : rows)
        blocked.push_back({.userGuid = row[0].AsInt(), .nickName = row[1].AsText()});
    if (const int64_t unblocked = answer["pong"][1].AsInt(); unblocked > 0)
        UserDataManager::Instance()->DeleteBlockID(unblocked);
}

const ServerModes guestBookModes{
    {"bbsinfo", Script::Social, DBCallBack_GuestBook, {.beginsWith = NoId}},
    {"bbsublist", Script::Social, nullptr, {.beginsWith = NoId}},
    {"bbswrite",
     Script::Social,
     nullptr,
     {.judgesItself = true, .accepted = {0, isBanned, offerEnded}, .beginsWith = NoId}},
    {"bbsdel", Script::Social, nullptr, {.beginsWith = NoId}},
    {"bbsintro", Script::Social},
    {"bbsban", Script::Social},
    {"bbsbanlist", Script::Social, DBCallBack_BlockList_GuestBook},
};

} // namespace

PendingAnswer DBSend_GuestBookPage(int page)
{
    ShownGuestBook().update = true;
    return Send("bbsinfo", {ShownGuestBook().userGuid, page},
                {.ping = {page, ShownGuestBook().userGuid}, .netLock = page == 1});
}

PendingAnswer DBSend_GuestBookReply(int note)
{
    return Send("bbsublist", {ShownGuestBook().userGuid, note});
}

PendingAnswer DBSend_Write_GuestBook(int answered, std::string_view text)
{
    const int isAnswer = answered != 0;
    return Send("bbswrite",
                {ShownGuestBook().userGuid, UserDataManager::Instance()->UserGuid(), answered, isAnswer, text},
                {.ping = {isAnswer}});
}

PendingAnswer DBSend_Delete_GuestBook(int note, bool isAnswer)
{
    return Send("bbsdel", {ShownGuestBook().userGuid, note, int(isAnswer)}, {.ping = {int(isAnswer)}});
}

void DBSend_Intro_GuestBook(std::string_view text)
{
    Send("bbsintro", {text});
}

PendingAnswer DBSend_Block_GuestBook(int64_t writer, bool ofAnswer)
{
    return Send("bbsban", {writer}, {.ping = {int(ofAnswer)}});
}

PendingAnswer DBSend_BlockList_GuestBook(int64_t unblocked)
{
    return Send("bbsbanlist", {unblocked}, {.ping = {unblocked}});
}

} // namespace quillhaven
