#include <gtest/gtest.h>

#include "engine/field/field_sprite.h"
#include "engine/field/hit_box.h"
#include "engine/field/unit_layout.h"
#include "engine/report.h"
#include "engine/runtime.h"

namespace
{

using namespace engine;

class UnitLayoutTest : public testing::Test
{
protected:
    UnitLayoutTest() { takeReports(); }
    ~UnitLayoutTest() override { EXPECT_EQ(takeReports(), std::vector<std::string>{}); }

    Object& make(const Layout& layout)
    {
        const auto made = instantiate(layout, "unit", {});
        EXPECT_EQ(made->childCount(), 1u);
        return *made;
    }

    static std::vector<std::string> partsOf(const Object& unit, bool shownOnly = false)
    {
        std::vector<std::string> names;
        for (const auto& part : unit.child("Holder/Model")->children())
            if (part->active() || !shownOnly)
                names.push_back(part->name);
        return names;
    }

    Runtime game{{.contentFolder = "content"}};
};

using Names = std::vector<std::string>;

TEST_F(UnitLayoutTest, AVariantChangesSizeSideOrPicture)
{
    const UnitFacts bakery{.name = "U_bakery_001", .columns = 2, .rows = 3, .pictures = {"house", "garden_house"}};
    struct Case
    {
        const char *suffix, *picture;
        vec3 holder;
        bool mirrored;
    };
    for (const auto& [suffix, picture, holder, mirrored] : {Case{"", "house", {1, 0, -1.5f}, false},
                                                            {"_flip", "house", {1.5f, 0, -1}, true},
                                                            {"_02", "garden_house", {1, 0, -1.5f}, false},
                                                            {"_05", "garden_house", {1, 0, -1.5f}, false}})
    {
        Object& unit = make(unitLayout(bakery, suffix));
        EXPECT_EQ(unit.name, std::string("U_bakery_001") + suffix);
        EXPECT_EQ(unit.child("Holder")->position(), holder) << suffix;
        const auto base = unit.child("Holder/Model")->child(0);
        EXPECT_EQ(base->get<FieldSprite>()->picture, picture) << suffix;
        EXPECT_EQ(base->scale().x < 0, mirrored) << suffix;
        EXPECT_EQ(unit.child("Holder")->get<Footprint>()->area(),
                  (CellArea{0, 0, int(holder.x * 2), int(-holder.z * 2)}));
    }
}

TEST_F(UnitLayoutTest, PartsStandInTheOrderInWhichTheGameSwitchesThem)
{
    const Object& road = make(unitLayout({.name = "U_road_001", .shape = UnitShape::Road}));
    EXPECT_EQ(partsOf(road).size(), 17u);
    EXPECT_EQ(partsOf(road, true), (Names{"unit_base", "unit_sub_01"}));

    const Object& wall = make(unitLayout({.name = "U_wall_001", .shape = UnitShape::Wall, .pictures = {"bricks"}}));
    EXPECT_EQ(partsOf(wall), (Names{"unit_base", "unit_sub_01", "unit_sub_02", "unit_shadow"}));
    EXPECT_EQ(partsOf(wall, true), (Names{"unit_base", "unit_shadow"}));
    EXPECT_EQ(wall.child("Holder/Model/unit_sub_01")->worldPosition(), vec3(0.5f, 0, -1));
    EXPECT_EQ(wall.child("Holder/Model/unit_sub_02")->worldPosition(), vec3(1, 0, -0.5f));

    const UnitFacts field{.name = "U_field", .columns = 2, .states = {"seedling", "wheat"}, .plants = 2};
    const Object& wheat = make(unitLayout(field));
    EXPECT_EQ(partsOf(wheat), (Names{"unit_base", "axis_plants"}));
    const auto stages = wheat.child("Holder/Model/axis_plants");
    EXPECT_TRUE(stages->child(0)->active() && !stages->child(1)->active());
    EXPECT_EQ(stages->child("unit_sub_02")->get<FieldSprite>()->pieces.size(), 8u);
}

TEST_F(UnitLayoutTest, SitesAndCurtainsAreMadeByTheirNames)
{
    const Object& site = make(coverLayout("U_work_002_3X4").value());
    EXPECT_EQ(site.child("Holder")->position(), vec3(1.5f, 0, -2));
    EXPECT_EQ(partsOf(site), (Names{"work_frame", "work_ground", "work_water"}));
    EXPECT_TRUE(site.child("Holder/Model")->child(0)->get<HitBox>());
    EXPECT_EQ(make(coverLayout("U_ScreenCurtain_001_6X6").value()).child("Holder")->position(), vec3(3, 0, -3));
    EXPECT_FALSE(coverLayout("U_bakery_001"));
    EXPECT_FALSE(coverLayout("U_work_002"));
}

} // namespace
