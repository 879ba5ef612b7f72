#include <gtest/gtest.h>

#include "engine/pictures.h"

#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/joined_files.h"
#include "engine/json.h"
#include "engine/picture_maker.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "town/people/figures.h"

namespace
{

using namespace engine;

std::string writeFile(const std::string& name, const std::string& text)
{
    const auto path = testing::TempDir() + name;
    std::ofstream(path) << text;
    return path;
}

// A content folder with these pictures.
std::string folderWith(const std::string& pictures)
{
    const std::string folder = testing::TempDir() + "pictures_test";
    std::filesystem::create_directories(folder + "/pictures");
    std::filesystem::copy("content/fonts.json", folder, std::filesystem::copy_options::overwrite_existing);
    std::ofstream(folder + "/pictures/town.json") << pictures;
    return folder;
}

std::array<vec2, 4> corners(float width, float height)
{
    return {vec2{0, height}, {0, 0}, {width, 0}, {width, height}};
}

int inkIn(const Texture& texture)
{
    int count = 0;
    for (int y = 0; y < texture.height(); ++y)
        for (int x = 0; x < texture.width(); ++x)
            count += texture.pixel(x, y).a > 0.5f;
    return count;
}

TEST(Pictures, EveryPictureOfTheGameCanBeDrawn)
{
    takeReports();
    pictureMaker = quillhaven::drawFigure;
    Runtime game{{.contentFolder = "content"}};
    Pictures& pictures = game.pictures();
    const auto atlases = readJoinedFiles("content/pictures", 2);
    for (const auto& [atlas, entries] : atlases.items())
        for (const auto& [name, entry] : (entries.is_string() ? atlases[entries.get<std::string>()] : entries).items())
            EXPECT_TRUE(pictures.find(atlas, name)) << atlas << "/" << name;
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST(Pictures, EmojiStandOnTheGroundAtEverySize)
{
    Pictures pictures;
    pictures.load(folderWith(R"({"Town": {"house": {"emoji": "🏠", "height": 200}}})"));
    EXPECT_FALSE(pictures.find("Town", "castle"));
    EXPECT_FALSE(pictures.find("Farm", "house"));
    for (const float height : {0.f, 20.f, 33.f, 1000.f})
    {
        const Picture* house = pictures.find("", "house", height);
        ASSERT_TRUE(house);
        EXPECT_EQ(house->size.y, 200);
        const Texture& texture = *house->texture;
        EXPECT_TRUE(height == 0 || texture.height() >= std::min(height, 100.f));
        const int feet = texture.height() - 1 - texture.height() / 100; // an enlarged edge is rounder
        EXPECT_GT(texture.pixel(texture.width() / 2, feet).a, 0.2f);
    }
    EXPECT_LT(pictures.find("", "house", 20)->texture->height(), 24);
}

TEST(Pictures, AreFreedOnceNobodyAsksForThem)
{
    Pictures pictures;
    pictures.load(folderWith(R"({"Town": {"house": {"emoji": "🏠"}, "tree": {"emoji": "🌳"}}})"));
    for (const float height : {0.f, 20.f, 1000.f})
    {
        const std::weak_ptr house = pictures.find("Town", "house", height)->texture,
                            tree = pictures.find("Town", "tree", height)->texture;
        for (int minutes = 0; minutes < 5; ++minutes)
        {
            Time::clock += 60;
            EXPECT_EQ(pictures.find("Town", "house", height)->texture, house.lock());
            pictures.freeUnused();
        }
        EXPECT_FALSE(house.expired());
        EXPECT_TRUE(tree.expired());
    }
}

// Who opens one screen after the other sees the latest again at once.
TEST(Pictures, TheOldestGoWhereTooMuchWaits)
{
    constexpr int halls = 5;
    Json described;
    for (int hall = 0; hall < halls; ++hall)
        described["Town"][std::to_string(hall)] = {{"box", {{"size", {2048, 2048}}}}};
    Pictures pictures;
    pictures.load(folderWith(writeJson(described)));
    std::vector<std::weak_ptr<Texture>> seen;
    for (int hall = 0; hall < halls; ++hall, Time::clock += 1)
        seen.push_back(pictures.find("Town", std::to_string(hall))->texture);
    pictures.freeUnused();
    EXPECT_FALSE(seen.front().expired());
    Time::clock += 20;
    pictures.freeUnused();
    EXPECT_TRUE(seen.front().expired());
    EXPECT_FALSE(seen.back().expired());
}

// As while somebody zooms.
TEST(Pictures, AnotherSizeServesUntilAWorkerHasDrawnTheNewOne)
{
    Jobs jobs;
    Pictures pictures(&jobs);
    pictures.load(folderWith(R"({"Town": {"house": {"emoji": "🏠"}}})"));
    const auto heightAt = [&](float pixels) { return pictures.find("Town", "house", pixels)->texture->height(); };
    EXPECT_EQ(heightAt(20), 20);
    EXPECT_EQ(heightAt(40), 20);
    while (jobs.busy())
        std::this_thread::yield();
    jobs.poll();
    EXPECT_EQ(heightAt(40), 40);
    EXPECT_EQ(heightAt(20), 20);
    EXPECT_GE(heightAt(100), 100) << "what pops up is a blot at first";
}

TEST(Pictures, WhatStandsDarkensTheGroundAtItsFeet)
{
    Pictures pictures;
    pictures.load(folderWith(R"({"Town": {"posts": [
        {"shape": [[-100, -50], [100, 50]], "color": "ffffff"},
        {"shape": [[-20, -30], [20, 0]], "color": "ff0000", "at": [-50, 20], "again": [[50, 10]], "hasShade": true}]}})"));
    const Texture& drawn = *pictures.find("Town", "posts")->texture;
    const Color ground{1, 1, 1, 1}, post{1, 0, 0, 1};
    for (const auto& [x, feet] : {std::pair{50, 70}, {150, 60}})
    {
        EXPECT_EQ(drawn.pixel(x, feet - 1), post) << "it lies behind them";
        EXPECT_LT(drawn.pixel(x, feet + 1).g, 0.9f);
        EXPECT_EQ(drawn.pixel(x, feet + 10), ground);
    }
}

