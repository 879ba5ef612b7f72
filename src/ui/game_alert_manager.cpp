/*
 * Shows short messages over the UI with one object, made at the first alert and used again later.
 * StartGameAlert places the manager before the UI, SetGameAlert stores the message, and
 * StartGameAlertAni plays the arrival and starts the wait, after which EndGameAlertAni plays the
 * leaving. Toasts in the centre appear and fade; the others move between Outside and Rest.
 */
#include "ui/game_alert_manager.h"

#include "data/resource_paths.h"
#include "engine/layout.h"
#include "engine/ui/panel.h"
#include "engine/ui/touch_events.h"
#include "engine/ui/tween.h"
#include "ui/ui_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

constexpr vec2 designed(1920, 1080);

// Between scenes there is no UI.
vec2 VisibleSize()
{
    const auto root = UiManager::Instance()->GetUiRoot2D();
    return root ? root->get<UIRoot>()->visibleSize() : designed;
}

} // namespace

void GameAlertManager::StartGameAlert(GameAlertType type, std::string_view text, double seconds, int fontSize,
                                      int depth)
{
    // Done at each start too, as there may have been no UI when the scene changed.
    ChangeSceneCallback();
    if (!gameAlert)
    {
        ChangeLayersRecursively(object(), "UI");
        gameAlert = addChild(object(), ResourcePaths::uiPrefabUrl + "GameAlertPrefab")->get<GameAlertPrefab>();
    }
    gameAlert->SetGameAlert(type, text, seconds, fontSize, depth);
    gameAlert->StartGameAlertAni();
}

void GameAlertManager::ChangeSceneCallback()
{
    const auto root = UiManager::Instance()->GetUiRoot2D();
    if (!root)
        return;
    object().setPosition(root->position() - vec3(0, 0, 5));
    object().setScale(root->scale());
}

void GameAlertManager::on_update()
{
    if (const int shown = world().activeScene(); shown != std::exchange(scene, shown))
        ChangeSceneCallback();
}

const LayoutClasses gameAlertClass{classOf<GameAlertPrefab>};

void GameAlertPrefab::describe(Class<GameAlertPrefab> c)
{
    using T = GameAlertPrefab;
    c.fields<&T::mainPanel, &T::mainTP, &T::centerEndTA, &T::msgBG>();
    c.field<&T::touchBoxCollider>("msgBG");
    c.field<&T::centerStartTA>("msgBG").field<&T::centerStartTS>("msgBG");
    c.field<&T::msgLabel>();
    c.click("msgBG", &T::TouchEventOnClick);
}

void GameAlertPrefab::SetGameAlert(GameAlertType type, std::string_view text, double seconds, int fontSize, int depth)
{
    // The former message's callback must not answer touches on this one.
    touchCallback = nullptr;
    touchBoxCollider->setEnabled(false);
    alertType = type;
    duration = seconds;
    msgLabel->text = text;
    msgLabel->fontSize = fontSize;
    mainPanel->depth = depth;
    object().setActive(false);
}

void GameAlertPrefab::SetTouchCallback(std::function<void()> callback)
{
    touchCallback = std::move(callback);
    touchBoxCollider->setEnabled(true);
}

void GameAlertPrefab::StartGameAlertAni()
{
    StandStill();
    // The former message may have left the object moved, faded or scaled, so all three are set
    // back.
    mainPanel->alpha = msgBG->color.a = 1;
    msgBG->object().setScale(vec3(1));
    object().setPosition(vec3(0));
    object().setActive(true);
    if (alertType == TOAST_CENTER)
    {
        centerStartTA->replay();
        centerStartTS->replay();
    }
    else
        Move(Outside(false), Rest());
    // This also drops the former message's wait, which would otherwise end the new one early.
    restart(Co_WaitDurationTime, CoWaitDurationTime());
}

// The last message may still be on its way.
void GameAlertPrefab::StandStill()
{
    mainTP->setEnabled(false);
    centerStartTA->setEnabled(false);
    centerStartTS->setEnabled(false);
    centerEndTA->setEnabled(false);
}

Sequence GameAlertPrefab::CoWaitDurationTime()
{
    const double arrival = alertType == TOAST_CENTER ? centerStartTS->duration : mainTP->duration;
    // The arrival isn't taken from the message's time: a tween of 0.5 seconds and a duration of 1
    // make 1.5.
    co_await seconds(arrival + duration);
    EndGameAlertAni();
}

// Slides and edge toasts leave from wherever they stand, as a touch can come before they have
// arrived.
void GameAlertPrefab::EndGameAlertAni()
{
    touchBoxCollider->setEnabled(false);
    if (alertType == TOAST_CENTER)
        centerEndTA->replay();
    else
        Move(object().position(), Outside(true));
}

void GameAlertPrefab::Move(vec3 from, vec3 to)
{
    mainTP->from = from;
    mainTP->to = to;
    mainTP->replay();
}

// Just beyond the edge of the screen.
vec3 GameAlertPrefab::Outside(bool leaving) const
{
    const vec2 screen = VisibleSize();
    // On a screen 1080 high, a message of 100 gets 540 + 100 = 640, which leaves a gap of 50
    // beyond the edge.
    const float above = screen.y / 2 + float(msgBG->height), beside = screen.x + float(msgBG->width);
    switch (alertType)
    {
    case TOAST_TOP:
        return {0, above, 0};
    case TOAST_BOTTOM:
        return {0, -above, 0};
    case SLIDE_LEFT:
        return {leaving ? beside : -beside, 0, 0};
    case SLIDE_RIGHT:
        return {leaving ? -beside : beside, 0, 0};
    default:
        return vec3(0);
    }
}

vec3 GameAlertPrefab::Rest() const
{
    constexpr float fromEdge = 43;
    // The same message rests at (1080 - 100) / 2 - 43 = 447, its edge 43 inside the designed
    // screen.
    const float top = (designed.y - float(msgBG->height)) / 2 - fromEdge;
    return {0, alertType == TOAST_TOP ? top : alertType == TOAST_BOTTOM ? -top : 0, 0};
}

void GameAlertPrefab::TouchEventOnClick()
{
    // Without the stop, the wait would end the message a second time. The arrival is halted too,
    // or its tweens would work against the fade in the centre.
    Co_WaitDurationTime.stop();
    StandStill();
    EndGameAlertAni();
    if (touchCallback)
        touchCallback();
}

} // namespace quillhaven
