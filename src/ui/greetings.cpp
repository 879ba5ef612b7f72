#include "ui/greetings.h"

#include "engine/preferences.h"
#include "engine/text.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr auto aGreeting = e_StartPopupType(1 << 10); // beyond those that have an entry of their own

std::string KeyOf(const std::string& what)
{
    return "Greeted_" + what;
}

std::string Met(Instant since)
{
    return formatText("{0} {1}", UserDataManager::Instance()->UserGuid(), toText(since));
}

} // namespace

bool MayGreet()
{
    const auto screens = UiManager::Instance();
    if (screens->CheckStartPopupFlag(aGreeting))
        return false;
    screens->SetStartPopupFlag(aGreeting);
    return true;
}

bool MayGreet(const std::string& what, Instant since)
{
    if (HasGreeted(what, since) || !MayGreet())
        return false;
    preferences().set(KeyOf(what), Met(since));
    return true;
}

bool HasGreeted(const std::string& what, Instant since)
{
    return preferences().text(KeyOf(what)) == Met(since);
}

} // namespace quillhaven
