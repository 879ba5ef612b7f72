#include "data/cash_prices.h"
#include "dungeon/dungeon_manager.h"
#include "guild/guild_requests.h"
#include "guild/ranks/ui_panel_guild_donation.h"
#include "guild/ranks/ui_panel_guild_rank_script.h"
#include "production/storehouse/material_stock.h"
#include "tests/play/bad_day.h"
#include "tests/play/in_guild.h"
#include "tests/play/last_second.h"

using namespace quillhaven;

namespace
{

struct Chapel : InGuild
{
    Chapel() { openChapel(); }

    void openChapel()
    {
        OpenScreen<UIPanelGuildDonation>()->StartUI();
        player->wait(1);
    }

    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }
};

TEST_F(Chapel, GiftsBringABlessing)
{
    const int before = MaterialInvenCountByIndex(wheat);
    tap("gDonationBtn");
    show("guild_chapel");
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), before - 1);
    EXPECT_TRUE(player->sees("1/15"));
    EXPECT_FALSE(DungeonManager::Instance()->IsBlessed());

    const int64_t rich = cash();
    tap("gRefreshCashBtn");
    EXPECT_EQ(cash(), rich);
    tap("gRefreshCashBtn");
    EXPECT_LT(cash(), rich);
    expectAgreement();

    pass(24h); // the others give, too
    enter();
    EXPECT_TRUE(DungeonManager::Instance()->IsBlessed());
    openChapel();
    EXPECT_TRUE(player->sees("-2%"));
}

TEST_F(Chapel, BlessesWhoeverPlaysOnOverTheEndOfItsDays)
{
    changeAccount([](Account& account) {
        std::string& known = account.parts.at("chapel").text;
        Json changed = Json::parse(known);
        changed["blessing"] = 3;
        known = changed.dump();
    });
    enter();
    EXPECT_TRUE(player->sees("-6%"));
    pass(72h);
    player->wait(2);
    EXPECT_TRUE(DungeonManager::Instance()->IsBlessed());
}

struct ChapelOnABadDay : OnABadDay<Chapel>
{
};
TEST_P(ChapelOnABadDay, TakesEachGiftOnce)
{
    constexpr int halfAnHour = 1800;
    const bool hurries = day.mode == "instantdonate";
    if (hurries)
    {
        tap("gDonationBtn");
        tap("gRefreshCashBtn");
    }
    const Purse before = purse(),
                change = hurries ? Purse{.cash = -Get_Instant_Cash3(halfAnHour)} : Purse{.materials = {{wheat, -1}}};
    spoil([&] { tap(hurries ? "gRefreshCashBtn" : "gDonationBtn"); });
    enter();
    expectAllOrNothing(before, before + change);
}
INSTANTIATE_TEST_SUITE_P(Asking, ChapelOnABadDay, badDaysOf("donate", "instantdonate"));

// It asks for something again after a while, and ends with the guild's days.
using ChapelAtTheMoment = AtTheMoment<Chapel>;

TEST_P(ChapelAtTheMoment, TakesAnotherGiftOrThePriceOfTheWait)
{
    for (const bool hurries : {false, true})
    {
        SCOPED_TRACE(hurries);
        tap("gDonationBtn");
        if (hurries)
            tap("gRefreshCashBtn");
        const Instant ready = guild()->gGuildDonationData.donationItemDataList.front().nextDonationTime;
        const Purse before = purse();
        press(ready, [&] {
            player->wait(0.5);
            const auto button = world().first<GuildDonationItem>()->object().child(
                hurries ? "gRefreshParentObj/gRefreshCashBtn" : "gDonationParentObj/gDonationBtn");
            if (button->active())
                player->tap(*button);
        });
        expectAllOrNothing(
            before, before + (hurries ? Purse{.cash = -Get_Instant_Cash3(1)} : Purse{.materials = {{wheat, -1}}}));
        pass(1h);
        openChapel();
    }
}

TEST_P(ChapelAtTheMoment, TakesGiftsUntilItsDaysAreOver)
{
    changeAccount([](Account& account) {
        account.part<Guild>().joined = toText(utcNow() - 70h); // an hour is left
        account.part<Guild>().seen = toText(utcNow());
    });
    enter();
    openChapel();
    const Purse before = purse();
    press(guild()->gGuildDonationData.donationEndTime, [&] { tap("gDonationBtn"); });
    expectAllOrNothing(before, before + Purse{.materials = {{wheat, -1}}});
}

INSTANTIATE_TEST_SUITE_P(Seconds, ChapelAtTheMoment, lastSeconds);

using GuildRanking = InGuild;
TEST_F(GuildRanking, KnowsThePlayersPlace)
{
    const auto ranking = OpenScreen<UIPanelGuildRankScript>();
    const auto places = [&] { return 1 - ranking->object().getBelow<GuildRankScroll>().front()->minIndex; };
    ranking->StartUIPanelGuildRank();
    player->wait(1);
    EXPECT_EQ(places(), 10);
    tap("myRankBtn");
    player->wait(1);
    EXPECT_TRUE(player->sees("The Early Birds"));
    tap("Members");
    player->wait(1);
    EXPECT_EQ(places(), 13);
    EXPECT_TRUE(player->sees(UserDataManager::Instance()->NickName()));
}

} // namespace
