// The screens of the loading.
#pragma once

#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow loadingScreens[] = {
    {e_UiPanel_Loading, "UIPanelLoading", nullptr, {.z = 0}},
    {e_UiPanel_AdLoadingUI, "UIPanelLoadingActiveUI"},
};

} // namespace quillhaven
