/*
 * Searches the conversations, which are spread over files named after the first and last line
 * number in each, either for one line by its number or for a line whose end offers a given reward.
 */
#include "server/quests/talks.h"

#include "server/game_tables.h"

namespace quillhaven
{

const Json& talkLine(int64_t number, const Folder& tables)
{
    static const Json none = Json::array();
    for (const Json& file : tableRows(tables, "gamedata.json", "conv_area"))
        if (file.at(0) <= number && number <= file.at(1))
            for (const Json& line : tableRows(tables, "conv_" + file.at(0).dump() + '_' + file.at(1).dump() + ".json"))
                if (line.at(0) == number)
                    return line;
    return none;
}

bool isOfferedInTalk(int64_t reward, const Folder& tables)
{
    constexpr int opens = 2, offer = 8;
    // A reward doesn't tell its file, so the files are searched in turn until one matches.
    for (const Json& file : tableRows(tables, "gamedata.json", "conv_area"))
        for (const Json& line : tableRows(tables, "conv_" + file.at(0).dump() + '_' + file.at(1).dump() + ".json"))
            if (line.at(TalkAction) == opens && line.at(TalkAction + 1) == offer && line.at(TalkAction + 2) == reward)
                return true;
    return false;
}

} // namespace quillhaven
