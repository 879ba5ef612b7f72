/*
 * Sells a resident the step to the next grade for gold and shows what it brings.
 * StartCharLevelUpPopup keeps a copy of the record and fills two views, one for the grade held and
 * one for the grade after it. UpgradeBtnClick takes the price and starts Rise, which waits for the
 * server's answer, closes the popup and hands the fresh record to the shop's row.
 */
#include "town/people/ui_panel_char_level_up_popup.h"

#include "buildings/shop/building_item_field_citizen.h"
#include "core/game_res_manager.h"
#include "engine/text.h"
#include "production/storehouse/material_tables.h"
#include "town/people/citizen_manager.h"
#include "town/people/people_requests.h"
#include "town/people/visitor_tables.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/screen_list.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelCharLevelUpPopup> charLevelUpPopupScreen{
    e_UiPanel_CharLevelUpPopup, "UIPanelCharLevelUpPopup", {.z = -1000}};
const LayoutClasses residentGradeViewClass{classOf<ResidentGradeView>};

void UIPanelCharLevelUpPopup::describe(Class<UIPanelCharLevelUpPopup> c)
{
    using T = UIPanelCharLevelUpPopup;
    c.fields<&T::before, &T::after, &T::charNameLabel, &T::upgradePriceLabel>();
    c.click("upgradeBtn", &T::UpgradeBtnClick).click("closeBtn", &T::ExitBtnClick);
}

void ResidentGradeView::describe(Class<ResidentGradeView> c)
{
    using T = ResidentGradeView;
    c.fields<&T::level, &T::time, &T::reward, &T::picture>();
}

void ResidentGradeView::Show(int grade, const s_VipGradeData& data)
{
    constexpr int hours = 374;
    level->text = toText(grade);
    // reward_time is in seconds: 7200 is shown as 2.
    time->text = Text(hours, data.reward_time / 3600);
    reward->text = CountText(data.reward_amount);
    picture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(
        e_ResourceType::ICON_ITEM, materialAllData.find(data.reward_value).icon);
}

void UIPanelCharLevelUpPopup::StartCharLevelUpPopup(const s_VipData& who, Ref<BuildingItemFieldCitizen> shownBy)
{
    vipData = who;
    row = shownBy;
    const s_VipInfoData& kind = vipInfoDataList.find(who.vip_index);
    charNameLabel->text = kind.name;
    // At the highest grade there is no next one to show, and leaving here keeps the index below in
    // range. Grades count from 1 and grade_data from 0, so for grade 2 the index 2 gives the data
    // of grade 3.
    if (who.vip_grade < 1 || who.vip_grade >= s_VipInfoData::grades)
        return;
    before->Show(who.vip_grade, who.Grade());
    after->Show(who.vip_grade + 1, kind.grade_data[size_t(who.vip_grade)]);
    upgradePriceLabel->text = toText(who.Grade().up_price);
}

void UIPanelCharLevelUpPopup::UpgradeBtnClick()
{
    const auto user = UserDataManager::Instance();
    // While rising lasts, a second tap would pay the price again.
    if (rising.lasts() || !vipData.CanBePromoted())
        return;
    const int price = vipData.Grade().up_price;
    if (user->GetGold() < price)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackGold();
    user->SpendGold(price);
    rising = start(Rise(DBSend_UpgradePeople(vipData.vip_guid)));
}

Sequence UIPanelCharLevelUpPopup::Rise(PendingAnswer agreement)
{
    co_await agreement;
    ExitBtnClick();
    // Read anew from the list, because vipData still holds the grade from before the rise.
    if (row)
        row->StartUpgrade(CitizenManager::Instance()->GetVipData(vipData.vip_guid));
}

} // namespace quillhaven
