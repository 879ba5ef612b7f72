#include <gtest/gtest.h>

#include "core/game_res_manager.h"

#include <filesystem>
#include <fstream>

#include "core/asset_bundle_manager.h"
#include "engine/bundles.h"
#include "engine/json.h"
#include "engine/material.h"
#include "engine/ui/sprite.h"
#include "tests/engine/test_server.h"
#include "tests/play/player.h"

namespace
{

using namespace quillhaven;
using enum e_ResourceType;
namespace fs = std::filesystem;

class Resources : public testing::Test
{
protected:
    ~Resources() override { fs::remove_all(folder); }

    void write(const std::string& file, const std::string& text) const
    {
        fs::create_directories((folder / file).parent_path());
        std::ofstream(folder / file) << text;
    }

    // Makes a bundle known as the start of the game does.
    void offer(const std::string& name, const Assets& assets)
    {
        TestServer<> server;
        server.Get("/.*", [bytes = writeBundle(assets)](const auto&, auto& response) {
            response.set_content(bytes, "application/octet-stream");
        });
        const auto bundle = player.game.bundles.load("http://" + server.start() + "/" + name, 1);
        player.waitUntil([&] { return bundle->done(); });
        const auto store = HVAssetBundleManager::Instance();
        store->assetBundleDataTable[name] = {1, 1, name};
        store->dictAssetBundleRefs[name] = bundle;
    }

    static std::string png()
    {
        const fs::path file = fs::path(testing::TempDir()) / "pixel.png";
        Texture(3, 1).savePng(file);
        const std::string bytes = Folder(file.parent_path()).read(file.filename().native()).value();
        fs::remove(file);
        return bytes;
    }

