#include "account/auth_manager.h"
#include "engine/services.h"

namespace quillhaven
{

void AuthManager::OfferwallInit()
{
    services().offerwall->connect();
}

void AuthManager::StartPreLoadPlacement()
{
    services().offerwall->load("OfferWall");
}

void AuthManager::GetOfferwallCurrencyBalance(int)
{
    services().offerwall->askBalance();
}

void AuthManager::ShowPlacement(std::string_view place)
{
    if (services().offerwall->ready(place))
        services().offerwall->show(place);
}

} // namespace quillhaven
