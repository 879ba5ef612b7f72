#include "heroes/book/hero_collection.h"

#include "core/state_manager.h"
#include "heroes/hero_tables.h"
#include "tests/user/asked_server.h"
#include "tests/user/passing_time.h"

namespace
{

using namespace quillhaven;

class HeroCollectionTest : public PassingTime
{
protected:
    HeroCollectionTest()
    {
        heroCollectData.loadText(R"([{"index": 1, "collection_character": [10, 11]},
                                     {"index": 2, "collection_character": [10, 0, 12]},
                                     {"index": 3, "collection_character": [13, 14, 15]}])");
        // The book names a collection 99 that heroCollectData lacks, so the walk over its pages
        // has to get past it.
        heroCollectThemaBook.loadText(R"([{"index": 1, "collection_index": [1, 2, 3, 99]}])");
    }

    AskedServer server;
};

TEST_F(HeroCollectionTest, ABookOpensWhereThereIsSomethingNew)
{
    const auto marks = [] { return IsAnyRewardCollect(heroCollectThemaBook.find(1)); };
    AddNewCollectHero(10);
    EXPECT_FALSE(IsRewardAllCollect());

    AddNewCollectHero(12);
    // Pages count from 0: collection 2 is at place 1 of [1, 2, 3, 99], and its 0 is the empty box.
    EXPECT_EQ(marks().rewardPage, 1) << "an empty box needs nobody";
    EXPECT_EQ(marks().newHeroPage, std::nullopt);
    // This replaces the whole map, so hero 10 has no entry later on. 13 and 14 are seen already,
    // so the mark falls on 15, which is box 2 of page 2.
    My<HeroBook>().userHeroGetNewCollect = {{13, true}, {14, true}, {15, false}};
    EXPECT_EQ(marks().newHeroPage, 2);
    EXPECT_EQ(marks().newHeroBox, 2);
    EXPECT_TRUE(IsRewardAllCollect());

    AddCollectRewadState(2);
    EXPECT_EQ(GetCountRewardThema(heroCollectThemaBook.find(1)), 1);
    EXPECT_EQ(marks().rewardPage, std::nullopt);
    EXPECT_TRUE(SetCollectedGetNewHero(13, false));
    EXPECT_TRUE(SetCollectedGetNewHero(14, false));
    EXPECT_FALSE(SetCollectedGetNewHero(10, true));
    EXPECT_EQ(IsCollectedGetNewHero(14), NEW_COLLECTED_SEEN);
    EXPECT_FALSE(IsRewardAllCollect());
}

TEST_F(HeroCollectionTest, ALookThatWasBrokenOffDoesNotHinderTheNext)
{
    StateManager::Instance()->SetLevel_2_State(L2_PLAY_FIELD_GAME);
    My<HeroBook>().isUpdate_HeroCollection = true;
    pass(0.25); // no answer is as quick as a frame
    EXPECT_EQ(My<HeroBook>().myHeroCollectState, CHECK_WAITS);
    EndSession();
    // The book is fetched again after EndSession instead of keeping a reference across it.
    HeroBook& book = My<HeroBook>();
    book.isUpdate_HeroCollection = true;
    pass(1);
    // The first pass sends the question, this answers it, and the next pass lets the answer
    // arrive.
    server.asked();
    pass(1);
    EXPECT_FALSE(book.isUpdate_HeroCollection);
    EXPECT_EQ(book.myHeroCollectState, CHECK_IDLE);
}

TEST_F(HeroCollectionTest, AHouseAsksOnlyOnceItsOffersAreFreeAgain)
{
    OfferHouses& houses = My<OfferHouses>();
    StateManager::Instance()->SetLevel_2_State(L2_PLAY_FIELD_GAME);
    auto& reopens = houses.userADUnitReopenTimeArr;
    reopens = {in(60), in(60)};
    SetOfferwallTime();
    pass(1);
    EXPECT_EQ(houses.curADUnitStateArr, (std::array<int, 2>{CHECK_IDLE, CHECK_IDLE}));
    EXPECT_TRUE(reopens[0].isSet());

    ResetOfferWallTime(eOfferwallType::Placement);
    EXPECT_EQ(houses.curADUnitStateArr[0], CHECK_IDLE);
    // 61 seconds have now gone by, more than the 60 of both houses. Still, just the placement
    // house asks and loses its time, because the reset named no other.
    pass(60);
    ResetOfferWallTime(eOfferwallType::Placement);
    EXPECT_EQ(houses.curADUnitStateArr[0], CHECK_ASKS);
    pass(1);
    server.asked();
    pass(1);
    EXPECT_EQ(houses.curADUnitStateArr[0], CHECK_IDLE);
    EXPECT_FALSE(reopens[0].isSet());
    EXPECT_TRUE(reopens[1].isSet());
}

} // namespace
