// What the resource checker finds in models and tables that don't fit together.
#include <gtest/gtest.h>

#include "devtools/rescheck/resources_error_script.h"
#include "engine/field/field_sprite.h"
#include "engine/field/hit_box.h"
#include "engine/json.h"
#include "engine/open_file.h"
#include "engine/report.h"
#include "engine/text.h"
#include "game/start_game.h"
#include "heroes/hero_tables.h"
#include "town/views/field_unit_object.h"

namespace
{

using namespace quillhaven;
using Lines = std::vector<std::string>;

class ResourceChecker : public testing::Test
{
protected:
    // The runtime and the checker are members and so exist already; what starting them reported is
    // thrown away here. openFile is replaced by a counter so that no window opens on the desktop.
    ResourceChecker()
    {
        takeReports();
        openFile = [](const std::filesystem::path&) { ++opened; };
        opened = 0;
    }
    ~ResourceChecker() override
    {
        // openFile outlives the fixture, so the real one has to be put back for other tests.
        openFile = openOnDesktop;
        std::filesystem::remove_all(folder());
    }

    static RuntimeSettings settings()
    {
        RuntimeSettings settings = gameSettings();
        // Files for the player go to a temporary folder, which the destructor deletes.
        settings.playerFolder = folder();
        return settings;
    }

    void know(const std::string& units) // as [index, kind, model]
    {
        // Spells the short lists out into the named columns that the table reads, so the tests can
        // stay brief.
        Json rows = Json::array();
        for (const Json& unit : Json::parse(units))
            rows.push_back({{"unit_index", unit[0]}, {"unit_type", unit[1]}, {"model_name", unit[2]}});
        ASSERT_TRUE(_fieldUnit_DB.loadText(Json{{"fieldunit", rows}}.dump()));
    }
    Object& add(const std::string& name, int unit)
    {
        const auto model = Ref<Object>(world().create(name));
        model->add<FieldUnitObject>();
        // The checker looks at the models listed in obj, each with the index of its unit. Nothing
        // removes them, so models added earlier in a test count in later searches too.
        checker.obj.push_back({model, unit});
        return *model;
    }
    Lines find(void (ResourcesErrorScript::*test)())
    {
        (checker.*test)();
        // The list is emptied as it is returned, so each search gives its own lines and none of
        // the one before.
        return std::exchange(checker.AllLogList, {});
    }

    inline static int opened = 0;
    static std::filesystem::path folder() { return std::filesystem::temp_directory_path() / "resource_checker"; }
    // Must stay above the checker: members are made in order, and the checker is created in this
    // runtime's world.
    Runtime game{settings()};
    ResourcesErrorScript& checker = world().create("Checker").add<ResourcesErrorScript>();
};

TEST_F(ResourceChecker, MissesLooksOfKindsThatHaveSeveral)
{
    know(R"([[1, 1, "castle_a"], [2, 3, "store_a"], [3, 52, "house_m"]])");
    add("castle_a", 1);
    // With the plain castle_a these make 22 looks, so 23 is the one look that is missing.
    for (int look = 2; look <= 22; ++look)
        add(formatText("castle_a_{0:00}", look), 1);
    add("store_a", 2); // has one look, which is fine
    EXPECT_EQ(find(&ResourcesErrorScript::UpgradeResourcesTest), Lines{"castle_a_23 = Upgrade Castle Error"});

    add("house_m", 3);
    add("house_m_03_flip", 3);
    Lines expected{"castle_a_23 = Upgrade Castle Error"};
    // A house needs four looks, each with a flipped one, eight in all. Two are there, so six are
    // told. The castle's line comes again, since its models are still listed.
    for (const char* look : {"_02", "_02_flip", "_03", "_04", "_04_flip", "_flip"})
        expected.push_back("house_m" + std::string(look) + " = Upgrade Merge Error");
    EXPECT_EQ(find(&ResourcesErrorScript::UpgradeResourcesTest), expected);
}

TEST_F(ResourceChecker, ComparesModelsWithTheTable)
{
    // A model named "0" means that the unit has none, so it isn't told as lost. Unit 9, used for
    // "stray" below, is left out of the table.
    know(R"([[1, 4, "cottage"], [2, 9, "bench"], [3, 9, "0"], [4, 9, "lost"]])");
    add("cottage", 1);
    add("cottage_flip", 1);
    add("bench", 2);
    add("stray", 9);
    EXPECT_EQ(find(&ResourcesErrorScript::FlipResourcesTest), Lines{"bench = Flip Error"});
    EXPECT_EQ(find(&ResourcesErrorScript::JsonToResources), Lines{"lost = Prefab Error(Resources Doesn't have it)"});
    EXPECT_EQ(find(&ResourcesErrorScript::ResourcesToJson), Lines{"stray = Prefab Errorr(Json Doesn't have it)"});
}

TEST_F(ResourceChecker, FindsWhatModelsLackAndWritesItOnce)
{
    Object& bare = add("bare", 1);
    // Of these three sprites two are told, so the model's name comes up once for each faulty
    // sprite and not once for each model.
    for (const char* picture : {"", "no such picture", "castle"})
        bare.add<FieldSprite>().picture = picture;
    Object& whole = add("whole", 1);
    whole.add<HitBox>();
    // A null entry is what counts as a fault. The bare model was given no shadows at all, and it
    // isn't told.
    whole.get<FieldUnitObject>()->Shadows = {nullptr};

    // Without lines nothing is opened, and writing uses the lines up. Of the three calls only the
    // middle one opens the file, so opened ends at 1.
    checker.LoadErrorToText(); // there is nothing to write
    checker.ColliderTest();
    checker.ShadowTest();
    checker.MaterialTest();
    checker.LoadErrorToText();
    checker.LoadErrorToText();
    EXPECT_EQ(opened, 1);
    EXPECT_EQ(playerFiles().read("LogErrorList.txt"), "bare =  Collider Error\nwhole = Shadow Error\n"
                                                      "bare = Materials Error\nbare = Materials Error\n\n");
}

} // namespace
