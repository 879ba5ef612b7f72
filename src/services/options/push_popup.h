// What the player wants to be called back for, by day and by night.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class PushScrollItem : public Touchable
{
public:
    void SetPushScrollItem(int group);

    void on_click() override;

    static void describe(Class<PushScrollItem>);

private:
    Ref<Label> pushText;
    Ref<Object> checkObj;
    // Set with the row's text and tick, so that a touch changes the group that the row shows at
    // that moment.
    int pushGroup = 0;
};

class PopupPushAgreeWrapContent : public VKScroll
{
public:
    void StartPushAgreeScroll();

    static void describe(Class<PopupPushAgreeWrapContent>);

protected:
    void itemCustom(Object& row, int realIndex) override;

private:
    // Filled by StartPushAgreeScroll before it shows the rows; itemCustom looks groups up by
    // position without checking the range.
    std::vector<int> pushTypeList; // groups
};

class UIPanelPopupPush : public HVUIPanelInterface
{
public:
    void StartPopupPush();
    void SetPushPopup(int group); // its row was touched
    void SetPushAgree();
    void SetNightPushAgree();

    static void describe(Class<UIPanelPopupPush>);

private:
    // Divides the height between the night question and the list: without the question, the list
    // grows into its place.
    void MakeRoom(bool isNightAsked);
    // Belongs after the answers are stored, since it reads them back to redraw the popup.
    void Changed();

    Ref<Label> pushText, nightPushText, nightPushDescText;
    Ref<Object> pushCheck, nightPushCheck, nightPushGroup;
    Ref<Sprite> scrollBGSprite;
    Ref<Panel> scrollPanel;
    Ref<PopupPushAgreeWrapContent> pushAgreeWrapContent;
};

} // namespace quillhaven
