#include "rewards/hv_item_info_tooltip.h"

#include "custom/custom_tables.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/panel.h"
#include "heroes/hero_tables.h"
#include "production/production_tables.h"
#include "production/storehouse/material_source.h"
#include "production/storehouse/material_stock.h"
#include "shops/store_tables.h"
#include "town/people/visitor_tables.h"
#include "town/units/unit_tables.h"
#include "ui/localization_manager.h"
#include "ui/time_texts.h"
#include "ui/ui_manager.h"
#include "ui/widgets/widget_row_layout.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int wilds = 301; // not a building: what grows outside the town
constexpr float overIcon = 54;

std::string FoundAt(const std::string& place)
{
    return Text(850, place);
}
std::string MadeAt(const std::string& place)
{
    return Text(849, place);
}

std::optional<int> PlaceNumber(const std::string& places)
{
    return places.empty() ? 0 : parseNumber<int>(places);
}

} // namespace

bool UiItemInfoTooltip(const Ref<Object>& icon, int index, bool active, e_UITooltipType type, bool showItemAmount)
{
    static Ref<HVItemInfoTooltip> tooltip;
    if (tooltip)
        tooltip->object().setActive(false);
    if (index == 0 || !active)
        return false;
    if (!tooltip)
        tooltip = addChild(UiManager::Instance()->GetUiRoot2D(), "UI/HVItemInfoTooltip")->get<HVItemInfoTooltip>();
    if (const auto panel = icon->getAbove<Panel>())
        tooltip->object().get<Panel>()->depth = panel->depth + 1;
    tooltip->StartHVItemInfoTooltip(icon, index, type, showItemAmount);
    return tooltip && tooltip->object().active();
}

const LayoutClasses itemInfoTooltipClass{classOf<HVItemInfoTooltip>};

void HVItemInfoTooltip::describe(Class<HVItemInfoTooltip> c)
{
    using T = HVItemInfoTooltip;
    c.fields<&T::body, &T::lines, &T::timeGroup, &T::timeLabelGroup, &T::infoBackSprite, &T::timeLabel,
             &T::itemNameLabel, &T::itemAmountLabel, &T::itemInfoLabel, &T::itemInfoLabel_2>();
}

void HVItemInfoTooltip::StartHVItemInfoTooltip(Ref<Object> target, int index, e_UITooltipType type, bool showItemAmount)
{
    targetTr = target;
    itemAmountLabel->object().setActive(false);
    timeGroup->setActive(false);
    object().setActive(Fill(index, type, showItemAmount));
    if (object().active())
        on_late_update();
}

bool HVItemInfoTooltip::Fill(int index, e_UITooltipType type, bool showItemAmount)
{
    const auto describe = [this](const auto* row, auto name, auto desc) {
        return row && Describe(row->*name, row->*desc);
    };
    switch (type)
    {
    case e_UITooltipType::SUMMON:
        return describe(SummonAllData.search(index), &s_SummonData::summon_name, &s_SummonData::desc);
    case e_UITooltipType::BUILDING:
    {
        const FieldUnitData_DB* unit = _fieldUnit_DB.search(index);
        return unit && Describe(unit->name, _fieldUnitShop_DB.find(index).desc);
    }
    case e_UITooltipType::COSTUME:
        return describe(customAllData.search(index), &s_CharCustomData::customName, &s_CharCustomData::desc);
    case e_UITooltipType::COUPON:
    {
        const auto& coupons = UserDataManager::Instance()->couponItemDic;
        const auto coupon = coupons.find(eCouponItem(index));
        return coupon != coupons.end() && Describe(coupon->second.couponName, coupon->second.couponDesc);
    }
    case e_UITooltipType::FIELD_CHARACTER:
        return describe(vipInfoDataList.search(index), &s_VipInfoData::name, &s_VipInfoData::tooltipDesc);
    case e_UITooltipType::NO_ADS:
        return describe(NoAdsDataDict.search(index), &s_NoAdsData::name, &s_NoAdsData::desc);
    case e_UITooltipType::WARE_BUFF:
        return describe(gExtraStorageDic.search(index), &sExtraStorage::name, &sExtraStorage::desc);
    case e_UITooltipType::USAGE:
        return describe(materialAllData.search(index), &s_Material::name, &s_Material::desc);
    default:
        const s_Material* material = materialAllData.search(index);
        return material && ShowSource(*material, showItemAmount);
    }
}

bool HVItemInfoTooltip::Describe(const std::string& name, const std::string& desc)
{
    itemNameLabel->text = name;
    ShowText(itemInfoLabel_2, desc);
    SetSize(210);
    return true;
}

