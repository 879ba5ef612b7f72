/*
 * Presents one person with their story, their progress to the next grade and the buttons that fit
 * their state. StartPopupFieldChar stores the shop's row and the castle level, by which locks are
 * judged, and then calls SetPopupFieldChar, which refills the whole screen and can be called again
 * when the record changes. Inviting, placing and resting send a request and close the screen
 * without waiting for the answer; raising opens another popup on top. Placing and resting share
 * btn_IsClick, so that one showing sends one such request.
 */
#include "town/people/ui_panel_popup_field_char.h"

#include "buildings/shop/ui_building.h"
#include "core/analytics.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "engine/json.h"
#include "engine/random.h"
#include "engine/text.h"
#include "heroes/hero_widgets.h"
#include "quests/levels/level_up_manager.h"
#include "town/people/citizen_manager.h"
#include "town/people/people_requests.h"
#include "town/people/ui_panel_char_level_up_popup.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelPopupFieldChar> popupFieldCharScreen{e_UiPanel_PopupFieldChar, "UIPanelPopupFieldChar"};

void UIPanelPopupFieldChar::describe(Class<UIPanelPopupFieldChar> c)
{
    using T = UIPanelPopupFieldChar;
    c.fields<&T::thumbnailTexture, &T::heroModelFrame, &T::lockObj, &T::lockLabel, &T::titleLabel, &T::wordLabel,
             &T::storyLabel, &T::ageLabel, &T::jobLabel, &T::careerLabel, &T::personalityLabel, &T::placedMark,
             &T::rewardGauge, &T::rewardGaugeLabel, &T::buyBtn, &T::buyOkBtn, &T::buySprite, &T::buyAmountLabel,
             &T::restBtn, &T::upgradeBtn, &T::okBtn>();
    c.click("buyBtn", &T::BuyBtnClick).click("buyOkBtn", &T::BuyOkBtnClick).click("okBtn", &T::OkBtnClick);
    c.click("restBtn", &T::RestBtnClick).click("upgradeBtn", &T::UpgradeBtnClick).click("closeBtn", &T::ExitBtnClick);
    c.click("Cover", &T::ExitBtnClick);
}

void UIPanelPopupFieldChar::StartPopupFieldChar(const s_VipData& who, Ref<BuildingItemFieldCitizen> row,
                                                int castleLevel)
{
    fieldCitizen = row;
    curCastleLevel = castleLevel;
    SetPopupFieldChar(who);
}

void UIPanelPopupFieldChar::SetPopupFieldChar(const s_VipData& who)
{
    // Stored first, since Kind() and the Show methods below read vipData and not the argument.
    vipData = who;
    btn_IsClick = false;
    ShowProfile();
    ShowGauge();
    ShowButtons();
    const auto figure = ShowHeroFigure(heroModelFrame, who.char_index);
    // Stopped even if there is no new figure; otherwise the endless loop would go on with the
    // controller of the former one.
    Co_FieldCharAni.stop();
    if (figure)
        Co_FieldCharAni = start(CoFieldCharAni(ControllerOf(*figure)));
}

void UIPanelPopupFieldChar::ShowProfile()
{
    const s_VipProfileData& profile = vipProfileData.find(vipData.vip_index);
    thumbnailTexture->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, profile.thumb);
    titleLabel->text = profile.name;
    wordLabel->text = profile.word;
    storyLabel->text = profile.story;
    ageLabel->text = profile.age;
    jobLabel->text = profile.job;
    careerLabel->text = profile.career;
    personalityLabel->text = profile.personality;
}

void UIPanelPopupFieldChar::ShowGauge()
{
    const bool isHighest = vipData.vip_grade >= s_VipInfoData::grades;
    // At least 1, because it is the divisor of the gauge. The count is capped in turn: 7 of 5 is
    // shown as 5/5 with a full gauge.
    const int needed = std::max(vipData.Grade().up_count, 1);
    const int given = std::min(vipData.vip_get_count, needed);
    rewardGaugeLabel->text = isHighest ? "MAX" : formatText("{0}/{1}", given, needed);
    rewardGauge->setValue(isHighest ? 1 : float(given) / float(needed));
}

// Who has served well can rise; then the place in the town is changed with the same buttons as else.
void UIPanelPopupFieldChar::ShowButtons()
{
    enum Texts
    {
        AtCastleLevel = 246,
        AtLevel = 248,
    };
    constexpr float besideUpgrade = 170;
    const s_VipInfoData& kind = Kind();
    const bool isOwned = vipData.vip_guid != 0, lacksCastle = curCastleLevel < kind.castle_lv;
    // Somebody already owned is not locked, whatever the levels are. For the others both levels
    // must be reached, and the label names the castle first: with castle 3 of 5 and user level 8
    // of 10 it asks for castle level 5, and once that is reached for user level 10.
    const bool isLocked = !isOwned && (lacksCastle || UserDataManager::Instance()->UserLevel() < kind.user_lv);
    lockObj->setActive(isLocked);
    lockLabel->text = lacksCastle ? Text(AtCastleLevel) + toText(kind.castle_lv) : Text(AtLevel) + toText(kind.user_lv);
    buyBtn->setActive(!isOwned && !isLocked);
    buyOkBtn->setActive(false);
    upgradeBtn->setActive(isOwned && vipData.CanBePromoted());
    // Reads the state that upgradeBtn was given just above, so it has to come after it. The rest
    // and ok buttons can share one place because is_Create lets just one of them show: at 170
    // beside the upgrade button, or at 0 without it.
    const vec3 place{upgradeBtn->activeSelf() ? besideUpgrade : 0, 0, 0};
    restBtn->setPosition(place);
    okBtn->object().setPosition(place);
    restBtn->setActive(isOwned && vipData.is_Create);
    okBtn->object().setActive(isOwned && !vipData.is_Create);
    // Grey is a hint and doesn't disable the button: OkBtnClick checks the room again and tells
    // the player why nothing happens.
    okBtn->setNormalSprite(HasRoom() ? "button_green" : "button_grey");
    placedMark->setActive(isOwned && vipData.is_Create);
    ShowPrice();
}

