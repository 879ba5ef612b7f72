// The developers' viewers, opened over a town. PICTURES=/tmp ./test DeveloperTools keeps a picture of each.
#include "devtools/dungeonpreview/dungeon_stage_setting.h"
#include "devtools/guidetool/text_tutorial_guide_test_script.h"
#include "devtools/mapimport/map_import_screen.h"
#include "devtools/mapimport/tile_samples.h"
#include "devtools/rescheck/resources_error_script.h"
#include "devtools/viewers/cs_ani_tool.h"
#include "devtools/viewers/cs_ani_tool_unit.h"
#include "devtools/viewers/cs_effect_manager.h"
#include "devtools/viewers/cs_unit_tool.h"
#include "devtools/viewers/lineup.h"
#include "engine/field/field_sprite.h"
#include "engine/key_names.h"
#include "engine/layout.h"
#include "engine/services.h"
#include "tests/play/in_town.h"
#include "town/people/figures.h"
#include "town/units/unit_templates.h"

namespace
{

using namespace quillhaven;

struct Pocket : Clipboard
{
    std::string kept;

    std::string text() const override { return kept; }
    void setText(const std::string& text) override { kept = text; }
};

// A copy that the game can find in the place of its own.
struct EditedContent
{
    const std::filesystem::path here = std::filesystem::current_path(),
                                folder = std::filesystem::temp_directory_path() / "edited";

    EditedContent()
    {
        std::filesystem::create_directories(folder);
        std::filesystem::copy("content", folder / "content", std::filesystem::copy_options::recursive);
    }
    ~EditedContent()
    {
        std::filesystem::current_path(here);
        std::filesystem::remove_all(folder);
        forgetFigures();
        forgetUnitLooks();
    }
};

struct DeveloperTools : InTown
{
    static constexpr double patience = 60; // while the content is read again

    DeveloperTools() { closeGreetings(); }

