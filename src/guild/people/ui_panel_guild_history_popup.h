// The medals that a guild has won in each league.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildHistoryPopUp : public HVUIPanelInterface
{
public:
    void StartUI(int /*guild*/) {}
};

} // namespace quillhaven
