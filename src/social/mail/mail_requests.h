// What the server is asked about letters, notices, news and answers in guest books.
#pragma once

#include "net/pending_answer.h"
#include "social/mail/mail_records.h"

namespace quillhaven
{

// How much there is that the player hasn't seen.
PendingAnswer DBSend_GetPostBoxStat();
PendingAnswer DBSend_PostCommunityStat();

// The open mailbox shows them anew.
PendingAnswer DBSend_GetPostBoxList();
PendingAnswer DBSend_PostCommuntyList();
PendingAnswer DBSend_PostNoticeList();

void DBSend_PostBoxRead(int letter);
// Its goods are the player's. The answer are the heroes whom it has summoned.
Pending<std::vector<s_RewardItemData>> DBSend_GetPostBoxReward(const s_PostDataInfo&);
void DBSend_GetPostBoxDel(int letter);

// Seen, or put away.
void DBSend_PostCommunityRead(const sPostNoticeData&, bool isConfirmed);
void DBSend_PostNoticeRead(const sPostNoticeData&, bool isConfirmed);

void DBSend_OrderHelperPopClear(int board); // the player has read who helped there

} // namespace quillhaven
