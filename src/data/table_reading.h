// How a table reads its rows: for the source that defines one, together with what columns offer.
#pragma once

#include "data/columns.h"
#include "data/table.h"

namespace quillhaven
{

[[noreturn]] void failRepeatedKey(size_t row, const Json& key);

// The rows of a text, whether or not there is a table for them.
template <class Row>
std::vector<Row> readRecords(std::string_view text, const RowPlace& place)
{
    std::vector<Row> rows;
    readRows(text, place, [&](const Json& row) {
        readAt({"row", rows.size() + 1}, [&] { readCell(row, rows.emplace_back()); });
    });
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
    std::vector<Row> rows;
    rows.swap(content.rows);
    content.rows.reserve(rows.size());
    content.next.reserve(rows.size());
    content.places.reserve(rows.size());
    for (Row& row : rows)
    {
        const int at = int(content.rows.size());
        const auto [place, isNew] = content.places.try_emplace(row.*form_.key, RowsOfKey{at, at});
        if (!isNew && form_.repeated == Repeated::Malformed)
            failRepeatedKey(&row - rows.data() + 1, Json(row.*form_.key));
        if (!isNew && form_.repeated == Repeated::LastWins)
            content.rows[place->second.first] = std::move(row);
        if (!isNew && form_.repeated != Repeated::Kept)
            continue;
        if (!isNew)
            content.next[std::exchange(place->second.last, at)] = at;
        content.rows.push_back(std::move(row));
        content.next.push_back(0);
    }
}

template <class Row, class Key>
void Table<Row, Key>::findLost(const Tell& tell)
{
    for (const Row& row : rows())
        columnsOf<Row>().findLost(&row, [&](const std::string& lost) {
            tell(asset() + ": row " + std::to_string(&row - content_.rows.data() + 1) + ": " + lost);
        });
}

} // namespace quillhaven
