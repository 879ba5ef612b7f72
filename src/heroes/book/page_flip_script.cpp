/*
 * Turns the pages of the book, by drag or by button. Two base pages lie still, and a loose sheet
 * with a right and a left face swings over them. TouchMakePage fills the sheet and the base page
 * it will uncover, SetAngle moves it, Turn carries it to one side, and TouchMakePageEnd hides it
 * and redraws the base pages. Until a turn is complete, page_start_index still names the old page.
 * IsClickRight holds the direction of the turn throughout, even when the sheet falls back.
 */
#include "heroes/book/page_flip_script.h"

#include "engine/world.h"
#include "heroes/book/book_pages.h"
#include "heroes/hero_tables.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

// Angles of the sheet about its vertical axis, in degrees; SetAngle needs them in ascending order
// for its clamp.
constexpr float onTheRight = 0, upright = 90, onTheLeft = 180;
constexpr float slowTurn = 120, quickTurn = 480; // degrees a second

} // namespace

const LayoutClasses pageFlipClasses{classOf<PageFlipDragScript>, classOf<PageFlipScript>};

void PageFlipScript::describe(Class<PageFlipScript> c)
{
    using T = PageFlipScript;
    c.fields<&T::titleName, &T::flipPageObj, &T::leftBasePage, &T::rightBasePage, &T::leftFlipPage, &T::rightFlipPage,
             &T::MoveLeftBtn, &T::MoveRightBtn>();
    c.click("MoveLeftBtn", &T::MovePageLeft).click("MoveRightBtn", &T::MovePageRight);
}

// A negative firstPage opens page 0. A start beyond the last page, or a theme without pages,
// leaves the pages unfilled.
void PageFlipScript::StartThemaBook(int theme, int firstPage, int focusBox)
{
    book_thema_type = theme;
    titleName->text = heroCollectThemaBook.find(theme).thema_name;
    page_start_index = std::max(firstPage, 0);
    page_in_focus_box = focusBox;
    IsOnFlip = false;
    if (page_start_index < PageCount())
        TouchMakePageEnd();
}

int PageFlipScript::PageCount() const
{
    return int(heroCollectThemaBook.find(book_thema_type).collect_list.size());
}

// The page must lie between 0 and PageCount() - 1; the index into the list is not checked here.
const s_CollectData& PageFlipScript::Collection(int page) const
{
    return heroCollectData.find(heroCollectThemaBook.find(book_thema_type).collect_list[size_t(page)]);
}

void PageFlipScript::ShowLeft(const Ref<PageDataLeft>& side, int page, int box, bool withModel) const
{
    const auto& heroes = Collection(page).collect_hero_list;
    // A box of 0 wraps round to the largest size_t, fails the comparison below and gives kind 0.
    const size_t place = size_t(box) - 1;
    side->SetHeroInfo(place < heroes.size() ? heroes[place] : 0, withModel);
}

void PageFlipScript::ShowRight(const Ref<PageDataRight>& side, int page, int box) const
{
    side->SetPageInfo(Collection(page), page, PageCount());
    side->ChangeFocusBox(box);
}

void PageFlipScript::SelectHero(int kind, int box)
{
    if (IsFlipOnState())
        return;
    PlayClick();
    // Remembered so that the sheet shows the same hero and mark when this page is turned away.
    page_in_focus_box = box;
    rightBasePage->ChangeFocusBox(box);
    leftBasePage->SetHeroInfo(kind, true);
}

void PageFlipScript::HideGetHeroTip()
{
    leftBasePage->HideGetHeroTip();
}

// --- Turning

bool PageFlipScript::TouchMakePage(bool forward)
{
    const int shown = page_start_index, next = shown + (forward ? 1 : -1);
    if (next < 0 || next >= PageCount())
        return false;
    IsClickRight = forward;
    // Forward from page 3, the sheet carries the right side of 3 and the left side of 4, and the
    // right side of 4 waits beneath. Backward, it carries the right side of 2 and the left side of
    // 3, with the left side of 2 beneath.
    ShowRight(rightFlipPage, forward ? shown : next, forward ? page_in_focus_box : 1);
    ShowLeft(leftFlipPage, forward ? next : shown, forward ? 1 : page_in_focus_box, false);
    if (forward)
        ShowRight(rightBasePage, next, 1);
    else
        ShowLeft(leftBasePage, next, 1, false);
    flipPageObj->setActive(true);
    // The sheet starts on top of the side it copies, so its appearance goes unnoticed.
    SetAngle(forward ? onTheRight : onTheLeft);
    return true;
}

