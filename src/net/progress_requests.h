// What all requests have in common that tell the server how the player comes on.
#pragma once

#include "net/db_send_manager.h"

namespace quillhaven
{

// Leaves when there is something to tell and no other one is under way; else that one's answer sends it. False when
// nothing has left.
template <class Row>
bool SendProgress(ProgressBatch<Row>& batch, std::string_view mode, std::initializer_list<PostValue> more = {})
{
    const std::vector<Row> rows = batch.Due();
    if (rows.empty())
        return false;
    PostDataMaker data{rows};
    for (const PostValue& value : more)
        data.Add(value);
    Send(mode, data, {.netLock = false});
    batch.Sent();
    return true;
}

// All that the server may not know yet, in turn: whatever is asked next, it knows by then. The batch goes its own way.
// False when there is nothing.
template <class Row>
bool TellInTurn(const ProgressBatch<Row>& batch, std::string_view mode, std::initializer_list<PostValue> more = {})
{
    constexpr int besideBatch = 1;
    const std::vector<Row> rows = batch.rows();
    if (rows.empty())
        return false;
    PostDataMaker data{rows};
    for (const PostValue& value : more)
        data.Add(value);
    SendInTurn(mode, data, {.ping = {besideBatch}, .netLock = false});
    return true;
}

// The answer to either, whatever it is: what the server refuses is not told again. True when more is to be sent.
template <class Row>
bool ProgressAnswered(ProgressBatch<Row>& batch, const Answer& answer)
{
    const bool isOfBatch = answer["pong"].size() <= 1;
    const bool isMoreDue = isOfBatch && batch.Answered();
    if (answer["retcd"].AsInt() == 0)
        return isMoreDue;
    DBSendManager::Instance()->ReturnCodeFailed(answer);
    return false;
}

// Before a reward is asked for: the server pays for what it knows to be done.
template <class Row>
Sequence WhenKnown(ProgressBatch<Row>& batch, Row thing)
{
    const auto isKnown = [&batch, thing] { return !batch.Of(thing); };
    if (!isKnown())
        co_await until(isKnown);
}

} // namespace quillhaven
