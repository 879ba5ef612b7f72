// On a window that is no screen of the game's list: as long as it is shown, the town takes no touches.
#pragma once

#include "core/state_manager.h"

namespace quillhaven
{

class CoversTown : public Component
{
public:
    void on_shown() override { cover = StateManager::Instance()->CoverTown(); }
    void on_hidden() override { cover = nullptr; }

private:
    Hold cover;
};

} // namespace quillhaven
