#include "server/wardrobe.h"

#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

constexpr int strawHat = 11, flowerCrown = 12, vest = 20;

class CostumeShopTest : public ServerTest
{
protected:
    CostumeShopTest()
    {
        server.dressNewPlayers(true);
        me = signIn(beNew()).at(0);
    }

    // Each in the place of what is worn.
    Json buy(const std::vector<std::pair<int, int>>& costumes, int sex = 0)
    {
        Json former = Json::array(), bought = Json::array();
        for (const auto& [worn, other] : costumes)
        {
            former.push_back(key(worn));
            bought.push_back(std::to_string(other));
        }
        return ask("charbuy", {id(), former, bought, std::to_string(sex), "0"});
    }
    std::string key(int kind)
    {
        std::string found;
        change([&](Account& account) {
            for (const auto& [key, costume] : account.part<Wardrobe>().items)
                if (costume.kind == kind)
                    found = std::to_string(key);
        });
        return found;
    }
    std::set<int> worn()
    {
        const Json all = ask("charlist", {id(), "0"});
        std::set<int> kinds;
        for (const Json& costume : all.at(1))
            kinds.insert(costume.at(0).get<int>());
        return kinds;
    }
    void change(const std::function<void(Account&)>& how) { server.change(me, how); }
    Account player()
    {
        Account now;
        change([&now](const Account& account) { now = account; });
        return now;
    }
    std::string id() const { return std::to_string(me); }
    int64_t code() const { return reply.at("retcd"); }

    int64_t me = 0;
};

TEST_F(CostumeShopTest, WhatIsBoughtTakesThePlaceOfWhatWasWorn)
{
    buy({{131, strawHat}});
    EXPECT_EQ(code(), Reply::Refused) << "too dear";
    change([](Account& account) { account.gold = 2000; });
    buy({{131, flowerCrown}});
    EXPECT_EQ(code(), Reply::Refused) << "a woman's";
    EXPECT_EQ(worn(), (std::set{16, 131, 132, 7}));
    EXPECT_EQ(player().gold, 2000);

    const Json answer = buy({{131, strawHat}, {132, vest}, {7, 0}});
    EXPECT_EQ(answer.at(0), 1900);
    EXPECT_EQ(answer.at(3).size(), 9u);
    EXPECT_EQ(worn(), (std::set{16, strawHat, vest, 7}));
    EXPECT_EQ(player().gold, 100);
    EXPECT_EQ(player().costumeMileage, 7);
}

TEST_F(CostumeShopTest, AnotherSexComesWithItsClothesAndStays)
{
    EXPECT_EQ(buy({{131, 133}, {132, 134}, {7, 8}}, 2).at(1), 100);
    EXPECT_EQ(worn(), (std::set{17, 133, 134, 8}));
    EXPECT_EQ(player().cash, 0);
    EXPECT_EQ(buy({{133, 131}, {134, 132}, {8, 7}}, 1).at(1), 0); // both are theirs now
    EXPECT_EQ(worn(), (std::set{16, 131, 132, 7}));
    const Json all = ask("charlist", {id(), "1"});
    EXPECT_EQ(all.at(0), 1);
    EXPECT_EQ(all.at(1).size(), 10u);
}

TEST_F(CostumeShopTest, OldClothesCanBeWornAgainAndNewOnesSold)
{
    change([](Account& account) { account.gold = 1500; });
    buy({{131, strawHat}});
    const std::string hat = key(strawHat);
    ask("charsell", {id(), {hat}});
    EXPECT_EQ(code(), Reply::Refused) << "it is worn";
    ask("charchange", {id(), {key(131), hat, key(132), key(7), key(16)}});
    EXPECT_EQ(code(), Reply::Refused) << "two heads";
    ask("charchange", {id(), {key(131), key(132), key(7), key(16)}});
    EXPECT_EQ(worn(), (std::set{16, 131, 132, 7}));
    EXPECT_EQ(ask("charsell", {id(), {hat}}), (Json{150, 0}));
    EXPECT_EQ(player().gold, 150);
    ask("charsell", {id(), {hat}});
    EXPECT_EQ(code(), Reply::Refused) << "it is gone";
    ask("charsell", {id(), {key(133)}});
    EXPECT_EQ(code(), Reply::Refused) << "it never was theirs";
}

} // namespace
