// The base of the game's long lists: a few rows show data of any length. While the player scrolls, a row that has left
// the window goes to the other end and is filled anew.
//
//     class PostScroll : public VKScroll
//     {
//         void itemCustom(Object& row, int index) override { row.get<PostRow>()->Show(posts[std::abs(index)]); }
//     };
//     list->ShowRows(int(posts.size()));
#pragma once

#include "core/game.h"
#include "engine/ui/scroll_view.h"

namespace quillhaven
{

// Stands on an object in a scroll view. Its children are the rows: as many as the window shows, and some more. A row's
// real index is its place in steps of `itemSize`: 0, 1, 2 … to the right, and 0, −1, −2 … downwards. A reversed list
// begins below: 0, 1, 2 … upwards.
class VKScroll : public Component
{
public:
    using OnInitializeItem = std::function<void(Object& row, int place, int realIndex)>;

    int itemSize = 100;
    std::vector<int> itemSizeMulti;    // at first row i stands at i times its own size
    int minIndex = 0, maxIndex = 0;    // the real indices of the data
    int baseCount = 0;                 // rows in use: the others are hidden
    OnInitializeItem onInitializeItem; // told of a row before `itemCustom`
    bool mFirstTime = true;            // it is told of the rows that stay in view, too
    vec3 itemPosY{0};                  // of a row's first child while the list is curved
    Ref<Object> springScrollTarget;    // while it is shown, released rows always spring back

    Ref<Panel> mPanel;
    Ref<ScrollView> mScroll; // on the panel
    bool mHorizontal = false;
    std::vector<Ref<Object>> mChildren;

    void ShowRows(int count, bool vRevers = false); // from the first one on

    // The same in steps. The others need the first two of them.
    bool CacheScrollView(); // false unless there is a view that moves one way
    void SortBasedOnScrollMovement(bool vRevers = false);
    void SortAlphabetically();
    void ResetChildPositions(bool vRevers);
    void WrapContent(bool curveVertical, bool curveLeft, bool curveScaleSet);

    void ResetChildItems();                                 // fills the rows anew, where they are
    void ChildItemsMove(float moveDistance);                // as if the content had moved so far to the left
    void ChildItemsMoveChat(float moveDistance, int count); // to the end of a reversed list

    void on_shown() override;

    static void describe(Class<VKScroll>);

protected:
    virtual void OnMove(Panel&); // the window has moved over the rows
    virtual void UpdateItem(Object& row, int place);
    virtual void CenterOnItemAni(Object& /*row*/) {}
    virtual void itemCustom(Object& /*row*/, int /*realIndex*/) {} // fills a row
    virtual void ItemOnMove() {}

private:
    float Along(vec2 at) const { return mHorizontal ? at.x : at.y; }
    int RealIndex(float along) const;
    bool CarryIntoView(vec3& place, float centre) const;
    void Bend(Object& row, float away, bool left, bool scales);

    bool isMeasuredLater = false; // it was filled while hidden
};

} // namespace quillhaven
