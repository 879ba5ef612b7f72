// The members of the guild, and who asks to be let in.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildMemberScript : public HVUIPanelInterface
{
public:
    void StartGuildMemberPanel() {}
    void UpdateGuildMemberPanel() {}
};

} // namespace quillhaven
