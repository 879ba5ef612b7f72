// A hired dealer's list: what the town's buildings can make. The player has the dealers look for one of it.
#pragma once

#include "engine/classes.h"
#include "engine/time_values.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/toggle.h"
#include "production/storehouse/material_stock.h"
#include "tutorial/guided_screen.h"
#include "ui/widgets/cell_scroll.h"

namespace quillhaven
{

class NpcShopPerson;
class UINpcShop;
class UIPopupWareNpcShop;
class WareItem;

class PopupWareNpcShopScroll : public CellScroll
{
public:
    std::vector<s_NpcShopMaterial> npcShopMaterialList;
    Ref<UIPopupWareNpcShop> wareNpcShop;

    void StartPopupWareNpcShopScroll(int kind); // 1: of the fields, 0: all others
    void PopupWareAutoScroll(int material);     // the tutorial points at it

    static void describe(Class<PopupWareNpcShopScroll>);

protected:
    void FillCell(Object& cell, int place) override;
};

class UIPopupWareNpcShop : public GuidedScreen
{
public:
    void StartUIPopupWareNpcShop(Ref<UINpcShop>);
    void DealerTimerSet(Duration left); // of the hire

    void WareNpcShopMtrlTooTip(const WareItem&);
    void SearchMtrl();
    void PopBgObjClick();

    void ExitBtnClick() override { LeaveWithClick(); }
    void SystemCloseCall() override { Close(); } // the dealer has left

    void on_create() override;
    void on_late_update() override;

    static void describe(Class<UIPopupWareNpcShop>);

private:
    void Close() override;
    void ShowSource();

    Ref<UINpcShop> npcShop;
    Ref<Toggle> toggleCrop, toggleNormal;
    Ref<PopupWareNpcShopScroll> popupWareScroll;
    Ref<Label> refreshTime;
    Ref<NpcShopPerson> dealer;

    Ref<Object> mtrlTooTip, shownCell; // beside which it stands
    Ref<TextureView> mtrlTexture;
    Ref<Label> mtrlName, timeLabel;
    Ref<Label> itemInfoLabel, itemInfoSubLabel; // where it comes from, and how
    s_Material npcShopMtrlInfo;                 // that it shows
};

} // namespace quillhaven
