// What the server is asked about guest books: about the one in UserDataManager::GuestBookInfo, unless it says more.
#pragma once

#include <string_view>

#include "net/pending_answer.h"
#include "social/guest_book/guest_book.h"

namespace quillhaven
{

PendingAnswer DBSend_GuestBookPage(int page);  // from 1
PendingAnswer DBSend_GuestBookReply(int note); // what others answered to it
c_GuestBookMessage::List NotesIn(const Answer& rows, size_t firstPlace = 0);

PendingAnswer DBSend_Write_GuestBook(int answered, std::string_view text); // 0: a note of its own
PendingAnswer DBSend_Delete_GuestBook(int note, bool isAnswer);

// The player's own book
void DBSend_Intro_GuestBook(std::string_view text);
PendingAnswer DBSend_Block_GuestBook(int64_t writer, bool ofAnswer);
PendingAnswer DBSend_BlockList_GuestBook(int64_t unblocked); // 0: only lists them

} // namespace quillhaven