void UIPanelPopupFieldChar::ShowPrice()
{
    constexpr int costsNothing = 1745;
    const s_VipInfoData& kind = Kind();
    // Gold goes before cash, in the same order as BuyOkBtnClick takes them. With gold 0 and cash
    // 30 this shows 30 and the cash icon; with both 0 the icon is hidden and a text replaces the
    // number.
    const int price = kind.gold > 0 ? kind.gold : kind.cash;
    buySprite->object().setActive(price > 0);
    buySprite->spriteName = kind.gold > 0 ? "category_gold" : "category_cash";
    buyAmountLabel->text = price > 0 ? toText(price) : Text(costsNothing);
}

// They show what they can do, and look about in between.
Sequence UIPanelPopupFieldChar::CoFieldCharAni(Ref<CharAniController> figure)
{
    constexpr int stands = 12;
    for (;;)
    {
        const auto& actions = Kind().profileAniIndexList;
        // A kind without actions of its own falls back to the standing one, so there is something
        // to play.
        const int any = actions.empty() ? stands : actions[size_t(randomInt(0, int(actions.size())))];
        const s_VipAniData& action = vipAniDataList.find(any);
        // The action gets twice the length that the controller returns: for 1.5 seconds the wait
        // is 3, followed by 2 seconds of standing.
        const double twice = 2 * figure->CitizenFieldAniStart(action.anitype, action.aniname);
        co_await seconds(twice);
        const s_VipAniData& rest = vipAniDataList.find(stands);
        figure->CitizenFieldAniStart(rest.anitype, rest.aniname);
        co_await seconds(2);
    }
}

bool UIPanelPopupFieldChar::HasRoom() const
{
    const int level = UserDataManager::Instance()->UserLevel();
    // Strictly less, as one more is to be placed: with a capacity of 10 there is room at 9 and
    // none at 10.
    return CitizenManager::Instance()->GetPlacedFieldCitizenCount() < LevelUpManager::Instance()->getMaxVipCapa(level);
}

void UIPanelPopupFieldChar::BuyBtnClick()
{
    // The first tap merely swaps in the button that confirms; nothing is paid before
    // BuyOkBtnClick.
    buyBtn->setActive(false);
    buyOkBtn->setActive(true);
}

// With two prices the player must have both, and pays the gold.
void UIPanelPopupFieldChar::BuyOkBtnClick()
{
    // Put back before the checks, so that after a refusal the player has to tap twice again.
    buyBtn->setActive(true);
    buyOkBtn->setActive(false);
    if (!TutorialManager::Instance()->TutorialPassByValue("PopupOk"_lesson))
        return;
    const s_VipInfoData& kind = Kind();
    const auto user = UserDataManager::Instance();
    if (user->GetGold() < kind.gold)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackGold();
    if (user->GetCash() < kind.cash)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    if (kind.gold > 0)
        user->SpendGold(kind.gold);
    else if (kind.cash > 0)
        user->SpendCash(kind.cash);
    auto values = UserValues();
    values["User_Current_Exp"] = user->GetExp();
    values["Castle_Rank"] = curCastleLevel;
    values["Field_char_Index"] = vipData.vip_index;
    SendAllAnalyticsCustomEvent("FIELDCHAR_BUY_STATS", values);
    // Asked for by vip_index, since somebody who isn't owned yet has a vip_guid of 0.
    DBSend_BuyPeople(vipData.vip_index);
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

void UIPanelPopupFieldChar::OkBtnClick()
{
    constexpr int isFull = 1166;
    PlayClick();
    if (btn_IsClick || (vipData.vip_inven_type != InInventory && vipData.vip_inven_type != Resting))
        return;
    if (!HasRoom())
    {
        // btn_IsClick is still false here, so the player can make room and tap again.
        if (const auto shop = FindOpenScreen<UIBuilding>())
            shop->ShowMaxPlacedFieldCharMsg(isFull);
        return;
    }
    btn_IsClick = true;
    DBSend_UpdatePeople(vipData.vip_guid, OnField);
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

void UIPanelPopupFieldChar::RestBtnClick()
{
    // Set before the check, unlike in OkBtnClick, because the screen closes in either case and no
    // second try has to stay possible.
    if (std::exchange(btn_IsClick, true))
        return;
    if (vipData.vip_inven_type == OnField)
        DBSend_UpdatePeople(vipData.vip_guid, Resting);
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

void UIPanelPopupFieldChar::UpgradeBtnClick()
{
    PlayClick();
    // This screen stays open below. The row goes along so that the popup can show the rise in the
    // shop.
    OpenScreen<UIPanelCharLevelUpPopup>()->StartCharLevelUpPopup(vipData, fieldCitizen);
}

void UIPanelPopupFieldChar::Close()
{
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven
