// Opens, stacks and closes the screens.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"
#include "ui/ui_panels.h"

namespace quillhaven
{

class UiManager : public HVSingleton<UiManager>
{
public:
    Ref<Object> GetUIPanelGameObjectActive(e_UiPanel) { return {}; } // none of a screen that does not exist
    Ref<Object> GetUIPanelGameObject(e_UiPanel) { return {}; }       // neither shown nor stacked
    Ref<Object> GetUiPanelArr(e_UiPanel) const { return {}; }        // makes none
    void CloseUiPanelType(e_UiPanel) {}

    bool GetUIProductDragState() const { return false; }
};

} // namespace quillhaven
