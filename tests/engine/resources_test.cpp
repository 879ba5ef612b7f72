#include <gtest/gtest.h>

#include "engine/resources.h"

#include <filesystem>
#include <fstream>

#include "engine/json.h"
#include "engine/layout.h"
#include "engine/material.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "engine/ui/sprite.h"

namespace
{

using namespace engine;
namespace fs = std::filesystem;

class ResourcesTest : public testing::Test
{
protected:
    ResourcesTest() { takeReports(); }
    ~ResourcesTest() override { fs::remove_all(folder); }

    void write(const std::string& name, const std::string& text) const
    {
        fs::create_directories((folder / name).parent_path());
        std::ofstream(folder / name, std::ios::binary) << text;
    }

    const fs::path folder = fs::path(testing::TempDir()) / "resources";
    Runtime game{{.contentFolder = folder}};
};

TEST_F(ResourcesTest, AreLookedUpAgainAfterAMissAndReadOnceWhileInUse)
{
    const std::string wave(
        "RIFF\x26\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x80\x3e\0\0\2\0\x10\0data\2\0\0\0\0\x40", 46);
    const auto check = [&](const auto& find, const std::string& file, const std::string& text) {
        EXPECT_FALSE(find());
        freeUnusedResources(); // until then a template isn't looked for again
        write(file, text);
        auto found = find();
        ASSERT_TRUE(found) << file;
        fs::remove(folder / file);
        EXPECT_EQ(find(), found);
        found = nullptr;
        freeUnusedResources();
        EXPECT_FALSE(find()) << file;
    };
    check([] { return findLayout("UI/Window"); }, "layouts/UI/Window.json", "{}");
    check([] { return findResource<Material>("Bush/B_bush_M"); }, "materials/Bush/B_bush_M.json", "{}");
    check([] { return findSound("Sound/click"); }, "sounds/Sound/click.wav", wave);
}

TEST_F(ResourcesTest, ATextureIsAPictureOfTheAtlasThatIsItsFolder)
{
    write("fonts.json", "{}");
    write("pictures/ui.json", R"({"UI/Icons": {"coin": {"color": "ffcc00"}}})");
    const TexturePtr coin = findTexture("UI/Icons/coin");
    ASSERT_TRUE(coin);
    EXPECT_EQ(findTexture("coin"), coin);
    EXPECT_FALSE(findTexture("UI/coin"));
    EXPECT_TRUE(pictures().hasAtlas("UI/Icons"));
    EXPECT_FALSE(pictures().hasAtlas("UI"));

    std::weak_ptr<Texture> watched = coin;
    freeUnusedResources();
    EXPECT_EQ(findTexture("coin"), coin);
}

TEST_F(ResourcesTest, LayoutsNameThem)
{
    write("fonts.json", "{}");
    write("pictures/ui.json", R"({"UI": {"sky": {"color": "0000ff"}}})");
    write("materials/night.json", R"({"numbers": {"_Selected": 0.5}, "textures": {"_MainTex": "UI/sky"}})");
    const TexturePtr sky = findTexture("UI/sky");
    takeReports();
    Material material;
    read("night", material, {});
    EXPECT_EQ(material.numbers["_Selected"], 0.5f);
    EXPECT_EQ(material.textures["_MainTex"], sky);

    read("day", material, {.key = "test"});
    EXPECT_EQ(material.numbers.size(), 1u);
    const auto view =
        instantiate(Layout::parse(R"({"name": "Back", "TextureView": {"texture": "UI/sea"}})"), "test", {})
            ->get<TextureView>();
    EXPECT_FALSE(view->texture);
    EXPECT_EQ(takeReports(), (std::vector<std::string>{
                                 "test: expected Material, found \"day\"",
                                 "test: Back/TextureView/texture: expected the path of a picture, found \"UI/sea\""}));
}

} // namespace
