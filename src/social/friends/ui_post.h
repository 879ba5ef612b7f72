// The mailbox.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPost : public HVUIPanelInterface
{
public:
    void StartUIPost() {}
};

} // namespace quillhaven
