/*
 * Turns a kind and a name into an asset, mostly in two steps: a switch or a table picks a Source,
 * then Load or Keep fetches from it. Load asks afresh on every call, while Keep holds what it
 * found in a cache. Units and event objects go through the reuse pools instead, in LoadUnit and
 * LoadEvent. Nothing here downloads: a bundle has to be loaded through HVAssetBundleManager
 * beforehand, or its assets count as missing. The remaining methods choose atlases for sprites and
 * lay out rows.
 */
#include "core/game_res_manager.h"

#include "core/asset_bundle_manager.h"
#include "data/resource_paths.h"
#include "engine/bundles.h"
#include "engine/json.h"
#include "engine/material.h"
#include "engine/ui/sprite.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

using enum e_ResourceType;
using MaterialPtr = GameResManager::MaterialPtr;
using Paths = ResourcePaths;

// Where an asset lies: in a bundle, or else at a path in what came with the game. Neither: nowhere.
struct Source
{
    // The helpers below fill at most one of the two. Were both filled, Load would take the path
    // and ignore the bundle.
    std::string bundle, path;
};

// Names only the bundle. The asset's own name is not part of it, since Load passes that on
// separately; a path from AtPath has to include it.
Source InBundle(const std::string& name)
{
    return {.bundle = name + std::string(bundleExtension)};
}

Source AtPath(std::string path)
{
    return {.path = std::move(path)};
}

// The type of `found` picks the overload, so that Load can be written once for layouts, textures
// and all other resources.
void Find(const std::string& path, LayoutPtr& found)
{
    found = findLayout(path);
}
void Find(const std::string& path, TexturePtr& found)
{
    found = findTexture(path);
}
template <Resource T>
void Find(const std::string& path, std::shared_ptr<const T>& found)
{
    found = findResource<T>(path);
}

// The counterparts of Find for bytes out of a bundle, again picked by the type of the result.
void Parse(const std::string& text, const std::string& name, LayoutPtr& made)
{
    made = parseLayout(text, name);
}
void Parse(const std::string& bytes, const std::string& name, TexturePtr& made)
{
    made = Texture::fromBytes(bytes, name);
}
template <Resource T>
void Parse(const std::string& text, const std::string& name, std::shared_ptr<const T>& made)
{
    // Text that can't be parsed leaves `made` untouched, which in Load means null.
    if (const auto layout = parseOrderedJson(text, name))
        made = makeResource<T>(*layout, {.key = name});
}

template <class Asset>
Asset Load(const Source& source, const std::string& name)
{
    // Starts as null and stays so when the bundle isn't loaded or lacks the asset. Bytes from a
    // bundle are parsed on each call, so two loads give two separate objects.
    Asset asset;
    if (!source.path.empty())
        Find(source.path, asset);
    else if (const std::string* bytes = HVAssetBundleManager::Instance()->LoadBundle(source.bundle, name))
        Parse(*bytes, name, asset);
    return asset;
}

// Looked for in the cache first. What is found stays there.
template <class Asset>
Asset Keep(GameResManager::Cache<Asset>& cache, const std::string& name, const Source& source)
{
    // The key is the place, not the bare name, so a picture in a bundle and its namesake at a path
    // don't hide each other. A miss leaves a null entry, which doesn't count as found: the next
    // call looks again, for example once the bundle has been loaded.
    Asset& kept = cache[source.path.empty() ? source.bundle + "/" + name : source.path];
    if (!kept)
        kept = Load<Asset>(source, name);
    return kept;
}

// "U_Bakery" of "U_Bakery_001"; none of a name that is too short.
std::optional<std::string> FolderOf(const std::string& name, int more)
{
    // The 4 covers the underscore and three digits. "U_Bakery_001" has 12 characters, so with
    // `more` 0 the first 8 remain; "U_Bakery_001_flip" has 17 and with `more` 5 leaves the same 8.
    // Only lengths are compared, so a wrong `more` gives a wrong folder.
    const int length = int(name.size()) - more - 4;
    // The lengths are signed so that a short name shows up as negative: "U_1" gives 3 - 4 = -1.
    // The upper bound matters only when `more` is below -4.
    if (length < 0 || length > int(name.size()))
        return {};
    return name.substr(0, size_t(length));
}

