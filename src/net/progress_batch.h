// What the player has done and the server has yet to confirm. A row tells the whole state of one thing, so only its
// latest counts. Requests follow one another: none overtakes a newer one. See progress_requests.h for how they are
// sent.
#pragma once

#include <algorithm>
#include <optional>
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
        const auto known = Find(row);
        (known == entries_.end() ? entries_.emplace_back() : *known).fresh = row;
    }

    // What is to be told now. While a request is under way that is nothing, and the next one is wanted.
    std::vector<Row> Due()
    {
        isWanted_ = isUnderWay_;
        return isUnderWay_ ? std::vector<Row>() : rows();
    }

    void Sent()
    {
        isUnderWay_ = true;
        for (Entry& entry : entries_)
            entry.told = std::exchange(entry.fresh, {});
    }

    bool Answered() // true when the next one is wanted
    {
        isUnderWay_ = false;
        Keep(&Entry::fresh);
        return std::exchange(isWanted_, false);
    }

    // No answer comes any more: what has left is told again. The rest is forgotten, as the server may have refused what
    // it stands for.
    void Lost()
    {
        isUnderWay_ = isWanted_ = false;
        Keep(&Entry::told);
    }

    std::vector<Row> rows() const
    {
        std::vector<Row> rows;
        for (const Entry& entry : entries_)
            rows.push_back(entry.latest());
        return rows;
    }
    const Row* Of(const Row& thing) // null when the server knows all of it
    {
        const auto found = Find(thing);
        return found == entries_.end() ? nullptr : &found->latest();
    }

    void Forget(const Row& thing)
    {
        if (const auto found = Find(thing); found != entries_.end())
            entries_.erase(found);
    }
    void clear() { *this = {}; }

private:
    struct Entry
    {
        std::optional<Row> told, fresh; // under way, and newer than that

        const Row& latest() const { return fresh ? *fresh : *told; }
    };

    auto Find(const Row& thing)
    {
        return std::ranges::find_if(entries_, [&](const Entry& entry) { return entry.latest().IsOf(thing); });
    }

    void Keep(std::optional<Row> Entry::*rows)
    {
        std::erase_if(entries_, [=](const Entry& entry) { return !(entry.*rows); });
        for (Entry& entry : entries_)
            entry = {.fresh = entry.*rows};
    }

    std::vector<Entry> entries_;
    bool isUnderWay_ = false, isWanted_ = false;
};

} // namespace quillhaven
