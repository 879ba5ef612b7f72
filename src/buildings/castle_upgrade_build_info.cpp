/*
 * Fills an entry with a building, a visitor or a material, and finds the buildings and visitors
 * that belong to a castle level. The setters differ only in where picture, name, index and kind of
 * tooltip come from; Show puts them on the entry. The lists are gathered anew from the tables on
 * each call.
 */
#include "buildings/castle_upgrade_build_info.h"

#include "core/game_res_manager.h"
#include "production/material_tables.h"
#include "ui/widgets/hv_item_info_script.h"

namespace quillhaven
{

namespace
{

TexturePtr Picture(e_ResourceType type, const std::string& name)
{
    return GameResManager::Instance()->LoadTextureResAssetBundle(type, name);
}

// Takes rows of exactly this level, not of the levels below it. The pointers lead into the table
// itself, so they hold only as long as its rows stay where they are.
template <class Row>
std::vector<const Row*> RowsOfCastleLevel(Table<Row>& table, int castleLevel)
{
    std::vector<const Row*> found;
    for (const Row& row : table)
        if (row.castle_lv == castleLevel)
            found.push_back(&row);
    return found;
}

} // namespace

void UIPanelCastleUpgradeBuildInfo::describe(Class<UIPanelCastleUpgradeBuildInfo> c)
{
    using T = UIPanelCastleUpgradeBuildInfo;
    c.field("m_texture", &T::m_texture).field("m_title", &T::m_title).field("m_subText", &T::m_subText);
}

void UIPanelCastleUpgradeBuildInfo::SetBuildInfo(const FieldUnitShopData_DB& offer)
{
    Show(Picture(e_ResourceType::ICON_BUILD, offer.model_name), offer.name, offer.unit_index,
         e_UITooltipType::BUILDING);
    // Has to follow Show, which empties this text.
    if (offer.unit_att_type == PublicBuilding)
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

// Empties the text below the title, so that an entry filled again doesn't keep the number of an
// earlier building.
void UIPanelCastleUpgradeBuildInfo::Show(TexturePtr picture, const std::string& name, int index, e_UITooltipType type)
{
    m_texture->texture = std::move(picture);
    m_texture->object().get<HVItemInfoScript>()->SetItemInfo(index, type);
    m_title->text = name;
    m_subText->text = "";
}

std::vector<const FieldUnitShopData_DB*> BuildingsOfCastleLevel(CastleTab tab, int castleLevel)
{
    auto found = RowsOfCastleLevel(_fieldUnitShop_DB, castleLevel);
    std::erase_if(found, [=](const auto* offer) { return offer->unit_att_type != tab; });
    // By the player's level first, then by index: level 5 with index 12 comes before level 7 with
    // index 3.
    std::ranges::stable_sort(found, {}, [](const auto* offer) { return std::pair(offer->user_lv, offer->unit_index); });
    return found;
}

std::vector<const s_VipInfoData*> GetVipInfoDataListByCastleLevel(int castleLevel)
{
    return RowsOfCastleLevel(vipInfoDataList, castleLevel);
}

} // namespace quillhaven
