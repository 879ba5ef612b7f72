// Somebody says one line over the town.
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelActionText : public HVUIPanelInterface
{
public:
    std::function<void()> PanelCloseCallback; // once

    void StartUIPanelActionText(int charIndex, const std::string& charMent);
    void BlockObjClick(); // not at once: a tap may still be meant for the town
    void PanelExit();
    void AndroidBackBtnClick() override { BlockObjClick(); }
    void SystemCloseCall() override { PanelExit(); }

    void on_create() override;

    static void describe(Class<UIPanelActionText>);

private:
    double closesFrom = 0;
    Ref<Object> modelPosition, textGroup;
    Ref<Label> charName, charMentLabel;
};

} // namespace quillhaven
