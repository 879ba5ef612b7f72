// Who a player is.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelUserInfo : public HVUIPanelInterface
{
public:
    void StartUIPanelUserLevel() {} // the player's own levels
    void StartUIPanelUserInfo(int64_t /*user*/, int /*kind*/) {}
    void ChangeNickNameCallback(const std::string& /*nickname*/) {}
};

} // namespace quillhaven
