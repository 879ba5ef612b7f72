// What heroes are worth on a stage. The game shows it before they set out, and the server reckons with the same.
#pragma once

#include <vector>

namespace quillhaven
{

inline constexpr int cashToGoOn = 10; // of who has failed on a floor and doesn't give up

int StrengthOnStage(int points, int talent); // which counts in percent

// What one of them takes off the way: some seconds, and a part of it in percent. However quick they are, it takes a
// minute.
int TimeSavedOnStage(int way, int seconds, int percent, int byOthers);

int BlessingOnStage(int needed, int percent); // the strength that the guild's adds
bool IsFarTooWeak(int reached, int needed);   // a party that will come home with nothing, blessing and all
// 0, and one more for each step that the party reaches with the blessing, in percent.
int RankOnStage(int strength, int needed, int blessing, const std::vector<float>& steps);

} // namespace quillhaven
