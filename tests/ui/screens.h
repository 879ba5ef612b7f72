// An empty UI in which the game's screens can open.
#pragma once

#include "tests/engine/ui/touch_screen.h"
#include "ui/hv_ui_panel_depth_script.h"
#include "ui/ui_manager.h"

class Screens : public TouchScreen
{
protected:
    engine::Ref<engine::Object> open(quillhaven::e_UiPanel type) { return screens->GetUIPanelGameObjectActive(type); }
    bool isOpen(quillhaven::e_UiPanel type) const
    {
        const auto panel = screens->GetUiPanelArr(type);
        return panel && panel->active();
    }

    static int depthOf(const engine::Ref<engine::Object>& panel)
    {
        return panel->get<quillhaven::HVUIPanelDepthScript>()->panelDepth;
    }

    engine::Ref<quillhaven::UiManager> screens = quillhaven::UiManager::Instance();
};
