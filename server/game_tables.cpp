#include "server/game_tables.h"

#include <algorithm>
#include <charconv>
#include <map>

namespace quillhaven
{

namespace
{

struct ReadFile
{
    std::filesystem::file_time_type changed;
    Json content;
};

const Json& contentOf(const Folder& tables, const std::string& file)
{
    static std::map<std::filesystem::path, ReadFile> files;
    static const Json none;
    const auto named = tables.path(file);
    if (!named)
        return none;
    const auto path = findInRooms(*named);
    std::error_code unreadable;
    const auto changed = std::filesystem::last_write_time(path, unreadable);
    ReadFile& known = files[path];
    if (known.changed != changed || known.content.is_null())
    {
        const auto text = Folder(path.parent_path()).read(path.filename().native());
        known = {changed, parseJson(text.value_or(""), file).value_or(Json())};
    }
    return known.content;
}

} // namespace

const Json& tableRows(const Folder& tables, const std::string& file, const char* member)
{
    static const Json none = Json::array();
    const Json& content = contentOf(tables, file);
    if (!*member)
        return content.is_array() ? content : none;
    const auto rows = content.find(member);
    return rows != content.end() ? *rows : none;
}

const Json& tableRow(const Json& rows, const char* column, int64_t value)
{
    static const Json none = Json::object();
    const auto found =
        std::ranges::find_if(rows, [&](const Json& row) { return row.value(column, int64_t()) == value; });
    return found != rows.end() ? *found : none;
}

const Json& tableRowUpTo(const Json& rows, int64_t value)
{
    static const Json none = Json::array();
    const Json* last = &none;
    for (const Json& row : rows)
        if (row.at(0) <= value && (last->empty() || last->at(0) < row.at(0)))
            last = &row;
    return *last;
}

std::vector<int> numbersOf(const Json& row, const char* column)
{
    std::vector<int> numbers;
    const std::string text = row.value(column, "");
    for (const char *at = text.data(), *end = at + text.size(); at < end; ++at)
        at = std::from_chars(at, end, numbers.emplace_back()).ptr;
    return numbers;
}

} // namespace quillhaven
