// Something that a new level opens, in a cell: a building, a visitor, a crop. Held, it tells more.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "town/people/visitor_tables.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

enum class e_UITooltipType;
struct s_Material;

class UIPanelCastleUpgradeBuildInfo : public Component
{
public:
    void SetBuildInfo(const FieldUnitShopData_DB&);
    void SetVipCitizenInfo(const s_VipInfoData&);
    void SetMtrlInfo(const s_Material&);

    static void describe(Class<UIPanelCastleUpgradeBuildInfo>);

private:
    void Show(TexturePtr, const std::string& name, int index, e_UITooltipType);

    Ref<TextureView> m_texture;
    Ref<Label> m_title, m_subText;
};

// What a level of the castle opens: offers of the building shop, by their tab, and visitors
std::vector<const FieldUnitShopData_DB*> BuildingsOfCastleLevel(int tab, int castleLevel);
std::vector<const s_VipInfoData*> GetVipInfoDataListByCastleLevel(int castleLevel);

} // namespace quillhaven
