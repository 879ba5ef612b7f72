/*
 * Fills a cell with a building, a visitor or a material, and lists what a castle level opens. The
 * three setters differ in the kind of picture and tooltip, and share Show for the rest. The lists
 * hold pointers to table rows, so they own nothing.
 */
#include "buildings/castle/castle_upgrade_build_info.h"

#include "core/game_res_manager.h"
#include "production/storehouse/material_tables.h"
#include "rewards/hv_item_info_script.h"
#include "town/units/field_unit_manager.h"
#include "town/units/shop_tabs.h"

namespace quillhaven
{

namespace
{

TexturePtr Picture(e_ResourceType type, const std::string& name)
{
    return GameResManager::Instance()->LoadTextureResAssetBundle(type, name);
}

} // namespace

const LayoutClasses castleUpgradeBuildInfoClass{classOf<UIPanelCastleUpgradeBuildInfo>};

void UIPanelCastleUpgradeBuildInfo::describe(Class<UIPanelCastleUpgradeBuildInfo> c)
{
    using T = UIPanelCastleUpgradeBuildInfo;
    c.fields<&T::m_texture, &T::m_title, &T::m_subText>();
}

void UIPanelCastleUpgradeBuildInfo::SetBuildInfo(const FieldUnitShopData_DB& offer)
{
    Show(Picture(e_ResourceType::ICON_BUILD, offer.model_name), offer.name, offer.unit_index,
         e_UITooltipType::BUILDING);
    // Must come after Show, which empties this label. Offers of other kinds keep it empty.
    if (offer.unit_att_type == PublicBuildings)
        m_subText->text = "+" + std::to_string(offer.maxPop_incr); // people that find room
}

void UIPanelCastleUpgradeBuildInfo::SetVipCitizenInfo(const s_VipInfoData& visitor)
{
    Show(Picture(e_ResourceType::ICON_CHAR, visitor.char_img), visitor.name, visitor.index,
         e_UITooltipType::FIELD_CHARACTER);
}

void UIPanelCastleUpgradeBuildInfo::SetMtrlInfo(const s_Material& material)
{
    Show(Picture(e_ResourceType::ICON_ITEM, material.icon), material.name, material.material_index,
         e_UITooltipType::ACQUISITION);
}

// Clears the small text each time, so a cell that is used again doesn't keep the number of an
// earlier building. The picture's object must carry an HVItemInfoScript, which receives the index
// and kind for the tooltip.
void UIPanelCastleUpgradeBuildInfo::Show(TexturePtr picture, const std::string& name, int index, e_UITooltipType type)
{
    m_texture->texture = std::move(picture);
    m_texture->object().get<HVItemInfoScript>()->SetItemInfo(index, type);
    m_title->text = name;
    m_subText->text = "";
}

// Sorts by the player level needed, then by unit index: level 5 with unit 30 comes before level 5
// with unit 41, and both before level 7 with unit 10.
std::vector<const FieldUnitShopData_DB*> BuildingsOfCastleLevel(int tab, int castleLevel)
{
    auto offers = FieldUnitManager::CastleLevelBuildingList(tab, castleLevel);
    std::ranges::sort(offers, {}, [](const auto* offer) { return std::pair(offer->user_lv, offer->unit_index); });
    return offers;
}

// Visitors keep the order of their table; the list is empty when the level brings none.
std::vector<const s_VipInfoData*> GetVipInfoDataListByCastleLevel(int castleLevel)
{
    std::vector<const s_VipInfoData*> visitors;
    for (const s_VipInfoData& visitor : vipInfoDataList)
        if (visitor.castle_lv == castleLevel)
            visitors.push_back(&visitor);
    return visitors;
}

} // namespace quillhaven
