#include "tutorial/ui_conv.h"

#include "ui/ui_manager.h"

namespace quillhaven
{

void UIConv::StartOpenConvCastleStory(int, const std::string&, int)
{
    start(End());
}

Sequence UIConv::End()
{
    co_await nextFrame();
    const auto ended = std::exchange(UIConvEndCallBack, nullptr);
    UiManager::Instance()->CloseUiPanelGameObj(object());
    if (ended)
        ended(returnValue);
}

} // namespace quillhaven
