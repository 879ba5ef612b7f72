#include <gtest/gtest.h>

#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "engine/field/field_sprite.h"
#include "engine/json.h"
#include "engine/runtime.h"
#include "engine/world.h"
#include "heroes/work/buff_lab.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_frame_script.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "user/records/hero_works.h"

namespace
{

using namespace quillhaven;
using State = unit_model_script::State;

class UnitView : public testing::Test
{
protected:
    // The model's parts are named in order; one after a slash stands in a group.
    void build(FIELD_UNIT_TYPE type, std::initializer_list<std::string_view> parts = {}, int ani_type = 0)
    {
        const Json row{{"unit_index", 5}, {"unit_type", type}, {"chg_ani_type", ani_type}};
        ASSERT_TRUE(_fieldUnit_DB.loadText(Json{{"fieldunit", {row}}}.dump()));
        unit->unit_index = 5;
        unit->unit_type = type;
        Object& root = world().create("unit");
        Object& holder = add(root, "Holder");
        Object& top = add(holder, "Model");
        for (const auto name : parts)
        {
            const size_t slash = name.find('/');
            Object& parent = slash == name.npos ? top : *top.child(name.substr(0, slash));
            Object& part = add(parent, std::string(name.substr(slash + 1)));
            part.add<FieldSprite>();
            part.setActive(name.find("sub") == name.npos);
        }
        top.add<Animator>().setController(
            std::make_shared<Controller>(Controller{{slot("idle01"), slot("idle02"), slot("idle03"), slot("idle04"),
                                                     slot("action"), slot("unit_touch", 0.5f)}}));
        root.add<FieldUnitObject>().fieldUnit = unit;
        frame = &holder.add<unit_frame_script>();
        model = &top.add<unit_model_script>();
        unit->cur_Prefab = root;
    }

    static Object& add(Object& parent, const std::string& name)
    {
        Object& child = world().create(name);
        child.setParent(parent);
        return child;
    }

    static ClipSlot slot(const char* name, float length = 0)
    {
        AnimationClip clip;
        if (length > 0)
            clip.parts = {{.position = {{0, vec3(0)}, {length, vec3(0)}}}};
        return {name, std::make_shared<const AnimationClip>(clip)};
    }

    std::string clip() const { return model->object().get<Animator>()->current(); }

    // The numbers of the parts that show.
    std::string shown() const
    {
        std::string numbers;
        for (const auto& part : model->object().getBelow<FieldSprite>())
            if (part->object().name.starts_with("unit_sub"))
                numbers += part->object().name.back();
        return numbers;
    }

    std::string worker() const { return unit->cur_CitizenPrefab ? unit->cur_CitizenPrefab->name : ""; }

    void pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.05)
            game.frame(0.05);
    }

    Runtime game{{.contentFolder = "content"}};
    FieldUnitPtr unit = std::make_shared<FieldUnit>();
    Ref<unit_frame_script> frame;
    Ref<unit_model_script> model;
};

TEST_F(UnitView, IsIdleInAnotherWayEachTime)
{
    build(FIELD_HOUSE);
    model->PlayIdle();
    EXPECT_EQ(clip(), "idle01");
    model->idle_count = 3;
    std::set<std::string> seen;
    for (int i = 0; i < 50; ++i)
    {
        const std::string before = clip();
        model->PlayIdle();
        EXPECT_NE(clip(), before);
        seen.insert(clip());
    }
    EXPECT_EQ(seen, (std::set<std::string>{"idle01", "idle02", "idle03"}));
}

TEST_F(UnitView, ALookWithoutAClipFreezesOrIsIdle)
{
    build(FIELD_HOUSE);
    model->PlayAction();
    EXPECT_EQ(clip(), "action");
    model->PlayComplete();
    EXPECT_EQ(clip(), "idle01");
    model->PlayWalk();
    EXPECT_EQ(clip(), "");
}

