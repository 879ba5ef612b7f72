#include "tutorial/known_deeds.h"

#include <algorithm>
#include <map>
#include <string>

#include "engine/preferences.h"
#include "engine/text.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// By what teaches them.
const std::map<std::string_view, std::string_view> deeds{
    {"MtrlContinueReap", "SweptHarvest"},  {"MtrlReap", "SweptHarvest"},
    {"MtrlContinueProduct", "SweptSeeds"}, {"GuideCowProduct", "MtrlProduct102"},
    {"MtrlProduct102", "MtrlProduct102"},  {"GuideCowHarvest", "MtrlReap102"},
    {"MtrlReap102", "MtrlReap102"},        {"GuideReposition", "ActiveReposition"},
};

std::string KeyOf(std::string_view deed)
{
    return "Knows" + toText(UserDataManager::Instance()->UserGuid()) + std::string(deed);
}

} // namespace

void NoteDeed(std::string_view action)
{
    const bool isTaught = std::ranges::any_of(deeds, [=](const auto& each) { return each.second == action; });
    if (isTaught && !preferences().has(KeyOf(action)))
        preferences().set(KeyOf(action), 1);
}

bool IsKnown(std::string_view lesson)
{
    const auto deed = deeds.find(lesson);
    return deed != deeds.end() && preferences().has(KeyOf(deed->second));
}

} // namespace quillhaven
