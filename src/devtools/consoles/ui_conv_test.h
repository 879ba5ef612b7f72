// Leafs through everything that people say.
#pragma once

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIConvTest : public HVUIPanelInterface
{
public:
    void ConvTestStart();
    void ConvNumMinus();
    void ConvNumPlus();
    void ConvTestStartOk(); // from the line that is shown
    void PopupExit() { ExitBtnClick(); }

    static void describe(Class<UIConvTest>);

private:
    void ShowLine();

    std::vector<int> lines; // of all files, in their order
    size_t convNum = 1;     // from 1
    Ref<Label> convNumLabel;
};

} // namespace quillhaven
