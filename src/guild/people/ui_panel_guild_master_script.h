// What only those do who lead the guild.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildMasterScript : public HVUIPanelInterface
{
public:
    void StartGuildMasterUI() {}
    void ItemListEdit(int /*tab*/) {} // 0: requests, 1: log, 2: floors, 3: members. What it shows has come
};

} // namespace quillhaven
