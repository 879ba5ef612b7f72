#include "ui/screen_list.h"

namespace quillhaven
{

// Screens list themselves before main begins, in any order.
e_UiPanel NextFreeNumber()
{
    static int last = e_UiPanel_MaxCount;
    return e_UiPanel(++last);
}

const ScreenRow* FindScreen(e_UiPanel number)
{
    return Listed<ScreenRow>::find<&ScreenRow::number>(number);
}

} // namespace quillhaven
