/*
 * Shows the chat window inside a developer screen. The window is built at the first opening and
 * kept for later ones, while the chat itself is started each time.
 */
#include "devtools/consoles/ui_panel_chat_test.h"

#include "devtools/developer_page.h"
#include "engine/layout.h"
#include "guild/chat/ui_chat.h"

namespace quillhaven
{

const GameScreen<UIPanelChatTest> chatTestScreen{e_UiPanel_ChatTest, "UIPanelChat"};
const DeveloperTools chatTestTool{{"Chat", [] { OpenScreen<UIPanelChatTest>()->StartUIPanelChatTest(); }}};

void UIPanelChatTest::describe(Class<UIPanelChatTest> c)
{
    c.field<&UIPanelChatTest::parent>();
    c.click("closeBtn", &UIPanelChatTest::ExitBtnClick);
}

void UIPanelChatTest::StartUIPanelChatTest()
{
    if (!chat)
    {
        const auto window = addChild(parent, "Prefabs/UI_Panel_Prefabs/Chat");
        window->setPosition({0, 0, -300});
        chat = window->get<UIChat>();
    }
    chat->StartUIChat();
    // A chat that is already open after its start is not slid again.
    if (!chat->openState)
        chat->ChatUiSlide();
}

} // namespace quillhaven
