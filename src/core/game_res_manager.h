// Finds templates, pictures, materials and animations by their kind and name, wherever they lie: with the game, or in a
// bundle. What is missing is none.
//
//     instantiate(GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, "Eff_Zzz"), model);
//
// A numbered name ends in a number and perhaps in more, as "U_Bakery_001" or "U_Bakery_001_flip" do. What stands before
// is the folder; `more` tells how many characters follow the number.
#pragma once

#include "core/singletons.h"
#include "engine/animation/clip.h"
#include "engine/layout.h"

namespace engine
{
class Sprite;
struct Material;
} // namespace engine

namespace quillhaven
{

enum class e_ResourceType
{
    COMMON,
    UNIT,
    EVENT,
    NATURE,
    EFFECT,
    BUSH,
    CHARACTER,
    ANIMATION,
    BUILDING_ANI,
    BUILDING_IN,
    GUILD_ANI,
    COM_EVENT,
    DG_STAGE,
    WEAPON,
    SOUND,
    ICON_BUILD,
    ICON_BUILD_LOCK,
    ICON_CHAR,
    ICON_ITEM,
    ICON_MARKET,
    STARTSCENE_UI,
    STORYANI,
    UI_PRODUCTION,
    UI_COMMON,
    LOADING_IMG,
    UI_BG,
    SEASON_EVENT,
    TOUCHPLAY,
    MINIGAME,
    EVENT_GACHA,
    BATTLEPASS,
    END_URL,
};

enum class e_AtlasType
{
    None,
    Menu,
    Item,
    Task,
    Building,
    Dungeon,
    Market,
};

// What the town asks for again after every move: the things of one model, and which of them it uses.
template <class Thing>
struct s_ReuseGameObject
{
    Thing model_object;
    bool model_use = false;
};

template <class Thing>
struct s_ReuseList
{
    std::vector<s_ReuseGameObject<Thing>> reusedObjList;
};

class GameResManager : public NamedManager<GameResManager>
{
public:
    static constexpr const char* objectName = "GameResManager";
    void FirstUse();

    using MaterialPtr = std::shared_ptr<const Material>;
    template <class Asset>
    using Cache = std::map<std::string, Asset, std::less<>>; // by where it lies: many a name has two pictures
    template <class Thing>
    using Pool = std::map<std::string, s_ReuseList<Thing>, std::less<>>; // by the model's name

    // Templates. With `bundle` 1 they come from a bundle where the kind has both.
    LayoutPtr LoadObjectAssetBundle(e_ResourceType, const std::string& name, int bundle = 0, int more = 0);
    LayoutPtr LoadObjectAssetBundle_Sub(e_ResourceType, const std::string& folder, const std::string& name,
                                        int bundle = 0);
    LayoutPtr LoadFieldObjectRes(e_ResourceType, const std::string& name);
    LayoutPtr LoadFieldObjectRes_Sub(e_ResourceType, const std::string& folder, const std::string& name);
    LayoutPtr LoadFieldObjectRes_Num(e_ResourceType, const std::string& name, int more = 0);
    LayoutPtr GetCharWeapon(const std::string& name);
    LayoutPtr LoadCtntObj(const std::string& key);
    LayoutPtr GetHVMaterialPrefab();

    // Pictures
    TexturePtr LoadTextureResAssetBundle(e_ResourceType, const std::string& name, int bundle = 0,
                                         const std::string& folder = "");
    TexturePtr LoadTextureRes_Num(e_ResourceType, const std::string& name, int more = 0);

    // Materials
    MaterialPtr LoadFieldMaterialRes(e_ResourceType, const std::string& name, int more = 0);
    MaterialPtr LoadFieldMaterialRes_Sub(e_ResourceType, const std::string& folder, const std::string& name);
    MaterialPtr LoadMaterialResAssetBundle(e_ResourceType, const std::string& name);

    // Animations
    AnimationClipPtr LoadAnimationRes(e_ResourceType, const std::string& name, const std::string& folder = "");
    ControllerPtr LoadAniControllerRes(e_ResourceType, const std::string& name, const std::string& folder = "");
    ControllerPtr LoadAniControllerResAssetBundle(e_ResourceType, const std::string& name,
                                                  const std::string& folder = "", int bundle = 0);

    // Atlases, by name as sprites want them
    std::string GetUiItemAtlas() const { return "UI/UIItem/UIItem"; }
    std::string GetUiBuildingAtlas() const { return "UI/IconBuildTb_Texture/IconBuildTb_Texture"; }
    std::string GetIconQuestChaTb() const { return "UI/IconQuestChaTb/IconQuestChaTb"; }
    std::string GetUIBuildShopAtlas() const { return "UI/UIBuildShop/UIBuildShop"; }
    std::string GetUISellAtlas() const { return "UI/UISell/UISell"; }
    std::string GetUITaskAtlas() const { return "UI/UITask/UITask"; }
    std::string GetUIMenuAtlas() const { return "UI/UIMenu/UIMenu"; }
    std::string GetUIDungeonAtlas() const { return "UI/UIDungeon/UIDungeonAtlas"; }
    std::string GetUIMarketAtlas() const { return "UI/UIMarket/UIMarket"; }
    std::string GetProductMtrlIconAts(int key) const; // empty when there is no such atlas

    Ref<Sprite> SpriteAtlasChange(Ref<Sprite>, e_AtlasType);
    Ref<Sprite> QuestIconSprite(Ref<Sprite>, const std::string& name); // the first letter tells the atlas
    Ref<Sprite> SocialShopMtrlSellItemSprite(Ref<Sprite>, const std::string& name, bool sell);

    // Bushes are kept when the town is left, and planted again in the next one.
    Ref<Object> GetBushObject(const std::string& model); // none when all stand in the town
    void AddUsedBush(const std::string& model, Ref<Object>);
    void ResetBushObject();

    // So are the templates of units and event objects, once the first town was left.
    LayoutPtr GetFunitObject(const std::string& model);
    LayoutPtr GetEVunitObject(const std::string& model);
    void AddUsedFunit(const std::string& model, LayoutPtr);
    void AddUsedEVunit(const std::string& model, LayoutPtr);
    void ResetFunitObject();
    void ResetEVunitObject();

    void ClearShareObjectDic() { shareObjectDic.clear(); }
    void ClearTexture2DCache();

    // Lays the children in a centred row and returns its width.
    int TransformChildRePosition(Ref<Object> parent, float itemSize);

    Pool<Ref<Object>> reusedBushDic;

private:
    LayoutPtr LoadUnit(const std::string& name, bool fromBundle, const std::string& path);
    LayoutPtr LoadEvent(const std::string& name);

    Pool<LayoutPtr> reusedFunitDic, reusedEVunitDic;
    bool HaveFunitList = false, HaveEVunitList = false; // their templates are looked for in the pools first
    Ref<Object> reuseBushObj;                           // the kept bushes hang below it

    Cache<LayoutPtr> shareObjectDic;
    Cache<TexturePtr> texture2DCache;
    Cache<MaterialPtr> shareMaterialDic;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::GameResManager>();
