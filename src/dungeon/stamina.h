// Stamina is spent in dungeons and comes back point by point. The server owns the numbers; the game counts along, so
// that the player sees the next point come.
#pragma once

#include <array>
#include <functional>
#include <vector>

#include "core/game.h"
#include "core/session.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct StaminaGauge
{
    int userNowHealthGage = 0, userMaxHealthGage = 0; // the first may exceed the second
    int userResetGage = 1;                            // points that a period brings
    float healthResetTime = 1800;                     // a period, in seconds
    Instant healthPeriodEnd;                          // of this one, by the server's clock
    bool healthCheckTimeUpdate = false;               // it runs

    void SetServerHealthResetData(int seconds, int points);
    void SetServerHealthGageDefult(int now, int max, int secondsSincePeriodBegan); // at sign-in
    void StartHealthGage();
    void Count();                                // each frame
    void HealthGageUpdate();                     // a period is over
    void SetServerLevelUpMaxHealthGage(int max); // a new level fills it
    void AddUserHealthGage(int points);
    float GetHealthTime() const; // how long this period has run

    std::array<int, 2> GetUserHealthGage() const { return {userNowHealthGage, userMaxHealthGage}; }

    void MainHealthGageUpdate();
    void MainHealthTimeGageUpdate(float seconds);
    void HealthGageUpdateCheck();
    std::function<void(int seconds)> HealthTimeLabelCallBack; // an open dungeon board shows stamina, too
    std::function<void(int now, int max)> HealthGageLabelCallBack;

    // How often each of the shop's three offers was bought today; the day begins at an hour that the server names.
    std::array<int, 3> healthItem_buyInfo{};
    int healthUpdateHour = 0;
    Instant healthCoolTime; // when the next one does
    void ClearHealthItemBuyInfo() { healthItem_buyInfo = {}; }
    void SetHealthItemBuyInfo(size_t item, int count) { healthItem_buyInfo.at(item) = count; }
    int GetHealthItemBuyInfo(size_t item) const { return healthItem_buyInfo.at(item); }
    void SetHealthUpdateTime();

private:
    void BeginPeriod(float secondsAgo);
};

// What the shop offers.
struct s_HealthShopPriceData
{
    int mtrlIndex = 0; // 0, 1 or 2, as the server counts the offers
    int mtrlAmount = 0, mtrlPrice = 0;
};

struct s_HealthShopData
{
    std::vector<s_HealthShopPriceData> mtrlPriceList;
    int langIndex = 0;
};

} // namespace quillhaven
