// The order board of an elephant.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct FieldUnit;

class UIElephantShop : public HVUIPanelInterface
{
public:
    void StartUIElephantShop(const FieldUnit& /*board*/) {}
    void ServerViewBtnCallback() {} // a video has filled an order
};

} // namespace quillhaven