    template <class Tool>
    Ref<Tool> open()
    {
        const auto tool = OpenScreen<Tool>();
        EXPECT_EQ(emptyReferences(*tool), std::vector<std::string>{});
        player->wait(1);
        return tool;
    }
    void close()
    {
        tap("closeBtn");
        EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
        EXPECT_EQ(takeReports(), std::vector<std::string>{});
    }
    Ref<Object> shown() const // the model on the table
    {
        const auto table = world().find("table");
        return table->childCount() > 0 ? table->child(size_t(0)) : nullptr;
    }
    void hold(char key, double seconds)
    {
        player->game.input.pressLetter(key);
        player->wait(seconds);
        player->game.input.releaseLetter(key);
        player->wait(0.1);
    }
};

TEST_F(DeveloperTools, ShowPeopleBuildingsAndEffects)
{
    open<cs_AniTool>();
    const auto hands = [&] {
        std::string held;
        for (const char* hand : {"RightHand", "LeftHand"})
            for (const auto& weapon : shown()->child(hand)->children())
                held += weapon->name + ' ';
        return held;
    };
    const auto take = [&](const std::string& weapon, const std::string& hand) {
        tap("weapons");
        tap(weapon);
        tap("weaponButton/" + hand);
    };
    tap("character/name");
    show("people-names");
    tap("archer_woman");
    EXPECT_EQ(hands(), "bow ");
    take("sword", "first");
    EXPECT_EQ(hands(), "sword ");
    take("G_shield_001", "first"); // not there
    take("G_shield_001", "second");
    EXPECT_EQ(hands(), "sword G_shield_001 ");
    show("people");
    take("bow", "first");
    EXPECT_EQ(hands(), "sword G_shield_001 ");
    take("bow", "second");
    EXPECT_EQ(hands(), "bow ");
    tap("animation/next");
    EXPECT_TRUE(player->sees("Walk"));
    tap("character/name");
    tap("C_el_wizard_t001_004");
    tap("character/back"); // from the first one to the last
    EXPECT_TRUE(player->sees("wizard_man"));
    close();

    open<cs_AniTool_unit>();
    EXPECT_TRUE(player->sees("storehouse_001")); // the second one
    tap("unit/back");
    tap("unit/back");
    EXPECT_TRUE(player->sees("three_day_tree_001"));
    tap("unit/name");
    tap("castle_001");
    show("buildings");
    tap("animations");
    tap("unit_up");
    player->wait(1);
    EXPECT_GT(shown()->child("Holder/Model")->position().y, 0.2f);
    tap("reloadBtn");
    player->waitUntil([this] { return bool(shown()); }, patience);
    close();

    open<cs_EffectManager>();
    EXPECT_FALSE(shown());
    tap("effect/back"); // from nothing to the last one
    EXPECT_TRUE(shown());
    tap("effect/name");
    tap("Eff_CareFire");
    player->wait(0.3);
    show("effects");
    close();
}

// Somebody edits the files while the game runs.
TEST_F(DeveloperTools, ShowWhatHasJustChanged)
{
    const EditedContent edited;
    const auto edit = [&](const char* file, const std::string& former, const std::string& now) {
        Folder content(edited.folder / "content");
        std::string text = content.read(file).value();
        const size_t place = text.find(former);
        ASSERT_NE(place, text.npos) << file;
        content.write(file, text.replace(place, former.size(), now));
    };
    const auto picture = [&] { return shown()->child("Holder/Model/unit_base")->get<FieldSprite>()->picture; };
    edit("tables/town/fieldunitdata.json", R"("model_name": "storehouse_001")", R"("model_name": "fir_001")");
    edit("town/unit_looks.json", R"("fir_001": {"pictures": ["fir"])", R"("fir_001": {"pictures": ["oak"])");
    edit("town/figures.json", R"("guard_man": {)", R"("a_new_face": {)");

    open<cs_AniTool_unit>();
    EXPECT_EQ(picture(), "storehouse");
    std::filesystem::current_path(edited.folder);
    tap("reloadBtn");
    player->waitToSee("fir_001", patience);
    EXPECT_EQ(picture(), "oak");
    close();

    open<cs_AniTool>();
    tap("character/name");
    EXPECT_TRUE(player->sees("a_new_face"));
    close();
}

TEST_F(DeveloperTools, ShowManyAtOnce)
{
    open<cs_text>();
    EXPECT_TRUE(player->sees("Animation Name : Idle01"));
    tap("Dance");
    show("lineup");
    EXPECT_LT(world().find("Cell")->get<Sprite>()->width, 380) << "the first one, far from the middle";
    EXPECT_TRUE(player->sees("Animation Name : Dance"));
    const auto guard = world().find("guard_man")->child(size_t(0));
    const float before = guard->angles().y;
    const vec2 face = pixelOf(*guard->child("Head"));
    sweep(*player, {face, face + vec2(40, 0), face + vec2(80, 0)});
    EXPECT_LT(guard->angles().y, before - 10);
    close();

    const auto tool = open<cs_UnitTool>();
    const auto states = tool->object().getBelow<cs_HideArray>();
    ASSERT_EQ(states.size(), 4u);
    const auto hive = states[1];
    const auto isShown = [&](const char* part) { return hive->object().child(part)->activeSelf(); };
    hold('2', 0.1);
    EXPECT_FALSE(isShown("unit_sub_01")); // until the click
    tap("Cover");
    EXPECT_TRUE(isShown("unit_sub_01"));
    for (const char both : {'1', '4'})
        player->game.input.pressLetter(both);
    tap("Cover");
    player->wait(1);
    EXPECT_GT(hive->object().position().y, 0.2f); // lifted, and still working
    EXPECT_TRUE(isShown("unit_sub_01"));
    for (const char both : {'1', '4'})
        player->game.input.releaseLetter(both);
    hold('5', 0.1);
    tap("Cover");
    player->wait(1);
    EXPECT_EQ(hive->_state, cs_HideArray::_Case::action);
    show("building-states");
    const vec3 place = tool->object().child("scene")->position();
    hold('d', 0.3);
    player->wait(1);
    EXPECT_LT(tool->object().child("scene")->position().x, place.x - 50);
    close();
}

TEST_F(DeveloperTools, ChangeAStageAndAGuide)
{
    const auto stage = open<DungeonStageSetting>();
    EXPECT_EQ(stage->heroList.size(), 4u);
    EXPECT_EQ(world().find("heroGroup")->childCount(), 4u);
    for (int stages = 0; stages < 3; ++stages)
        tap("stage/next");
    EXPECT_EQ(world().find("mainModelGroup")->childCount(), 1u);
    show("stage");
    tap("state/next");
    tap("UIPanelStagePreview/x");
    player->type("\b\b\b\b\b\b-1.5\n");
    player->wait(0.5);
    EXPECT_EQ(stage->heroList[0].posXList[1], -1.5);
    EXPECT_EQ(world().find("heroGroup")->child(size_t(0))->position().x, -1.5f);
    show("stage-changed");
    tap("reloadBtn");
    player->waitUntil([&] { return stage->heroList[0].posXList[1] != -1.5; }, patience);
    close();

    services().clipboard = std::make_unique<Pocket>();
    const auto guides = open<TextTutorialGuideTestScript>();
    tap("LoadJsonBtn");
    player->waitUntil([] { return bool(world().find("ToolBtn")); }, patience);
    tap("ToolBtn");
    const auto item = guides->object().child("itemParent")->child(size_t(0));
    const auto arrow = item->child("arrow")->get<GuideToolMouseEventScript>();
    const auto move = [&](const char* part, TouchId button, vec2 way) {
        const vec2 place = pixelOf(*item->child(part));
        player->game.input.press(button, place);
        player->wait(0.1);
        player->game.input.move(button, place + way);
        player->wait(0.1);
        player->game.input.release(button, place + way);
        player->wait(0.1);
    };
    for (const int quarter : {1, 2, 3, 0})
    {
        move("arrow", rightButton, vec2(0));
        EXPECT_EQ(arrow->RotationIndex(), quarter);
    }
    move("arrow", leftButton, vec2(0));
    EXPECT_EQ(arrow->ArrowIndex(), 1);
    player->game.input.pressLetter(shiftKey);
    move("arrow", leftButton, vec2(0));
    player->game.input.releaseLetter(shiftKey);
    EXPECT_EQ(arrow->FlipIndex(), 1);
    const auto box = item->child("mask")->get<GuideToolMouseEventScript>();
    const vec2 size = box->Size(), corner = box->LeftTop();
    move("mask", leftButton, vec2(60, 0));
    EXPECT_EQ(box->Size(), size);
    EXPECT_GT(box->LeftTop().x, corner.x + 50);
    move("mask", rightButton, vec2(60, 0));
    EXPECT_GT(box->Size().x, size.x + 50);
    tap("toolInput");
    player->type("56");
    tap("loadBtn");
    show("guide");
    tap("copyBtn");
    const std::string row = services().clipboard->text();
    EXPECT_EQ(std::ranges::count(row, '\t'), 3 * 17 - 1);
    EXPECT_TRUE(row.starts_with("1\t0\t40,408\t860,260\t0\t0\t0\t")) << row;
    EXPECT_NE(row.find("\t-900,330\t3\t"), row.npos) << row;
    tap("copyObj");
    hold(f1Key, 0.1);
    EXPECT_FALSE(guides->object().child("UIObj")->active());
    hold(f1Key, 0.1);
    tap("TestBtn");
    tap("m_indexLabel");
    player->type("56");
    tap("playBtn");
    player->wait(1);
    EXPECT_TRUE(IsOpen(e_UiPanel_TutoExplain));
    show("guide-plays");
    tap("stopBtn");
    EXPECT_FALSE(IsOpen(e_UiPanel_TutoExplain));
    player->wait(0.5);
    close();
}

TEST_F(DeveloperTools, FindNothingMissing)
{
    const auto checker = open<ResourcesErrorScript>();
    player->wait(2);
    EXPECT_GT(checker->obj.size(), 100u);
    EXPECT_GT(checker->character.size(), 50u);
    tap("AllBtnClick");
    player->wait(2);
    EXPECT_EQ(checker->AllLogList, std::vector<std::string>{});

    // What is found is shown.
    for (const size_t building : {0, 1})
        checker->obj[building].model->getBelow<FieldSprite>(true).front()->picture = "no such picture";
    tap("MaterialBtnClick");
    tap("CreateBtnClick");
    player->wait(2);
    EXPECT_TRUE(player->sees("2 lines for the list"));
    EXPECT_EQ(world().find("PivotTrf")->childCount(), 2u);
    show("checker");
    close();
}

// A meadow with a pond, firs at its shore, and woods over a corner.
TEST_F(DeveloperTools, BringAMapFromTiled)
{
    constexpr int side = 20, tile = 16;
    const auto folder = std::filesystem::temp_directory_path() / "drawn_map";
    std::filesystem::create_directories(folder);
    Texture tiles(2 * tile, tile);
    for (int pixel = 0; pixel < 2 * tile * tile; ++pixel)
        tiles.setPixel(pixel % (2 * tile), pixel / (2 * tile),
                       pixel % (2 * tile) < tile ? Color{0.5f, 0.75f, 0.35f, 1} : Color{0.35f, 0.6f, 0.85f, 1});
    ASSERT_TRUE(tiles.savePng(folder / "ground.png"));
    std::string ground, things, fog;
    for (int cell = 0; cell < side * side; ++cell)
    {
        const int column = cell % side, row = cell / side;
        const bool isPond = column > 11 && column < 17 && row > 5 && row < 14;
        ground += isPond ? "<tile gid=\"2\"/>" : "<tile gid=\"1\"/>";
        things += column > 11 && row == 16 ? "<tile gid=\"3\"/>" : "<tile gid=\"0\"/>";
        fog += column < 10 && row < 10 ? "<tile gid=\"1\"/>" : "<tile gid=\"0\"/>";
    }
    Folder(folder).write("town.tmx", R"(<map width="20" height="20" tilewidth="16" tileheight="16">
        <tileset name="ground" firstgid="1" tilewidth="16" tileheight="16"><image source="ground.png" width="32"
        height="16"/></tileset><tileset name="things" firstgid="3" tilewidth="16" tileheight="16"><image source="ground.png"
        width="16" height="16"/><tile id="0"><properties><property name="field_att_type" value="0"/><property
        name="event_index" value="61"/></properties></tile></tileset><layer name="ground"><data>)" +
                                         ground + R"(</data></layer><layer name="object"><data>)" + things +
                                         R"(</data></layer><layer name="fog"><data>)" + fog + "</data></layer></map>");

    open<MapImportScreen>();
    tap("UIPanelMapImport/file");
    player->type((folder / "town.tmx").string());
    tap("importBtn");
    EXPECT_TRUE(player->sees("20 x 20 cells, 3 layers"));
    tap("fogBtn");
    show("map");
    EXPECT_EQ(world().find("Fog")->childCount(), 4u);
    EXPECT_EQ(world().find("Things")->childCount(), 8u) << "firs at the shore";
    tap("plainBtn");
    show("map-as-drawn");
    EXPECT_FALSE(world().find("Fog"));
    close();
    std::filesystem::remove_all(folder);

    open<TileSamples>();
    const auto pointer = world().find("Grid")->get<TileMapMouse>();
    player->game.input.move(leftButton, pixelOf(*world().find("Grid")) + vec2(60, -100));
    player->wait(0.1);
    show("tile-samples");
    EXPECT_EQ(pointer->currentTileCoord, vec3(1, 0, 4));
    close();
}

} // namespace
