// Screens by their class: OpenScreen<UIWare>()->StartWareUI(). Where one class serves several, the others are asked for
// by number.
#pragma once

#include "ui/screen_list.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

// None where there is no such screen.
template <class Screen>
Ref<Screen> ScreenOf(const Ref<Object>& panel)
{
    return panel ? panel->get<Screen>() : nullptr;
}

template <class Screen>
Ref<Screen> OpenScreen(e_UiPanel type = numberOf<Screen>)
{
    return ScreenOf<Screen>(UiManager::Instance()->GetUIPanelGameObjectActive(type));
}

// Also while it is closed; none before it was first opened.
template <class Screen>
Ref<Screen> FindScreen(e_UiPanel type = numberOf<Screen>)
{
    return ScreenOf<Screen>(UiManager::Instance()->GetUiPanelArr(type));
}

// Only if it is open.
inline Ref<Object> FindOpenPanel(e_UiPanel type)
{
    const Ref<Object> panel = UiManager::Instance()->GetUiPanelArr(type);
    return panel && panel->active() ? panel : nullptr;
}

template <class Screen>
Ref<Screen> FindOpenScreen(e_UiPanel type = numberOf<Screen>)
{
    return ScreenOf<Screen>(FindOpenPanel(type));
}

inline bool IsOpen(e_UiPanel type)
{
    return bool(FindOpenPanel(type));
}

} // namespace quillhaven