TEST_F(UnitView, EachKindShowsItsPartsForEachState)
{
    const struct
    {
        int kind;
        const char *idle, *working, *complete;
    } cases[] = {
        {1, "1", "1", "2"},      {2, "", "14", "25"},    {3, "14", "25", "3"},   {4, "", "134", "3"},
        {5, "14", "14", "1245"}, {6, "", "45", "145"},   {7, "14", "25", "3"},   {8, "14", "14", "1245"},
        {9, "1", "", "1"},       {10, "", "1", ""},      {11, "14", "14", "25"}, {12, "", "", ""},
        {13, "", "25", "3"},     {14, "", "", ""},       {15, "14", "25", "3"},  {16, "14", "14", "1245"},
        {17, "14", "25", "3"},   {18, "14", "14", "25"}, {19, "", "1", ""},      {20, "", "1245", "3"},
    };
    for (const auto& [kind, idle, working, complete] : cases)
    {
        SCOPED_TRACE(kind);
        build(FIELD_FACTORY_V1,
              {"unit_sub_01", "unit_sub_02", "unit_sub_03", "axis_1", "axis_1/unit_sub_04", "axis_1/unit_sub_05"});
        model->PlayIdle_SetActive(kind);
        EXPECT_EQ(shown(), idle);
        model->PlayAction_SetActive(kind);
        EXPECT_EQ(shown(), working);
        model->PlayComplete_SetActive(kind);
        EXPECT_EQ(shown(), complete);
        EXPECT_EQ(clip(), "idle01");
    }
}

TEST_F(UnitView, SomebodyWorksWhereTheKindAsksForIt)
{
    const struct
    {
        int kind;
        const char *idle, *working, *complete;
    } cases[] = {
        {7, "FarmerCitizen", "FarmerCitizen", ""}, {8, "", "FruitCitizen", ""},   {11, "", "LumberCitizen", ""},
        {13, "", "C_hu_minor_t001_003", ""},       {16, "", "FisherCitizen", ""}, {19, "", "", "MiningCitizen"},
    };
    for (const auto& [kind, idle, working, complete] : cases)
    {
        SCOPED_TRACE(kind);
        build(FIELD_FACTORY_V1);
        unit->cur_CitizenPrefab = nullptr;
        unit->cur_farm_index = 9;
        model->PlayIdle_SetActive(kind, unit);
        EXPECT_EQ(worker(), idle);
        model->PlayAction_SetActive(kind);
        EXPECT_EQ(worker(), working);
        model->PlayComplete_SetActive(kind);
        EXPECT_EQ(worker(), complete);
    }
}

TEST_F(UnitView, GoesOnWithWhatItDidOnceTheClipHasEnded)
{
    struct Slot
    {
        int material, seconds, grown = 0;
    };
    const struct
    {
        const char* name;
        FIELD_UNIT_TYPE type;
        int kind;
        std::vector<Slot> slots;
        const char *clip, *shown;
    } cases[] = {
        {"house", FIELD_HOUSE, 0, {}, "idle01", ""},
        {"board of heroes", FIELD_ACHIEVE, 0, {}, "action", ""},
        {"idle factory", FIELD_FACTORY_V1, 3, {}, "idle01", "1"},
        {"working factory", FIELD_FACTORY_V1, 3, {{0, 0}, {7, 60}}, "action", "2"},
        {"finished behind a running one", FIELD_FACTORY_V1, 3, {{7, 60}, {7, 0}}, "idle01", "3"},
        {"factory with one look", FIELD_FACTORY_V2, 0, {{7, 60}}, "action", ""},
        {"seeds", FIELD_FACTORY_V0, 3, {{7, 60}}, "idle01", "1"},
        {"half grown", FIELD_FACTORY_V0, 3, {{7, 60, 1}}, "idle01", "2"},
        {"ripe", FIELD_FACTORY_V0, 3, {{7, -5, 1}}, "idle01", "3"},
    };
    for (const auto& [name, type, kind, slots, clipAfter, shownAfter] : cases)
    {
        SCOPED_TRACE(name);
        unit = std::make_shared<FieldUnit>();
        build(type, {"unit_sub_01", "unit_sub_02", "unit_sub_03"}, kind);
        for (size_t i = 0; i < slots.size(); ++i)
        {
            unit->pMtrlData[i].material_index = slots[i].material;
            unit->pMtrlData[i].MtrlCompletTime =
                GameTimeManager::Instance()->g_ServerTime + Duration::ofSeconds(slots[i].seconds);
            unit->pMtrlData[i].product_time = slots[i].grown ? 200 : 100;
        }
        model->PlayTouch();
        model->Call_CheckAniState(unit, unit_model_script::Resume);
        pass(0.1);
        EXPECT_EQ(clip(), "unit_touch");
        pass(0.2); // it plays 2.5 times as fast
        EXPECT_EQ(clip(), clipAfter);
        EXPECT_EQ(shown(), shownAfter);
    }
}

