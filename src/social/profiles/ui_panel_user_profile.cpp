#include "social/profiles/ui_panel_user_profile.h"

#include <algorithm>

#include "account/account_requests.h"
#include "core/lessons.h"
#include "engine/preferences.h"
#include "rewards/text_hud.h"
#include "social/friends/hud_profiles.h"
#include "social/friends/profile_pictures.h"
#include "social/profiles/ui_panel_user_info.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr std::string_view newMarkKey = "ProfileNewMark";

bool IsReached(const s_ProfileIcon& icon)
{
    return UserDataManager::Instance()->UserLevel() >= icon.level;
}

TexturePtr PictureOf(const s_ProfileIcon& icon)
{
    return GetProfileTexture(icon.index, UserDataManager::Instance()->UserGuid());
}

} // namespace

const LayoutClasses profileIconClasses{classOf<ProfileIconItem>, classOf<ProfileIconScroll>};
const GameScreen<UIPanelUserProfile> userProfileScreen{e_UiPanel_UserProfile, "UIPanelUserProfile"};

int NewProfileLevel()
{
    const int level = UserDataManager::Instance()->UserLevel();
    if (preferences().number(newMarkKey) > level)
        preferences().set(newMarkKey, level);
    return preferences().number(newMarkKey);
}

void ProfileIconItem::describe(Class<ProfileIconItem> c)
{
    using T = ProfileIconItem;
    c.fields<&T::profileTexture, &T::checkObj, &T::selectObj, &T::levelObj, &T::newMarkObj, &T::levelLabel>();
}

void ProfileIconItem::SetProfileIcon(const s_ProfileIcon& icon, bool isSelected)
{
    iconData = icon;
    profileTexture->texture = PictureOf(icon);
    levelObj->setActive(!IsReached(icon));
    levelLabel->text = LevelText(icon.level);
    checkObj->setActive(icon.index == UserDataManager::Instance()->ProfileIndex());
    selectObj->setActive(isSelected);
    newMarkObj->setActive(icon.level == NewProfileLevel());
}

void ProfileIconItem::on_click()
{
    object().getAbove<UIPanelUserProfile>()->ProfileItemClick(*this);
}

void ProfileIconScroll::describe(Class<ProfileIconScroll> c)
{
    c.base<CellScroll>();
}

void ProfileIconScroll::SetProfileIconScroll(std::vector<s_ProfileIcon> profileList)
{
    profileIconData = std::move(profileList);
    std::ranges::sort(profileIconData, {}, &s_ProfileIcon::index);
    ShowCells(int(profileIconData.size()));
}

void ProfileIconScroll::FillCell(Object& cell, int place)
{
    const s_ProfileIcon& icon = profileIconData[size_t(place)];
    const auto screen = object().getAbove<UIPanelUserProfile>();
    cell.get<ProfileIconItem>()->SetProfileIcon(icon, icon.index == screen->SelectProfileIndex());
}

void UIPanelUserProfile::describe(Class<UIPanelUserProfile> c)
{
    using T = UIPanelUserProfile;
    c.fields<&T::profileScroll, &T::profileTexture, &T::profileDescLabel, &T::changeBtn, &T::noticePlace>();
    c.click("changeBtn", &T::ChangeBtnClick).click("cancelBtn", &T::ExitBtnClick);
}

void UIPanelUserProfile::StartUIPanelUserProfile()
{
    curProfileIcon = GetProfileInfo(UserDataManager::Instance()->ProfileIndex());
    ShowProfileInfo(curProfileIcon);
    profileScroll->SetProfileIconScroll(GetProfileIconList());
    preferences().set(newMarkKey, 0);
    UiManager::Instance()->GetUiMainScript()->SetUserProfileNewMark(false);
}

void UIPanelUserProfile::ShowProfileInfo(const s_ProfileIcon& icon)
{
    constexpr Color grey{0.5, 0.5, 0.5, 1};
    selectProfileIcon = icon;
    profileTexture->texture = PictureOf(icon);
    profileDescLabel->text = icon.desc;
    changeBtn->object().get<Sprite>()->color = icon.index != curProfileIcon.index && IsReached(icon) ? Color() : grey;
}

void UIPanelUserProfile::ProfileItemClick(ProfileIconItem& item)
{
    PlayClick();
    item.HideNewMark();
    ShowProfileInfo(item.iconData);
    profileScroll->ResetChildItems();
}

void UIPanelUserProfile::ChangeBtnClick()
{
    constexpr int isChosen = 1095, isLocked = 1094;
    PlayClick();
    if (selectProfileIcon.index == curProfileIcon.index)
        return UiTextHudDepth(noticePlace, Text(isChosen), overScreens);
    if (!IsReached(selectProfileIcon))
        return UiTextHudDepth(noticePlace, Text(isLocked), overScreens);
    curProfileIcon = selectProfileIcon;
    UserDataManager::Instance()->ProfileIndex() = curProfileIcon.index;
    DBSend_SetProfile(curProfileIcon.index);
    SetUIMainUserProfile(curProfileIcon.index);
    Close();
}

void UIPanelUserProfile::ExitBtnClick()
{
    if (IsLed())
        return;
    HVUIPanelInterface::ExitBtnClick();
    OpenScreen<UIPanelUserInfo>()->StartUIPanelUserLevel();
}

} // namespace quillhaven
