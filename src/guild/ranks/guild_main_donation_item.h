// On the blessing's floor of the hall: whether gifts are taken, or from when.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class GuildMainDonationItem : public Component
{
public:
    void SetItem() {}
};

} // namespace quillhaven
