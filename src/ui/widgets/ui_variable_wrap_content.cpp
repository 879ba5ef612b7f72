/*
 * Shows a long list with a few rows of differing sizes, used in a ring. A row's name holds the
 * index of its data, and first is the row nearest the beginning. SortBasedOnScrollMovement finds
 * the scroll view, names the rows and lays them out; after that, WrapContent carries rows from one
 * end to the other as the list moves.
 */
#include "ui/widgets/ui_variable_wrap_content.h"

#include "engine/text.h"

namespace quillhaven
{

const LayoutClasses variableWrapContentClass{classOf<UIVariableWrapContent>};

void UIVariableWrapContent::describe(Class<UIVariableWrapContent> c)
{
    c.base<WrapList>();
    c.field<&UIVariableWrapContent::alignment>();
}

bool UIVariableWrapContent::IsVarCacheScollView()
{
    // Indexed by alignment, so the order has to match that enum.
    constexpr Pivot beginnings[] = {Pivot::Left, Pivot::Right, Pivot::Top, Pivot::Bottom};
    mPanel = object().getAbove<Panel>();
    mScroll = mPanel ? mPanel->object().get<ScrollView>() : nullptr;
    if (!mScroll)
        return false;
    mHorizontal = alignment == LEFT_TO_RIGHT || alignment == RIGHT_TO_LEFT;
    mScroll->movement = mHorizontal ? ScrollView::Movement::Horizontal : ScrollView::Movement::Vertical;
    mScroll->contentPivot = beginnings[alignment];
    return true;
}

void UIVariableWrapContent::SetIndexInfo()
{
    const int last = int(itemList.size()) - 1;
    // Columns count downwards from 0: 5 items have the indices 0 to 4 in a row and -4 to 0 in a
    // column. With no items the lower bound lies above the upper one, and no index fits.
    minIndex = mHorizontal ? 0 : -last;
    maxIndex = mHorizontal ? last : 0;
}

void UIVariableWrapContent::SortBasedOnScrollMovement()
{
    if (!IsVarCacheScollView())
        return;
    SetIndexInfo();
    mChildren = object().children();
    for (int i = 0; i < int(mChildren.size()); ++i)
        mChildren[size_t(i)]->name = toText(mHorizontal ? i : -i);
    // After the naming, so the rows that stay keep their numbers.
    if (hideInactive)
        std::erase_if(mChildren, [](const Ref<Object>& row) { return !row->active(); });
    ResetChildPositions();
}

void UIVariableWrapContent::ResetChildPositions()
{
    if (!mScroll)
        return;
    const Rect window = windowOf(*mPanel, object());
    float end = std::min(Place(window.low), Place(window.high));
    first = 0;
    for (size_t i = 0; i < mChildren.size(); ++i)
    {
        Object& row = *mChildren[i];
        UpdateItem(row, int(i)); // its size may follow its content
        const float size = SizeOf(row);
        // Rows touch each other: from 0 on, sizes 100 and 60 get the centres 50 and 130.
        SetPlace(row, end + size / 2);
        end += size;
    }
}

void UIVariableWrapContent::SetPlace(Object& row, float place) const
{
    const float along = Way() * place;
    row.setPosition(mHorizontal ? vec3(along, 0, 0) : vec3(0, along, 0));
}

float UIVariableWrapContent::SizeOf(const Object& row) const
{
    const auto measured = row.get<VariableWrapObject>();
    return float(mHorizontal ? measured->GetWidth() : measured->GetHeight());
}

void UIVariableWrapContent::UpdateItem(Object& row, int place)
{
    if (onInitializeItem)
        onInitializeItem(row, place, readNumber<int>(row.name));
}

bool UIVariableWrapContent::Refill(size_t row, size_t neighbour, int step)
{
    Object &moved = *mChildren[row], &beside = *mChildren[neighbour];
    const int index = readNumber<int>(beside.name) + (mHorizontal ? step : -step);
    // Past the data the row stays as it was, and the false ends the loop in WrapContent.
    if (index < minIndex || index > maxIndex)
        return false;
    moved.name = toText(index);
    UpdateItem(moved, int(row));
    // Half of each size apart: beside a row of 100 at 300, one of 60 goes to 380. The size is read
    // after UpdateItem, which may change it.
    SetPlace(moved, Place(beside.position()) + float(step) * (SizeOf(beside) + SizeOf(moved)) / 2);
    return true;
}

void UIVariableWrapContent::WrapContent()
{
    if (!mScroll || mChildren.empty())
        return;
    const Rect window = windowOf(*mPanel, object());
    const size_t count = mChildren.size();
    float length = 0;
    for (const auto& row : mChildren)
        length += SizeOf(*row);
    const auto last = [&] { return (first + count - 1) % count; };
    // A row moves once its centre is more than half the length of all rows from the window's
    // centre: with 4 rows of 100 and a centre of 500, those before 300 go behind.
    const auto isBefore = [&] { return Place(mChildren[first]->position()) < Place(window.centre()) - length / 2; };
    const auto isBehind = [&] { return Place(mChildren[last()]->position()) > Place(window.centre()) + length / 2; };
    // The moved row is now the last, so the ring begins one further on.
    while (isBefore() && Refill(first, last(), 1))
        first = (first + 1) % count;
    while (isBehind() && Refill(last(), first, -1))
        first = last();
    // A row is still too far out only if Refill refused it, so the list has come to its end.
    const bool dataEnds = isBefore() || isBehind();
    mScroll->restrictWithinPanel = dataEnds; // and it springs back to what is shown

    const auto [low, high] = std::minmax({Place(window.low), Place(window.high)});
    for (const auto& row : mChildren)
    {
        const int index = readNumber<int>(row->name);
        const float middle = Place(row->position()), half = SizeOf(*row) / 2;
        const bool isSeen = dataEnds || (middle + half > low && middle - half < high);
        // A row that is pressed is left as it is, even out of sight.
        if (cullContent && !isPressed(*row))
            row->setActive(isSeen && minIndex <= index && index <= maxIndex);
    }
}

} // namespace quillhaven
