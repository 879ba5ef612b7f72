// What each monster of the raid brings.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildRaidClearInfo : public HVUIPanelInterface
{
public:
    void StartUI() {}
};

} // namespace quillhaven