TEST(Pictures, BordersOfABoxKeepTheirWidth)
{
    Pictures pictures;
    pictures.load(folderWith(R"({"UI": {"box": {"box":
        {"size": [30, 30], "radius": 4, "border": 4, "shadow": 0, "top": "00ff00", "bottom": "00ff00", "edge": "ff0000"}}}})"));
    Display display(200, 100);
    display.begin();
    drawPicture(display.canvas(), *pictures.find("UI", "box"), corners(200, 100), {200, 100});
    const auto drawn = display.read();
    const Color red{1, 0, 0, 1}, green{0, 1, 0, 1};
    for (const auto& [x, y, expected] : {std::tuple{2, 50, red},
                                         {6, 50, green},
                                         {193, 50, green},
                                         {197, 50, red},
                                         {100, 2, red},
                                         {100, 6, green},
                                         {100, 97, red}})
        EXPECT_EQ(drawn->pixel(x, y), expected) << x << ", " << y;
}

TEST(Pictures, ABrokenFileTellsTheLine)
{
    takeReports();
    const std::string folder = folderWith("{\n\"Town\": }");
    Pictures().load(folder);
    const auto reports = takeReports();
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].rfind(folder + "/pictures/town.json: line 2, column 9", 0), 0u) << reports[0];
}

TEST(Pictures, ABadEntryTellsItsPlaceAndLeavesTheOthers)
{
    struct Case
    {
        std::string entry, report;
    };
    const Case cases[] = {
        {R"({"emoji": 7})", "UI/bad/emoji: expected a text, found 7"},
        {R"({"emojy": "🏠"})", R"(UI/bad/emojy: expected a field of PictureLayer, found "🏠")"},
        {R"({"box": {"size": [9e9, 10]}})",
         "UI/bad: expected an emoji, a text, a file, a box with its size, a shape or a color"},
        {R"({"box": {"size": [10, 10], "radius": 1e9}})", "UI/bad: expected an emoji"},
        {R"([{"emoji": "🏠", "height": 1}, {"emoji": "🏠", "height": 2000}])", "UI/bad: is too large"},
        {R"([{"emoji": "🏠"}, {"emoji": "x"}])", "UI/bad: can't be drawn"},
        {R"("house")", R"(UI/bad: expected the fields of PictureLayer, found "house")"},
        {R"({"file": "no_picture.png"})", "no_picture.png: expected a picture"},
        {R"({"emoji": "x"})", "UI/bad: can't be drawn"},
    };
    for (const auto& [entry, expected] : cases)
    {
        takeReports();
        const auto folder = folderWith(R"({"UI": {"bad": )" + entry + R"(, "good": {"color": "ff0000"}}})");
        std::ofstream(folder + "/no_picture.png") << "text";
        Pictures pictures;
        pictures.load(folder);
        EXPECT_FALSE(pictures.find("UI", "bad"));
        EXPECT_TRUE(pictures.find("UI", "good"));
        const auto reports = takeReports();
        EXPECT_TRUE(!reports.empty() && reports[0].find(expected) != std::string::npos)
            << expected << "\n"
            << (reports.empty() ? "" : reports[0]);
    }
}

