/*
 * Fills the detail that unfolds from a row of the shop's list with a package's price and contents,
 * and leads on to buying or trying on. StartPackageDetailOpenAni keeps just the package's index,
 * and the other methods look the package up by it, so it has to be set first. The contents are
 * laid out once for each opening, while a sequence keeps the price up to date for as long as a
 * sale with an end runs. Heroes and visitors share one box, and buildings take the small boxes in
 * turn.
 */
#include "buildings/shop/ui_building_castle_package_detail.h"

#include <algorithm>

#include "buildings/castle/castle_packages.h"
#include "buildings/shop/ui_building.h"
#include "core/game_time_manager.h"
#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "production/storehouse/material_tables.h"
#include "rewards/reward_icons.h"
#include "shops/package_tables.h"
#include "town/people/visitor_tables.h"
#include "town/units/field_unit_manager.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

// Numbers of texts for Text(). WholeHours takes the hours as its argument.
enum // texts
{
    HallOfFame = 464,
    Inn = 638,
    Storehouse = 684,
    WholeHours = 1022,
    Visitor = 1124,
    TrainingHall = 1168,
};

} // namespace

const LayoutClasses buildingCastlePackageDetailClass{classOf<UIBuildingCastlePackageDetail>};

void UIBuildingCastlePackageDetail::describe(Class<UIBuildingCastlePackageDetail> c)
{
    using T = UIBuildingCastlePackageDetail;
    c.base<ShopDetail>();
    c.fields<&T::m_titleLabel, &T::saleObj, &T::m_saleLabel, &T::m_salePeriod, &T::m_timerLabel, &T::m_payLabel,
             &T::m_paySprite, &T::buyBtn, &T::tryBtn, &T::m_castleTitleLabel, &T::m_castleTexture, &T::m_periodLabel,
             &T::itemMask, &T::character, &T::m_characterTitleLabel, &T::m_characterJobLabel, &T::m_characterTexture,
             &T::m_rareObjArr, &T::m_starGroup, &T::m_fieldCharInfoGroup, &T::m_fieldCharReward,
             &T::m_fieldCharRewardTime, &T::m_fieldCharRewardAmount, &T::m_itemObjArr>();
    c.click("buyBtn", &T::BuyCastlePackage).click("tryBtn", &T::TryOn);
}

const s_PackageData& UIBuildingCastlePackageDetail::Package() const
{
    return gAllPackageDataList.find(package);
}

void UIBuildingCastlePackageDetail::StartPackageDetailOpenAni(BuildingScroll& from, const s_PackageData& shown,
                                                              vec2 resetPosition)
{
    package = shown.index;
    Unfold(from, resetPosition);
    m_titleLabel->text = shown.package_name;
    ShowContents();
    // Restarted, because the sequence of an earlier opening may still be running, and one is
    // enough to refresh the labels.
    restart(salePeriod, UpdateSalePeriodLabel());
}

void UIBuildingCastlePackageDetail::PackageBuyCallback()
{
    itemMask->setActive(IsOwned(CastleSkinOf(Package())));
    FoldUp();
}

// --- Its price

void UIBuildingCastlePackageDetail::ShowPrice()
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    // The discount goes into a copy, so the package in the list keeps its own price.
    const s_PackageData shown = WithDiscount(Package());
    const UnitPrice price = PriceOf(shown);
    saleObj->setActive(shown.IsOnSale(now));
    m_saleLabel->text = formatText("{0}% SALE", shown.saleRate);
    // Reads back what was set two lines above, so the order matters. A sale without an end shows
    // its rate but no timer, and UpdateSalePeriodLabel stops by this same flag.
    m_salePeriod->setActive(saleObj->activeSelf() && shown.endSaleTime.isSet());
    m_timerLabel->text = GetStringTimeSpan_HM(shown.endSaleTime - now, true);
    m_payLabel->text = toText(price.amount);
    m_paySprite->spriteName = IconOf(price.kind);
}

Sequence UIBuildingCastlePackageDetail::UpdateSalePeriodLabel()
{
    // Shown at once, then twice a second while the timer is visible. The showing that finds the
    // sale over hides the timer, and that ends the loop; without a timed sale there is just this
    // one.
    ShowPrice();
    while (m_salePeriod->activeSelf())
    {
        co_await seconds(0.5);
        ShowPrice();
    }
}

// --- What is in it

void UIBuildingCastlePackageDetail::ShowContents()
{
    constexpr float distance = 230;
    // ShowItem takes the first box that is off, so all must be off before the lines are read.
    // Otherwise boxes of the last package would remain.
    for (const auto& box : m_itemObjArr)
        box->setActive(false);
    character->setActive(false);
    for (const s_RewardItemData& line : Package().packageProduct)
        switch (line.reward_kind)
        {
        case e_RewardType::Building:
            ShowBuilding(line);
            break;
        case e_RewardType::GradedCharacter:
            ShowHero(line);
            break;
        case e_RewardType::Castle:
            ShowCastle(_fieldCastleSkin_DB.find(line.reward_value));
            break;
        case e_RewardType::FieldCharacter:
            ShowVisitor(line);
            break;
        default:
            break;
        }
    // A copy, so that the character's box stands last in the row but never gets into m_itemObjArr,
    // where ShowItem could take it for a small box.
    std::vector<Ref<Object>> boxes = m_itemObjArr;
    boxes.push_back(character);
    LineUp(boxes, distance);
}

