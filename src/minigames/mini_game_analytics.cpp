/*
 * Gathers the values that describe a mini-game play and sends them when it ends: MiniGameValues
 * lays the base, and TellPlayEnd adds the outcome.
 */
#include "minigames/mini_game_analytics.h"

#include "core/analytics.h"
#include "engine/json.h"
#include "events/season/season_event_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

OrderedJson MiniGameValues()
{
    OrderedJson values = UserValues();
    values["User_Current_Exp"] = UserDataManager::Instance()->GetExp();
    values["Minigame_Name"] = SeasonEventManager::Instance()->CurrentMiniGameIndex;
    return values;
}

void TellPlayEnd(int score, int clovers, int reason)
{
    const auto events = SeasonEventManager::Instance();
    if (!events->IsActiveMiniGame())
        return;
    OrderedJson values = MiniGameValues();
    values["User_Step_No"] = events->CurrentMiniGameStep;
    // The points of the card game travel under this key too.
    values["Minigame_Result_Distance"] = score;
    values["Result_Get_Clover"] = clovers;
    // For pairs of cards, 0 is GAME_CLEAR and 1 is TIME_OVER.
    values["Gameover_Type"] = reason;
    SendAllAnalyticsCustomEvent("MINIGAME_GAME_END", values);
}

} // namespace quillhaven
