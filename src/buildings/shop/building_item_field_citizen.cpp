/*
 * Shows a visitor as locked, on offer or won, and plays the effect of a new grade.
 * SetVipCitizneInfo keeps a copy of the visitor and chooses the state; the other methods work from
 * that copy. A touch makes this the selected entry and opens a popup that gets a pointer back to
 * it. StartUpgrade takes the new data and starts the effect, and OnFinishedEffect brings gauge,
 * reward and list up to date when it ends.
 */
#include "buildings/shop/building_item_field_citizen.h"

#include <algorithm>

#include "buildings/shop/building_scroll.h"
#include "buildings/shop/ui_building.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "production/storehouse/material_tables.h"
#include "town/people/ui_panel_popup_field_char.h"
#include "town/people/visitor_tables.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses buildingItemFieldCitizenClass{classOf<BuildingItemFieldCitizen>};

void BuildingItemFieldCitizen::describe(Class<BuildingItemFieldCitizen> c)
{
    using T = BuildingItemFieldCitizen;
    c.fields<&T::backDecoObj, &T::lockObj, &T::lockLabel, &T::newMark, &T::upMark, &T::charNameLabel, &T::charTexture,
             &T::infoGroup, &T::timeInfoLabel, &T::rewardInfoLabel, &T::rewardInfoTexture, &T::buyBtnGroup, &T::buyBtn,
             &T::buyOKBtn, &T::priceLabel, &T::priceSprite, &T::rewardGaugeObj, &T::rewardGauge, &T::rewardGaugeLabel,
             &T::levelTr>();
    c.field<&T::levelTweenScale>("levelTr");
    c.fields<&T::levelLabel, &T::levelBackEffObj, &T::levelUpEffObj, &T::levelUpEffLabel>();
    c.field<&T::levelUpEffScale>("levelUpEffObj");
    c.field<&T::levelUpEffAlpha>("levelUpEffObj");
    c.fields<&T::placedObject, &T::placedSprite>();
    c.method<&T::OnFinishedEffect>();
}

void BuildingItemFieldCitizen::on_create()
{
    buildingScroll = object().getAbove<BuildingScroll>();
    // The frame belongs to the parent, so this component must sit directly below it.
    background = object().parent()->get<Sprite>();
}

// Looks up what all visitors of this index share, so curVipData has to be set before it is used.
const s_VipInfoData& BuildingItemFieldCitizen::Kind() const
{
    return vipInfoDataList.find(curVipData.vip_index);
}

void BuildingItemFieldCitizen::SetVipCitizneInfo(const s_VipData& visitor, int castleLevel)
{
    enum Texts
    {
        AtCastleLevel = 246,
        AtLevel = 248,
    };
    curVipData = visitor;
    curCastleLevel = castleLevel;
    const s_VipInfoData& kind = Kind();
    const bool isWon = visitor.vip_guid != 0, isPlaced = isWon && visitor.is_Create;
    const bool lacksCastle = castleLevel < kind.castle_lv;
    // A visitor who has been won stays open, even if the levels would no longer suffice.
    const bool isOpen = isWon || (!lacksCastle && UserDataManager::Instance()->UserLevel() >= kind.user_lv);

    charNameLabel->text = kind.name;
    charTexture->spriteName = kind.char_img;
    background->spriteName = isPlaced ? "store_frame01" : "store_frame";
    backDecoObj->setActive(!isPlaced);
    for (const auto& part : {upMark, levelUpEffObj})
        part->setActive(false);
    newMark->setActive(isOpen && !isWon && visitor.newState);
    lockObj->setActive(!isOpen);
    infoGroup->setActive(isOpen);
    buyBtnGroup->setActive(isOpen && !isWon);
    for (const auto& part : {rewardGaugeObj, levelTr, placedObject})
        part->setActive(isWon);
    placedSprite->setEnabled(isPlaced);
    if (!isOpen)
    {
        // Only one reason is given, the castle first: if both levels are too low, the player's
        // level is named once the castle has grown.
        lockLabel->text =
            lacksCastle ? Text(AtCastleLevel) + toText(kind.castle_lv) : Text(AtLevel) + toText(kind.user_lv);
        return;
    }
    ShowReward();
    levelLabel->text = toText(visitor.vip_grade);
    // The gauge and the price exclude each other: a won visitor has no buy button, and one on
    // offer has no gauge.
    isWon ? UpdateGauge() : ShowPrice();
}

