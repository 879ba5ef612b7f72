// The bundles that the content server offers: tables in the player's language, and what came after the game itself.
// One that was loaded stays for the whole run, and so does what it holds.
#pragma once

#include "core/singletons.h"
#include "data/boot_tables.h"

namespace engine
{
class Bundle;
class Label;
class Slider;
} // namespace engine

namespace quillhaven
{

class HVAssetBundleManager : public HVSingleton<HVAssetBundleManager>
{
public:
    using LoadCallback = std::function<void(bool loaded)>;

    OrderedMap<std::string, s_AssetBundleData> assetBundleDataTable;                       // those on offer, by name
    std::map<std::string, std::shared_ptr<const Bundle>, std::less<>> dictAssetBundleRefs; // the loaded ones, by name
    int assetBundleVer = 0; // of the content, for the player to read
    Ref<Slider> downLoadSliser;
    Ref<Label> downLoadLabel;

    void UseAssetList(AssetBundleList); // the loaded bundles stay
    void SetSlider(Ref<Slider>);
    void SetGuageLabel(Ref<Label>);

    // Brings the tables in the player's language. `IsLoadBundle` then tells whether they came; if not, try again.
    Sequence DownloadJsonAssetBundle();

    // False when the bundle didn't arrive. What the server doesn't offer came with the game: that is no failure.
    void LoadAssertInGame(const std::string& bundle, LoadCallback);

    bool IsLoadBundle(std::string_view bundle) const;
    // An asset's bytes or text; none unless its bundle is loaded.
    const std::string* LoadBundle(std::string_view bundle, std::string_view asset) const;
    // The same from the tables in the player's language.
    const std::string* LoadBundleJsonToObject(std::string_view asset) const;
    std::string LoadBundleJsonTostring(std::string_view asset) const; // empty when there is none

    // Puts a film that came with the game where the device's player finds it.
    void IntroMovieFileCheck(const std::string& file);

private:
    Sequence Load(std::string bundle); // if it is on offer and not there yet
    Sequence AssertDownCheck(std::string bundle, LoadCallback);
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::HVAssetBundleManager>();
