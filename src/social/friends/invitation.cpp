#include "social/friends/invitation.h"

#include <map>

#include "net/app_client_manager.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

std::string StoreLink()
{
    static const std::map<std::string, int> stores = {{"1", 1929}, {"2", 1928}, {"4", 1940}, {"5", 1941}};
    const auto store = stores.find(AppClientManager::Instance()->marketPlatform);
    return store != stores.end() ? Text(store->second) : "";
}

} // namespace quillhaven
