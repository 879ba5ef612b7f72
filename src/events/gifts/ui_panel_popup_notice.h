// What is new.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPopupNotice : public HVUIPanelInterface
{
public:
    void StartUI(int /*kind*/, int /*byPlayer*/) {}
    void CallbackBuy() {} // what it offers was bought
};

} // namespace quillhaven
