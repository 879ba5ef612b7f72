// The guild's chat without its guild.
#pragma once

#include "engine/classes.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIChat;

class UIPanelChatTest : public HVUIPanelInterface
{
public:
    void StartUIPanelChatTest();

    static void describe(Class<UIPanelChatTest>);

private:
    Ref<Object> parent;
    Ref<UIChat> chat; // made at its first use
};

} // namespace quillhaven
