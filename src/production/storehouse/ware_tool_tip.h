// Stands beside a good of the storehouse: what it is, and how much of it the player sells to the town.
#pragma once

#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "production/storehouse/material_tables.h"

namespace quillhaven
{

class MtrlBtnPress;
class WareItem;

class WareToolTip : public Component
{
public:
    int mtrlCount = 0; // to sell

    void SetWareToolTip(const WareItem& cell); // closes it when it stands there already

    // One more or less; from a step of 2 on, twice or half as much.
    void SellMtrlCountPlus(int step);
    void SellMtrlCountMinus(int step);

    Sequence Sell();

    void on_create() override;
    void on_hidden() override { toolTipParentObj = nullptr; }
    void on_late_update() override; // stays beside the cell

    static void describe(Class<WareToolTip>);

private:
    void SellBtnClick();
    void ShowCount(int count);
    int Price(int count) const { return count * wareToolMtrl.min_cost; }

    s_Material wareToolMtrl;
    s_MaterialInven wareToolMtrlInven; // how many there are
    Ref<Object> toolTipParentObj;      // the cell
    double shownSince = 0;
    vec3 gRightToolTipOffset{0}, gLeftToolTipOffset{0};

    Ref<Sprite> wareToolTipBack;
    Ref<TextureView> mtrlImg;
    Ref<Label> mtrlSellCount, mtrlName, sellBtnLabel, mtrlDescLabel;
    Ref<Button> mtrlCountPlusBtn, mtrlCountMinusBtn;
    Ref<MtrlBtnPress> mtrlPlus, mtrlMinus; // the same buttons, held
    Ref<Object> goldIcon;
};

} // namespace quillhaven
