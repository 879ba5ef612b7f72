// The player chooses the icon by which others know them.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "social/friends/friend_tables.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/cell_scroll.h"

namespace quillhaven
{

class ProfileIconItem : public Touchable
{
public:
    s_ProfileIcon iconData;

    void SetProfileIcon(const s_ProfileIcon&, bool isSelected);
    void HideNewMark() { newMarkObj->setActive(false); }

    void on_click() override;

    static void describe(Class<ProfileIconItem>);

private:
    Ref<TextureView> profileTexture;
    Ref<Object> checkObj, selectObj, levelObj, newMarkObj;
    Ref<Label> levelLabel;
};

class ProfileIconScroll : public CellScroll
{
public:
    void SetProfileIconScroll(std::vector<s_ProfileIcon> profileList);

    static void describe(Class<ProfileIconScroll>);

private:
    void FillCell(Object& cell, int place) override;

    std::vector<s_ProfileIcon> profileIconData;
};

class UIPanelUserProfile : public HVUIPanelInterface
{
public:
    void StartUIPanelUserProfile();
    void ProfileItemClick(ProfileIconItem&);
    int SelectProfileIndex() const { return selectProfileIcon.index; }

    void ExitBtnClick() override; // back to the card
    void SystemCloseCall() override { Close(); }

    static void describe(Class<UIPanelUserProfile>);

private:
    void ShowProfileInfo(const s_ProfileIcon&);
    void ChangeBtnClick();

    s_ProfileIcon curProfileIcon, selectProfileIcon;
    Ref<ProfileIconScroll> profileScroll;
    Ref<TextureView> profileTexture;
    Ref<Label> profileDescLabel;
    Ref<Button> changeBtn;
    Ref<Object> noticePlace;
};

// A level has brought an icon that the player hasn't seen yet. What was noted for a higher level counts for this one.
int NewProfileLevel();

} // namespace quillhaven
