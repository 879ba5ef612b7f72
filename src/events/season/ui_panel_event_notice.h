// The calendar: what is on, and what comes next. A tap on an event opens it, and shows what there is to do.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/sprite.h"
#include "events/season/season_event_tables.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class Countdown;

class EventNoticeRow : public Component
{
public:
    std::function<void()> onClick;
    bool isOpen = false;

    void ShowEvent(const s_EventScheduleData&);
    void Open(bool);
    float Height() const;

    static void describe(Class<EventNoticeRow>);

private:
    void ShowTime(const s_EventScheduleData&);
    void RowClick() { onClick(); }

    Ref<Object> detail, arrow;
    std::vector<Ref<Object>> hints;
    Ref<TextureView> foldTexture, detailTexture;
    Ref<Label> titleLabel, stateLabel;
    Ref<Countdown> timeLabel;
};

class UIPanelEventNotice : public HVUIPanelInterface
{
public:
    void StartUIPanelEventNotice();

    static void describe(Class<UIPanelEventNotice>);

private:
    void Toggle(size_t row);
    void PlaceRows();

    Ref<Object> rowParent;
    Ref<ScrollView> scrollView;
    std::vector<Ref<EventNoticeRow>> rows;
};

} // namespace quillhaven
