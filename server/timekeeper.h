// The game's time never goes back, or bread would take a day longer, and a fair would begin twice. When the machine's
// clock is set back, while the server runs or between two starts, the server's own goes on from where it was. It stays
// that far ahead until the other has caught up.
#pragma once

#include "core/game.h"
#include "engine/files.h"
#include "engine/time_values.h"

namespace quillhaven
{

class Timekeeper
{
public:
    explicit Timekeeper(const std::filesystem::path& folder); // where it remembers the time
    void look();                                              // at the machine's clock, every now and then

private:
    void goOnFrom(Instant);
    void remember();

    Folder folder_;
    Instant latest_, remembered_;
    Duration ahead_; // of the machine's clock
};

} // namespace quillhaven
