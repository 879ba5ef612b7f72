// Two players trade while their server is killed or its disk is full. Whatever has been paid for has been delivered.
#include <csignal>
#include <random>

#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <gtest/gtest.h>

#include "engine/report.h"
#include "server/modes.h"
#include "server/social/stalls.h"

namespace
{

using namespace quillhaven;

// Has one seller and one buyer, whose accounts lie in a folder. A trade only moves gold and wheat
// between them and the stall, so the sums from wealth() must stay the same wherever a trade is cut
// off. The tests open the folder anew to see what was really stored.
class AccountsOfTraders : public testing::Test
{
protected:
    static constexpr int wheat = 1, price = 10, stock = 50;

    AccountsOfTraders()
    {
        takeReports();
        setUtcNow(*toInstant({2026, 3, 2, 12}));
        Accounts accounts(folder);
        for (const char* name : {"seller", "buyer"})
        {
            Account& account = accounts.add(name);
            // Lets buy() ask as the buyer without signing in.
            account.sessionKey = name;
            account.gold = 1'000'000;
        }
        fillStall(accounts);
        EXPECT_TRUE(accounts.save());
    }
    ~AccountsOfTraders() override { std::filesystem::remove_all(folder); }

    static Stall& stallIn(Accounts& accounts) { return accounts.bySocialId("seller")->part<Stall>(); }

    // In place of what was sold there, which is paid out.
    static void fillStall(Accounts& accounts)
    {
        for (int slot = 1; slot <= stock; ++slot)
        {
            Ware& ware = stallIn(accounts).wares[slot];
            if (ware.count > 0 && isOnSale(ware))
                continue;
            // A sold ware still holds its price, which goes to the seller before the slot is used
            // again.
            accounts.bySocialId("seller")->gold += ware.gold;
            // Taken without asking whether there is any. The piece put into the stall makes up for
            // it, so the sum holds.
            --accounts.bySocialId("seller")->materials[wheat];
            ware = {.material = wheat, .count = 1, .gold = price, .since = toText(utcNow())};
        }
    }

    // The first time the buyer sees the price, and then agrees to it.
    Json buy(Accounts& accounts, int slot) const
    {
        const Json request{{"mode", "socbuy"},
                           {"skey", "buyer"},
                           {"data", {"0", std::to_string(accounts.bySocialId("seller")->guid), std::to_string(slot)}}};
        answer(parseAnswer(writeJson(request), "test"), accounts, tables);
        return answer(parseAnswer(writeJson(request), "test"), accounts, tables);
    }

    // Gold and wheat of both, and what lies in the stall
    static std::pair<int64_t, int64_t> wealth(Accounts& accounts)
    {
        std::pair<int64_t, int64_t> all{0, 0};
        for (const char* name : {"seller", "buyer"})
        {
            all.first += accounts.bySocialId(name)->gold;
            all.second += accounts.bySocialId(name)->materials[wheat];
        }
        // A ware on sale counts as wheat and a sold one as gold that the seller is owed. When one
        // is sold for 10, the buyer has 10 less and one wheat more, and the slot turns from one
        // wheat into 10 gold.
        for (const auto& [slot, ware] : stallIn(accounts).wares)
            (isOnSale(ware) ? all.second : all.first) += isOnSale(ware) ? ware.count : ware.gold;
        return all;
    }
    std::pair<int64_t, int64_t> storedWealth() const
    {
        Accounts accounts(folder);
        return wealth(accounts);
    }
    static int64_t bought(Accounts& accounts) { return accounts.bySocialId("buyer")->materials[wheat]; }

