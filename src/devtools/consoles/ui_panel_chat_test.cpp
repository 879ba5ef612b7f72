#include "devtools/consoles/ui_panel_chat_test.h"

#include "devtools/developer_page.h"
#include "engine/layout.h"
#include "guild/chat/ui_chat.h"

namespace quillhaven
{

namespace
{

void Begin(auto& chat) // that is still to come
{
    if constexpr (requires { chat.StartUIChat(); })
        chat.StartUIChat();
}

} // namespace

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
        window->setPosition({575, 0, -300});
        chat = window->get<UIChat>();
    }
    Begin(*chat);
}

} // namespace quillhaven
