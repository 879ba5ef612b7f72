#include "ui/screen_list.h"

namespace quillhaven
{

const ScreenRow* FindScreen(e_UiPanel number)
{
    return Listed<ScreenRow>::find<&ScreenRow::number>(number);
}

} // namespace quillhaven
