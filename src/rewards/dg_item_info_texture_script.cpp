#include "rewards/dg_item_info_texture_script.h"

#include "core/game_res_manager.h"
#include "production/storehouse/material_tables.h"
#include "rewards/hv_item_info_script.h"

namespace quillhaven
{

const LayoutClasses itemInfoTextureClass{classOf<DGItemInfoTextureScript>};

void DGItemInfoTextureScript::describe(Class<DGItemInfoTextureScript> c)
{
    c.fields<&DGItemInfoTextureScript::m_itemTexture, &DGItemInfoTextureScript::m_itemLabel>();
}

void DGItemInfoTextureScript::SetItem(const std::string& name, const std::string& icon)
{
    m_itemLabel->text = name;
    m_itemTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, icon);
}

void DGItemInfoTextureScript::SetItem(int material)
{
    const s_Material& row = materialAllData.find(material);
    SetItem(row.name, row.icon);
    if (const auto info = object().get<HVItemInfoScript>())
        info->SetItemInfo(material, e_UITooltipType::ACQUISITION);
}

} // namespace quillhaven
