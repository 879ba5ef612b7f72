// Who a player is.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelUserInfo : public HVUIPanelInterface
{
public:
    Ref<Object> charParent; // of the player's character

    void MyPhotoLoadOk() {} // the picture is chosen and cut
    void MyPhotoLoadCancel() {}
    void StartUIPanelUserLevel() {} // the player's own levels
    void StartUIPanelUserInfo(int64_t /*user*/, int /*kind*/) {}
    void ChangeNickNameCallback(const std::string& /*nickname*/) {}
};

} // namespace quillhaven
