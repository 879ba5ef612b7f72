/*
 * Shows the event calendar as a column of rows that fold and unfold, opened by tapping one of two
 * kinds of unit in the town. StartUIPanelEventNotice takes the events from SeasonEventManager,
 * fills a row for each and unfolds the first. A tap on a row goes through its onClick to Toggle,
 * which refolds the rows and places them again, since their heights have changed.
 */
#include "events/season/ui_panel_event_notice.h"

#include "core/game_time_manager.h"
#include "engine/layout.h"
#include "events/season/event_picture.h"
#include "events/season/season_event_manager.h"
#include "town/views/unit_taps.h"
#include "ui/common_texts.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/countdown.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelEventNotice> eventNoticeScreen{e_UiPanel_EventNotice, "UIPanelEventNotice"};
const LayoutClasses eventNoticeRowClass{classOf<EventNoticeRow>};

namespace
{

void OpenCalendar(const FieldUnitPtr&)
{
    OpenScreen<UIPanelEventNotice>()->StartUIPanelEventNotice();
}

} // namespace

const UnitTaps calendarTaps{{FIELD_EVENT_INFO, OpenCalendar}, {FIELD_EVENT_NOTICE, OpenCalendar}};

// --- An event

void EventNoticeRow::describe(Class<EventNoticeRow> c)
{
    using T = EventNoticeRow;
    c.fields<&T::detail, &T::arrow, &T::foldTexture, &T::detailTexture, &T::titleLabel, &T::stateLabel, &T::timeLabel,
             &T::hints>();
    c.click("foldTexture", &T::RowClick);
}

void EventNoticeRow::ShowEvent(const s_EventScheduleData& event)
{
    titleLabel->text = event.eventTitle;
    foldTexture->texture = EventPicture(event.back_fold, event.folder);
    detailTexture->texture = EventPicture(event.back_detail, event.folder);
    // Texts and places are lined up by index with the hints of the layout, which may therefore
    // have at most three.
    const std::array texts{event.help_1, event.help_2, event.help_3};
    const std::array places{event.help_1_pos, event.help_2_pos, event.help_3_pos};
    for (size_t i = 0; i < hints.size(); ++i)
    {
        hints[i]->child("hintLabel")->get<Label>()->text = texts[i];
        hints[i]->setPosition(places[i]);
        // A hint without text is hidden, so an event can have fewer than three.
        hints[i]->setActive(!texts[i].empty());
    }
    ShowTime(event);
}

void EventNoticeRow::ShowTime(const s_EventScheduleData& event)
{
    constexpr int everyDay = 64415, ends = 64413, begins = 64414;
    const bool isOn = event.start <= GameTimeManager::Instance()->g_ServerTime,
               isAlways = event.event_type == EventType::Always;
    const bool isTooEarly = UserDataManager::Instance()->UserLevel() < event.level;
    // The level comes before all else, even for Always events: with level 10 needed and the player
    // at 7, the label is the FromLevel text followed by 10, and the time is hidden.
    stateLabel->text = isTooEarly ? Text(FromLevel) + std::to_string(event.level)
                                  : Text(isAlways ? everyDay
                                         : isOn   ? ends
                                                  : begins);
    timeLabel->object().setActive(!isAlways && !isTooEarly);
    // Counts down to the end of a running event, or to the start of one still to come.
    if (!isAlways)
        timeLabel->CountTo(isOn ? event.end : event.start, IntSecondToTimeStringForBp);
}

void EventNoticeRow::Open(bool opens)
{
    isOpen = opens;
    detail->setActive(isOpen);
    arrow->setAngles({0, 0, isOpen ? 0.f : 180.f});
}

float EventNoticeRow::Height() const
{
    constexpr float folded = 140, open = folded + 400;
    return isOpen ? open : folded;
}

// --- The calendar

void UIPanelEventNotice::describe(Class<UIPanelEventNotice> c)
{
    using T = UIPanelEventNotice;
    c.fields<&T::rowParent, &T::scrollView>();
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelEventNotice::StartUIPanelEventNotice()
{
    const auto& events = SeasonEventManager::Instance()->EventScheduleList;
    // Rows are only ever added and are used again at the next opening; surplus ones get hidden
    // below. Each row therefore keeps its place, and its number can be captured for good.
    while (rows.size() < events.size())
    {
        const size_t number = rows.size();
        rows.push_back(addChild(rowParent, "Prefabs/Q_UI_Prefabs/UI_Event/EventNoticeRow")->get<EventNoticeRow>());
        rows.back()->onClick = [this, number] { Toggle(number); };
    }
    for (size_t i = 0; i < rows.size(); ++i)
    {
        rows[i]->object().setActive(i < events.size());
        if (i < events.size())
            rows[i]->ShowEvent(events[i]);
        rows[i]->Open(i == 0);
    }
    PlaceRows();
    scrollView->resetPosition();
}

void UIPanelEventNotice::Toggle(size_t row)
{
    PlayClick();
    // Only the tapped row can end up open, and only if it was folded, so a second tap on it folds
    // everything.
    for (size_t i = 0; i < rows.size(); ++i)
        rows[i]->Open(i == row && !rows[i]->isOpen);
    PlaceRows();
    scrollView->springBack();
}

void UIPanelEventNotice::PlaceRows()
{
    // Rows hang downwards, so y falls: with the first of three open, they lie at 0, -540 and -680.
    // Heights depend on isOpen, so Open has to come before this. Hidden rows are counted too, but
    // stand last and move no visible one.
    float top = 0;
    for (const auto& row : rows)
    {
        row->object().setPosition({0, top, 0});
        top -= row->Height();
    }
}

} // namespace quillhaven
