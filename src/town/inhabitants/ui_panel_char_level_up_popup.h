// A resident rises a grade, for gold.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelCharLevelUpPopup : public HVUIPanelInterface
{
public:
    void ExitBtnClick() {}
};

} // namespace quillhaven
