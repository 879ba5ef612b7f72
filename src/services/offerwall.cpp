#include "engine/services.h"
#include "net/auth_manager.h"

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
