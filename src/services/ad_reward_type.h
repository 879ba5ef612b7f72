#pragma once

namespace quillhaven
{

// What a video brings. The server knows it by these numbers.
enum class e_AdRewardType
{
    None,
    DragonShop, // another order at once
    Roulette,
    TowerGame,
    NpcShop,
    Post, // more of a letter's gift
    GoldGacha,
    CashGacha,
    Dungeon,
    AnimalDungeon, // a key
    MiniGameTicket,
    MarketMap,
    DailyAd,
    ElephantShop,
    FriendCare,
    WhaleShop,
    InnRefreshHero, // others who look for work there
    NpcShopDealer,
    NpcShopRefresh,
    DragonShopReorder,
    RewardBridge, // points with a partner
};

} // namespace quillhaven
