// On the raid's floor of the hall: whether it is open, and when that changes.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class Countdown;

class GuildMainRaidItem : public Component
{
public:
    void SetItem();

    static void describe(Class<GuildMainRaidItem>);

private:
    Ref<Object> gOpenCheckObj, gCloseCheckObj, gRewardObj;
    Ref<Object> openCaption; // gives way to the time in which rewards wait
    Ref<Label> gNextOrRewardLabel;
    Ref<Countdown> gTimeLabel;
};

} // namespace quillhaven
