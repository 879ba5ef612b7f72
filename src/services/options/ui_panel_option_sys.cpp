/*
 * Counts the presses on a spot in the settings and, from the eleventh on, shows details of the
 * game and its content address while the press lasts.
 */
#include "services/options/ui_panel_option_sys.h"

#include "engine/text.h"
#include "net/app_client_manager.h"

namespace quillhaven
{

const LayoutClasses optionSysClass{classOf<UIPanelOptionSys>};

void UIPanelOptionSys::describe(Class<UIPanelOptionSys> c)
{
    c.fields<&UIPanelOptionSys::sysGroup, &UIPanelOptionSys::sysInfo1, &UIPanelOptionSys::sysInfo2>();
}

void UIPanelOptionSys::InitCnt()
{
    openCnt = 0;
    sysGroup->setActive(false);
}

void UIPanelOptionSys::on_press(bool pressed)
{
    constexpr int curious = 10;
    // A press adds 1 and a release 0.
    openCnt += pressed;
    // The tenth press still fails, as 10 > 10 is false. A release hides the details but keeps the
    // count, so the next press shows them again.
    sysGroup->setActive(pressed && openCnt > curious);
    if (!sysGroup->activeSelf())
        return;
    const auto client = AppClientManager::Instance();
    sysInfo1->text = formatText("App Ver : {0}  BuildType : {1}  Platform : {2}  GIVer : {3}", client->GetAppVersion(),
                                client->buildType, client->Market_Type(), client->GameInfoNumber());
    sysInfo2->text = client->cdnUrl;
}

} // namespace quillhaven
