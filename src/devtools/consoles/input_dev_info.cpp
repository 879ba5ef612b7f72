/*
 * Fills labels with facts about the build and its traffic. What stays the same is written once at
 * the start; the count of server calls and the camera's zoom are looked at in each update, but
 * only in the town's play state.
 */
#include "devtools/consoles/input_dev_info.h"

#include "core/asset_bundle_manager.h"
#include "core/state_manager.h"
#include "devtools/consoles/console.h"
#include "devtools/developer_page.h"
#include "engine/graphics_name.h"
#include "engine/text.h"
#include "net/app_client_manager.h"
#include "net/db_send_manager.h"
#include "town/scenes/action_cam.h"

namespace quillhaven
{

const DeveloperTools devInfoTool{{"Build and traffic", [] { SwitchTool("DevInfo"); }}};
const LayoutClasses inputDevInfoClass{classOf<InputDevInfo>};

void InputDevInfo::describe(Class<InputDevInfo> c)
{
    using T = InputDevInfo;
    c.fields<&T::ver_Label, &T::sever_Label, &T::bundle_Label, &T::cdn_Label, &T::call_Label, &T::zoom_Label>();
}

void InputDevInfo::on_start()
{
    const auto client = AppClientManager::Instance();
    ver_Label->text = "ver : " + client->GetAppVersion() + " graphic :" + graphicsName();
    sever_Label->text = client->GetServerName();
    bundle_Label->text = "bundle : " + toText(HVAssetBundleManager::Instance()->assetBundleVer);
    cdn_Label->text = "cdn : " + client->GetBundleUrl();
}

void InputDevInfo::on_update()
{
    if (StateManager::Instance()->GetLevel_2_State() != L2_PLAY_FIELD_GAME)
        return;
    // The exchange stores the new count and yields the old one, so the text is built only on a
    // change. As shownCalls starts at -1, even a first count of 0 gets written.
    if (const int calls = DBSendManager::Instance()->server_call_count; calls != std::exchange(shownCalls, calls))
        call_Label->text = formatText("send : {0} ", calls);
    const auto camera = world().first<actionCam>();
    // Without a camera the zoom counts as 0, which differs from the initial -1 and so shows as
    // 0.00.
    if (const float zoom = camera ? camera->cam_dist : 0; zoom != std::exchange(shownZoom, zoom))
        zoom_Label->text = formatText("zoom : {0:F2} ", zoom);
}

} // namespace quillhaven
