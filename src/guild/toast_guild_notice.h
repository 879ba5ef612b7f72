// Tells that a member has answered the player's call for help.
#pragma once

#include "ui/widgets/sliding_toast.h"

namespace quillhaven
{

class ToastGuildNotice : public SlidingToast
{
public:
    void StartToastGuildNotice() { StartToast(); }
    void StopToastGuildNotice() { StopToast(); }

    static void describe(Class<ToastGuildNotice> c) { c.base<SlidingToast>(); }
};

} // namespace quillhaven
