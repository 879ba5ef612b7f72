// The player on the podium of their league.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class GuildCoworkAward : public Component
{
public:
    void SetCoworkAwardRank() {}
};

} // namespace quillhaven
