// What visitors wrote.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuestBook : public HVUIPanelInterface
{
public:
    void StartGeustBook() {} // of the town in UserDataManager::GuestBookInfo
};

} // namespace quillhaven