    const fs::path folder = fs::path(testing::TempDir()) / "resources";
    Player player{{.contentFolder = folder}};
    Ref<GameResManager> resources = GameResManager::Instance();
};

TEST_F(Resources, LieInTheFolderOfTheirKind)
{
    using R = GameResManager;
    const struct
    {
        const char* file;
        std::function<std::shared_ptr<const void>(R&)> load;
    } cases[] = {
        {"layouts/FieldObject/Building/U_Mill/U_Mill_001",
         [](R& r) { return r.LoadObjectAssetBundle(UNIT, "U_Mill_001"); }},
        {"layouts/FieldObject/Building/U_Inn/U_Inn_001_flip",
         [](R& r) { return r.LoadObjectAssetBundle(UNIT, "U_Inn_001_flip", 0, 5); }},
        {"layouts/FieldObject/Building/U_portal/Box",
         [](R& r) { return r.LoadObjectAssetBundle_Sub(UNIT, "U_portal", "Box"); }},
        {"layouts/FieldObject/Effect/Eff_Zzz", [](R& r) { return r.LoadObjectAssetBundle(EFFECT, "Eff_Zzz"); }},
        {"layouts/FieldObject/Touch/T_Bee/T_Bee_001",
         [](R& r) { return r.LoadObjectAssetBundle(TOUCHPLAY, "T_Bee_001"); }},
        {"layouts/MiniGame/Fishing/Rod", [](R& r) { return r.LoadObjectAssetBundle_Sub(MINIGAME, "Fishing", "Rod"); }},
        {"layouts/FieldObject/Bush/B_bush/B_bush_001",
         [](R& r) { return r.LoadFieldObjectRes(BUSH, "B_bush/B_bush_001"); }},
        {"layouts/FieldObject/Character/Character/Anna/Anna",
         [](R& r) { return r.LoadFieldObjectRes(CHARACTER, "Anna"); }},
        {"layouts/FieldObject/Prefab/NoRoad", [](R& r) { return r.LoadFieldObjectRes(COMMON, "NoRoad"); }},
        {"layouts/FieldObject/DG_Stage/Cave/Bat",
         [](R& r) { return r.LoadFieldObjectRes_Sub(DG_STAGE, "Cave", "Bat"); }},
        {"layouts/FieldObject/Building_in/Bakery/Bakery",
         [](R& r) { return r.LoadFieldObjectRes_Num(BUILDING_IN, "Bakery", -4); }},
        {"layouts/FieldObject/Building/U_work/U_work_001_3X3",
         [](R& r) { return r.LoadFieldObjectRes_Num(UNIT, "U_work_001_3X3", 4); }},
        {"layouts/FieldObject/Weapon/Axe/Axe", [](R& r) { return r.GetCharWeapon("Axe"); }},
        {"layouts/ContinentAdventure/CtntObj/7", [](R& r) { return r.LoadCtntObj("7"); }},
        {"layouts/Prefabs/Q_UI_Prefabs/HVMaterialPrefab", [](R& r) { return r.GetHVMaterialPrefab(); }},
        {"materials/FieldObject/Building/M_Inn/Materials/M_Inn_001",
         [](R& r) { return r.LoadFieldMaterialRes(UNIT, "M_Inn_001"); }},
        {"materials/FieldObject/Bush/B_bush/Materials/B_bush_M",
         [](R& r) { return r.LoadFieldMaterialRes(BUSH, "B_bush_M"); }},
        {"materials/FieldObject/Building/Common/Roof",
         [](R& r) { return r.LoadFieldMaterialRes_Sub(UNIT, "Common", "Roof"); }},
        {"materials/FieldObject/Prefab/Road", [](R& r) { return r.LoadMaterialResAssetBundle(COMMON, "Road"); }},
        {"clips/FieldObject/Character/Animation/Anna/walk",
         [](R& r) { return r.LoadAnimationRes(ANIMATION, "walk", "Anna"); }},
        {"controllers/FieldObject/Character/BuildingInAni/bake",
         [](R& r) { return r.LoadAniControllerRes(BUILDING_ANI, "bake"); }},
        {"controllers/MiniGame/fish", [](R& r) { return r.LoadAniControllerRes(MINIGAME, "fish"); }},
        {"controllers/MiniGame/Fishing/pull",
         [](R& r) { return r.LoadAniControllerResAssetBundle(MINIGAME, "pull", "Fishing"); }},
    };
    for (const auto& [file, load] : cases)
    {
        EXPECT_FALSE(load(*resources)) << file;
        freeUnusedResources(); // or it would not be looked for again
        write(file + std::string(".json"), "{}");
        EXPECT_TRUE(load(*resources)) << file;
    }
}

TEST_F(Resources, SoDoPictures)
{
    using R = GameResManager;
    const struct
    {
        const char *atlas, *name;
        std::function<TexturePtr(R&, const char*)> load;
    } cases[] = {
        {"UI/IconBuildTb_Texture", "mill",
         [](R& r, auto name) { return r.LoadTextureResAssetBundle(ICON_BUILD, name); }},
        {"UI/IconCharTb_Texture", "anna", [](R& r, auto name) { return r.LoadTextureResAssetBundle(ICON_CHAR, name); }},
        {"UI/UIItem_Texture", "mill", // a toy
         [](R& r, auto name) { return r.LoadTextureResAssetBundle(ICON_ITEM, name); }},
        {"UI/UIEvent_Texture", "may", [](R& r, auto name) { return r.LoadTextureResAssetBundle(SEASON_EVENT, name); }},
        {"UI/UIEvent_Texture/June", "june",
         [](R& r, auto name) { return r.LoadTextureResAssetBundle(SEASON_EVENT, name, 0, "June"); }},
        {"UI/UIPass", "pass", [](R& r, auto name) { return r.LoadTextureResAssetBundle(BATTLEPASS, name); }},
        {"UI/Ui_BgTexture", "sky", [](R& r, auto name) { return r.LoadTextureRes_Num(UI_BG, name); }},
        {"UI/LoadingImg/LoadingImg_Eng", "wait",
         [](R& r, auto name) { return r.LoadTextureRes_Num(LOADING_IMG, name); }},
        {"FieldObject/DG_Stage/cave", "cave", [](R& r, auto name) { return r.LoadTextureRes_Num(DG_STAGE, name); }},
        {"FieldObject/Event/E_Kite", "E_Kite_001", [](R& r, auto name) { return r.LoadTextureRes_Num(EVENT, name); }},
    };
    Json atlases;
    for (const auto& [atlas, name, load] : cases)
        atlases[atlas][name]["color"] = "ff0000";
    write("fonts.json", "{}");
    write("pictures/ui.json", atlases.dump());
    for (const auto& [atlas, name, load] : cases)
    {
        const TexturePtr picture = load(*resources, name);
        EXPECT_TRUE(picture) << name;
        EXPECT_EQ(picture, findTexture(atlas + std::string("/") + name));
    }
    EXPECT_FALSE(resources->LoadTextureResAssetBundle(ICON_ITEM, ""));
}

TEST_F(Resources, OrInABundle)
{
    const std::string tower = "U_Tower_001";
    EXPECT_FALSE(resources->LoadObjectAssetBundle(UNIT, tower, 1));
    offer("fieldobject/building.bundle", {{tower, R"({"children": [{"name": "Door"}]})"},
                                          {"tower", png()},
                                          {"stone", R"({"numbers": {"_Selected": 1}})"}});
    offer("FieldObject/Character/Animation/.bundle", {{"walk", R"({"slots": [{"name": "walk"}]})"}});

    const auto made = instantiate(resources->LoadObjectAssetBundle(UNIT, tower, 1), {});
    EXPECT_EQ(made->name, tower);
    EXPECT_TRUE(made->child("Door"));
    EXPECT_EQ(resources->LoadTextureResAssetBundle(UNIT, "tower")->width(), 3);
    EXPECT_EQ(resources->LoadMaterialResAssetBundle(UNIT, "stone")->numbers.at("_Selected"), 1);
    EXPECT_EQ(resources->LoadAniControllerResAssetBundle(ANIMATION, "walk")->slots.size(), 1u);
    EXPECT_FALSE(resources->LoadObjectAssetBundle(UNIT, tower));
}

TEST_F(Resources, ANameTooShortForItsNumberHasNone)
{
    EXPECT_FALSE(resources->LoadObjectAssetBundle(UNIT, "Mill", 0, 1));
    EXPECT_FALSE(resources->LoadFieldObjectRes_Num(UNIT, "Mill", -5));
}

TEST_F(Resources, BushesAreKeptForTheNextTown)
{
    EXPECT_FALSE(resources->GetBushObject("oak"));
    const Ref<Object> town = world().create("town"), oak = world().create("oak", town),
                      fir = world().create("fir", town);
    resources->AddUsedBush("oak", oak);
    resources->AddUsedBush("fir", fir);
    EXPECT_FALSE(resources->GetBushObject("oak")) << "it stands in the town";

    fir->destroy();
    resources->ResetBushObject();
    town->destroy();
    ASSERT_TRUE(oak);
    EXPECT_FALSE(oak->active());
    EXPECT_EQ(oak->parent()->name, "Reuse_BushObj");

    EXPECT_FALSE(resources->GetBushObject("fir"));
    EXPECT_EQ(resources->GetBushObject("oak"), oak);
    EXPECT_TRUE(oak->active());
    EXPECT_FALSE(resources->GetBushObject("oak"));
}

TEST_F(Resources, TemplatesOfUnitsServeTheNextTownToo)
{
    write("layouts/FieldObject/Building/U_Mill/U_Mill_001.json", "{}");
    const LayoutPtr mill = resources->LoadObjectAssetBundle(UNIT, "U_Mill_001");
    EXPECT_FALSE(resources->GetFunitObject("U_Mill_001"));
    resources->ResetFunitObject();
    EXPECT_EQ(resources->LoadObjectAssetBundle_Sub(UNIT, "elsewhere", "U_Mill_001"), mill);
    EXPECT_FALSE(resources->LoadObjectAssetBundle_Sub(UNIT, "elsewhere", "U_Mill_001")) << "the only one is taken";
}

TEST_F(Resources, SpritesFindTheirAtlas)
{
    const Ref<Sprite> sprite = world().create("icon").add<Sprite>();
    sprite->atlas = "own";
    EXPECT_EQ(resources->SpriteAtlasChange(sprite, e_AtlasType::None)->atlas, "own");
    EXPECT_EQ(resources->SpriteAtlasChange(sprite, e_AtlasType::Market)->atlas, "UI/UIMarket/UIMarket");
    EXPECT_EQ(resources->SocialShopMtrlSellItemSprite(sprite, "egg", true)->atlas, "UI/UISell/UISell");
    for (const char* other : {"", "x1"})
        EXPECT_EQ(resources->QuestIconSprite(sprite, other)->spriteName, "egg");
    EXPECT_EQ(resources->QuestIconSprite(sprite, "q1")->atlas, "UI/IconQuestChaTb/IconQuestChaTb");
    EXPECT_EQ(resources->QuestIconSprite(sprite, "N1")->atlas, "UI/IconBuildTb_Texture/IconBuildTb_Texture");
    EXPECT_EQ(sprite->spriteName, "N1");
}

TEST_F(Resources, ChildrenAreLaidOutInACentredRow)
{
    const Ref<Object> row = world().create("row");
    EXPECT_EQ(resources->TransformChildRePosition(row, 215), 0);
    for (const char* name : {"a", "b"})
        world().create(name, row);
    EXPECT_EQ(resources->TransformChildRePosition(row, 215), 430);
    EXPECT_EQ(row->child(size_t(0))->position(), vec3(-107, 0, 0));
    EXPECT_EQ(row->child(1)->position(), vec3(108, 0, 0));
}

} // namespace