// Joins the folder and the whole numbered name: "U_Bakery_001" becomes "U_Bakery/U_Bakery_001"
// after `start`, or "U_Bakery/Materials/U_Bakery_001" with "/Materials/" as `below`. A name that
// is too short gives an empty Source, so nothing is found.
Source InOwnFolder(const std::string& start, const std::string& name, int more, const std::string& below = "/")
{
    const auto folder = FolderOf(name, more);
    return folder ? AtPath(start + *folder + below + name) : Source();
}

using ByKind = std::map<e_ResourceType, std::string>;

// A kind that the table doesn't list falls back to the general place for field objects, so a
// forgotten entry shows up as a missing asset and not as an error.
std::string PlaceOf(e_ResourceType kind, const ByKind& places)
{
    const auto place = places.find(kind);
    return place == places.end() ? Paths::fieldObjectPrefabUrl : place->second;
}

// `fromBundle` matters only for ICON_BUILD and SEASON_EVENT, the kinds with two places here, and
// `folder` only for SEASON_EVENT outside a bundle.
Source TextureSource(e_ResourceType kind, const std::string& name, bool fromBundle, const std::string& folder)
{
    switch (kind)
    {
    case UNIT:
        return InBundle(Paths::unitPrefabUrl);
    case ICON_BUILD:
        return fromBundle ? InBundle(Paths::iconBuildUrl) : AtPath(Paths::iconBuildResUrl + name);
    case ICON_BUILD_LOCK:
        return InBundle(Paths::iconBuildLockUrl);
    case ICON_CHAR:
        return AtPath(Paths::iconCharUrl + name);
    case ICON_ITEM:
        return AtPath(Paths::iconItmeUrl + name);
    case ICON_MARKET:
        return InBundle(Paths::iconMarketUrl);
    case STARTSCENE_UI:
        return InBundle(Paths::startSecenUIUrl);
    case LOADING_IMG:
        // This name is used as it comes, without InBundle adding the extension, so the
        // localization manager has to supply it whole.
        return {.bundle = LocalizationManager::Instance()->GetLoadingImgBundleName()};
    case UI_BG:
        return InBundle(Paths::ui_bgTextureUrl);
    case SEASON_EVENT:
        // The slash is added only along with a folder: "a" and "b" end the path in "a/b", no
        // folder and "b" in just "b".
        return fromBundle ? InBundle(Paths::ui_eventTextureUrl)
                          : AtPath(Paths::ui_eventTextureResUrl + (folder.empty() ? "" : folder + "/") + name);
    case EVENT_GACHA:
        return AtPath(Paths::eventGachaTextureUrl + name);
    case BATTLEPASS:
        return AtPath("UI/UIPass/" + name);
    default:
        return {};
    }
}

// Takes locked building icons, market icons, loading pictures and backgrounds from paths, where
// TextureSource takes them from bundles. `more` counts only for the kinds that go through
// InOwnFolder.
Source NumberedTextureSource(e_ResourceType kind, const std::string& name, int more)
{
    switch (kind)
    {
    case DG_STAGE:
        // The folder bears the full name, number included: "S_001" lies at "S_001/S_001".
        return AtPath(Paths::dg_StagePrefabUrl + name + "/" + name);
    case ICON_BUILD_LOCK:
        return AtPath(Paths::iconBuildLockUrl + name);
    case ICON_MARKET:
        return AtPath(Paths::iconMarketUrl + name);
    case LOADING_IMG:
        return AtPath(LocalizationManager::Instance()->GetLoadingImgResName() + name);
    case UI_BG:
        return AtPath(Paths::ui_bgTextureUrl + name);
    case EVENT:
        return InOwnFolder(Paths::eventPrefabUrl, name, more);
    case BUSH:
        return InOwnFolder(Paths::bushPrefabUrl, name, more);
    default:
        return InOwnFolder(Paths::fieldObjectPrefabUrl, name, more);
    }
}

// Only ANIMATION uses `folder`. Kinds without a case get an empty Source and so find nothing.
Source AnimationSource(e_ResourceType kind, const std::string& name, const std::string& folder)
{
    switch (kind)
    {
    case ANIMATION:
        return AtPath(Paths::animationPrefabUrl + folder + "/" + name);
    case BUILDING_ANI:
        return AtPath(Paths::buildingInAniPrefabUrl + name);
    case GUILD_ANI:
        return AtPath(Paths::guildAniPrefabUrl + name);
    default:
        return {};
    }
}

