// How a table reads its rows: for the source that defines one, together with what columns offer.
#pragma once

#include "data/columns.h"
#include "data/table.h"

namespace quillhaven
{

[[noreturn]] void failRepeatedKey(size_t row, const Json& key);

// What is the same for rows of any type: `add` makes the next one.
void readRecords(std::string_view text, const RowPlace&, const CellKind&, void* rows, void* (*add)(void* rows));

// The rows of a text, whether or not there is a table for them.
template <class Row>
std::vector<Row> readRecords(std::string_view text, const RowPlace& place)
{
    std::vector<Row> rows;
    const auto add = [](void* rows) -> void* { return &static_cast<std::vector<Row>*>(rows)->emplace_back(); };
    readRecords(text, place, cellKind<Row>, &rows, add);
    return rows;
}

template <class Row, class Key>
AnyTable::PutInPlace Table<Row, Key>::read(const std::string& text)
{
    const auto content = std::make_shared<Content>();
    content->rows = readRecords<Row>(text, form_.place);
    if (form_.refine)
        form_.refine(content->rows);
    if (form_.key)
        arrange(*content);
    return [this, content] {
        content_ = std::move(*content);
        if (form_.onLoaded)
            form_.onLoaded(content_.rows);
    };
}

template <class Row, class Key>
void Table<Row, Key>::arrange(Content& content) const
{
    auto& [rows, byKey] = content;
    byKey.reserve(rows.size());
    size_t kept = 0;
    for (Row& row : rows)
    {
        const auto place = byKey.add(row.*form_.key, form_.repeated);
        if (place && &rows[*place] != &row)
            rows[*place] = std::move(row);
        kept += place == kept;
    }
    rows.erase(rows.begin() + kept, rows.end());
}

template <class Row, class Key>
void Table<Row, Key>::findLost(const Tell& tell)
{
    for (const Row& row : rows())
        tellLost(columnsOf<Row>(), &row, &row - content_.rows.data() + 1, tell);
}

template <class Key>
void RowsByKey<Key>::reserve(size_t rows)
{
    rows_.reserve(rows);
    next_.reserve(rows);
}

template <class Key>
std::optional<size_t> RowsByKey<Key>::add(const Key& key, Repeated repeated)
{
    const size_t row = next_.size();
    const auto [same, isNew] = rows_.try_emplace(key, Rows{row, row});
    if (!isNew && repeated == Repeated::Malformed)
        failRepeatedKey(row + 1, Json(key));
    if (!isNew && repeated == Repeated::FirstWins)
        return {};
    if (!isNew && repeated == Repeated::LastWins)
        return same->second.first;
    if (!isNew)
        next_[std::exchange(same->second.last, row)] = row;
    next_.push_back(0);
    return row;
}

template <class Key>
std::optional<size_t> RowsByKey<Key>::first(const Key& key) const
{
    const auto found = rows_.find(key);
    return found == rows_.end() ? std::nullopt : std::optional(found->second.first);
}

} // namespace quillhaven
