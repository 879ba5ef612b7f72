// What the server tells once about the event that is on, for the greeting at the next start.
#pragma once

namespace quillhaven
{

enum class EventNews
{
    None,
    Begun,
    NewDay, // of a mini-game: there are new tickets
};

} // namespace quillhaven
