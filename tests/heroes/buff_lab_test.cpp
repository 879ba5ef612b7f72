/*
 * Follows the work in a buff lab through time, from the working hero over a possible outbreak to
 * the rest of the building. A test adds buildings and works, starts the timer, and lets seconds
 * pass, which is what moves the states on. Touching an outbreak pays gold through a request to the
 * server, which AskedServer catches.
 */
#include "heroes/work/buff_lab.h"

#include "data/game_data_manager.h"
#include "heroes/user_heroes.h"
#include "tests/user/asked_server.h"
#include "tests/user/passing_time.h"
#include "town/editing/field_input_manager.h"
#include "town/units/field_unit_manager.h"

namespace
{

using namespace quillhaven;

class BuffLabTest : public PassingTime
{
protected:
    BuffLabTest()
    {
        // With 100 the first check is certain to bring an outbreak, and with 0 the second brings
        // none, so chance plays no part in the tests.
        constants->lab_first_interact_percent = 100;
        constants->lab_second_interact_percent = 0;
        constants->lab_second_interact_time = 20;
        constants->lab_interact_time = 10;
        constants->lab_interact_gold = 70;
        FieldInputManager::Instance()->touchRingUI_SC = &world().create("ring").add<UIProgressSprite>();
    }

    void build(const std::string& guid)
    {
        const auto unit = std::make_shared<FieldUnit>();
        unit->guid = guid;
        unit->unit_index = 177;
        unit->unit_type = FIELD_LAB;
        // The rest time belongs to the kind of building, so all labs built here share these 30
        // seconds. Only the guid tells them apart.
        _fieldUnit_DB.change(177)->lab_resttime = 30;
        FieldUnitManager::Instance()->_fieldUnitList.push_back(unit);
    }

    void beginWork(const std::string& guid, double seconds)
    {
        // The guid is kept both as a number and as text, so it has to be made of digits.
        AddBuffLabWork({.use_unit_guid = std::stoi(guid),
                        .use_unit_guid_s = guid,
                        .use_hero_user_index = 5,
                        .Complete_DateTime = in(seconds),
                        .work_state = LAB_WORKING,
                        .work_outbraek = OUTBREAK_FIRST_CHECK,
                        .outbraek_time = in(3)});
    }

    void touch(const std::string& guid)
    {
        // This is a copy. The touch counts only once UpdateUserBuffLabWork has put it back, which
        // fails if there is no such work.
        s_UserBuffLabWork work = GetUserBuffLabWorkListByUnitGuid(guid);
        work.work_outbraek = OUTBREAK_TOUCHED;
        work.outbraek_time = in(0);
        EXPECT_TRUE(UpdateUserBuffLabWork(work));
    }

    int outbreak(const std::string& guid) { return GetUserBuffLabWorkListByUnitGuid(guid).work_outbraek; }
    int work(const std::string& guid) { return GetUserBuffLabWorkListByUnitGuid(guid).work_state; }

    AskedServer server;
    Ref<GameDataManager> constants = GameDataManager::Instance();
};

TEST_F(BuffLabTest, AnOutbreakThatIsTouchedPaysOnce)
{
    build("11");
    build("12");
    beginWork("11", 8);
    beginWork("12", 8);
    StartBuffLabTimer();
    // Both outbreaks were due after three seconds, but only one may show. The other lab goes on to
    // its next check.
    pass(4);
    EXPECT_TRUE(IsLabOutBreak());
    EXPECT_EQ(outbreak("11"), OUTBREAK_SHOWS);
    EXPECT_EQ(outbreak("12"), OUTBREAK_CHECK) << "one at a time";
    // Nine seconds in, both works have had their eight. Lab 11 is held open because its outbreak
    // lasts ten seconds from the third on.
    pass(5);
    EXPECT_EQ(work("11"), LAB_WORKING) << "the player may still come";
    EXPECT_EQ(work("12"), LAB_FINISHED);

    touch("11");
    pass(8);
    EXPECT_EQ(user->GetGold(), 70);
    const auto asked = server.asked();
    ASSERT_EQ(asked.size(), 1u);
    // The request names the 70 gold and the building by index and guid. What follows is left open.
    EXPECT_TRUE(asked[0].starts_with(R"(saveactivity ["0",[["1","70","0"]],"4",["177","11"],)")) << asked[0];
    EXPECT_EQ(work("11"), LAB_FINISHED);
}

TEST_F(BuffLabTest, AnOutbreakThatIsMissedIsOver)
{
    build("11");
    beginWork("11", 60);
    StartBuffLabTimer();
    pass(5);
    EXPECT_EQ(outbreak("11"), OUTBREAK_SHOWS);
    // The outbreak showed from about the third second and was over by the thirteenth. At 17
    // seconds the chance is gone without any gold, though the work itself runs for 60.
    pass(12);
    EXPECT_EQ(outbreak("11"), OUTBREAK_CHECK);
    EXPECT_EQ(user->GetGold(), 0);
}

TEST_F(BuffLabTest, AfterTheWorkTheHeroLeavesAndTheLabRests)
{
    build("11");
    beginWork("11", 0);
    s_UserBuffLabWork ending = GetUserBuffLabWorkListByUnitGuid("11");
    ending.work_state = LAB_ENDING;
    UpdateUserBuffLabWork(ending);
    StartBuffLabTimer();
    EXPECT_EQ(work("11"), LAB_HERO_LEAVES);
    pass(4);
    EXPECT_EQ(work("11"), LAB_RESTS);
    EXPECT_EQ(GetUserBuffLabWorkListByUnitGuid("11").use_hero_user_index, 0);
    // The rest began within the last four seconds, so at 29 it is not over yet, and at 35 the 30
    // seconds have surely passed.
    pass(25);
    EXPECT_EQ(work("11"), LAB_RESTS);
    pass(6);
    EXPECT_EQ(work("11"), LAB_READY);
}

TEST_F(BuffLabTest, WorkGoesOnWithoutItsBuilding)
{
    // No building is made for this guid. The work must still come to its end, but the touch pays
    // nothing.
    beginWork("11", 8);
    StartBuffLabTimer();
    pass(4);
    touch("11");
    pass(6);
    EXPECT_EQ(work("11"), LAB_FINISHED);
    EXPECT_EQ(user->GetGold(), 0);
}

TEST_F(BuffLabTest, HeroesAtWorkAreBusyAgainOnceTheServerHasToldThem)
{
    beginWork("11", 8);
    // A fresh list of heroes knows nothing of the lab. The reset marks hero 5 again, because the
    // work names him.
    My<HeroList>().userHeroAllData = {{.index = 4}, {.index = 5}};
    ResetHeroUserBuffLabWork();
    EXPECT_EQ(GetDungeonUseHero(4), HERO_IDLE);
    EXPECT_EQ(GetDungeonUseHero(5), HERO_IN_LAB);
}

TEST_F(BuffLabTest, GroupsOfProductsAreCountedOn)
{
    MakeGroupProductTotal();
    SetGroupProductTotalAddByIndex(6, 4);
    // Making the totals a second time must keep the 4 already counted. A group that is not there
    // gives -1, which sets it apart from one with a total of 0.
    MakeGroupProductTotal();
    EXPECT_EQ(GetGroupProductTotalByIndex(6), 4);
    EXPECT_EQ(GetGroupProductTotalByIndex(7), -1);
}

} // namespace
