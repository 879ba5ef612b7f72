// The buildings that the player could raise right now.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "town/units/field_unit.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

// One row of the list. Click goes by the unit that the latest Show stored, so a row that is filled
// again leads to its new building.
class CastleInfoItem : public Component
{
public:
    void Show(const FieldUnitPtr&);
    void Click(); // leads to the screen where it is raised

    static void describe(Class<CastleInfoItem>);

private:
    FieldUnitPtr fieldUnit;
    Ref<TextureView> buildTexture;
    Ref<Label> upgradeBuildName;
};

class CastleInfoScroll : public VKScroll
{
public:
    void startCastleInfoScroll();

    static void describe(Class<CastleInfoScroll>);

private:
    void itemCustom(Object& row, int realIndex) override;

    // Fetched anew by each startCastleInfoScroll and not refreshed in between. itemCustom looks
    // its rows up here by place, so the list has to be filled before the rows are shown.
    std::vector<FieldUnitPtr> fieldUnitUpgradeList;
};

class UICastle : public HVUIPanelInterface
{
public:
    void StartUICastle(int castleLevel);
    void UpgradeLink(const FieldUnitPtr&);
    void ExitBtnClick() override { Close(); }

    static void describe(Class<UICastle>);

private:
    Ref<Label> info_castlelv_label;
    Ref<CastleInfoScroll> buildings;
};

} // namespace quillhaven
