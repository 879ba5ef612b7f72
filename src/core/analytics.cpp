#include "core/analytics.h"

#include <algorithm>
#include <array>
#include <cctype>

#include "core/game_time_manager.h"
#include "data/product_type.h"
#include "data/reward_item.h"
#include "engine/json.h"
#include "engine/services.h"
#include "engine/text.h"
#include "net/app_client_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr std::array dayNames{"Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday", "Sunday"};

std::string_view DayName(Instant time) // the year 1 began on a Monday
{
    return dayNames[size_t((time - Instant()).days()) % dayNames.size()];
}

std::string WithDayName(Instant time)
{
    return toText(time, "yyyy/MM/dd ") + std::string(DayName(time)) + toText(time, " HH:mm:ss");
}

std::map<std::string, std::string> AsTexts(const OrderedJson& values)
{
    std::map<std::string, std::string> texts;
    for (const auto& [name, value] : values.items())
        texts[name] = value.is_string() ? value.get<std::string>() : value.is_null() ? "" : value.dump();
    return texts;
}

void SendToSocialNetwork(std::string_view event, double sum, const OrderedJson& values)
{
    if (services().socialNetwork->started())
        services().socialAnalytics->send(event, sum, values);
}

std::string Changed(std::string_view text, int (*letter)(int))
{
    std::string changed(text);
    std::ranges::transform(changed, changed.begin(), [=](unsigned char c) { return char(letter(c)); });
    return changed;
}

std::string CurrencyWord(e_RewardType kind)
{
    switch (kind)
    {
    case e_RewardType::Gold:
        return "Gold";
    case e_RewardType::Cash:
        return "Cash";
    case e_RewardType::CustomMileage:
        return "Mileage";
    default:
        return {};
    }
}

struct CurrencyChange
{
    e_RewardType kind;
    std::string way; // "Get", "Spend"
    std::string_view reason;
    int index, count;
    int64_t amount;
    int64_t correction; // of the balance that the event tells
};

void SendCurrencyChange(const CurrencyChange& change)
{
    const std::string word = CurrencyWord(change.kind);
    if (word.empty())
        return;
    OrderedJson values = UserValues();
    if (const auto balance = values.find("User_Current_" + word); balance != values.end())
        *balance = balance->get<int64_t>() + change.correction;
    const std::string event = word + "_" + change.way;
    values[event + "_Type"] = change.reason;
    values[event + "_Index"] = change.index;
    values[event + "_Amount"] = change.count;
    values[word + "_Value"] = change.amount;
    SendAllAnalyticsCustomEvent(Changed(event, std::toupper), values);
}

} // namespace

void SendAllAnalyticsCustomEvent(std::string_view event)
{
    SendAllAnalyticsCustomEvent(event, OrderedJson::object(), false);
}

void SendAllAnalyticsCustomEvent(std::string_view event, const OrderedJson& given, bool timeInfo)
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    OrderedJson values = given.is_object() ? given : OrderedJson::object();
    if (timeInfo)
    {
        const auto user = UserDataManager::Instance();
        values["Duration_Time"] = user->GetDurationTimeFromCreateCharDate();
        values["ID_Create_Time"] = WithDayName(user->CreateCharDate);
        values["Last_Login_Time"] = WithDayName(user->LastAccessDate);
    }
    values["Event_Time"] = toDateTime(now).hour;
    values["Event_Date"] = toText(now, "yyyy/MM/dd");
    values["Event_Day"] = DayName(now).substr(0, 3);
    values["Build_Version"] = AppClientManager::Instance()->GetVersionString();

    SendToSocialNetwork(event, 0, values);
    services().analytics->send(event, 0, values);
    services().attribution->send(Changed(event, std::tolower), AsTexts(values));
}

OrderedJson UserValues()
{
    const auto user = UserDataManager::Instance();
    return {{"User_Level", user->UserLevel()},
            {"User_Current_Gold", user->GetGold()},
            {"User_Current_Cash", user->GetCash()}};
}

void SendAnalyticsCustomEventGetCurrency(e_RewardType kind, std::string_view reason, int index, int count,
                                         int64_t amount, bool correction)
{
    if (amount >= 1)
        SendCurrencyChange({kind, "Get", reason, index, count, amount, correction ? -amount : 0});
}

void SendAnalyticsCustomEventSpendCurrency(e_RewardType kind, std::string_view reason, int index, int count,
                                           int64_t amount, bool correction)
{
    SendCurrencyChange({kind, "Spend", reason, index, count, amount, correction ? amount : 0});
}

void SendAllAnalyticsRevenue(std::string_view product, std::string_view order, e_IAPProductType type, int billingIndex,
                             int productIndex, int productSubIndex)
{
    static const auto typeNames = valueNames<e_IAPProductType>();
    const StorePrice price = services().store->price(product);
    OrderedJson values = UserValues();
    values["Cash_PRODUCT_Type"] = int(type);
    values["Cash_PRODUCT_BillingIndex"] = billingIndex;
    values["Cash_PRODUCT_ProductIndex"] = productIndex;
    values["Cash_PRODUCT_ProductSubIndex"] = productSubIndex;
    values["af_currency"] = price.currency;
    values["af_revenue"] = formatText("{0:0.#####}", price.amount);
    values["af_quantity"] = "1";
    values["af_content_type"] = typeNames.at(size_t(type));
    values["af_order_id"] = order;
    SendToSocialNetwork("CASH_PRODUCT_BUY", price.amount, values);
    services().attribution->send("af_purchase", AsTexts(values));
}

} // namespace quillhaven
