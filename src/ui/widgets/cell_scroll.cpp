/*
 * Turns a list of rows into a list of cells. ShowCells works out the rows and passes them to
 * ShowRows; itemCustom then maps a row's index back to cell places, hides those beyond the data
 * and has FillCell fill the others.
 */
#include "ui/widgets/cell_scroll.h"

#include <algorithm>

namespace quillhaven
{

void CellScroll::describe(Class<CellScroll> c)
{
    c.base<VKScroll>();
    c.field<&CellScroll::centresFew>();
}

int CellScroll::InRow() const
{
    const auto row = object().child(size_t(0));
    return row ? std::max(int(row->childCount()), 1) : 1;
}

void CellScroll::ShowCells(int count)
{
    // Rounded up: 7 cells in rows of 3 make 3 rows. cells is set before ShowRows, as itemCustom
    // reads it.
    const int rows = (count + InRow() - 1) / InRow();
    cells = count;
    if (centresFew && CacheScrollView())
        mScroll->contentPivot = rows > 1 ? Pivot::Top : Pivot::Center;
    ShowRows(rows);
    if (mScroll)
        mScroll->setEnabled(float(rows * itemSize) > mPanel->clipSize.y);
}

void CellScroll::ShowCell(int place, std::function<void(Object&)> shown)
{
    constexpr float strength = 8;
    // In rows of 3, place 7 lies in row 2; with two rows in the window, the way is one itemSize.
    const int row = place / InRow(), inWindow = int(mPanel->clipSize.y) / itemSize;
    const auto tell = [this, place, shown = std::move(shown)] {
        if (const auto cell = CellAt(place))
            shown(*cell);
    };
    if (row < inWindow)
        return tell();
    const vec2 way(0, float((row + 1 - inWindow) * itemSize)); // it comes last
    mScroll->springTo(vec2(mPanel->object().position()) + way, strength, tell);
}

Ref<Object> CellScroll::CellAt(int place) const
{
    // Rows lie downwards from zero, so row 2 is at -2 * itemSize. A row that isn't in use has no
    // cell to give.
    for (const auto& row : mChildren)
        if (row->active() && row->position().y == float(-place / InRow() * itemSize))
            return row->child(size_t(place % InRow()));
    return {};
}

void CellScroll::itemCustom(Object& row, int realIndex)
{
    for (int i = 0; i < InRow(); ++i)
    {
        const int place = std::abs(realIndex) * InRow() + i;
        const auto cell = row.child(size_t(i));
        cell->setActive(place < cells);
        if (place < cells)
            FillCell(*cell, place);
    }
    if (!centresFew)
        return;
    // At least 1, or a row beyond the data would ask for a child before the first. With cells at
    // 0, 100 and 200 and one shown, spare is 200 and the row moves right by 100.
    const int shown = std::clamp(cells - std::abs(realIndex) * InRow(), 1, InRow());
    const float spare = row.child(size_t(InRow() - 1))->position().x - row.child(size_t(shown - 1))->position().x;
    row.setPosition({spare / 2, row.position().y, 0});
}

} // namespace quillhaven
