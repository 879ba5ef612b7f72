// What a tapped building tells of itself.
// The feature itself is still to come.
#pragma once

#include "ui/ui_manager.h"

namespace quillhaven
{

class UIinfo : public Component
{
public:
    void UIExit() { UiManager::Instance()->CloseUiPanelGameObj(object()); } // back to the town
};

} // namespace quillhaven
