// Small motions that call the player's attention. Layouts place them, beside the tweens that they play.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/sprite.h"
#include "engine/ui/toggle.h"
#include "engine/ui/tween.h"

namespace quillhaven
{

// Dips with its PositionTween, and rests.
class AlarmAction : public Component
{
public:
    double actionTime = 1, waitTime = 1;

    void on_create() override;
    void on_shown() override { start(Dip()); }

    static void describe(Class<AlarmAction>);

private:
    Sequence Dip();
};

// Shakes with its RotationTween; then something on it jumps, if there is anything.
class MtrlShopIconAction : public Component
{
public:
    double mtrlShopIcon_endTime = 10; // from one time to the next
    Ref<ScaleTween> childIconAction;

    void on_shown() override { start(Shake()); }

    static void describe(Class<MtrlShopIconAction>);

private:
    Sequence Shake();
};

// Shows one picture after the other.
class UITweenBanner : public Component
{
public:
    double framePerSecond = 10;
    std::vector<std::string> textureFrames; // sprites

    void on_shown() override { start(Play()); }

    static void describe(Class<UITweenBanner>);

private:
    Sequence Play();
};

// A menu that slides out while its toggle is on.
class MenuItems : public Component
{
public:
    vec3 movePos{-705, -20, 0}, oriMovePos{278, -20, 0}; // out, and back
    Ref<Toggle> MenuBtn;
    Ref<Object> MenuItem;

    void ClickMenu();
    void MenuHide();

    static void describe(Class<MenuItems>);

private:
    Sequence Slide(vec3 target);

    Running sliding;
};

// Clouds that drift across an area, each as high, as large and as thick as chance has it.
class HVCloudScript : public Component
{
public:
    Ref<Widget> cloudArea;
    std::vector<std::string> cloud; // layouts
    int cloudCount = 0;
    float moveSpeed = 0.3f; // in a second
    int moveType = 1;       // 1: to the right; else to the left

    void on_start() override;
    void on_update() override;

    static void describe(Class<HVCloudScript>);

private:
    void Rise(Object& cloud, float x) const; // somewhere at this edge

    std::vector<Ref<Object>> clouds;
};

} // namespace quillhaven