void UIBuildingCastlePackageDetail::ShowItem(const std::string& name, const std::string& picture,
                                             const std::string& amount)
{
    constexpr int side = 176;
    // A thing without a picture uses up no box, and once the boxes are full, further things are
    // left out. If a castle has no picture for its inn, the training hall moves up into the second
    // box.
    const auto box = std::ranges::find(m_itemObjArr, false, &Object::activeSelf);
    if (box == m_itemObjArr.end() || picture.empty())
        return;
    (*box)->setActive(true);
    (*box)->child("title")->get<Label>()->text = name;
    (*box)->child("amount")->get<Label>()->text = amount;
    ShowBuildingPicture(*(*box)->child("picture")->get<Sprite>(), picture, side);
}

void UIBuildingCastlePackageDetail::ShowBuilding(const s_RewardItemData& line)
{
    // A unit that the shop has no offer for is skipped.
    if (const auto* offer = _fieldUnitShop_DB.search(line.reward_value))
        ShowItem(offer->name, offer->model_name, CountText(line.reward_amount));
}

void UIBuildingCastlePackageDetail::ShowCastle(const FieldCastleSkinData_DB& skin)
{
    constexpr int side = 380;
    // A look owned for ever can be neither bought nor tried on, so both buttons go. One owned only
    // for a time keeps them.
    const bool isOwned = IsOwnedForEver(skin);
    itemMask->setActive(isOwned);
    for (const auto& button : {buyBtn, tryBtn})
        button->setActive(!isOwned);
    m_castleTitleLabel->text = skin.skin_name;
    ShowBuildingPicture(*m_castleTexture, skin.img, side);
    m_periodLabel->text = TimeToWear(skin);
    ShowItem(Text(Storehouse), skin.warehouse, "");
    ShowItem(Text(Inn), skin.inn, "");
    ShowItem(Text(TrainingHall), skin.trainning, "");
    ShowItem(Text(HallOfFame), skin.achiv, "");
}

void UIBuildingCastlePackageDetail::ShowHero(const s_RewardItemData& line)
{
    constexpr int starSize = 32;
    const s_HeroData& hero = GetCharAllDataByCharIndex(line.reward_value);
    character->setActive(true);
    // The group tells what a visitor brings; a hero has nothing to put there.
    m_fieldCharInfoGroup->setActive(false);
    m_characterTitleLabel->text = hero.name;
    m_characterJobLabel->text = GetHeroJobNameByJobIndex(hero.job);
    IconTextureSetByRewardDate(m_characterTexture, line);
    GradeMarkReposition(*m_starGroup, line.reward_grade, starSize, 0);
    // Rarity counts from 1 and the marks from 0: rarity 3 lights m_rareObjArr[2], and 0 lights
    // none.
    for (size_t i = 0; i < m_rareObjArr.size(); ++i)
        m_rareObjArr[i]->setActive(int(i) + 1 == hero.rare);
}

void UIBuildingCastlePackageDetail::ShowVisitor(const s_RewardItemData& line)
{
    // For a visitor the amount is a grade, not a count. It is held between 1 and the highest grade
    // to stay inside grade_data: an amount of 0 reads entry 0, as 1 does.
    const int grade = std::clamp(line.reward_amount, 1, s_VipInfoData::grades);
    const s_VipGradeData& brings = vipInfoDataList.find(line.reward_value).grade_data[size_t(grade) - 1];
    character->setActive(true);
    m_fieldCharInfoGroup->setActive(true);
    m_characterTitleLabel->text = Text(Visitor);
    m_characterJobLabel->text = "";
    IconTextureSetByRewardDate(m_characterTexture, line);
    // Grade and rarity are cleared, since a hero may have used this box before.
    GradeMarkReposition(*m_starGroup, 0, 0, 0);
    for (const auto& mark : m_rareObjArr)
        mark->setActive(false);
    // The time is kept in seconds: 7200 shows as 2 hours.
    m_fieldCharRewardTime->text = Text(WholeHours, brings.reward_time / 3600);
    m_fieldCharRewardAmount->text = CountText(brings.reward_amount);
    IconTextureSetByRewardDate(m_fieldCharReward, {e_RewardType::Mater, brings.reward_value});
}

// --- Its buttons

void UIBuildingCastlePackageDetail::BuyCastlePackage()
{
    PlayClick();
    BuyCastlePackagePopup(Package());
}

void UIBuildingCastlePackageDetail::TryOn()
{
    PlayClick();
    // The shop has to be open for this. It moves aside without closing, so that the castle can be
    // seen in its new look.
    FindOpenScreen<UIBuilding>()->BuildingMenuActiveMove(false, 0);
    FieldUnitManager::Instance()->CreateFieldUnit_BuyCastle(CastleSkinOf(Package()));
}

} // namespace quillhaven