void PageFlipScript::SetAngle(float angle)
{
    // The clamp lands exactly on the end values, which lets the loop in Turn compare floats for
    // equality.
    page_rotate_y = std::clamp(angle, onTheRight, onTheLeft);
    flipPageObj->setAngles({0, page_rotate_y, 0});
    rightFlipPage->object().setActive(page_rotate_y < upright);
    leftFlipPage->object().setActive(page_rotate_y >= upright);
}

void PageFlipScript::OnDragFlip(bool isRightPage, float way)
{
    constexpr float drag_speed = 0.25f; // degrees for a unit of the way
    // isRightPage sets the direction at the start of a drag; later steps keep it. A drag past the
    // first or last page stops here.
    if (hasTurned || turning.lasts() || (!IsOnFlip && !TouchMakePage(isRightPage)))
        return;
    IsOnFlip = true;
    // Dragging left gives a negative way: -40 turns the sheet 10 degrees further to the left.
    SetAngle(page_rotate_y - way * drag_speed);
    // Positive when the last step went along with the turn, whichever its direction.
    page_mov_scale = (IsClickRight ? -way : way) * drag_speed;
    // From here the turn finishes by itself, and hasTurned ignores the rest of the drag until it
    // is let go.
    hasTurned = (page_rotate_y >= upright) == IsClickRight; // past the middle
    if (hasTurned)
        restart(turning, Turn(IsClickRight, slowTurn));
}

void PageFlipScript::OnDragEndFlip()
{
    constexpr float flick = 2;
    // Cleared before the test below, or a drag that turned the page would block the next one.
    hasTurned = false;
    if (!std::exchange(IsOnFlip, false) || turning.lasts())
        return;
    // Judged by the last step alone: 8 units along the turn make 2 degrees and carry the page
    // over, less lets it fall back.
    const bool goesOn = page_mov_scale >= flick;
    restart(turning, Turn(goesOn == IsClickRight, slowTurn));
}

void PageFlipScript::OnAutoPageFlip(bool forward)
{
    HideGetHeroTip();
    if (!IsFlipOnState() && TouchMakePage(forward))
        restart(turning, Turn(forward, quickTurn));
}

Sequence PageFlipScript::Turn(bool isToTheLeft, float speed)
{
    constexpr int rustle = 97;
    constexpr float gain = 120; // a second
    const float goal = isToTheLeft ? onTheLeft : onTheRight;
    const bool isTurned = isToTheLeft == IsClickRight; // or it falls back
    IsOnFlip = false;
    if (isTurned)
        HVSoundManager::Instance()->StartSound(rustle);
    while (page_rotate_y != goal)
    {
        co_await nextFrame();
        // The sheet gathers speed: a quick turn has gone from 480 to 540 degrees a second after
        // half a second.
        speed += gain * float(Time::frame);
        const float step = speed * float(Time::frame);
        SetAngle(isToTheLeft ? page_rotate_y + step : page_rotate_y - step);
    }
    // A sheet that falls back keeps its page and box, and the redraw below restores the base page
    // that was filled for the turn.
    if (isTurned)
    {
        page_start_index += IsClickRight ? 1 : -1;
        page_in_focus_box = 1;
    }
    TouchMakePageEnd();
}

void PageFlipScript::TouchMakePageEnd()
{
    flipPageObj->setActive(false);
    ShowRight(rightBasePage, page_start_index, page_in_focus_box);
    ShowLeft(leftBasePage, page_start_index, page_in_focus_box, true);
    // Must follow ShowRight, which draws the tags of new heroes; they stay visible on this visit
    // and are gone on the next.
    rightBasePage->SetSeen();
    MoveLeftBtn->setActive(page_start_index > 0);
    MoveRightBtn->setActive(page_start_index + 1 < PageCount());
}

// --- Where a page can be taken hold of

void PageFlipDragScript::describe(Class<PageFlipDragScript> c)
{
    c.field<&PageFlipDragScript::isRightPage>();
}

void PageFlipDragScript::on_press(bool isPressed)
{
    if (isPressed)
        object().getAbove<PageFlipScript>()->HideGetHeroTip();
}

void PageFlipDragScript::on_drag(vec2 way)
{
    object().getAbove<PageFlipScript>()->OnDragFlip(isRightPage, way.x);
}

void PageFlipDragScript::on_drag_end()
{
    object().getAbove<PageFlipScript>()->OnDragEndFlip();
}

} // namespace quillhaven
