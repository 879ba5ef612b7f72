// Texts that rise over a thing and fade: gains, damage, notices.
//
//     UiTextHud(house, "Harvested!", {.color = green});
#pragma once

#include <string>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

enum class e_RewardType;

inline constexpr int overScreens = 2000; // a depth

struct TextLook
{
    Color color = {};
    int fontSize = 50;
    Color effectColor{0, 0, 0, 1};
    float stay = 0; // seconds before it rises
    int depth = 0;
};

// These stay over what they tell of while it moves, and use the same few objects again and again.
void UiTextHud(const Ref<Object>& target, const std::string& text, const TextLook& = {});
void UiTextHudDepth(const Ref<Object>& target, const std::string& text, int depth);
void UiTextHudSort(const Ref<Object>& target, const std::string& text, const TextLook&); // over every screen

// All of these share one object, which goes where the last one stands.
void UiTextHudSingle(const Ref<Object>& target, const std::string& text, const TextLook&);
void UiTextHudPosition(vec3 inTown, const std::string& text, const TextLook&);
void UITextHudSingleOnUI(vec3 inUI, const std::string& text, const TextLook&);

// Over a widget, right above its panel; with a depth, over every screen. Nothing shows over what is in no panel.
void UiTextHudMulti(const Ref<Object>& widget, const std::string& text, const TextLook&);
void UiTextHudDepthWaitTime(const Ref<Object>& widget, const std::string& text, double delay);

void UiDungeontHud(const Ref<Object>& stage, const std::string& text); // what has happened on an expedition

// What a reward brings, with its icon. `uiTarget`: the target is a widget, else it stands in the town.
void UiHudTextFieldDrop(const Ref<Object>& target, e_RewardType, const std::string& text, bool uiTarget,
                        int rewardColor);

void ClearTexHudObject(); // all that are shown end

} // namespace quillhaven
