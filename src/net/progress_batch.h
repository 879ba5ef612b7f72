// What the player has done and the server has yet to confirm:
//
//     batch.Add(row);                      // a row tells the whole state of one thing: only its latest counts
//     if (const auto rows = batch.Due(); !rows.empty())
//     {
//         Send(script, "questupdate", …);
//         batch.SentWith(ping);
//     }
//     …
//     if (batch.Answered(ping))            // its rows are confirmed, but for those that have changed meanwhile
//         …                                // more became due: send again
//
// One request is under way at a time, so that an older state never overtakes a newer one.
#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "core/game.h"

namespace quillhaven
{

template <class Row>
class ProgressBatch
{
public:
    void Add(const Row& row)
    {
        if (Entry* same = Find(row))
            *same = {row};
        else
            entries_.push_back({row});
    }

    std::vector<Row> rows() const
    {
        std::vector<Row> rows;
        for (const Entry& entry : entries_)
            rows.push_back(entry.row);
        return rows;
    }

    // What is to be told now.
    std::vector<Row> Due()
    {
        isAwaited_ = request_ != 0;
        return isAwaited_ ? std::vector<Row>() : rows();
    }

    void SentWith(int request)
    {
        request_ = request;
        for (Entry& entry : entries_)
            entry.request = request;
    }

    bool Answered(int request)
    {
        std::erase_if(entries_, [&](const Entry& entry) { return entry.request == request; });
        if (request == request_)
            request_ = 0;
        return std::exchange(isAwaited_, false);
    }

    // That answer will never come: all that is here has to be told again.
    void Lost() { SentWith(0); }

    const Row* Of(const Row& thing) // null when the server knows all of it
    {
        const Entry* found = Find(thing);
        return found ? &found->row : nullptr;
    }
    void Forget(const Row& thing)
    {
        std::erase_if(entries_, [&](const Entry& entry) { return entry.row.IsOf(thing); });
    }
    void clear() { *this = {}; }

private:
    struct Entry
    {
        Row row;
        int request = 0; // that has told it; 0: none yet
    };

    Entry* Find(const Row& thing)
    {
        const auto found = std::ranges::find_if(entries_, [&](const Entry& entry) { return entry.row.IsOf(thing); });
        return found == entries_.end() ? nullptr : &*found;
    }

    std::vector<Entry> entries_;
    int request_ = 0;        // under way
    bool isAwaited_ = false; // somebody wanted to send meanwhile
};

} // namespace quillhaven
