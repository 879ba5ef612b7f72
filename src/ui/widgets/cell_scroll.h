// A long list whose rows hold several cells side by side. A cell that the data doesn't reach is hidden.
//
//     class WareItems : public CellScroll
//     {
//         void FillCell(Object& cell, int place) override { cell.get<WareItem>()->itemSet(goods[place]); }
//     };
//     list->ShowCells(int(goods.size()));
#pragma once

#include <functional>

#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class CellScroll : public VKScroll
{
public:
    bool centresFew = false; // a row that isn't full stands in the middle, and so does a single one

    void ShowCells(int count); // from the first one on; the finger moves them once they need more than the window

    // Brings a cell into the window and hands it over then.
    void ShowCell(int place, std::function<void(Object& cell)> shown);

    static void describe(Class<CellScroll>);

protected:
    virtual void FillCell(Object& cell, int place) = 0;

private:
    void itemCustom(Object& row, int realIndex) final;

    int InRow() const;
    Ref<Object> CellAt(int place) const; // while its row is in use

    int cells = 0;
};

} // namespace quillhaven