Source AnimationBundle(e_ResourceType kind)
{
    switch (kind)
    {
    case ANIMATION:
        return InBundle(Paths::animationPrefabUrl);
    case BUILDING_ANI:
        return InBundle(Paths::buildingInAniPrefabUrl);
    case GUILD_ANI:
        return InBundle(Paths::guildAniPrefabUrl);
    case MINIGAME:
        return InBundle(Paths::miniGameUrl);
    default:
        return {};
    }
}

} // namespace

// Results are not cached here; only units and event objects are pooled. `bundle` matters for UNIT
// alone, and `more` for UNIT and TOUCHPLAY.
LayoutPtr GameResManager::LoadObjectAssetBundle(e_ResourceType kind, const std::string& name, int bundle, int more)
{
    static const ByKind bundles = {
        {BUSH, Paths::bushPrefabUrl},
        {CHARACTER, Paths::characterPrefabUrl},
        {ANIMATION, Paths::animationPrefabUrl},
        {BUILDING_IN, Paths::buildinginPrefabUrl},
        {COM_EVENT, Paths::completeEventPrefabUrl},
        {DG_STAGE, Paths::dg_StagePrefabUrl},
        {WEAPON, Paths::weaponPrefabUrl},
        {STORYANI, Paths::storyAniUrl},
        {UI_PRODUCTION, Paths::uI_ProductionUrl},
        {UI_COMMON, Paths::uI_Common},
        {MINIGAME, Paths::miniGameUrl},
    };
    switch (kind)
    {
    case COMMON:
        return nullptr;
    case UNIT:
        return LoadUnit(name, bundle == 1, InOwnFolder(Paths::unitPrefabResUrl, name, more).path);
    case EVENT:
        return LoadEvent(name);
    case EFFECT:
        return findLayout(Paths::fieldObjectEffectUrl + name);
    case TOUCHPLAY:
        return Load<LayoutPtr>(InOwnFolder(Paths::touchPlayPrefabUrl, name, more), name);
    default:
        // A kind missing from the table, such as NATURE, is looked for in the bundle of general
        // field objects.
        return Load<LayoutPtr>(InBundle(PlaceOf(kind, bundles)), name);
    }
}

// The caller names the folder, so the name needs no number at its end. The folder is used for
// units and for minigames outside a bundle; the rest are found in their bundle by name alone.
LayoutPtr GameResManager::LoadObjectAssetBundle_Sub(e_ResourceType kind, const std::string& folder,
                                                    const std::string& name, int bundle)
{
    if (kind == UNIT)
        return LoadUnit(name, bundle == 1, Paths::unitPrefabResUrl + folder + "/" + name);
    if (kind == MINIGAME && bundle != 1)
        return findLayout(Paths::miniGameResUrl + folder + "/" + name);
    return Load<LayoutPtr>(InBundle(kind == MINIGAME ? Paths::miniGameUrl : Paths::fieldObjectPrefabUrl), name);
}

LayoutPtr GameResManager::LoadUnit(const std::string& name, bool fromBundle, const std::string& path)
{
    // HaveFunitList stays false until ResetFunitObject has found something in the pool, so before
    // that each call loads anew. A hit goes by name alone: `fromBundle` and `path` then play no
    // part.
    if (const LayoutPtr kept = HaveFunitList ? GetFunitObject(name) : nullptr)
        return kept;
    const auto found = Load<LayoutPtr>(fromBundle ? InBundle(Paths::unitPrefabUrl) : AtPath(path), name);
    // Enters the pool as used, because the caller has it now; ResetFunitObject frees it. A failed
    // load is not entered.
    if (found)
        AddUsedFunit(name, found);
    return found;
}

// Works as LoadUnit does, with a pool and a flag of its own, but knows no other place than the
// bundle.
LayoutPtr GameResManager::LoadEvent(const std::string& name)
{
    if (const LayoutPtr kept = HaveEVunitList ? GetEVunitObject(name) : nullptr)
        return kept;
    const auto found = Load<LayoutPtr>(InBundle(Paths::eventPrefabUrl), name);
    if (found)
        AddUsedEVunit(name, found);
    return found;
}