bool HVItemInfoTooltip::ShowSource(const s_Material& material, bool showItemAmount)
{
    const bool isFound = !BoardsOf(material).empty();
    const auto unit = PlaceNumber(material.building);
    if (!unit)
        return false;
    if (!isFound && *unit == 0)
        return Describe(material.name, FoundAt(Text(830)));

    itemNameLabel->text = material.name;
    itemAmountLabel->text = Text(229) + toText(MaterialInvenCountByIndex(material.material_index));
    itemAmountLabel->object().setActive(showItemAmount);
    if (!isFound)
        return ShowMaker(material, *unit, showItemAmount);
    ShowText(itemInfoLabel, FoundAt(PlacesOf(material)));
    SetSize(showItemAmount ? 230 : 210);
    return true;
}

bool HVItemInfoTooltip::ShowMaker(const s_Material& material, int unit, bool showItemAmount)
{
    const int index = material.material_index;
    const FieldUnitData_DB* maker = _fieldUnit_DB.search(unit);
    const bool isFound = 2000 <= index && index < 4000, isCollected = 4000 <= index && index < 5000;
    if (!maker)
        ShowText(itemInfoLabel, MadeAt(Text(726)));
    else if (isFound)
        ShowText(itemInfoLabel, FoundAt(unit == wilds ? Text(704) : maker->name));
    else
        ShowText(itemInfoLabel, MadeAt(maker->name));
    if (maker && !isFound && !isCollected)
        ShowTime(material);
    timeGroup->setPosition({timeGroup->position().x, showItemAmount ? 124.6f : 86.2f, timeGroup->position().z});
    SetSize(showItemAmount ? 290 : 245);
    return true;
}

void HVItemInfoTooltip::ShowTime(const s_Material& material)
{
    const int seconds = SecondsToMake(material);
    if (seconds == 0)
        return;
    timeGroup->setActive(true);
    timeLabel->text = IntSecondToTimeLabel2(seconds, 0);
    timeLabelGroup->SetChildCenterPosition(true);
}

void HVItemInfoTooltip::ShowText(const Ref<Label>& shown, const std::string& text)
{
    for (const auto& label : {itemInfoLabel, itemInfoLabel_2})
        label->object().setActive(label == shown);
    shown->text = text;
}

void HVItemInfoTooltip::SetSize(int height)
{
    const auto& text = itemInfoLabel->object().activeSelf() ? itemInfoLabel : itemInfoLabel_2;
    infoBackSprite->width = int(std::max(itemNameLabel->printedSize().x, text->printedSize().x)) + 60;
    infoBackSprite->height = height;
    lines->setPosition({0, height, 0});
}

void HVItemInfoTooltip::on_late_update()
{
    const auto icon = targetTr ? targetTr->get<Widget>() : nullptr;
    if (!icon || !icon->counts())
        return object().destroy();
    object().setWorldPosition(targetTr->worldPosition());

    const auto root = object().getAbove<UIRoot>();
    const vec2 edge = root->visibleSize() / 2.f, size = infoBackSprite->size();
    const vec2 at(root->object().toLocal(object().worldPosition()));
    const float side = std::max(edge.x - size.x / 2, 0.f);
    const bool fits = at.y + overIcon + size.y < edge.y;
    body->setPosition({std::clamp(at.x, -side, side) - at.x, fits ? overIcon : -overIcon - size.y, 0});
}

e_UITooltipType TooltipOfReward(e_RewardType kind)
{
    switch (kind)
    {
    case e_RewardType::Building:
        return e_UITooltipType::BUILDING;
    case e_RewardType::Character:
        return e_UITooltipType::HERO;
    case e_RewardType::FieldCharacter:
        return e_UITooltipType::FIELD_CHARACTER;
    case e_RewardType::CastellanCostume:
        return e_UITooltipType::COSTUME;
    case e_RewardType::Summon:
        return e_UITooltipType::SUMMON;
    case e_RewardType::Coupon:
        return e_UITooltipType::COUPON;
    case e_RewardType::WareBuff:
        return e_UITooltipType::WARE_BUFF;
    case e_RewardType::NoAds:
        return e_UITooltipType::NO_ADS;
    default:
        return e_UITooltipType::USAGE;
    }
}

bool HasTooltip(e_RewardType kind)
{
    return kind == e_RewardType::Mater || TooltipOfReward(kind) != e_UITooltipType::USAGE;
}

} // namespace quillhaven
