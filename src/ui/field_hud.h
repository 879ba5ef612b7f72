// What floats over the town: balloons, texts, icons on their way. Each kind has its group, and the groups lie above one
// another. Within them the balloons of nearer things cover those of farther ones.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

enum class e_FieldBalloonGroup
{
    BlueprintHUD,
    DungeonHUD,
    ItemDropHUD,
    EmotionHUD,
    FieldUnitInfoHUD,
    FieldItemDropHUD, // rewards on their way to the HUD
    RouletteSpeechBubbleHUD,
    HV_EventHUD,
    SpeechBubbleHUD,
    FieldVipInfoHUD,
    TextHud,
    MtrlDropHUD,
    TutorialHUD,
    EventHUD,
    RewarItemEventDropHUD,
    ProductFallHUD,
    TutoStartHUD,
    MaxCount
};

// Made at their first use, and again in a new scene. Where there is no UI, there are none.
Ref<Object> GetHudRoot();
Ref<Object> GetFieldHudGroup(e_FieldBalloonGroup);
Ref<Object> GetDragItemGroup(); // for what the player carries over a screen

std::string GetHudGroupName(e_FieldBalloonGroup);
void SetActiveFieldHud(e_FieldBalloonGroup, bool active);
void UiHudActive(bool enable, std::string_view group = ""); // shows or hides one group, or all
void HideHudBehind(Object& screen);                         // all, until it closes, however that happens

// A new one in its group; none, with a report, when there is no such template.
Ref<Object> AddFieldHud(e_FieldBalloonGroup, const std::string& templateName);

void UpdateFieldHUD();        // something has moved: the balloons find their order anew
void ClearFieldBalloonList(); // those that are there keep their place from now on

// A balloon whose pictures cover one another in an order of their own.
class OrderedBalloon : public Component
{
public:
    std::vector<size_t> places; // of its children, from the lowest
};

} // namespace quillhaven
