#include "core/analytics.h"

#include "core/game.h"
#include "engine/json.h"
#include "engine/services.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void SendAllAnalyticsCustomEvent(std::string_view event)
{
    SendAllAnalyticsCustomEvent(event, OrderedJson::object());
}

void SendAllAnalyticsCustomEvent(std::string_view event, const OrderedJson& values, bool /*timeInfo*/)
{
    services().analytics->send(event, 0, values);
}

OrderedJson UserValues()
{
    const auto user = UserDataManager::Instance();
    return {{"User_Level", user->UserLevel()},
            {"User_Current_Gold", user->GetGold()},
            {"User_Current_Cash", user->GetCash()}};
}

} // namespace quillhaven
