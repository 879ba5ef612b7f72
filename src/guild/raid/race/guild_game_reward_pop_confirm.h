// What a box of the race has brought.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class GuildGameRewardPopConfirm : public Component
{
public:
    void ExitBtnClick() {}
};

} // namespace quillhaven
