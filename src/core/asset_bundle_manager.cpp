/*
 * Fetches bundles by name from the content server, looks up assets in those that arrived, and
 * copies the intro film out of the package. UseAssetList has to come first, because Load and the
 * lookups both pass over names that its table lacks. Load is a coroutine that fills
 * dictAssetBundleRefs; LoadAssertInGame and DownloadJsonAssetBundle are built on it, while the
 * LoadBundle methods only read that map and start no download.
 */
#include "core/asset_bundle_manager.h"

#include "core/analytics.h"
#include "core/video_player_manager.h"
#include "data/local_json_call_manager.h"
#include "engine/bundles.h"
#include "engine/files.h"
#include "engine/jobs.h"
#include "engine/report.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "net/app_client_manager.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

enum class Copied
{
    Yes,
    NothingThere,
    NoRoom
};

Copied CopyFilm(const std::string& file, const Folder& from, Folder to)
{
    const auto film = from.read(file);
    if (!film)
        return Copied::NothingThere;
    return to.write(file, *film) ? Copied::Yes : Copied::NoRoom;
}

} // namespace

void HVAssetBundleManager::UseAssetList(AssetBundleList list)
{
    assetBundleDataTable = std::move(list.assetBundleDataTable);
    assetBundleVer = list.assetBundleVer;
}

void HVAssetBundleManager::SetSlider(Ref<Slider> slider)
{
    downLoadSliser = slider;
    slider->setValue(0);
}

void HVAssetBundleManager::SetGuageLabel(Ref<Label> label)
{
    downLoadLabel = label;
    label->text = "0%";
}

Sequence HVAssetBundleManager::Load(std::string name)
{
    // A bundle that is already loaded is not fetched again, even when a later list gives it
    // another version.
    if (!assetBundleDataTable.contains(name) || dictAssetBundleRefs.contains(name))
        co_return;
    const int version = assetBundleDataTable[name].AssetBundleVer;
    const auto bundle = bundles().load(AppClientManager::Instance()->GetBundleUrl() + name, version);
    co_await finished(bundle);
    // A failed bundle is reported but not entered, so a later call tries again.
    if (bundle->error().empty())
        dictAssetBundleRefs[name] = bundle;
    else
        report("The bundle ", name, " didn't arrive: ", bundle->error());
}

Sequence HVAssetBundleManager::DownloadJsonAssetBundle()
{
    const auto tables = LocalJsonCallManager::Instance();
    tables->UseLanguage(LocalizationManager::Instance()->GetNowLanguageStem()); // the player may have changed it
    // Held across the wait, so that the loading, the check and the handover concern the same
    // bundle.
    const std::string name = tables->GetJsonAssetbundleName();
    co_await Load(name);
    // Without this check, [] would add an empty entry, which IsLoadBundle would then count as
    // loaded.
    if (IsLoadBundle(name))
        tables->UseDataBundle(dictAssetBundleRefs[name]);
}

void HVAssetBundleManager::LoadAssertInGame(const std::string& name, LoadCallback done)
{
    start(AssertDownCheck(name, std::move(done)));
}

// The name is taken by value because the coroutine may outlive the caller's string.
Sequence HVAssetBundleManager::AssertDownCheck(std::string name, LoadCallback done)
{
    co_await Load(name);
    done(IsLoadBundle(name) || !assetBundleDataTable.contains(name));
}

bool HVAssetBundleManager::IsLoadBundle(std::string_view name) const
{
    // The table counts too: a loaded bundle that a newer list no longer offers is treated as
    // absent, though it stays in the map.
    return assetBundleDataTable.contains(name) && dictAssetBundleRefs.contains(name);
}

const std::string* HVAssetBundleManager::LoadBundle(std::string_view name, std::string_view asset) const
{
    return IsLoadBundle(name) ? dictAssetBundleRefs.find(name)->second->find(asset) : nullptr;
}

const std::string* HVAssetBundleManager::LoadBundleJsonToObject(std::string_view asset) const
{
    return LoadBundle(LocalJsonCallManager::Instance()->GetJsonAssetbundleName(), asset);
}

std::string HVAssetBundleManager::LoadBundleJsonTostring(std::string_view asset) const
{
    const std::string* text = LoadBundleJsonToObject(asset);
    return text ? *text : "";
}

void HVAssetBundleManager::IntroMovieFileCheck(const std::string& file)
{
    SendAllAnalyticsCustomEvent("Intro_Movie_Check");
    const auto player = VideoPlayerManager::Instance();
    player->videoFileCheck = playerFiles().exists(file);
    if (player->videoFileCheck)
        return;
    // [=] copies the file name, which the job may need after this method has returned. Until the
    // job reports back, videoFileCheck stays false.
    const auto copy = [=, from = packageFiles(), to = playerFiles()] { return CopyFilm(file, from, to); };
    jobs().run(file, copy, [player](Copied copied) {
        player->videoFileCheck = copied == Copied::Yes;
        // A film that the package lacks leaves the flag false without an event.
        if (copied == Copied::NoRoom)
            SendAllAnalyticsCustomEvent("Intro_Movie_Fail");
    });
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::HVAssetBundleManager>();
