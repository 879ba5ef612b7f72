// What greets the player when an event begins, on each of its days, and when it is over. Each of these popups calls
// SeasonEventManager::CheckBeforeEventReward() as it closes: whatever comes next waits for that.
#pragma once

#include "data/field_unit_type.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "events/season/season_events.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class EventGreeting : public HVUIPanelInterface
{
public:
    static void describe(Class<EventGreeting>);

protected:
    void Show(const std::string& title, const std::string& text, const TexturePtr& picture);
    void Close() override;
    virtual void GoOn(FIELD_UNIT_TYPE entered);

    FIELD_UNIT_TYPE place = FIELD_NONE; // of the event, which its greater button leads to
    Ref<Label> titleLabel, descLabel;
    Ref<TextureView> eventTexture;

private:
    void OkBtnClick();

    bool isLedThere = false;
};

class UIPanelPopupEventStart : public EventGreeting
{
public:
    void StartPopupEventStart(); // of the event that is on

    static void describe(Class<UIPanelPopupEventStart>);

private:
    void ShowEffect(const std::string& name);
    void GoOn(FIELD_UNIT_TYPE entered) override; // after a talk

    int talk = 0; // 0: none
    Ref<Object> effectParent;
};

class UIPanelPopupEventAttend : public EventGreeting
{
public:
    void StartPopupEventAttend(); // once a day: the ticket house is waiting

    static void describe(Class<UIPanelPopupEventAttend>);
};

class UIPanelEventPopupScriptBack : public EventGreeting
{
public:
    void StartEventEnd(EventType, int eventIndex, int reachedStep); // this one is over
    void UIEventPopupStart(int unitIndex);                          // what it leaves to the town

    static void describe(Class<UIPanelEventPopupScriptBack>);

private:
    Ref<Object> keepsakeObj;
    Ref<TextureView> keepsake;
    Ref<Label> keepsakeLabel;
};

} // namespace quillhaven
