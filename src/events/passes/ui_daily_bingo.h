// The missions of the day.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIDailyBingo : public HVUIPanelInterface
{
public:
    void UIDailyBingoStart() {}
};

} // namespace quillhaven
