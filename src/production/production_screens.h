// The screens of fields, workshops and the storehouse.
#pragma once

#include "production/barns/product_v2_drag_drop_item.h"
#include "production/barns/product_v2_emoticon.h"
#include "production/barns/product_v2_slot_pregfab.h"
#include "production/barns/ui_panel_product_v2.h"
#include "production/finish_offer.h"
#include "production/gauge_time.h"
#include "production/hv_material_prefab.h"
#include "production/hv_product_fall_item.h"
#include "production/product_effects.h"
#include "production/product_item_balloon_script.h"
#include "production/product_slot.h"
#include "production/product_tooltip.h"
#include "production/product_v1_drag_drop_item.h"
#include "production/storehouse/mtrl_btn_press.h"
#include "production/storehouse/ui_popup_ware.h"
#include "production/storehouse/ui_popup_ware_npc_shop.h"
#include "production/storehouse/ui_ware.h"
#include "production/storehouse/ware_info.h"
#include "production/storehouse/ware_tool_tip.h"
#include "production/third/craft_pointer.h"
#include "production/third/craft_recipe_row.h"
#include "production/third/craft_slot_box.h"
#include "production/third/popup_v3_hero_scroll.h"
#include "production/third/ui_adv_craft_production.h"
#include "production/third/ui_popup_v3_hero_scroll.h"
#include "production/third/ui_popup_v3_hero_select.h"
#include "production/third/workshop_inside.h"
#include "production/ui_product_drag.h"
#include "production/workshops/product_ani.h"
#include "production/workshops/product_box.h"
#include "production/workshops/product_drag_drop.h"
#include "production/workshops/product_drag_drop_item.h"
#include "production/workshops/product_scroll.h"
#include "production/workshops/recipe_drag_drop_items.h"
#include "production/workshops/ui_cook_book_popup.h"
#include "production/workshops/ui_panel_crafting.h"
#include "production/workshops/ui_panel_crafting_reward.h"
#include "production/workshops/ui_product.h"
#include "production/workshops/ui_product_v1.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow productionScreens[] = {
    {e_UiPanel_Crafting, "UIPanelCrafting", classOf<UIPanelCrafting>},
    {e_UiPanel_CraftingReward, "UIPanelCraftingReward", classOf<UIPanelCraftingReward>},
    {e_UiPanel_Product, "UIPanelProduct", classOf<UIProduct>},
    {e_UiPanel_ThirdProduction, "UIPanelThirdProduction", classOf<UIPanelThirdProductionScript>, {.depth = 1100}},
    {e_UiPanel_Ware, "UIPanelWare", classOf<UIWare>},
    {e_UiPanel_ProductV1, "UIPanelProductV1", classOf<UIProductV1>},
    {e_UiPanel_WareInfo, "WareInfo", classOf<WareInfo>},
    {e_UiPanel_PopupWare, "UIPanelPopupWare", classOf<UIPopupWare>},
    {e_UiPanel_PopupWareNpcShop, "UIPanelPopupWareNpcShop", classOf<UIPopupWareNpcShop>},
    {e_UiPanel_PopupV3HeroScroll, "UIPanelPopupV3HeroScroll", classOf<UIPopupV3HeroScroll>},
    {e_UiPanel_PopupV3HeroSelect, "UIPanelPopupV3HeroSelect", classOf<UIPopupV3HeroSelect>, {.z = -1500}},
    {e_UiPanel_CookBookPopup, "UIPanelCookBookPopup", classOf<UICookBookPopup>, {.depth = 1200}},
    {e_UiPanel_ProductV2, "UIPanelProductV2", classOf<UIPanelProductV2>},
    {e_UiPanel_AdvCraftProduction, "UIPanelCraftProduction", classOf<UIAdvCraftProduction>},
};

inline constexpr ClassOf productionClasses[] = {classOf<AdvCraftProductBottomItemPrefabScript>,
                                                classOf<AdvCraftProductItemPrefabScript>,
                                                classOf<AdvItemGroup>,
                                                classOf<CraftingItemPrefab>,
                                                classOf<FinishOffer>,
                                                classOf<GaugeTime>,
                                                classOf<HVMaterialPrefab>,
                                                classOf<HVProductFallItem>,
                                                classOf<MtrlBtnPress>,
                                                classOf<ProductBox>,
                                                classOf<ProductDragDrop>,
                                                classOf<ProductDragDropItem>,
                                                classOf<PopupV3HeroScroll>,
                                                classOf<PopupWareNpcShopScroll>,
                                                classOf<PopupWareScroll>,
                                                classOf<ProductAni>,
                                                classOf<ProductFall>,
                                                classOf<ProductItemBalloonScript>,
                                                classOf<ProductScroll>,
                                                classOf<ProductSlot>,
                                                classOf<ProductItemMove>,
                                                classOf<ProductV1DragDropItem>,
                                                classOf<ProductV2DragDropItem>,
                                                classOf<ProductV2Emoticon>,
                                                classOf<ProductV2SlotPregfab>,
                                                classOf<ProductAdvCraftDragDropItem>,
                                                classOf<ProductV3DragDropItem>,
                                                classOf<RecipeCarrier>,
                                                classOf<ThirdProductBottomItemPrefabScript>,
                                                classOf<ThirdProductInStoreScript>,
                                                classOf<ThirdProductLeftItemPrefabScript>,
                                                classOf<ThirdProductNeedMtrl>,
                                                classOf<ThirdProductPointerGroupScript>,
                                                classOf<Tooltip>,
                                                classOf<UIProductDrag>,
                                                classOf<V3HeroItem>,
                                                classOf<V3LeftItemScroll>,
                                                classOf<WareBuffItem>,
                                                classOf<WareItem>,
                                                classOf<WareItems>,
                                                classOf<WareToolTip>,
                                                classOf<WorkshopHero>};

} // namespace quillhaven
