#include "net/server_scripts.h"

#include <cstddef>

namespace quillhaven
{

std::string_view ScriptPath(e_ServerPHPType script)
{
    constexpr std::string_view paths[] = {
        "FieldGame/FieldData.php",
        "dungeon.php",
        "user.php",
        "funit.php",
        "mtrl.php",
        "eobject.php",
        "farea.php",
        "hero.php",
        "people.php",
        "guild.php",
        "quest.php",
        "towncare.php",
        "order.php",
        "inn.php",
        "achieve.php",
        "npcstore.php",
        "social.php",
        "roulette.php",
        "minigame.php",
        "orvane.php",
        "skinchange.php",
        "animal.php",
        "payment.php",
        "event.php",
        "daymission.php",
        "survey.php",
        "daily.php",
        "continent.php",
        "battle.php",
        "bank.php",
        "ad.php",
        "skinchange.php",
        "timeattack.php",
        "eventbw.php",
    };
    static_assert(std::size(paths) == size_t(e_ServerPHPType::None));
    return script < e_ServerPHPType::None ? paths[size_t(script)] : "";
}

} // namespace quillhaven
