// On the chapel's floor of the hall: whether gifts are taken, or from when.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class Countdown;

class GuildMainDonationItem : public Component
{
public:
    void SetItem();

    static void describe(Class<GuildMainDonationItem>);

private:
    Ref<Object> gDonationStartObj, gEndObj;
    Ref<Countdown> gNextTimeLabel;
};

} // namespace quillhaven
