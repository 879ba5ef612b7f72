// What is sold for the store's own price: it arrives once, whatever becomes of the answer.
#include "server/shops/purchases.h"
#include "server/social/mailbox.h"
#include "shops/buy_history.h"
#include "shops/catalogue.h"
#include "shops/store_purchases.h"
#include "tests/play/bad_day.h"

namespace
{

using namespace quillhaven;

// Delivers offers by their billing index and checks what reaches the account: gems at once,
// bundles as letters. The first test looks again after another enter(), to see that the purchases
// last. The second spoils the delivery in the ways that badDaysOf lists and lets the counted
// purchases decide how many gems there must be.
constexpr int fewGems = 101, startersBasket = 1001, wagon = 1201;

class StoreOffers : public InTown
{
protected:
    StoreOffers()
    {
        changeAccount([](Account& player) { player.level = 8; });
        enter();
    }

    void buy(int billingIndex)
    {
        DeliverBoughtOffer(billingIndex);
        player->wait(1);
    }

    int64_t letters()
    {
        int64_t count = 0;
        // Counts in the server's account, not in what the game shows.
        server.change(me, [&](Account& account) { count = int64_t(account.part<Mailbox>().letters.size()); });
        return count;
    }

    static int64_t gems() { return UserDataManager::Instance()->GetCash(); }
};

TEST_F(StoreOffers, BringWhatTheirRowsPromise)
{
    const int64_t before = gems(), mail = letters();
    buy(fewGems);
    EXPECT_EQ(gems(), before + 100); // twice as much for the first purchase
    buy(fewGems);
    // The doubling is used up: 100 for the first purchase and 50 for the second make 150.
    EXPECT_EQ(gems(), before + 150);

    buy(startersBasket);
    EXPECT_EQ(letters(), mail + 1);
    EXPECT_TRUE(IsBoughtOut(*FindStoreOffer(startersBasket).package));
    buy(wagon);
    EXPECT_EQ(letters(), mail + 2);
    EXPECT_TRUE(UserDataManager::Instance()->CheckConditionalPeriodBuyGoods(1, 1));

    enter();
    EXPECT_EQ(gems(), before + 150);
    EXPECT_EQ(UserDataManager::Instance()->TimesBought(1), 1);
    EXPECT_TRUE(UserDataManager::Instance()->CheckConditionalPeriodBuyGoods(1, 1));
}

using StoreOffersOnABadDay = OnABadDay<StoreOffers>;

TEST_P(StoreOffersOnABadDay, AreCountedAsTheyArrive)
{
    const int64_t before = gems();
    spoil([&] { DeliverBoughtOffer(fewGems); });
    enter();
    expectAgreement();
    const int times = UserDataManager::Instance()->TimesBought(911);
    EXPECT_LE(times, 1);
    // Lost or delivered are both fine, but count and gems must agree: 0 with nothing, or 1 with
    // 100.
    EXPECT_EQ(gems(), before + 100 * times);
}

INSTANTIATE_TEST_SUITE_P(Asking, StoreOffersOnABadDay, badDaysOf("storeoffer"));

} // namespace
