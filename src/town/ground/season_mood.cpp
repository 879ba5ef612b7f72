#include "town/ground/season_mood.h"

#include "core/game_res_manager.h"
#include "engine/camera.h"
#include "engine/field/town_light.h"
#include "town/ground/game_light_manager.h"
#include "ui/town_music.h"

namespace quillhaven
{

namespace
{

void SetTint(Color light)
{
    townLight().setNumber("g_LessRed", 1 - light.r);
    townLight().setNumber("g_LessGreen", 1 - light.g);
    townLight().setNumber("g_LessBlue", 1 - light.b);
}

} // namespace

const LayoutClasses seasonMoodClass{classOf<SeasonMood>};

void SeasonMood::describe(Class<SeasonMood> c)
{
    c.fields<&SeasonMood::light, &SeasonMood::music, &SeasonMood::falling>();
}

void SeasonMood::on_start()
{
    SetTint(light);
    SetTownMusic(isFestive ? music : 0);
}

void SeasonMood::on_destroy()
{
    SetTint({});
    SetTownMusic(0);
}

void ShowSeasonMood(const std::string& name, bool isFestive)
{
    static const std::string layout = "Mood_";
    const auto camera = mainCamera();
    const auto shown = world().first<SeasonMood>();
    if (!camera || (shown && shown->object().name.ends_with(layout + name) && shown->isFestive == isFestive))
        return;
    if (shown)
        shown->object().destroy();
    if (!name.empty())
        instantiate(GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EFFECT, layout + name),
                    camera->object())
            ->get<SeasonMood>()
            ->isFestive = isFestive;
    GameLightManager::Instance()->PlaySnow(true);
}

} // namespace quillhaven
