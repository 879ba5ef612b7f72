/*
 * Counts down the seconds until an animal is hungry again, by the server's time. FeedTimeStart
 * sets the end, and FeedTimeUpdate must then be called repeatedly to notice it.
 */
#include "adventures/zoo/animal_time_script.h"

#include <algorithm>

#include "core/game_time_manager.h"

namespace quillhaven
{

void AnimalTimeScript::FeedTimeStart(const s_UserAnimalData& animal)
{
    userAnimalData = animal;
    hungryAgain = GameTimeManager::Instance()->g_ServerTime + std::chrono::seconds(animal.animalFeedDelayTime);
    timeUpdate = true;
}

void AnimalTimeScript::ResetFeedTime()
{
    hungryAgain = GameTimeManager::Instance()->g_ServerTime;
}

bool AnimalTimeScript::FeedTimeUpdate()
{
    if (!timeUpdate)
        return false;
    const auto left = GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(hungryAgain);
    const int now = int(std::max<int64_t>(left, 0));
    timeUpdate = now > 0;
    // True when the whole seconds have changed, as from 5 to 4. The step to 0 is still reported,
    // then the updates stop.
    return std::exchange(userAnimalData.animalFeedDelayTime, now) != now;
}

} // namespace quillhaven
