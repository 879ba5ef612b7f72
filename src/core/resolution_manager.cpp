#include "core/resolution_manager.h"

#include <algorithm>

#include "core/game_engine_manager.h"
#include "core/log_manager.h"
#include "engine/device.h"
#include "engine/text.h"
#include "engine/ui/panel.h"

namespace quillhaven
{

namespace
{
constexpr float gWidthRatio = 16, gHeightRatio = 9;
}

void s_NotchOption::describe(Class<s_NotchOption> c)
{
    c.fields<&s_NotchOption::modelName, &s_NotchOption::notchOffset, &s_NotchOption::notchMargin>();
}

const LayoutClasses notchOptionClass{classOf<NotchOption>};

void NotchOption::describe(Class<NotchOption> c)
{
    c.field<&NotchOption::gNotchList>();
}

void ResolutionManager::on_start()
{
    if (world().activeSceneName() != "introScene" || GameEngineManager::Instance()->activeEngineEditor)
        return;
    LogManager::Instance();
    start(Measure());
}

Sequence ResolutionManager::Measure()
{
    co_await nextFrame();
    const auto tested = [this] { return !gIsNotchTest || gIsNotchTestTriggerOn; };
    co_await until(tested);
    CalculateRes();
}

void ResolutionManager::SetTestNotch(const std::string& device, const std::string& notch, const std::string& margin)
{
    gNotchTestDevice = device;
    gNotchTestNotch = float(parseNumber<int>(notch).value_or(0));
    gNotchTestMargin = float(parseNumber<int>(margin).value_or(0));
    gIsNotchTestTriggerOn = true;
}

void ResolutionManager::FindNotch()
{
    const std::string& model = device().model;
    const auto take = [&](const std::string& part, float offset, float margin) {
        gIsNotch = model.find(part) != model.npos;
        if (gIsNotch)
            gNotchOffset = offset, gNotchMargin = margin;
        return gIsNotch;
    };
    if (gIsNotchTest)
        take(gNotchTestDevice, gNotchTestNotch, gNotchTestMargin);
    else if (const auto table = world().first<NotchOption>())
        for (const s_NotchOption& option : table->gNotchList)
            if (take(option.modelName, option.notchOffset, option.notchMargin))
                return;
}

// Later changes; the first measuring waits for the game to be set up.
void ResolutionManager::on_update()
{
    if (measured != vec2(0) && measured != screenSize())
        CalculateRes();
}

void ResolutionManager::CalculateRes()
{
    FindNotch();

    Ref<Object> ui = world().find("UI Root");
    if (!ui)
        ui = world().find("UI");
    const auto root = ui ? ui->get<UIRoot>() : nullptr;
    if (!root)
        return;

    measured = screenSize();
    Classify({root->manualWidth, root->manualHeight});
    for (const EdgePlace& place : edgePlaces)
        Place(place);
    for (const Follower& follower : std::vector(followers)) // one may bring others
        if (follower.component)
            follower.fit();
}

void ResolutionManager::Classify(vec2 root)
{
    const float ratio = gScreenRatio = measured.x / measured.y;
    const auto between = [ratio](float low, float high) { return low < ratio && ratio < high; };
    gResRatioType = UNDEFINED;
    gResVec = {0, 0};
    if (ratio <= 1.75f)
    {
        if (between(1.3f, 1.4f))
            gResRatioType = FOUR_THREE;
        else if (between(1.55f, 1.65f))
            gResRatioType = SIXTEEN_TEN;
        gRatioAspectType = HEIGHT_LARGE;
        const float designed = measured.x / gWidthRatio * gHeightRatio;
        gResVec.y = (measured.y - designed) * 0.5f * root.y / designed;
    }
    else if (ratio < 1.8f)
    {
        gResRatioType = SIXTEEN_NINE;
        gRatioAspectType = NORMAL;
    }
    else
    {
        if (between(2.0f, 2.1f))
            gResRatioType = EIGHTEEN_DOT_NINE;
        else if (between(2.16f, 2.17f))
            gResRatioType = NINETEEN_DOT_NINE;
        gRatioAspectType = WIDTH_LARGE;
        const float designed = measured.y / gHeightRatio * gWidthRatio;
        gResVec.x = (measured.x - designed) * 0.5f * root.x / designed;
        if (gIsNotch)
            gResVec.x -= gNotchOffset;
    }
}

float ResolutionManager::ScreenRatioGap() const
{
    return std::max(1.777f - gScreenRatio, 0.f);
}

float ResolutionManager::ScreenRatioPerLandscape2560() const
{
    return ScreenRatioGap() == 0 ? 1 : gScreenRatio * 0.5627f;
}

vec2 ResolutionManager::UINeedSizeVec() const
{
    return gScreenRatio > 1.77f ? vec2(1080 * gScreenRatio, 1080) : vec2(1920, 1920 / gScreenRatio);
}

void ResolutionManager::SetResPos(Object& moved, bool right, bool up)
{
    SetResXPos(moved, right);
    SetResYPos(moved, up);
}

void ResolutionManager::SetResXPos(Object& moved, bool right)
{
    EdgePlace& place = PlaceOf(moved);
    place.side.x = right ? 1 : -1;
    Place(place);
}

void ResolutionManager::SetResYPos(Object& moved, bool up)
{
    EdgePlace& place = PlaceOf(moved);
    place.side.y = up ? 1 : -1;
    Place(place);
}

void ResolutionManager::SetNotchMargin(Object& moved)
{
    EdgePlace& place = PlaceOf(moved);
    place.isAboveNotch = true;
    Place(place);
}

ResolutionManager::EdgePlace& ResolutionManager::PlaceOf(Object& object)
{
    std::erase_if(edgePlaces, [](const EdgePlace& place) { return !place.object; });
    const auto known = std::ranges::find(edgePlaces, Ref<Object>(object), &EdgePlace::object);
    return known != edgePlaces.end() ? *known : edgePlaces.emplace_back(EdgePlace{object});
}

void ResolutionManager::Place(const EdgePlace& place) const
{
    if (place.object)
        place.object->setOrigin({place.side * gResVec + vec2(0, place.isAboveNotch ? gNotchMargin : 0), 0});
}

void ResolutionManager::Follow(Component& component, std::function<void()> fit)
{
    std::erase_if(followers, [](const Follower& follower) { return !follower.component; });
    fit();
    followers.push_back({component, std::move(fit)});
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::ResolutionManager>();
