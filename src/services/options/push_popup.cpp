/*
 * Shows the groups of local notifications as rows with a tick, along with one switch for
 * notifications as a whole and one for the night. StartPopupPush fills in texts and ticks and has
 * the scroll fetch its groups; the scroll then hands a row its group through itemCustom. A touched
 * row passes its group up to the popup, which changes the stored answers. A change ends in
 * Changed, which redraws ticks and rows, sends the terms and resets the local notifications.
 */
#include "services/options/push_popup.h"

#include "account/account_requests.h"
#include "core/local_push.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses pushClasses{classOf<PushScrollItem>, classOf<PopupPushAgreeWrapContent>};
const GameScreen<UIPanelPopupPush> pushScreen{e_UiPanel_PushSettingPopup, "UIPanelPopupPush"};

// --- A group of notifications

void PushScrollItem::describe(Class<PushScrollItem> c)
{
    c.fields<&PushScrollItem::pushText, &PushScrollItem::checkObj>();
}

void PushScrollItem::SetPushScrollItem(int group)
{
    pushGroup = group;
    pushText->text = GetLocalPushOptionText(group);
    checkObj->setActive(GetPushTypeAgree(group));
}

void PushScrollItem::on_click()
{
    object().getAbove<UIPanelPopupPush>()->SetPushPopup(pushGroup);
}

// --- All groups

void PopupPushAgreeWrapContent::describe(Class<PopupPushAgreeWrapContent> c)
{
    c.base<VKScroll>();
}

void PopupPushAgreeWrapContent::StartPushAgreeScroll()
{
    pushTypeList = IsPushTypeAgreeList();
    ShowRows(int(pushTypeList.size()));
}

void PopupPushAgreeWrapContent::itemCustom(Object& row, int realIndex)
{
    // The index must be zero or negative: -2 picks pushTypeList[2], while a positive one would
    // wrap to a huge size_t.
    row.get<PushScrollItem>()->SetPushScrollItem(pushTypeList[size_t(-realIndex)]);
}

// --- The popup

void UIPanelPopupPush::describe(Class<UIPanelPopupPush> c)
{
    using T = UIPanelPopupPush;
    c.fields<&T::pushText, &T::nightPushText, &T::nightPushDescText, &T::pushCheck, &T::nightPushCheck,
             &T::nightPushGroup, &T::scrollBGSprite, &T::scrollPanel, &T::pushAgreeWrapContent>();
    c.click("pushAgreeBtn", &T::SetPushAgree).click("nightPushAgreeBtn", &T::SetNightPushAgree);
    c.click("cancelBtn", &T::ExitBtnClick);
}

void UIPanelPopupPush::StartPopupPush()
{
    constexpr int push = 1151, night = 1415, hours = 1416;
    const auto user = UserDataManager::Instance();
    pushText->text = Text(push);
    nightPushText->text = Text(night);
    nightPushDescText->text = Text(hours);
    pushCheck->setActive(user->PushTerms());
    nightPushCheck->setActive(user->NightPushTerms());
    MakeRoom(LocalizationManager::Instance()->GetNowLanguageEnum() == LocalizationManager::KOREAN);
    pushAgreeWrapContent->StartPushAgreeScroll();
}

// Korean law has players asked about the night, too.
void UIPanelPopupPush::MakeRoom(bool isNightAsked)
{
    nightPushGroup->setActive(isNightAsked);
    // With the night question the background is 116 shorter and sits 58 further down, half of
    // that, so around a centred pivot its lower edge stays at -317.5 in both cases.
    scrollBGSprite->height = isNightAsked ? 337 : 453;
    scrollBGSprite->object().setPosition({0, isNightAsked ? -149 : -91, 0});
    scrollPanel->clipSize = {750, isNightAsked ? 324 : 442};
}

void UIPanelPopupPush::SetPushPopup(int group)
{
    PlayClick();
    const auto user = UserDataManager::Instance();
    const bool agree = !GetPushTypeAgree(group);
    SetPushTypeAgree(group, agree);
    // Agreeing to one group turns notifications on as a whole. Refusing one turns them off only
    // when no agreed group is left, so the check has to come after the line above has stored this
    // answer.
    if (agree || CheckPushTypeDisagreeAll())
        user->SetPushTerms(agree);
    Changed();
}

void UIPanelPopupPush::SetPushAgree()
{
    PlayClick();
    const bool agree = !UserDataManager::Instance()->PushTerms();
    UserDataManager::Instance()->SetPushTerms(agree);
    // The groups follow the main switch, or rows would stay ticked under a switch that is off.
    SetPushTypeAgreeAll(agree);
    Changed();
}

void UIPanelPopupPush::SetNightPushAgree()
{
    const auto user = UserDataManager::Instance();
    // Without notifications as a whole there is nothing to choose for the night, so the touch
    // passes without a sound.
    if (!user->PushTerms())
        return;
    PlayClick();
    user->SetNightPushTerms(!user->NightPushTerms());
    Changed();
}

void UIPanelPopupPush::Changed()
{
    const auto user = UserDataManager::Instance();
    pushCheck->setActive(user->PushTerms());
    // The night's tick needs both answers: it goes out with the main switch, though the night's
    // own answer is not changed here.
    nightPushCheck->setActive(user->PushTerms() && user->NightPushTerms());
    pushAgreeWrapContent->ResetChildItems();
    DBSend_UpdateTerms();
    ResetAllLocalNotification(false);
}

} // namespace quillhaven
