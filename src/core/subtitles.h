// What is said in a film, from a text in the SubRip format: for each block its number, its time and its lines.
#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "core/game.h"
#include "engine/services.h"

namespace quillhaven
{

struct SubtitleBlock
{
    int From = 0, To = 0; // milliseconds
    std::string Text;
};

// Forgives what people write: any arrow between the times, a point for the comma, a missing number or last empty line.
std::deque<SubtitleBlock> ParseSubtitleSRT(std::string_view text);

Video::Subtitles TimelineOf(const std::deque<SubtitleBlock>&); // an empty text ends a block, unless the next one begins

// Tells what stands at a time. The times asked for only grow.
class SRTParser
{
public:
    void Load(std::string_view text) { _subtitles = ParseSubtitleSRT(text); }
    std::string_view GetForTime(int milliseconds); // empty between the blocks and after the last one

private:
    std::deque<SubtitleBlock> _subtitles;
};

} // namespace quillhaven
