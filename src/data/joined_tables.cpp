/*
 * Turns a folder of feature files into the rows of one table, as JSON text. readJoinedTable picks
 * the folder and the shape of a row by the table's name, and join makes the rows.
 */
#include "data/joined_tables.h"

#include <functional>

#include "engine/joined_files.h"
#include "engine/report.h"

namespace quillhaven
{

namespace
{

std::optional<std::string> join(const Folder& content, const char* folder,
                                const std::function<Json(int number, const OrderedJson& entry)>& rowOf)
{
    const OrderedJson entries = readJoinedFiles(content.path(folder).value_or(""), 1);
    // None instead of an empty list, so that TableText goes on to look in the tables folder.
    if (entries.empty())
        return {};
    Json rows = Json::array();
    // std::stoi throws on a key that doesn't begin with a number, so the conversion happens inside
    // guarded, under a label such as "texts/21900".
    for (const auto& [number, entry] : entries.items())
        guarded(folder + ("/" + number),
                [&, &number = number, &entry = entry] { rows.push_back(rowOf(std::stoi(number), entry)); });
    return rows.dump();
}

// What most sounds are: an effect that plays once, for all.
Json soundRow(int number, const OrderedJson& sound)
{
    Json row{{"soundIndex", number}, {"soundType", 2}, {"soundPlayType", 1}, {"gender", 0}};
    // The entry's own members replace the defaults: one with "soundPlayType" 0 keeps its 0.
    row.update(Json(sound));
    return row;
}

} // namespace

std::optional<std::string> readJoinedTable(const Folder& content, std::string_view table, const std::string& language)
{
    if (table == "LanguageData")
        return join(content, "texts", [&](int number, const OrderedJson& text) {
            return Json::array({number, text.at(language).get<std::string>()});
        });
    if (table == "SoundData")
        return join(content, "sounds", soundRow);
    return {};
}

} // namespace quillhaven