LayoutPtr GameResManager::LoadFieldObjectRes(e_ResourceType kind, const std::string& name)
{
    static const ByKind folders = {
        {EVENT, Paths::eventPrefabUrl},
        {EFFECT, Paths::fieldObjectEffectUrl},
        {BUSH, Paths::bushPrefabUrl},
        {BUILDING_IN, Paths::buildinginPrefabUrl},
        {COM_EVENT, Paths::completeEventPrefabUrl},
        {DG_STAGE, Paths::dg_StagePrefabUrl},
        {STORYANI, Paths::storyAniUrl},
        {UI_PRODUCTION, Paths::uI_ProductionUrl},
    };
    // A character lies in a folder of its own name: "A" is found at "A/A" below the place for
    // characters.
    if (kind == CHARACTER)
        return LoadFieldObjectRes_Sub(kind, name, name);
    return Keep(shareObjectDic, name, AtPath(PlaceOf(kind, folders) + name));
}

LayoutPtr GameResManager::LoadFieldObjectRes_Sub(e_ResourceType kind, const std::string& folder,
                                                 const std::string& name)
{
    static const ByKind folders = {
        {CHARACTER, Paths::characterPrefabUrl},
        {WEAPON, Paths::weaponPrefabUrl},
        {DG_STAGE, Paths::dg_StagePrefabUrl},
    };
    return Keep(shareObjectDic, name, AtPath(PlaceOf(kind, folders) + folder + "/" + name));
}

LayoutPtr GameResManager::LoadFieldObjectRes_Num(e_ResourceType kind, const std::string& name, int more)
{
    static const ByKind folders = {
        {UNIT, Paths::unitPrefabResUrl},           {EVENT, Paths::eventPrefabUrl},
        {EFFECT, Paths::fieldObjectEffectUrl},     {BUSH, Paths::bushPrefabUrl},
        {BUILDING_IN, Paths::buildinginPrefabUrl},
    };
    // This cache is shared with LoadFieldObjectRes and LoadFieldObjectRes_Sub, so a template
    // reached by the same path through another method is loaded once.
    return Keep(shareObjectDic, name, InOwnFolder(PlaceOf(kind, folders), name, more));
}

LayoutPtr GameResManager::GetCharWeapon(const std::string& name)
{
    return LoadFieldObjectRes_Sub(WEAPON, name, name);
}

LayoutPtr GameResManager::LoadCtntObj(const std::string& key)
{
    return findLayout("ContinentAdventure/CtntObj/" + key);
}

LayoutPtr GameResManager::GetHVMaterialPrefab()
{
    return findLayout(Paths::uiPrefabUrl + "HVMaterialPrefab");
}

TexturePtr GameResManager::LoadTextureResAssetBundle(e_ResourceType kind, const std::string& name, int bundle,
                                                     const std::string& folder)
{
    // An empty name is turned away before it can leave an entry in the cache.
    return name.empty() ? nullptr : Keep(texture2DCache, name, TextureSource(kind, name, bundle == 1, folder));
}

TexturePtr GameResManager::LoadTextureRes_Num(e_ResourceType kind, const std::string& name, int more)
{
    return Keep(texture2DCache, name, NumberedTextureSource(kind, name, more));
}

MaterialPtr GameResManager::LoadFieldMaterialRes(e_ResourceType kind, const std::string& name, int more)
{
    // Only units derive a folder from the name and heed `more`; all bushes share one materials
    // folder.
    const Source source = kind == UNIT   ? InOwnFolder(Paths::unitPrefabResUrl, name, more, "/Materials/")
                          : kind == BUSH ? AtPath(Paths::bushPrefabUrl + "B_bush/Materials/" + name)
                                         : AtPath(Paths::fieldObjectPrefabUrl + name);
    return Keep(shareMaterialDic, name, source);
}

MaterialPtr GameResManager::LoadFieldMaterialRes_Sub(e_ResourceType kind, const std::string& folder,
                                                     const std::string& name)
{
    // Unlike LoadFieldMaterialRes, this adds no "/Materials/": for a unit, `folder` must hold
    // every step down to the file. Other kinds ignore it.
    const std::string start = kind == UNIT ? Paths::unitPrefabResUrl + folder + "/" : Paths::fieldObjectPrefabUrl;
    return Keep(shareMaterialDic, name, AtPath(start + name));
}

MaterialPtr GameResManager::LoadMaterialResAssetBundle(e_ResourceType kind, const std::string& name)
{
    // Only units and bushes come from bundles here; any other kind is looked for at a path.
    const Source source = kind == UNIT   ? InBundle(Paths::unitPrefabUrl)
                          : kind == BUSH ? InBundle("fieldobject/bush/")
                                         : AtPath(Paths::fieldObjectPrefabUrl + name);
    return Keep(shareMaterialDic, name, source);
}

