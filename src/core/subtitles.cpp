/*
 * Turns SubRip text into timed blocks and offers them in two ways: as a whole timeline for a
 * video, or through a parser that is asked time after time. The text is taken line by line: a line
 * with two times opens a block, and what follows is its text until an empty line. Nothing sorts
 * the blocks, so both uses count on them standing in order of time.
 */
#include "core/subtitles.h"

#include <algorithm>
#include <optional>
#include <regex>

#include "engine/text.h"

namespace quillhaven
{

namespace
{

// "00:01:02,500"; none when there is no such time in the text.
std::optional<int> GetMillisecondsSRT(const std::string& text)
{
    static const std::regex form(R"((\d+):(\d+):(\d+)(?:[,.](\d+))?)");
    std::smatch parts;
    if (!std::regex_search(text, parts, form))
        return {};
    const auto hours = parseNumber<int>(parts.str(1)), minutes = parseNumber<int>(parts.str(2)),
               seconds = parseNumber<int>(parts.str(3));
    if (!hours || !minutes || !seconds || *hours > 23 || *minutes > 59 || *seconds > 59)
        return {};
    // Filled up on the right and cut to three digits, as these are decimals: "5" gives 500, "1234"
    // gives 123, and no fraction gives 0.
    const std::string thousandths = (parts.str(4) + "000").substr(0, 3);
    return ((*hours * 60 + *minutes) * 60 + *seconds) * 1000 + readNumber<int>(thousandths);
}

// A block without a text, when the line tells its time.
std::optional<SubtitleBlock> ParseTimeTalbeSRT(const std::string& line)
{
    // The longest arrow comes first, since "->" is also found inside "-->".
    for (const std::string_view arrow : {"-->", "- >", "->"})
        if (const size_t at = line.find(arrow); at != line.npos)
        {
            const auto from = GetMillisecondsSRT(line.substr(0, at));
            const auto to = GetMillisecondsSRT(line.substr(at + arrow.size()));
            return from && to ? std::optional(SubtitleBlock{*from, *to, ""}) : std::nullopt;
        }
    return {};
}

void AddLine(std::string& text, std::string line)
{
    for (size_t at; (at = line.find("\\n")) != line.npos;) // written out
        line.replace(at, 2, "\n");
    text += (text.empty() ? "" : "\n") + line;
}

std::string TakeLine(std::string_view& text)
{
    const size_t end = std::min(text.find('\n'), text.size());
    std::string line(text.substr(0, end));
    // The last line may have no line break. Then `end` is the size of the text, and one more would
    // be past it.
    text.remove_prefix(std::min(end + 1, text.size()));
    if (line.ends_with('\r'))
        line.pop_back();
    return line;
}

} // namespace

std::deque<SubtitleBlock> ParseSubtitleSRT(std::string_view text)
{
    std::deque<SubtitleBlock> blocks;
    bool isInBlock = false; // what isn't, is the next one's number
    while (!text.empty())
    {
        const std::string line = TakeLine(text);
        const auto block = ParseTimeTalbeSRT(line);
        if (block)
            blocks.push_back(*block);
        else if (isInBlock && !line.empty())
            AddLine(blocks.back().Text, line);
        // After an empty line the next block's number is dropped instead of being added to the
        // text. A line with times opens a block in either case, so the number may be missing.
        isInBlock = block || (isInBlock && !line.empty());
    }
    return blocks;
}

Video::Subtitles TimelineOf(const std::deque<SubtitleBlock>& blocks)
{
    Video::Subtitles timeline;
    for (const SubtitleBlock& block : blocks)
    {
        timeline[block.From] = block.Text;
        // A block that begins at this very time puts its text in place of the empty one: 1000 to
        // 2000 and 2000 to 3000 leave texts at 1000 and 2000, and an empty one at 3000.
        timeline[block.To] = "";
    }
    return timeline;
}

std::string_view SRTParser::GetForTime(int milliseconds)
{
    // Ended blocks are dropped for good, which is why the times must not go back. The end is
    // exclusive: a block from 1000 to 2000 is given at 1000, but not at 2000.
    while (!_subtitles.empty() && _subtitles.front().To <= milliseconds)
        _subtitles.pop_front();
    const bool isSaid = !_subtitles.empty() && _subtitles.front().From <= milliseconds;
    return isSaid ? std::string_view(_subtitles.front().Text) : "";
}

} // namespace quillhaven
