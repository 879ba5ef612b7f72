// Leads the player's eye to something in the town, and keeps touches away meanwhile.
#pragma once

#include <functional>

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelFocusObjScript : public HVUIPanelInterface
{
public:
    void StartUIPanelFocusObjScript(Ref<Object> focusObj, float activeTime); // seconds; then it closes
    void ExitPanel();

    std::function<void()> CenterTimeCallBack, EndTimeCallBack; // once half of the time is over, and all of it

    void ExitBtnClick() override { ExitPanel(); }

private:
    Sequence Focus(float activeTime);

    Running focusing;
};

} // namespace quillhaven