    // Tells of each trade by a letter.
    [[noreturn]] void tradeForEver(int teller) const
    {
        Accounts accounts(folder);
        // Goes from 1 to 50 and back to 1. The stall is filled after slot 50, so that the next
        // round finds wares again.
        for (int slot = 1;; slot = slot % stock + 1)
        {
            buy(accounts, slot);
            if (slot == stock)
            {
                fillStall(accounts);
                accounts.save();
            }
            // Written after the purchase was answered, so a letter stands for a trade that must
            // not be lost.
            if (write(teller, ".", 1) != 1)
                _exit(1);
        }
    }

    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "traders";
    const Folder tables{"content/tables"};
};

TEST_F(AccountsOfTraders, AgreeWheneverTheServerIsKilled)
{
    constexpr int kills = 100;
    // A fixed seed repeats the same waits, though the moment of the kill still varies with the
    // machine.
    std::mt19937 random(7);
    const auto before = storedWealth();
    int64_t known = 0;
    for (int kill = 0; kill < kills; ++kill)
    {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        const pid_t server = fork();
        if (server == 0)
            tradeForEver(pipes[1]);
        // The pipe ends only when nobody can write to it. If this end stayed open, the last read
        // below would wait for ever.
        close(pipes[1]);
        char told;
        int64_t trades = 0;
        for (int wanted = 1 + int(random() % 5); trades < wanted && read(pipes[0], &told, 1) == 1;)
            ++trades;
        // Up to two milliseconds more, so that the kill falls at different points of the trades
        // that follow.
        usleep(random() % 2000);
        ::kill(server, SIGKILL);
        waitpid(server, nullptr, 0);
        // Letters written between the last read and the kill are still in the pipe and count as
        // well.
        while (read(pipes[0], &told, 1) == 1)
            ++trades;
        close(pipes[0]);

        Accounts accounts(folder);
        ASSERT_TRUE(accounts.areSafe());
        ASSERT_EQ(wealth(accounts), before) << "after kill " << kill;
        // Not equal, because a purchase may be stored and its letter not yet written. With 12
        // known and 4 letters, 16 and 17 are both right.
        ASSERT_GE(bought(accounts), known + trades) << "what was answered is kept";
        known = bought(accounts);
        // The next process starts at slot 1 and doesn't look at the answers. If that slot were
        // still sold, it would write a letter without a purchase.
        fillStall(accounts);
        ASSERT_TRUE(accounts.save());
    }
}

// The disk takes a little more each time.
TEST_F(AccountsOfTraders, AgreeWhenTheDiskIsFull)
{
    constexpr int purchases = 100, enoughFrom = 90;
    // Writing past the limit would otherwise end the process by this signal. Ignored, it makes the
    // write fail, which the server has to deal with.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit room{};
    getrlimit(RLIMIT_FSIZE, &room);
    // Only the soft limit is changed, so it can be raised again after each purchase.
    const rlim_t enough = room.rlim_cur;
    const auto before = storedWealth();
    int refused = 0;
    for (int purchase = 0; purchase < purchases; ++purchase)
    {
        int64_t had = 0;
        bool isSold = false;
        {
            Accounts accounts(folder);
            fillStall(accounts);
            ASSERT_TRUE(accounts.save());
            had = bought(accounts);
            // The limit grows from 0 to half the file at purchase 45 and the whole file at 90.
            room.rlim_cur = std::filesystem::file_size(folder / "accounts.db") * purchase / enoughFrom;
            setrlimit(RLIMIT_FSIZE, &room);
            isSold = buy(accounts, purchase % stock + 1)["retcd"] == Reply::Good;
            room.rlim_cur = enough;
            setrlimit(RLIMIT_FSIZE, &room);
            // A refused purchase must leave the accounts in memory as they were, not just those on
            // the disk.
            ASSERT_EQ(wealth(accounts), before);
            fillStall(accounts);
            ASSERT_TRUE(accounts.save()) << "it takes more again";
        }
        // The accounts above are closed by now, so this reads what reached the disk.
        Accounts accounts(folder);
        ASSERT_EQ(wealth(accounts), before) << "after purchase " << purchase;
        ASSERT_EQ(bought(accounts), had + isSold);
        refused += !isSold;
    }
    // Both outcomes have to occur, or the limits never met the moment when the disk is just too
    // full.
    EXPECT_GT(refused, 0);
    EXPECT_LT(refused, purchases);
}

} // namespace
