// The order board of the whale.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct FieldUnit;

class UIWhaleShop : public HVUIPanelInterface
{
public:
    void StartUIWhaleShop(const FieldUnit& /*board*/) {}
    void ServerViewBtnCallback() {} // a video brings it back earlier
};

} // namespace quillhaven
