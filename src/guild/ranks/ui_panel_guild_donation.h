// Gifts to the guild, and the blessing that they bring.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildDonation : public HVUIPanelInterface
{
public:
    void StartUI() {}
};

} // namespace quillhaven
