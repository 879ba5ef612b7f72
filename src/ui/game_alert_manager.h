// Short messages that come over every screen, stay for a moment and leave by themselves. There is one at a time: the
// next one takes its place.
//
//     GameAlertManager::Instance()->StartGameAlert(SLIDE_RIGHT, "The raid begins.", 1, 40, 9500);
#pragma once

#include <functional>

#include "core/singletons.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace engine
{
class AlphaTween;
class Panel;
class PositionTween;
class ScaleTween;
class TouchArea;
} // namespace engine

namespace quillhaven
{

enum GameAlertType
{
    TOAST_TOP,
    TOAST_BOTTOM,
    TOAST_CENTER,
    SLIDE_LEFT,  // in from the left, and out to the right
    SLIDE_RIGHT, // the other way round
};

class GameAlertPrefab : public Component
{
public:
    void SetGameAlert(GameAlertType, std::string_view text, double seconds, int fontSize, int depth);
    void SetTouchCallback(std::function<void()>); // after that; without one touches go through the message
    void StartGameAlertAni();
    void EndGameAlertAni();

    static void describe(Class<GameAlertPrefab>);

private:
    void StandStill();
    void Move(vec3 from, vec3 to);
    vec3 Outside(bool leaving) const;
    vec3 Rest() const;
    Sequence CoWaitDurationTime();
    void TouchEventOnClick();

    GameAlertType alertType = TOAST_TOP;
    double duration = 0;
    std::function<void()> touchCallback;
    Running Co_WaitDurationTime;

    Ref<Panel> mainPanel;
    Ref<Sprite> msgBG;
    Ref<Label> msgLabel;
    Ref<TouchArea> touchBoxCollider;
    Ref<PositionTween> mainTP;                  // how it moves, and how fast
    Ref<AlphaTween> centerStartTA, centerEndTA; // in the centre it appears instead, and fades away
    Ref<ScaleTween> centerStartTS;
};

class GameAlertManager : public HVSingleton<GameAlertManager>
{
public:
    void StartGameAlert(GameAlertType, std::string_view text, double seconds, int fontSize, int depth);
    void ChangeSceneCallback(); // before the UI of the scene that is shown

    void on_update() override;

private:
    Ref<GameAlertPrefab> gameAlert;
    int scene = -1;
};

} // namespace quillhaven