struct FontsTest : testing::Test
{
    Fonts fonts;

    void SetUp() override
    {
        fonts.load("content/fonts.json");
        takeReports();
    }
};

TEST_F(FontsTest, MeasuresWhatItPrints)
{
    for (const char* text : {"Quillhaven", "햇살 마을", "José 漢字", "밀 🌾 12", "👩‍🌾⚙️", ""})
    {
        const vec2 size = fonts.measure("bold", 24, text);
        EXPECT_EQ(size.y, fonts.lineHeight("bold", 24));
        if (const Picture& line = fonts.print("bold", 24, text); line.texture)
        {
            EXPECT_EQ(line.size, size) << text;
            EXPECT_GT(inkIn(*line.texture), 20) << text;
            const Picture& outline = fonts.print("bold", 24, text, 2);
            EXPECT_EQ(outline.size, size + 4.f) << text;
            EXPECT_GT(inkIn(*outline.texture), inkIn(*line.texture)) << text;
        }
    }
}

TEST_F(FontsTest, EmojiKeepTheirColoursAndTheirRoom)
{
    const Picture* emoji = fonts.printEmoji("", 24, "밀 🌾 12");
    ASSERT_TRUE(emoji);
    EXPECT_EQ(emoji->size, fonts.print("", 24, "밀 🌾 12").size);
    EXPECT_GT(inkIn(*emoji->texture), 20);
    EXPECT_FALSE(fonts.printEmoji("", 24, "밀 12"));
}

TEST_F(FontsTest, SurvivesWhatNoFontHas)
{
    for (const std::string text :
         {"\xff\xfe", "\xf0\x9f", "\xed\xa0\x80", "\U0010FFFD", "\uFE0F", "\u200D", "a\nb\t", "\x01"})
    {
        fonts.print("", 24, text, 1);
        fonts.printEmoji("", 24, text);
    }
    for (const float height : {-5.f, 0.f, 1e9f})
        fonts.print("", height, "A");
    EXPECT_EQ(fonts.measure("gothic", 24, "A"), fonts.measure("", 24, "A"));
    EXPECT_EQ(takeReports(), std::vector<std::string>{"content/fonts.json: there is no font gothic"});
}

TEST_F(FontsTest, LetsGoOfLinesThatAreNoLongerPrinted)
{
    const std::weak_ptr unused = fonts.print("", 10, "unused").texture;
    const std::weak_ptr used = fonts.print("", 10, "used").texture;
    for (int i = 0; i < 3000; ++i)
    {
        fonts.print("", 10, std::to_string(i));
        fonts.print("", 10, "used");
    }
    EXPECT_TRUE(unused.expired());
    EXPECT_FALSE(used.expired());
    for (const char* later : {"a minute", "two minutes"})
    {
        Time::clock += 60;
        fonts.print("", 10, later);
    }
    EXPECT_TRUE(used.expired());
}

TEST(Fonts, WithoutAnyFontNothingIsPrinted)
{
    takeReports();
    Fonts fonts;
    const auto broken = writeFile("broken.ttf", "text");
    fonts.load(
        writeFile("fonts.json", R"({"folders": [")" + std::filesystem::path(broken).parent_path().string() +
                                    R"("], "fonts": [{"name": "a", "file": "broken.ttf"}], "emoji": "none.ttf"})"));
    EXPECT_FALSE(fonts.print("a", 20, "Hello 🌾").texture);
    EXPECT_EQ(fonts.measure("a", 20, "Hello"), vec2(0, 0));
    const auto reports = takeReports();
    ASSERT_GE(reports.size(), 2u);
    EXPECT_NE(reports[0].find("fonts.json: expected the font none.ttf in one of the folders"), std::string::npos);
    EXPECT_NE(reports[1].find("broken.ttf: expected a font"), std::string::npos);
}

} // namespace
