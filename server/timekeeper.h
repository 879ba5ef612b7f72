// The game's time never goes back, or bread would take a day longer, and a fair would begin twice. It runs on by a
// clock that nobody sets. The machine's own counts where it is later: when it was wrong until it had asked somebody,
// and at each start, or a clock that was set forward once would leave the game ahead for ever. Where it is earlier, it
// still tells how long the machine was off.
#pragma once

#include "core/game.h"
#include "engine/files.h"
#include "engine/machine_time.h"

namespace quillhaven
{

class Timekeeper
{
public:
    explicit Timekeeper(const std::filesystem::path& folder, // where it remembers the time, from the first look on
                        const MachineTime& = MachineTime::now());
    void look(const MachineTime& = MachineTime::now()); // every now and then

private:
    void remember(const MachineTime&);

    Folder folder_;
    Instant remembered_;
};

} // namespace quillhaven
