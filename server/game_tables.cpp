#include "server/game_tables.h"

#include <algorithm>
#include <charconv>
#include <deque>
#include <map>

namespace quillhaven
{

namespace
{

struct ReadFile
{
    std::filesystem::path path = {};
    std::filesystem::file_time_type changed = {};
    const Json* content = nullptr;

    bool isCurrent() const
    {
        std::error_code gone;
        return content && std::filesystem::last_write_time(path, gone) == changed && !gone;
    }
};

// Whoever edits a table while somebody plays may leave a mistake in it, or be still writing: until it can be read
// again, the former content holds. None is ever freed, as a request may be amid it.
void read(const std::filesystem::path& path, const std::string& name, ReadFile& known)
{
    static std::deque<Json> contents;
    std::error_code unreadable;
    const auto changed = std::filesystem::last_write_time(path, unreadable);
    const auto text = Folder(path.parent_path()).read(path.filename().native());
    if (auto content = parseJson(text.value_or(""), name))
        known = {path, changed, &contents.emplace_back(std::move(*content))};
}

const Json& contentOf(const Folder& tables, const std::string& file)
{
    static std::map<std::string, ReadFile> files;
    static const Json none;
    const auto named = tables.path(file);
    if (!named)
        return none;
    ReadFile& known = files[named->native()];
    if (!known.isCurrent())
        read(findInRooms(*named), file, known);
    return known.content ? *known.content : none;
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
