// The people of the town, as the player meets them.
#include "tests/play/in_town.h"
#include "town/ground/field_map_manager.h"
#include "town/people/citizen_controller.h"
#include "town/people/citizen_manager.h"
#include "town/people/citizen_tables.h"

namespace
{

using namespace quillhaven;

// Fills the town with its citizens and checks who lives there, where they walk, what they say and
// what a touch pays. The fixture calls for the citizens itself and waits until they have come, so
// a test finds them in place. The tests look them up through CitizenManager, by the row of the
// table or by the hero whose figure they wear. Those about gold compare the purse before and after
// the touch.
constexpr int player_ = 1003; // their own figure

struct Citizens : InTown
{
    Citizens()
    {
        UserDataManager::Instance()->UserLevel() = 5;
        // Cleared before the call, or the wait below could end at once on a flag left from an
        // earlier round.
        people()->create_FirstCitizenSetting = false;
        people()->InstanceCitizenObjects();
        player->waitUntil([&] { return people()->create_FirstCitizenSetting; }, 10, "the citizens");
    }

    static Ref<CitizenManager> people() { return CitizenManager::Instance(); }

    static std::vector<Ref<CitizenController>> all()
    {
        return people()->GetCitizenGroup()->getBelow<CitizenController>(true);
    }

    // Returns the first with this figure, or an empty Ref when nobody has it; a test that goes on
    // to use the result relies on that citizen being there.
    static Ref<CitizenController> citizen(int hero)
    {
        for (const auto& each : all())
            if (each->CharIndex == hero)
                return each;
        return {};
    }
};

TEST_F(Citizens, EachRowOfTheTableHasOneWhoLivesHere)
{
    std::set<int> rows;
    // insert() reports false for an index it already holds, so two citizens of one row fail here;
    // a row without a citizen shows in the count below.
    for (const auto& each : all())
        EXPECT_TRUE(rows.insert(each->citizenIndex).second);
    EXPECT_EQ(int(rows.size()), GetFieldNpcCount(1) + GetFieldNpcCount(2) + GetFieldNpcCount(3));
    EXPECT_TRUE(citizen(player_));
    const size_t before = all().size();
    people()->InstanceCitizenObjects(); // there is nobody left who could come
    player->wait(1);
    EXPECT_EQ(all().size(), before);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Citizens, TheyWalkAlongTheStreetsAndNeverThroughWalls)
{
    std::map<int, vec3> start;
    for (const auto& each : all())
        start[each->citizenIndex] = each->object().position();
    std::set<int> gone; // for a walk, from which they may be back
    int steps = 0, astray = 0;
    // A hundred looks, a quarter of a second apart, make 25 seconds of walking.
    for (int i = 0; i < 100; ++i)
    {
        player->wait(0.25);
        for (const auto& each : all())
            if (each->object().position() != start[each->citizenIndex])
                gone.insert(each->citizenIndex);
        // Counts one step per look for a walker of type 3 who is drawn at more than 0.8 of full
        // height.
        for (const auto& each : all())
            if (citizenDataList.find(each->citizenIndex).type == 3 && each->object().scale().y > 0.8f)
            {
                ++steps;
                astray += !CFindPath::IsTile(cellUnder(each->object().position()));
            }
    }
    EXPECT_GT(steps, 100);
    // With 300 steps, up to 29 may lie off the street.
    EXPECT_LT(astray, steps / 10); // corners are cut, and some go home
    // Type 1 may stand still for the whole time; the others must have left their start at least
    // once.
    for (const auto& each : all())
        if (citizenDataList.find(each->citizenIndex).type > 1)
            EXPECT_TRUE(gone.contains(each->citizenIndex)) << each->citizenIndex;
}

TEST_F(Citizens, WhoseGroundIsBuiltOverStepAside)
{
    const auto isOutside = [](const CitizenController& citizen) {
        const Cell cell = cellUnder(citizen.object().position());
        const FieldUnitPtr unit = FieldMapManager::Instance()->UnitAt(cell.column, cell.row);
        return !unit || unit->_unit_DB().build_size_x == 1; // a bench, or a road
    };
    const FieldUnitPtr inn = town()->GetUnitOfType(FIELD_INN);
    std::vector<Ref<CitizenController>> standing; // whoever walks may be on a visit
    for (const auto& each : all())
    {
        EXPECT_TRUE(isOutside(*each)) << each->citizenIndex;
        const s_CitizenNpcData& row = citizenDataList.find(each->citizenIndex);
        if (row.type != int(e_CitizenType::CitizenType1) || row.idle_ani == "Sit")
            continue;
        standing.push_back(each);
        // One cell in from the inn's corner lies within its walls. The check that follows proves
        // it, so that the later one can't pass by mistake.
        each->object().setPosition(cellCentre({inn->pos_x + 1, inn->pos_z + 1}));
        EXPECT_FALSE(isOutside(*each));
    }
    // Without this, an empty list would let the last loop pass without checking anybody.
    EXPECT_FALSE(standing.empty());
    player->wait(15);
    for (const auto& each : standing)
        EXPECT_TRUE(isOutside(*each)) << each->citizenIndex;
}

TEST_F(Citizens, TheFirstTouchBringsACoinAndAWordTheNextOnesOnlyWords)
{
    const auto guest = citizen(10);
    const auto& row = citizenDataList.find(guest->citizenIndex);
    const int64_t before = gold();
    lookAt(cellUnder(guest->object().position()));
    // Three words from the list come first, then the closing one; the gold is compared after all
    // four touches, so a second coin would show.
    for (const std::string& line : {row.mentList[0], row.mentList[1], row.mentList[2], row.ment_complete})
    {
        guest->TouchOnCitizen();
        player->wait(0.5);
        EXPECT_TRUE(player->sees(line)) << line;
    }
    EXPECT_EQ(gold(), before + GetFieldNpcRewardGold());

    UserDataManager::Instance()->UserLevel() = 4;
    // The closing word of the last touch could still hang in the air, and the check below would
    // find it.
    guest->DeleteSpeechBubble();
    guest->TouchOnCitizen();
    player->wait(0.5);
    EXPECT_FALSE(player->sees(row.ment_complete));
}

// Whether the player comes from a friend or has begun anew: the account knows who has paid today.
TEST_F(Citizens, PayTheFingerOnceADay)
{
    constexpr int archer = 2, coin = 10; // she stands where nothing covers her
    changeAccount([](Account& account) { account.level = 5; });
    // Four visits: a day later she pays 10, twice more on that day nothing, and after another day
    // 10 again.
    for (const bool isNewDay : {true, false, false, true})
    {
        if (isNewDay)
            setUtcNow(utcNow() + 24h);
        enter();
        closeGreetings();
        player->waitUntil([] { return bool(citizen(archer)); }, 20, "the archer");
        for (const auto& each : all()) // or who walks past her pays, too, as the player's figure back from a scene
            if (each->CharIndex != archer)
                each->object().destroy();
        // Read after enter() and the greetings, so that only the sweep can make the difference.
        const Purse before = purse();
        const vec3 place = citizen(archer)->object().worldPosition();
        lookAt(cellUnder(place));
        player->wait(0.5);
        sweep(*player, {mainCamera()->worldToScreen(place + vec3(0, 0.5, 0))});
        EXPECT_EQ(purse(), before + Purse{.gold = isNewDay ? coin : 0});
        expectAgreement();
    }
}

TEST_F(Citizens, ThePlayersFigureHidesForAWhileAndChangesItsClothes)
{
    people()->SetVisibleMyNpc(false);
    EXPECT_FALSE(citizen(player_)->object().active());
    // Makes the figure anew while it is hidden; the new one must take over the hiding too.
    people()->ReloadMyUserChar();
    player->wait(0.1);
    ASSERT_TRUE(citizen(player_));
    EXPECT_FALSE(citizen(player_)->object().active());
    people()->SetVisibleMyNpc(true);
    EXPECT_TRUE(citizen(player_)->object().active());
}

TEST_F(Citizens, AlwaysKnowWhatToSay)
{
    const auto isKnown = [](const std::string& line) {
        return std::ranges::any_of(citizenMentList, [&](const s_CitizenMentData& each) { return each.ment == line; });
    };
    // Twenty talks at each level, as a single line would say little about the others.
    for (const int level : {5, 6}) // nothing is new at the second one
        for (int talks = 0; talks < 20; ++talks)
        {
            UserDataManager::Instance()->UserLevel() = level;
            EXPECT_TRUE(isKnown(people()->GetNpcMentByLevel()));
        }
}

} // namespace
