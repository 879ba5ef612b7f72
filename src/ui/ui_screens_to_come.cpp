// Screens that are still to come. Whoever makes one lists it beside its class.
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome uiScreensToCome{
    {e_UiPanel_AdLoadingUI, "UIPanelLoadingActiveUI"},
};

} // namespace quillhaven
