/*
 * Runs small probes of the device and tells each result on the screen. A press of "Test this
 * device" puts a fresh "DeviceTests" tool into the scene, and the components there do their work
 * in on_start. The file probe answers at once, while the item list and the sign-in answer later
 * through callbacks. Results go out through Tell; the animation probe waits for a key instead and
 * tells nothing.
 */
#include "devtools/testscenes/device_tests.h"

#include "account/auth_manager.h"
#include "core/log_manager.h"
#include "devtools/consoles/console.h"
#include "devtools/developer_page.h"
#include "devtools/testscenes/www_helper.h"
#include "engine/answer.h"
#include "engine/files.h"
#include "engine/json.h"
#include "engine/services.h"
#include "engine/text.h"
#include "engine/ui/keys.h"
#include "town/people/char_ani_controller.h"

namespace quillhaven
{

namespace
{

constexpr int listOfItems = 100; // the request's number

void Tell(const std::string& result)
{
    LogManager::Instance()->WriteGUILog(result);
}

ItemData ItemIn(const Answer& item)
{
    return {item["name"].AsText(), item["url"].AsText(), Number(item["price"])};
}

// The former tool is destroyed first, so a second press runs every on_start anew instead of
// leaving two tools side by side.
void TestDevice()
{
    if (const auto former = world().find("DeviceTests"))
        former->destroy();
    ToolInScene("DeviceTests");
}

const DeveloperTools deviceTool{{"Test this device", TestDevice}};

} // namespace

const LayoutClasses deviceTestClasses{classOf<JsonTest>, classOf<FileTest>, classOf<SocialTest>, classOf<TestPlayAni>};

std::string ItemData::Text() const
{
    return formatText("Item [name={0}, url={1}, price={2}]", name, url, price);
}

void JsonTest::describe(Class<JsonTest> c)
{
    c.field<&JsonTest::url>();
}

void JsonTest::on_start()
{
    // Written to JSON and read back, this must come out as "Item [name=apple, url=item.png,
    // price=11]". It runs before the address is looked at, so it works without a network.
    const ItemData sample{"apple", "item.png", 11};
    const OrderedJson written = {{"name", sample.name}, {"url", sample.url}, {"price", sample.price}};
    Tell(ItemIn(parseAnswer(writeJson(written), "item")).Text());
    if (url.empty())
        return;
    const auto helper = WWWHelper::Instance();
    helper->OnHttpRequest[this] = [](int id, const WebRequest& request) {
        // An answer with another number, or one with an error, is read as "{}" and so yields no
        // items.
        const Answer list = parseAnswer(id == listOfItems && request.error().empty() ? request.body() : "{}", "items");
        for (const Answer& item : list["item"])
            Tell(ItemIn(item).Text());
    };
    helper->get(listOfItems, url);
}

void JsonTest::on_destroy()
{
    // The listener is keyed by this component and must go with it. The helper is only looked up,
    // as none may be left.
    if (const auto helper = world().first<WWWHelper>())
        helper->OnHttpRequest.erase(this);
}

void FileTest::on_start()
{
    Tell(playerFiles().write("test.txt", "") ? "Files can be written" : "No file can be written");
}

void SocialTest::on_start()
{
    const std::string platform = PlatformName(e_SocialPlatformType::GooglePlay);
    // The platform is captured by value, because the answer can come after on_start has returned.
    services().signIn->signIn(platform, {}, [platform](bool signedIn) {
        Tell(signedIn ? "Signed in as " + services().signIn->userId(platform) : "Not signed in");
        if (signedIn)
            services().achievements->load([](const auto&) { services().achievements->complete("Achievement01"); });
    });
}

void TestPlayAni::on_update()
{
    if (keyPressed('d'))
        PlayClip(object(), "unit_down");
}

} // namespace quillhaven
