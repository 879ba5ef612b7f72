// What the server has told of the offers to this player. GameDataManager carries it.
#pragma once

#include <map>
#include <vector>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

// A package that is offered for a while.
struct s_TimeSaleTimeCheck
{
    int _index = 0, _type = 0, _state = 0;
    Instant timesale_endTime, timesale_againTime, timesale_initTime;
    int _isBuy = 0;
    Instant timesale_realAgainTime; // when there may be another one
    Duration timesale_timespan;
    double timesale_startTime = 0, timesale_refreshTime = 0;

    void Init() { *this = {}; }
};

struct s_PeriodPackageSaleEndTimeData
{
    int index = 0;
    int popupState = 1;
    Instant saleEndTime;

    void Init() { *this = {}; }
};

// The levels at which the main screen offers a starter package.
struct s_StarterPackageAlarm
{
    int index = 0, minLevel = 0, maxLevel = 0;
};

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

struct ShopState
{
    int transNeedGoldCashStandard = 0; // gold for one cash
    int gCloverCashPercent = 0;        // clovers for one cash
    int gNickSwapCash = 0;             // the price of another nickname
    int gIOSCouponShow = 0;
    bool IsWaitDiscountInfo = false;
    int gExtraWareVolume = 0; // room that the storehouse has on top for a while

    s_HealthShopData healthShopData;
    s_TimeSaleTimeCheck timeSaleTimeData; // the one that counts now
    std::vector<s_TimeSaleTimeCheck> timeSalePackageList;
    std::map<int, s_StarterPackageAlarm> StarterPackageAlarmAllData; // by package
    std::vector<int> gPopupNoticeDBIndexList;

    std::vector<s_PeriodPackageSaleEndTimeData> CurrentPeriodPackageIndexList;
    int CurrentPeriodPackageIndex = 0;
    int CurrentConditionalTypeIndex = 0;
    bool ConditionalPopupState = false;
    Instant ConditionalTypeStartTime;

    void InitHealth() { healthShopData = {}; }
};

} // namespace quillhaven