TEST_F(UnitView, ALabGoesOnAfterATouch)
{
    build(FIELD_LAB, {"unit_sub_01", "unit_sub_02"});
    unit->guid = "7";
    AddBuffLabWork({.use_unit_guid_s = unit->guid});
    const std::tuple<e_LabWork, const char*, const char*> cases[] = {{LAB_WORKING, "action", ""},
                                                                     {LAB_READY, "idle01", "2"}};
    for (const auto& [work, clipAfter, shownAfter] : cases)
    {
        UpdateUserBuffLabWork({.use_unit_guid_s = unit->guid, .work_state = work});
        model->PlayTouch();
        model->Call_CheckAniState(unit, unit_model_script::Resume);
        pass(0.3);
        EXPECT_EQ(clip(), clipAfter);
        EXPECT_EQ(shown(), shownAfter);
    }
}

TEST_F(UnitView, OnlyTheBuildingItselfIsTinted)
{
    build(FIELD_HOUSE,
          {"unit_base", "unit_shadow", "axis_1", "axis_1/unit_sub_02", "work_water", "char_1", "unit_sub_03"});
    const auto tinted = [&] {
        std::string names;
        for (const auto& part : model->object().getBelow<FieldSprite>(true))
            if (part->material.numbers["_Selected"] > 0)
                names += part->object().name + " ";
        return names;
    };
    const auto building = PartOf<FieldUnitObject>(unit);
    building->ChangeShader(FieldUnitObject::Blocked);
    EXPECT_EQ(tinted(), "unit_base unit_sub_02 unit_sub_03 ");
    EXPECT_EQ(model->object().child("unit_base")->get<FieldSprite>()->material.colors["_MainColor"],
              (Color{1, 0, 0, 1}));
    building->ChangeShader(FieldUnitObject::Normal);
    EXPECT_EQ(tinted(), "");
}

TEST_F(UnitView, TiltsTheWayItIsCarried)
{
    struct Tilt
    {
        float x, z;
    };
    const struct
    {
        int rotate;
        Tilt byColumn, byRow;
    } cases[] = {{0, {0, -1}, {-1, 0}}, {90, {1, 0}, {0, -1}}, {180, {0, 1}, {1, 0}}, {270, {-1, 0}, {0, 1}}};
    build(FIELD_CASTLE);
    const auto expectTilt = [&](int columns, int rows, Tilt way, float turn) {
        frame->Tilt(columns, rows);
        const vec3 angles = frame->object().angles();
        EXPECT_EQ(glm::sign(angles.x), way.x);
        EXPECT_EQ(glm::sign(angles.z), way.z);
        pass(3);
        EXPECT_EQ(frame->object().angles(), vec3(0, turn, 0));
    };
    game.frame(0.02);
    for (const auto& [rotate, byColumn, byRow] : cases)
    {
        SCOPED_TRACE(rotate);
        unit->rotate_y = rotate;
        frame->ResetModelRotate();
        expectTilt(1, 0, byColumn, float(rotate));
        expectTilt(-1, 0, {-byColumn.x, -byColumn.z}, float(rotate));
        expectTilt(0, 1, byRow, float(rotate));
    }
    unit->unit_type = FIELD_HOUSE; // has a mirrored model instead
    frame->ResetModelRotate();
    expectTilt(1, 0, {0, -1}, 0);
}

TEST_F(UnitView, LooksForARoadAgainOnceItHasMoved)
{
    build(FIELD_CASTLE);
    const auto building = PartOf<FieldUnitObject>(unit);
    const auto looksAgain = [&] {
        unit->IsLookAtRoad = true; // there is none
        building->DirectCheckDoorLootAtRoad();
        return !unit->IsLookAtRoad;
    };
    unit->pos_x = unit->pos_z = 40;
    EXPECT_TRUE(looksAgain());
    EXPECT_FALSE(looksAgain());
    unit->rotate_y = 270;
    EXPECT_TRUE(looksAgain());
    EXPECT_FALSE(looksAgain());
    building->ResetOldPos();
    EXPECT_TRUE(looksAgain());
}

TEST_F(UnitView, SleepsWithoutWorkInTheOwnTown)
{
    build(FIELD_FACTORY_V1);
    const auto building = PartOf<FieldUnitObject>(unit);
    const auto sleeps = [&] { return bool(model->object().child("Eff_Zzz")); };
    StateManager::Instance()->curRunFieldState = RUN_FRIEND_FIELD;
    building->ReplayZZZ();
    EXPECT_FALSE(sleeps());
    StateManager::Instance()->curRunFieldState = RUN_MY_FIELD;
    building->ReplayZZZ();
    EXPECT_TRUE(sleeps());
    unit->pMtrlData[1].material_index = 7;
    unit->pMtrlData[1].MtrlCompletTime = GameTimeManager::Instance()->g_ServerTime + 9s;
    building->ReplayZZZ();
    EXPECT_FALSE(sleeps());
    EXPECT_EQ(clip(), "action");
}

} // namespace
