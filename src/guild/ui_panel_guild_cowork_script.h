// The guild's missions.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildCoworkScript : public HVUIPanelInterface
{
public:
    Ref<Object> gamePointIconObj; // where medals fly to

    void StartGuildCoworkPanel() {}
};

} // namespace quillhaven
