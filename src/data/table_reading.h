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
        content_ = *content;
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
        const auto place = byKey.add(asKept(row.*form_.key), form_.repeated);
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

} // namespace quillhaven
