// A list of any length in a scroll view, shown by a few rows: one that has left the window goes to the other end and is
// filled anew.
#pragma once

#include "engine/ui/scroll_view.h"

namespace engine
{

// Its children are the rows. A row's real index is its position in steps of `itemSize`: 0, 1, 2 … to the right, and
// 0, −1, −2 … downwards. Lists of another kind override its steps. Disabled, it leaves the rows where they are.
class WrapList : public Component
{
public:
    int itemSize = 100;
    bool cullContent = true;        // hides the rows outside the window
    int minIndex = 0, maxIndex = 0; // the allowed real indices; equal values mean no limit
    bool hideInactive = false;      // rows that are hidden when the list is sorted don't belong to it
    std::function<void(Object& row, int place, int realIndex)> onInitializeItem; // fills a row

    Ref<Panel> mPanel;
    Ref<ScrollView> mScroll; // on the panel
    bool mHorizontal = false;
    bool mFirstTime = true; // until the start is done
    std::vector<Ref<Object>> mChildren;

    void on_start() override;
    virtual void SortBasedOnScrollMovement();
    virtual void ResetChildPositions();
    virtual void WrapContent();
    virtual void UpdateItem(Object& row, int place);
    virtual void OnMove(Panel&); // the window has moved over the rows

    static void describe(Class<WrapList>);

protected:
    static bool isPressed(const Object& row); // such a one is never hidden

private:
    bool findScrollView(); // none that moves both ways
    float along(vec2 at) const { return mHorizontal ? at.x : at.y; }
    int realIndex(float along) const;
};

} // namespace engine
