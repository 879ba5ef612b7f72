// The screens of the loading.
#pragma once

#include "ui/screen_list.h"
#include "ui/ui_panel_loading.h"

namespace quillhaven
{

inline constexpr ScreenRow loadingScreens[] = {
    {e_UiPanel_Loading, "UIPanelLoading", classOf<UIPanelLoading>, {.z = 0}},
    {e_UiPanel_AdLoadingUI, "UIPanelLoadingActiveUI"},
};

} // namespace quillhaven