void BuildingItemFieldCitizen::ShowReward()
{
    constexpr int hours = 1022;
    const s_VipGradeData& grade = curVipData.Grade();
    // Whole hours only: 7200 seconds show 2, and 5400 show 1.
    timeInfoLabel->text = Text(hours, grade.reward_time / 3600);
    rewardInfoLabel->text = CountText(grade.reward_amount);
    rewardInfoTexture->atlas = GameResManager::Instance()->GetUiItemAtlas();
    rewardInfoTexture->spriteName = materialAllData.find(grade.reward_value).icon;
}

// Gold goes before cash if both are set. If neither is at least 1 the visitor is free: the icon
// disappears and the text moves from 25 to 0, as it needn't leave room for it.
void BuildingItemFieldCitizen::ShowPrice()
{
    constexpr int costsNothing = 1745;
    constexpr float besideIcon = 25;
    const s_VipInfoData& kind = Kind();
    const int price = kind.gold >= 1 ? kind.gold : kind.cash;
    ResetBuyButton();
    priceSprite->object().setActive(price >= 1);
    priceSprite->spriteName = kind.gold >= 1 ? "category_gold" : "category_cash";
    priceLabel->object().setPosition({price >= 1 ? besideIcon : 0, priceLabel->object().position().y, 0});
    priceLabel->text = price >= 1 ? toText(price) : Text(costsNothing);
}

void BuildingItemFieldCitizen::UpdateGauge()
{
    constexpr int length = 210;
    const bool isHighest = curVipData.vip_grade >= s_VipInfoData::grades;
    // A needed count of 0 is raised to 1, as the gauge divides by it. The count is capped, so 7 of
    // 5 reads "5/5" and the bar doesn't outgrow its length.
    const int needed = std::max(curVipData.Grade().up_count, 1), count = std::min(curVipData.vip_get_count, needed);
    // Without a grade the gauge and the marks are left as they were.
    if (curVipData.vip_grade == 0)
        return;
    rewardGaugeLabel->text = isHighest ? "MAX" : formatText("{0}/{1}", count, needed);
    // Multiplied before it is divided, since whole numbers would otherwise give 0: 3 of 4 make 210
    // * 3 / 4 = 157.
    rewardGauge->width = isHighest ? length : length * count / needed;
    const bool canRise = curVipData.CanBePromoted();
    // The pulse may have been stopped at some size in between, so the badge is set to its full
    // size first.
    levelTr->setScale(vec3(1));
    levelTweenScale->setEnabled(canRise);
    levelBackEffObj->setActive(canRise);
    upMark->setActive(canRise);
}

void BuildingItemFieldCitizen::ResetBuyButton()
{
    buyBtn->setActive(true);
    buyOKBtn->setActive(false);
}

void BuildingItemFieldCitizen::BuidingItemClickCallBack()
{
    PlayClick();
    doGuided("FieldCharctor"_lesson + std::to_string(curVipData.vip_index), [this] {
        // The list remembers one selected visitor. The former one gets its buy button back, unless
        // there was none or it is this same entry touched again.
        const auto former = std::exchange(buildingScroll->curSelectVipCitizen, this);
        if (former && former.get() != this)
            former->ResetBuyButton();
        OpenScreen<UIPanelPopupFieldChar>()->StartPopupFieldChar(curVipData, this, curCastleLevel);
    });
}

void BuildingItemFieldCitizen::StartUpgrade(const s_VipData& updated)
{
    constexpr int feast = 32;
    // Replaced first, because OnFinishedEffect draws the gauge and the reward from it.
    curVipData = updated;
    levelUpEffObj->setActive(true);
    levelUpEffLabel->object().setActive(true);
    // The effect carries the former grade while the hidden badge already holds the new one: on
    // reaching grade 4 it shows 3, and 4 appears when it has ended.
    levelUpEffLabel->text = toText(updated.vip_grade - 1);
    levelLabel->text = toText(updated.vip_grade);
    levelTr->setActive(false);
    levelUpEffScale->replay();
    levelUpEffAlpha->replay();
    levelUpEffScale->onFinish = {callOf(this, &BuildingItemFieldCitizen::OnFinishedEffect)};
    HVSoundManager::Instance()->StartSound(feast);
}

void BuildingItemFieldCitizen::OnFinishedEffect()
{
    levelTr->setActive(true);
    levelUpEffLabel->object().setActive(false);
    UpdateGauge();
    ShowReward();
    buildingScroll->startBuildingScroll(CATEGORY_CASTLE); // the order has changed, and so have the marks
}

} // namespace quillhaven
