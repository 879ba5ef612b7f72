/*
 * Offers two developer screens that begin the game anew. The first also tries the cipher once when
 * it starts, then its button leads to the intro scene. The second has a button for each of three
 * servers, and a choice leads to the start scene.
 */
#include "devtools/testscenes/test_panels.h"

#include "core/log_manager.h"
#include "net/app_client_manager.h"
#include "net/db_send_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const DeveloperScreen<UIPanelPXTestSceneScript> restartScreen{"Begin anew", "UIPanelPXTestScene"};
const DeveloperScreen<UIPanelHVServerSelectScript> serverScreen{"Choose a server", "UIPanelHVServerSelect"};

void UIPanelPXTestSceneScript::describe(Class<UIPanelPXTestSceneScript> c)
{
    using T = UIPanelPXTestSceneScript;
    c.field<&T::password>();
    c.click("testBtn", &T::TestBtnClick).click("closeBtn", &T::ExitBtnClick);
}

void UIPanelPXTestSceneScript::on_start()
{
    constexpr auto text = "0123456789abcdef";
    // The same password serves both ways, so the text must come back unchanged.
    const auto read = UserDataManager::DecryptString(UserDataManager::EncryptString(text, password), password);
    LogManager::Instance()->WriteGUILog(read == text ? "The cipher works" : "The cipher is broken");
}

void UIPanelPXTestSceneScript::TestBtnClick()
{
    DBSendManager::Instance()->MoveInitIntroScene();
}

void UIPanelHVServerSelectScript::describe(Class<UIPanelHVServerSelectScript> c)
{
    using T = UIPanelHVServerSelectScript;
    // The number in the template is what SetServer gets: "testBtn2" passes 1.
    c.click("testBtn", &T::Choose<0>).click("testBtn2", &T::Choose<1>).click("testBtn3", &T::Choose<2>);
    c.click("closeBtn", &T::ExitBtnClick);
}

template <int build>
void UIPanelHVServerSelectScript::Choose()
{
    // The server is set before the scene changes, so that the new start already finds it.
    AppClientManager::Instance()->SetServer(build);
    DBSendManager::Instance()->MoveInitStartScene();
}

} // namespace quillhaven
