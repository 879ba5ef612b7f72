/*
 * Leafs through the help texts of one season's event. StartSeasonEventHelp stores the event and
 * the first page, ShowPage draws from these two, and Turn moves the page and draws again. Close
 * reports to whoever set CloseCallback.
 */
#include "events/season/ui_panel_season_event_help.h"

#include "events/season/event_picture.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelSeasonEventHelp> seasonEventHelpScreen{e_UiPanel_SeasonEventHelp, "UIPanelEventHelp"};

void UIPanelSeasonEventHelp::describe(Class<UIPanelSeasonEventHelp> c)
{
    using T = UIPanelSeasonEventHelp;
    c.fields<&T::title, &T::helpLabel, &T::helpTexture, &T::prevBtn, &T::nextBtn, &T::dots>();
    c.click("closeBtn", &T::ExitBtnClick).click("prevBtn", &T::PrevBtnClick).click("nextBtn", &T::NextBtnClick);
}

void UIPanelSeasonEventHelp::StartSeasonEventHelp(const s_SeasonEvent_UIInfo& event, int first)
{
    season = event;
    page = first;
    title->text = season.title;
    ShowPage();
}

// Each page has its own picture: the event's name for them, and the page's number.
void UIPanelSeasonEventHelp::ShowPage()
{
    // Three texts give last 2: page 0 hides the back button, page 2 the forward one. Without texts
    // last is -1, and all dots are hidden.
    const int last = int(season.helpTextList.size()) - 1;
    helpLabel->text = page <= last ? season.helpTextList[size_t(page)] : "";
    // Pages count from 0 but pictures from 1, so page 0 takes the one ending in _1.
    helpTexture->texture = EventPicture(season.back_help + "_" + std::to_string(page + 1), season.folder);
    prevBtn->setActive(page > 0);
    nextBtn->setActive(page < last);
    for (int i = 0; i < int(dots.size()); ++i)
    {
        dots[size_t(i)]->object().setActive(i <= last);
        dots[size_t(i)]->color.a = i == page ? 1 : 0.3f;
    }
}

// Does not check the range itself; ShowPage hides the button that would lead past an end.
void UIPanelSeasonEventHelp::Turn(int way)
{
    PlayClick();
    page += way;
    ShowPage();
}

void UIPanelSeasonEventHelp::Close()
{
    HVUIPanelInterface::Close();
    // Emptied before the call, so a callback set during it survives.
    if (const auto closed = std::exchange(CloseCallback, nullptr))
        closed();
}

} // namespace quillhaven