AnimationClipPtr GameResManager::LoadAnimationRes(e_ResourceType kind, const std::string& name,
                                                  const std::string& folder)
{
    return Load<AnimationClipPtr>(AnimationSource(kind, name, folder), name);
}

ControllerPtr GameResManager::LoadAniControllerRes(e_ResourceType kind, const std::string& name,
                                                   const std::string& folder)
{
    // MINIGAME is settled here because AnimationSource has no case for it. The folder is not used
    // for it.
    const Source source = kind == MINIGAME ? AtPath(Paths::miniGameResUrl + name) : AnimationSource(kind, name, folder);
    return Load<ControllerPtr>(source, name);
}

ControllerPtr GameResManager::LoadAniControllerResAssetBundle(e_ResourceType kind, const std::string& name,
                                                              const std::string& folder, int bundle)
{
    // Only minigames heed `bundle` and `folder`. Every other kind goes to AnimationBundle,
    // whatever `bundle` says.
    const bool cameWithGame = kind == MINIGAME && bundle != 1;
    return Load<ControllerPtr>(
        cameWithGame ? AtPath(Paths::miniGameResUrl + folder + "/" + name) : AnimationBundle(kind), name);
}

std::string GameResManager::GetProductMtrlIconAts(int key) const
{
    // Key 7 gives an atlas name ending in "UIItem7". It is returned only if such an atlas exists,
    // so callers can test for an empty string.
    const std::string atlas = Paths::ui_bgTextureUrl + "UIItem" + std::to_string(key);
    return pictures().hasAtlas(atlas) ? atlas : "";
}

Ref<Sprite> GameResManager::SpriteAtlasChange(Ref<Sprite> sprite, e_AtlasType type)
{
    // Must keep the order of e_AtlasType, whose value is the index: None, 0, picks the sprite's
    // present atlas and changes nothing, Market, 6, picks the last. A new type without an entry
    // here would read past the end.
    const std::string atlases[] = {sprite->atlas,        GetUIMenuAtlas(),    GetUiItemAtlas(),  GetUITaskAtlas(),
                                   GetUiBuildingAtlas(), GetUIDungeonAtlas(), GetUIMarketAtlas()};
    sprite->atlas = atlases[size_t(type)];
    return sprite;
}

Ref<Sprite> GameResManager::QuestIconSprite(Ref<Sprite> sprite, const std::string& name)
{
    // The blank stands for an empty name; as it isn't among the letters below, the sprite is
    // returned unchanged.
    const char kind = name.empty() ? ' ' : name.front();
    if (std::string_view("qmENU").find(kind) == std::string_view::npos)
        return sprite;
    // 'q' and 'm' have an atlas each; 'E', 'N' and 'U' share the one for buildings.
    sprite->atlas = kind == 'q' ? GetIconQuestChaTb() : kind == 'm' ? GetUiItemAtlas() : GetUiBuildingAtlas();
    sprite->spriteName = name;
    return sprite;
}

Ref<Sprite> GameResManager::SocialShopMtrlSellItemSprite(Ref<Sprite> sprite, const std::string& name, bool sell)
{
    sprite->atlas = sell ? GetUISellAtlas() : GetUITaskAtlas();
    sprite->spriteName = name;
    return sprite;
}

void GameResManager::ClearTexture2DCache()
{
    // The cache must let go first, since textures that it still holds are in use and would not be
    // freed.
    texture2DCache.clear();
    freeUnusedResources();
}

int GameResManager::TransformChildRePosition(Ref<Object> parent, float itemSize)
{
    // Signed, so that `count - 1` is -1 and not a huge number when there are no children; the loop
    // then does nothing and the width is 0.
    const auto count = int(parent->childCount());
    // The first child's x. Three children of size 100 start at -100 and stand at -100, 0 and 100,
    // with 300 returned. Fractions are cut off: four of size 25 start at -37, not -37.5.
    const int start = -int(itemSize * float(count - 1) / 2);
    for (int i = 0; i < count; ++i)
        parent->child(size_t(i))->setPosition({float(start) + float(i) * itemSize, 0, 0});
    return int(itemSize * float(count));
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::GameResManager>();
