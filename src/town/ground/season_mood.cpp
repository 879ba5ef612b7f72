#include "town/ground/season_mood.h"

#include "core/game_res_manager.h"
#include "engine/camera.h"
#include "engine/field/town_light.h"
#include "engine/json.h"
#include "engine/preferences.h"
#include "engine/time_values.h"
#include "town/ground/game_light_manager.h"
#include "ui/town_music.h"

namespace quillhaven
{

namespace
{

constexpr auto lastSeason = "seasonOfTown";

LayoutPtr LayoutOf(const std::string& mood)
{
    return GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EFFECT, "Mood_" + mood);
}

// What the player saw in their town last; before the first time, what suits the month.
std::string LikelySeason()
{
    static constexpr const char* ofMonth[] = {"winter", "blossom", "summer", "autumn"}; // from December on
    return preferences().text(lastSeason, ofMonth[toDateTime(utcNow()).month % 12 / 3]);
}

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

void ShowSeasonMood(const std::string& season, Occasion occasion)
{
    const auto camera = mainCamera();
    const auto shown = world().first<SeasonMood>();
    const std::string name = season + (occasion == Occasion::Fair ? " fair" : "");
    if (!camera || (shown && shown->object().name == name && shown->isFestive == (occasion != Occasion::None)))
        return;
    if (shown)
        shown->object().destroy();
    if (const LayoutPtr dressed = season.empty() ? nullptr : LayoutOf(season))
    {
        Layout mood = *dressed;
        if (const LayoutPtr fair = occasion == Occasion::Fair ? LayoutOf("fair") : nullptr)
            mergeLayout(mood, *fair);
        mood["name"] = name;
        instantiate(mood, name, camera->object())->get<SeasonMood>()->isFestive = occasion != Occasion::None;
        if (preferences().text(lastSeason) != season)
            GameResManager::Instance()->ClearTexture2DCache(); // they show the season
    }
    preferences().set(lastSeason, season); // none, at some servers
    GameLightManager::Instance()->PlaySnow(true);
}

void ShowLastSeason(Object& on)
{
    const std::string season = LikelySeason();
    if (season.empty() || world().first<SeasonMood>())
        return;
    if (const auto mood = instantiate(LayoutOf(season), on))
        mood->child("falling")->setActive(false); // as it does before the town's camera
}

} // namespace quillhaven
