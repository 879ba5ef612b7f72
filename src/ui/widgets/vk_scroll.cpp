/*
 * Shows long data in a few rows by carrying each row on a grid of `itemSize` steps and filling it
 * again. ShowRows sets the index range, lays the rows out and hooks OnMove to the panel; from then
 * on each move of the window runs WrapContent, which asks CarryIntoView for a row's new place. The
 * index of a carried row is read back from its position, so position and data can't drift apart.
 * CacheScrollView must have found the view, and the sort must have filled `mChildren` and
 * `baseCount`, before rows are touched.
 */
#include "ui/widgets/vk_scroll.h"

#include "engine/text.h"

namespace quillhaven
{

const LayoutClasses vkScrollClass{classOf<VKScroll>};

void VKScroll::describe(Class<VKScroll> c)
{
    c.field<&VKScroll::itemSize>();
    c.looksLike("ScrollView");
}

void VKScroll::ShowRows(int count, bool vRevers)
{
    if (!CacheScrollView())
        return;
    // Five items give −4 to 0 in a downward list and 0 to 4 in the others. No items give an empty
    // range, so no row is shown.
    const bool isDownward = !mHorizontal && !vRevers;
    minIndex = isDownward ? 1 - count : 0;
    maxIndex = isDownward ? 0 : count - 1;
    SortBasedOnScrollMovement(vRevers);
    mFirstTime = true;
    if (mHorizontal) // a few stand in the middle
        mScroll->contentPivot = float(count * itemSize) > mPanel->clipSize.x ? Pivot::Left : Pivot::Center;
    mScroll->move(mPanel->clipOffset()); // to where it stood at first
    mScroll->resetPosition();
    isMeasuredLater = !counts(); // a hidden list has no size
    mPanel->onClipMove = callOf(this, &VKScroll::OnMove);
    OnMove(*mPanel);
}

void VKScroll::on_shown()
{
    // The flag is cleared as it is read: only the first showing after such a fill goes back to the
    // start, and later ones keep the place the player scrolled to.
    if (!std::exchange(isMeasuredLater, false))
        return;
    mScroll->resetPosition();
    OnMove(*mPanel);
}

bool VKScroll::CacheScrollView()
{
    using Movement = ScrollView::Movement;
    mPanel = object().getAbove<Panel>();
    mScroll = mPanel ? mPanel->object().get<ScrollView>() : nullptr;
    // A view that moves freely has no single axis to wrap along. It counts as none, and callers
    // leave on the false result.
    if (mScroll && mScroll->movement != Movement::Horizontal && mScroll->movement != Movement::Vertical)
        mScroll = nullptr;
    mHorizontal = mScroll && mScroll->movement == Movement::Horizontal;
    return bool(mScroll);
}

void VKScroll::SortBasedOnScrollMovement(bool vRevers)
{
    if (!CacheScrollView())
        return;
    mChildren = object().children();
    // One end of the range is 0, so the other tells the count: a `minIndex` of −4 means 5 items.
    // With 8 children, 5 are then in use and 3 hidden; with 50 items all 8 are in use.
    const int dataCount = mHorizontal || vRevers ? maxIndex + 1 : 1 - minIndex;
    baseCount = std::clamp(dataCount, 0, int(mChildren.size()));
    for (int i = 0; i < int(mChildren.size()); ++i)
        mChildren[i]->setActive(i < baseCount);
    ResetChildPositions(vRevers);
}

void VKScroll::SortAlphabetically()
{
    if (!CacheScrollView())
        return;
    mChildren = object().children();
    baseCount = std::min(baseCount, int(mChildren.size()));
    // The list is cut before it is sorted. The rows in use are the first children in child order,
    // so sorting first could bring hidden ones in.
    mChildren.resize(baseCount);
    std::ranges::stable_sort(mChildren, {}, [](const Ref<Object>& row) { return row->name; });
    ResetChildPositions(false);
}

void VKScroll::ResetChildPositions(bool vRevers)
{
    // Rows with sizes of their own are laid downwards even in a reversed list.
    const bool isUpward = vRevers && itemSizeMulti.empty();
    for (int i = 0; i < baseCount; ++i)
    {
        const int size = i < int(itemSizeMulti.size()) ? itemSizeMulti[i] : itemSize;
        const auto along = float(i * size);
        // The position comes first, because UpdateItem works out the real index from it.
        mChildren[i]->setPosition(mHorizontal ? vec3(along, 0, 0) : vec3(0, isUpward ? along : -along, 0));
        UpdateItem(*mChildren[i], i);
        itemCustom(*mChildren[i], mHorizontal ? i : -i);
    }
}

int VKScroll::RealIndex(float along) const
{
    // Rounding lets a row stand a little off the grid: −210 at a size of 100 is still −2. The
    // lower bound of 1 avoids a division by 0.
    return int(rounded(along / float(std::max(itemSize, 1))));
}

void VKScroll::OnMove(Panel&)
{
    // WrapContent sets `restrictWithinPanel` itself, so the target's override has to follow it.
    WrapContent(false, false, true);
    if (springScrollTarget && springScrollTarget->active())
        mScroll->restrictWithinPanel = true;
}

void VKScroll::WrapContent(bool curveVertical, bool curveLeft, bool curveScaleSet)
{
    // Without a positive size the step in CarryIntoView would be 0 or point the wrong way.
    if (!mScroll || itemSize < 1)
        return;
    const float centre = Along(windowOf(*mPanel, object()).centre());
    bool dataEnds = false;
    for (int i = 0; i < baseCount; ++i)
    {
        const Ref<Object> row = mChildren[i];
        if (!row)
            continue;
        if (curveVertical && !mHorizontal)
            Bend(*row, row->position().y - centre, curveLeft, curveScaleSet);

        // Taken after Bend, which changes x in a vertical list. The comparison below then sees
        // only what CarryIntoView did, and rows that merely bent aren't filled again.
        const vec3 from = row->position();
        vec3 place = from;
        const bool isInView = CarryIntoView(place, centre);
        // One row that is far from the middle and has no data to go to is enough to tell that the
        // end is near.
        dataEnds |= !isInView;
        if (place != from)
        {
            row->setPosition(place);
            UpdateItem(*row, i);
            itemCustom(*row, RealIndex(Along(place)));
        }
        else if (mFirstTime && isInView)
            UpdateItem(*row, i);
    }
    mScroll->restrictWithinPanel = dataEnds; // released rows spring back to the data
    ItemOnMove();
}

// By whole lengths of all rows, of which a quick spring passes several in a frame. False where the data ends.
bool VKScroll::CarryIntoView(vec3& place, float centre) const
{
    float& at = mHorizontal ? place.x : place.y;
    const float length = float(itemSize * baseCount), step = at < centre ? length : -length;
    // A row is far when it is over half the total length from the middle. With 5 rows of 100 and
    // the middle at −1300, a row at 0 steps by −500 to −1500, where it is 200 away. Each step is
    // taken only if its index has data, so near the end a row stays where it is.
    const auto isFar = [&] { return (centre - at) / step > 0.5f; };
    const auto isData = [&](int index) { return minIndex <= index && index <= maxIndex; };
    while (isFar() && isData(RealIndex(at + step)))
        at += step;
    return !isFar();
}

// Rows away from the middle move aside, shrink, and draw their content towards it.
void VKScroll::Bend(Object& row, float away, bool left, bool scales)
{
    // At 200 from the middle with scaling, the square is 40000: the row shrinks by 12 to 0.88 and
    // moves 60 aside. With an `itemSize` of 100 it is one row beyond the next, so its content is
    // pulled 42 towards the middle.
    const float square = away * away, shrinking = scales ? 0.0003f * square : 0;
    row.setScale(vec3((100 - shrinking) * 0.01f));
    // An override can replace the scale set above, but the sideways place is written after it.
    CenterOnItemAni(row);
    row.setPosition({(left ? 0.0015f : -0.0015f) * square, row.position().y, row.position().z});

    const float beyondNext = std::max(std::abs(away) / float(itemSize) - 1, 0.f);
    const float pull = (scales ? shrinking * 3.5f : 175) * beyondNext;
    itemPosY.y = away < 0 ? pull : -pull;
    if (const auto content = row.child(size_t(0)))
        content->setPosition(itemPosY);
}

void VKScroll::UpdateItem(Object& row, int place)
{
    if (onInitializeItem)
        onInitializeItem(row, place, RealIndex(Along(row.position())));
}

void VKScroll::ResetChildItems()
{
    // Only `itemCustom` is called here; `onInitializeItem` isn't told.
    for (int i = 0; i < baseCount; ++i)
        itemCustom(*mChildren[i], RealIndex(Along(mChildren[i]->position())));
}

void VKScroll::ChildItemsMove(float moveDistance)
{
    // The rows themselves don't move: at a size of 100, a row at 300 with a distance of 200 is
    // filled with item 5.
    for (int i = 0; i < baseCount; ++i)
        itemCustom(*mChildren[i], RealIndex(mChildren[i]->position().x + moveDistance));
}

void VKScroll::ChildItemsMoveChat(float moveDistance, int count)
{
    for (int i = 0; i < baseCount; ++i)
    {
        // The first row takes the last item: of 20 items, 8 rows show 19 down to 12.
        const int index = count - i - 1;
        const vec3 place = mChildren[i]->position();
        mChildren[i]->setPosition({place.x, index * itemSize, place.z});
        itemCustom(*mChildren[i], index);
    }
    Object& window = mPanel->object();
    window.setPosition({window.position().x, moveDistance, object().position().z});
    // The clip offset is the opposite of the window's new y, so the content moves while the
    // visible area stays in place on the screen.
    mPanel->setClipOffset({mPanel->clipOffset().x, -moveDistance});
}

} // namespace quillhaven
