// The open book of heroes, which turns page by page. A leaf with a page on either face lies over one half of the book
// and swings to the other: as far as a finger drags it, and by itself once it has passed the middle, was flicked, or an
// arrow was touched.
#pragma once

#include "core/game.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class PageDataLeft;
class PageDataRight;
struct s_CollectData;

class PageFlipScript : public Component
{
public:
    void StartThemaBook(int theme, int firstPage, int focusBox); // pages count from 0, the heroes' boxes from 1

    void OnDragFlip(bool isRightPage, float way); // from the right page the book turns forwards
    void OnDragEndFlip();
    bool IsFlipOnState() const { return IsOnFlip || turning.lasts(); }

    void SelectHero(int kind, int box);
    void HideGetHeroTip();

    static void describe(Class<PageFlipScript>);

private:
    int PageCount() const;
    const s_CollectData& Collection(int page) const;
    void ShowLeft(const Ref<PageDataLeft>&, int page, int box, bool withModel) const;
    void ShowRight(const Ref<PageDataRight>&, int page, int box) const;

    bool TouchMakePage(bool forward); // lays the leaf over; false where the book ends
    void SetAngle(float);
    void OnAutoPageFlip(bool forward);
    Sequence Turn(bool isToTheLeft, float speed);
    void TouchMakePageEnd(); // they lie flat
    void MovePageRight() { OnAutoPageFlip(true); }
    void MovePageLeft() { OnAutoPageFlip(false); }

    Ref<Label> titleName;
    Ref<Object> flipPageObj;
    Ref<PageDataLeft> leftBasePage, leftFlipPage;
    Ref<PageDataRight> rightBasePage, rightFlipPage;
    Ref<Object> MoveLeftBtn, MoveRightBtn;

    int book_thema_type = 0;
    int page_start_index = 0, page_in_focus_box = 1;
    bool IsClickRight = false;                   // it turns forwards
    bool IsOnFlip = false;                       // a finger holds the leaf
    bool hasTurned = false;                      // by this drag: the next leaf waits for a new one
    float page_rotate_y = 0, page_mov_scale = 0; // degrees: 0 on the right, 180 on the left; of the last drag forwards
    Running turning;
};

// Where a page can be taken hold of.
class PageFlipDragScript : public Touchable
{
public:
    bool isRightPage = false;

    void on_press(bool) override;
    void on_drag(vec2 way) override;
    void on_drag_end() override;

    static void describe(Class<PageFlipDragScript>);
};

} // namespace quillhaven
