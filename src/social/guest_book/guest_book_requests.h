// What the server is asked about guest books: about the one in UserDataManager::GuestBookInfo, unless it says more.
#pragma once

#include <cstdint>
#include <string_view>

namespace quillhaven
{

void DBSend_GuestBookPage(int page);  // from 1
void DBSend_GuestBookReply(int note); // what others answered to it

void DBSend_Write_GuestBook(int answered, std::string_view text); // 0: a note of its own
void DBSend_Delete_GuestBook(int note, bool isAnswer);

// The player's own book
void DBSend_Intro_GuestBook(std::string_view text);
void DBSend_Block_GuestBook(int64_t writer);
void DBSend_BlockList_GuestBook(int64_t unblocked); // 0: only lists them

} // namespace quillhaven
