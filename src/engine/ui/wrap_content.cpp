/*
 * Keeps the rows of a list around the centre of the window by shifting them by whole lengths of
 * the list. on_start() looks for the scroll view, sorts and places the rows and wraps them once;
 * after that each move of the panel's clip window wraps them again. Rows that have jumped are
 * filled through UpdateItem(), which passes their place in mChildren and their real index.
 */
#include "engine/ui/wrap_content.h"

#include "engine/text.h"

namespace engine
{

void WrapList::on_start()
{
    SortBasedOnScrollMovement();
    WrapContent();
    if (mScroll)
        mPanel->onClipMove = callOf(this, &WrapList::OnMove);
    // Until here WrapContent() fills each row, even one that hasn't moved.
    mFirstTime = false;
}

void WrapList::OnMove(Panel&)
{
    if (enabled())
        WrapContent();
}

bool WrapList::findScrollView()
{
    using Movement = ScrollView::Movement;
    mPanel = object().getAbove<Panel>();
    mScroll = mPanel ? mPanel->object().get<ScrollView>() : nullptr;
    mHorizontal = mScroll && mScroll->movement == Movement::Horizontal;
    if (mScroll && !mHorizontal && mScroll->movement != Movement::Vertical)
        mScroll = nullptr;
    return bool(mScroll);
}

void WrapList::SortBasedOnScrollMovement()
{
    if (!findScrollView())
        return;
    mChildren = object().children();
    if (hideInactive)
        std::erase_if(mChildren, [](const Ref<Object>& row) { return !row->active(); });
    std::stable_sort(mChildren.begin(), mChildren.end(), [this](const Ref<Object>& a, const Ref<Object>& b) {
        // Downwards is negative, so vertical lists sort by falling y. Rows at equal positions keep
        // the order of the children.
        return mHorizontal ? a->position().x < b->position().x : a->position().y > b->position().y;
    });
    ResetChildPositions();
}

void WrapList::ResetChildPositions()
{
    for (int i = 0; i < int(mChildren.size()); ++i)
    {
        const Ref<Object> row = mChildren[size_t(i)];
        if (!row)
            continue;
        const float along = float(i * itemSize);
        row->setPosition(mHorizontal ? vec3(along, 0, 0) : vec3(0, -along, 0));
        if (cullContent)
            row->setActive(true); // it may have been outside the window
        UpdateItem(*row, i);
    }
}

bool WrapList::isPressed(const Object& row)
{
    // Climbs from the pressed object through its parents, so a press on a button inside the row
    // counts too. Without an active touch the climb starts at null and the answer is no.
    Ref<Object> at = touchEvents().activeTouches() ? touchEvents().current().pressed : nullptr;
    while (at && at.get() != &row)
        at = at->parent();
    return bool(at);
}

int WrapList::realIndex(float along) const
{
    // With an itemSize of 100, a row at -200 has the index -2.
    return int(rounded(along / float(itemSize)));
}

void WrapList::WrapContent()
{
    // An itemSize of 0 would make the length 0, and the steps below divide by it.
    if (!mScroll || itemSize < 1)
        return;
    const Rect window = windowOf(*mPanel, object());
    const float centre = along(window.centre()), length = float(itemSize) * float(mChildren.size());
    const auto isAllowed = [this](float at) {
        const int index = realIndex(at);
        return minIndex == maxIndex || (minIndex <= index && index <= maxIndex);
    };
    bool dataEnds = false;
    for (int i = 0; i < int(mChildren.size()); ++i)
    {
        const Ref<Object> row = mChildren[size_t(i)];
        if (!row)
            continue;
        vec3 place = row->position();
        float& at = mHorizontal ? place.x : place.y;
        const float from = at, step = from < centre ? length : -length;
        // Far means more than half a length from the centre. With five rows of 100 and the centre
        // at -300, a row at 0 has step -500 and 0.6, so it goes to -500; there the result is -0.4
        // and it stays.
        const auto isFar = [&] { return (centre - at) / step > 0.5f; };
        while (isFar() && isAllowed(at + step)) // a quick spring passes several lengths in a frame
            at += step;
        // The loop leaves a row far away just when its next index isn't allowed, so the data ends
        // on that side.
        dataEnds |= isFar();

        if (at != from)
            row->setPosition(place);
        if (at != from || mFirstTime)
            UpdateItem(*row, i);
        // Rows up to one itemSize beyond the window stay active, so they are ready before they
        // scroll in.
        if (cullContent && !isPressed(*row))
            row->setActive(at > along(window.low) - float(itemSize) && at < along(window.high) + float(itemSize));
    }
    // The view is held within its content while an end of the data is near; otherwise it may
    // scroll on freely.
    mScroll->restrictWithinPanel = dataEnds;
}

void WrapList::UpdateItem(Object& row, int place)
{
    if (onInitializeItem)
        onInitializeItem(row, place, realIndex(along(row.position())));
}

const LayoutClasses wrapListClass{classOf<WrapList>};

void WrapList::describe(Class<WrapList> c)
{
    c.fields<&WrapList::itemSize, &WrapList::cullContent, &WrapList::minIndex, &WrapList::maxIndex,
             &WrapList::hideInactive>();
}

} // namespace engine
