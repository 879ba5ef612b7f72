// The town's wheel of fortune.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelRoulette : public HVUIPanelInterface
{
public:
    void StartUIPanelRoulette() {}
    void ServerViewMoreCallback() {} // a video has brought another turn
};

} // namespace quillhaven
