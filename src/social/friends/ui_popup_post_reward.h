// What a letter brings.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPopupPostReward : public HVUIPanelInterface
{
public:
    void ServerViewBtnCallback() {} // a video was watched for it
};

} // namespace quillhaven
