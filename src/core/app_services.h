// What the game asks of the device that it runs on.
#pragma once

#include <string>
#include <string_view>

#include "core/game.h"

namespace quillhaven
{

void CloseApp(bool resetLocalPush); // ends the game

void OpenURL(const std::string& url);
void InitRemoteConfig();
inline void RequestReview()
{} // no store asks for one yet

void StartLoadingIndicator(float x, float y, std::string_view text); // in pixels
void UpdateIndicatorText(std::string_view text);
void StopLoadingIndicator();

} // namespace quillhaven
