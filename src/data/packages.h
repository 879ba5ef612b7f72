// Packages that the shop sells: for starters, by the month, for a while at some levels, and against ads. Those that are
// offered by the minute are in shops/package_offers.h.
#pragma once

#include "data/reward_item.h"
#include "engine/time_values.h"
#include "engine/vectors.h"

namespace quillhaven
{

struct s_PackageData
{
    int index = 0;
    std::string package_name, package_desc;
    int tap_type = 0; // the shop's tab; 1: for starters
    int package_type = 0;
    int package_sex = 0; // of costumes: 1 male, 2 female
    int buy_count = 0;   // how often it can be bought; 0: without limit
    int user_lv = 0;
    std::vector<s_RewardItemData> packageProduct;
    std::string package_img;
    int cost_type = 0, cost_value = 0;
    double cost_ios_value = 0, cost_google_value = 0;
    int sort = 0;
    int billing_index = 0;
    int start_lv = 0, end_lv = 0; // of the player who sees it
    std::string product_desc_1, product_desc_2, product_desc_3, product_desc_4, product_desc_5, product_desc_6,
        product_desc_7;
    int cash_amount_free = 0;
    std::string post_name, post_desc;
    int sub_index = 0, spare_group = 0; // one of the group is offered at a time
    Instant startSaleTime, endSaleTime; // without an end, the sale goes on for ever
    int saleRate = 0;                   // percent off
    bool IsOnSale(Instant) const;
    int newState = 0;
    int package_time = 0;
    int package_character = 0;
    std::vector<s_RewardItemData> daily_pacakge_product;
    int limit = 0; // above 0: sold only between the two times below
    int discount_rate = 0;
    Instant limitStartTimeDate, limitEndTimeDate;
    std::string preview_img;
    std::string dailychar_ment, endchar_ment, givetime_ment; // what the character says who comes with it
    std::string alert_image, alert_ment;

    int PriceAt(Instant) const; // in the game's own money

    static void columns(Columns<s_PackageData>&);
};

struct s_StartPackLocalData
{
    int idx = 0, billingIdx = 0;
    std::string title = "NONE";
    int discount = 0;
    std::string backTex;
    std::vector<s_RewardItemData> rewardItemList;
    int sort = 0;
    std::string previewTex;

    void Init() { *this = {}; }
};

// What a subscription looks like.
struct s_FixedChargeLocalData
{
    int idx = 0, billingIdx = 0;
    std::string title = "NONE", comment = "NONE", endComment;
    std::string charTex;
    int discount = 0;
    std::string alertImg, alertMent, giveMent;
    int startLV = 0, endLV = 0;
    std::vector<s_RewardItemData> instantRewardItemList, dailyRewardItemList;
    int sort = 0;
    std::string previewTex;

    void Init() { *this = {}; }
};

// A subscription of the player's.
struct s_FixedChargeData
{
    int uniqueIdx = 0, packageIdx = 0;
    Instant fixedChargeEndTime;
    int fieldCharIdx = 0;
    Instant recentRewardAcceptTime;
    bool isReceivedReward = false; // today's
    bool isSubscribing = false;
    std::vector<s_RewardItemData> rewardItemList;

    void Init() { *this = {.fixedChargeEndTime = utcNow(), .recentRewardAcceptTime = utcNow()}; }
};

struct s_FixedCharge
{
    std::vector<s_PackageData> fixedChargeList;
    std::vector<s_FixedChargeLocalData> fixedChargeLocalList;
    std::vector<s_FixedChargeData> subscribeFixedChargeList;
    int fixedChargeOpenLevel = 0;
    Instant receiveResetTime; // from then on there is another reward

    void Init();     // what is the player's
    void JsonInit(); // what is the shop's
};

struct s_ConditionalPeriodProductData
{
    s_RewardItemData reward_data;
    std::string product_image;
    vec3 product_image_pos{0};
    int product_image_size = 0;
    vec3 product_amount_pos{0};
    int product_font_size = 40;
    std::string product_tooltip;

    void Init() { *this = {}; }

    static void columns(Columns<s_ConditionalPeriodProductData>&);
};

// Offered for a while to whoever comes to a level.
struct s_ConditionalPeriodData
{
    static constexpr int byTime = 0, byCondition = 1; // the period types: between two times, or for a while once due

    int period_type = byTime;
    int package_index = 0, package_sub_index = 0;
    std::string package_name;
    Instant start, end;
    int package_start_lv = 0, package_end_lv = 0;
    float cost_google_value = 0, cost_ios_value = 0;
    std::string discount_rate;
    std::string shotcut_icon, back_image;
    bool bonusBoxState = false;
    std::vector<s_ConditionalPeriodProductData> productList;
    int billing_index = 0;
    std::string post_title, post_desc;
    int freeCash = 0;
    int detail_type = 0, detail_type_target = 0;
    int buy_time = 0;

    // Models that stand before its picture
    e_RewardType modelType = e_RewardType::None;
    std::vector<int> modelIndexList;
    std::vector<vec3> modelPosList, modelScaleList, modelRotList;
    std::vector<std::string> modelAniList;

    void Init(int type) { *this = {.period_type = type}; }

    static void columns(Columns<s_ConditionalPeriodData>&);
};

enum class e_NoAdsType
{
    NORMAL,
    BATTLEPASS,
};

struct s_NoAdsData
{
    int index = 0;
    std::string name;
    e_NoAdsType type = e_NoAdsType::NORMAL;
    int localEndSeconds = 0;
    Instant endTime;
    uint32_t adsFlags = 0; // the kinds of ads that it ends
    std::string icon, desc;

    void Init() { *this = {}; }

    static void columns(Columns<s_NoAdsData>&);
};

struct s_NoAdsPackageData
{
    int index = 0, billing_index = 0;
    int noAdsIndex = 0;
    int package_type = 0;
    std::string package_img, package_name;
    int package_character = 0;
    int discount_rate = 0;
    std::string dailychar_ment, endchar_ment, alert_ment, alert_image;
    std::vector<s_RewardItemData> rewardItemList;
    int sort = 0;

    void Init() { *this = {}; }
};

} // namespace quillhaven
