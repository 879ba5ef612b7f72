// What the server has told of the offers to this player. GameDataManager carries it.
#pragma once

#include <map>
#include <vector>

#include "data/notices.h"
#include "data/packages.h"
#include "engine/sequence.h"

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

// Percent off a package's price.
struct s_PackageDiscount
{
    int saleRate = 0;
    Instant startSaleTime, endSaleTime;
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

enum class eExtraStorageType
{
    WARE_VOLUME = 1,
};

// Room in the storehouse that the player has bought for a while.
struct sExtraStorageDBData
{
    int idx = 0;
    int addBuffVolume = 0;
    Instant remainTime; // its end
    eExtraStorageType type{};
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

    std::map<int, s_PackageDiscount> packageDiscounts; // of the castle's looks, by package

    s_HealthShopData healthShopData;
    s_TimeSaleTimeCheck timeSaleTimeData; // the one that counts now
    std::vector<s_TimeSaleTimeCheck> timeSalePackageList;
    std::map<int, s_StarterPackageAlarm> StarterPackageAlarmAllData; // by package
    s_FixedCharge gFixedChargePackge;
    Running gCheckFixedChargeCoroutine;

    std::vector<sExtraStorageDBData> gExtraStroageDBList;
    int gExtraWareVolume = 0; // what they add up to
    Running gCheckWareBuffCoroutine;

    // Notices, see events/gifts/popup_notice.h
    std::vector<int> gPopupNoticeDBIndexList; // that the server wants to be shown
    std::vector<sNoticePopupData> gPopupNoticeTimeDataList, gPopupNoticeShowDataList; // for this player; just now
    Running gCheckPopupNoticeCoroutine;

    std::vector<s_PeriodPackageSaleEndTimeData> CurrentPeriodPackageIndexList;
    int CurrentPeriodPackageIndex = 0;
    int CurrentConditionalTypeIndex = 0;
    bool ConditionalPopupState = false;
    Instant ConditionalTypeStartTime;

    // One place on the HUD is for the time sale and for packages, by turns, see shops/package_offers.h
    bool gIsTImeSale = false;                         // the time sale has it
    Instant periodSwitchTime;                         // since then
    Duration gTimeSale_TimeSpan, gTimeSale_AgainSpan; // left of the sale, and until there may be another one
    Running gCoTimeCheck, gCoAgainCheck, Co_UpdatePeriodPackageTimeLabel;

    void InitHealth() { healthShopData = {}; }
};

} // namespace quillhaven
