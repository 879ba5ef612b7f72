#include "production/ui_product_drag.h"

#include <algorithm>

#include "core/analytics.h"
#include "engine/text.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/tween.h"
#include "net/db_send_manager.h"
#include "production/product_manager.h"
#include "production/product_start.h"
#include "production/product_v1_drag_drop_item.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "town/editing/field_input_manager.h"
#include "town/scenes/town_camera.h"
#include "town/units/material_requests.h"
#include "town/views/unit_parts.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/time_texts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int onPage = 5;

void SetLook(const FieldUnitPtr& unit, FieldUnitObject::Look look)
{
    if (const auto behaviour = PartOf<FieldUnitObject>(unit))
        behaviour->ChangeShader(look);
}

auto& Crops()
{
    return ProductManager::Instance()->farmProductData;
}

// What a screen place shows of the ground, as the town's camera sees it.
vec3 GroundAt(vec2 viewport)
{
    const vec2 pixel = vec2(viewport.x, 1 - viewport.y) * screenSize();
    return groundHit(mainCamera()->screenRay(pixel)).value_or(vec3(0));
}

} // namespace

const LayoutClasses productDragClass{classOf<UIProductDrag>};

void UIProductDrag::describe(Class<UIProductDrag> c)
{
    using T = UIProductDrag;
    c.field<&T::productDrag>(onPage).field<&T::dotSprite>(2);
    c.fields<&T::dragBack, &T::v0Back, &T::v1Back>();
    c.field<&T::farmPageInfo>("FarmPageInfo");
    c.fields<&T::productTooltip, &T::tooltipName, &T::tooltipProductTime, &T::tooltipProductNeedPrice,
             &T::tooltipProductInvenCount, &T::AcademyRank, &T::academyLabel>();
    c.click("FarmPageInfo", &T::FarmPageNext);
    c.method<&T::ServerCallback>();
}

void UIProductDrag::on_create()
{
    follow = object().get<UIFollowTargetGapPosition>();
    productDragTweenScale = object().get<ScaleTween>();
}

// Opening and closing

void UIProductDrag::StartProductDrag(const FieldUnitPtr& unit, bool collect)
{
    if (unit->unit_type == FIELD_FACTORY_V10 && !collect)
        return PartOf<FieldUnitObject>(unit)->FieldUnitProductStart(true); // it has rested for lack of gold
    ProductDragEnd();
    Clear_Mtrl_list();
    if (fieldUnit != unit)
        SetLook(fieldUnit, FieldUnitObject::Normal);
    fieldUnit = unit;
    collectState = collect;
    farmPageIndex = 0;
    HideTooltip();
    dragBack->setEnabled(false);
    dragBack->object().setScale(vec3(1));
    AcademyRank->setActive(unit->masteryLevel > 0);
    academyLabel->text = toText(unit->masteryLevel);
    for (const auto& item : productDrag)
        item->Init();

    if (collect)
        ShowTool();
    else if (unit->unit_type == FIELD_FACTORY_V0)
        ShowCrops();
    else
        ShowOne();
    follow->target = unit->cur_Prefab->child(size_t(0));
    object().setActive(true);
    object().setScale(vec3(1));
    follow->on_late_update();
    KeepOnScreen();
    productDragTweenScale->replay();
    TutorialManager::Instance()->TutorialFingerActiveSet(false);
}

void UIProductDrag::ShowTool()
{
    ShowOne();
    productDrag[0]->ShowTool(fieldUnit->unit_type == FIELD_FACTORY_V10 ? "basket" : "sickle");
}

void UIProductDrag::ShowOne()
{
    v0Back->object().setActive(false);
    v1Back->object().setActive(true);
    farmPageInfo->setActive(false);
    for (const auto& item : productDrag)
        item->object().setActive(false);
    ProductItemSet(0);
    productDrag[0]->object().setPosition(v1Back->object().position());
    productDrag[0]->ShowProduct(productItem.icon, productItem.product_tot_gold);
}

void UIProductDrag::ShowCrops()
{
    constexpr size_t few = 2; // they lie together
    const bool isSmall = Crops().size() <= few;
    v0Back->object().setActive(true);
    v0Back->width = isSmall ? 390 : 580;
    v0Back->height = isSmall ? 290 : 480;
    v0Back->object().setPosition(isSmall ? vec3(-167, 167, 0) : vec3(-262, 259, 0));
    v1Back->object().setActive(false);
    farmPageInfo->setActive(Crops().size() > onPage);
    for (const auto& item : productDrag)
        item->PutBack();
    FarmPageSet();
}

void UIProductDrag::ProductDragDelete()
{
    ProductDragEnd();
    if (!TutorialManager::Instance()->TutorialState())
        Close();
}

void UIProductDrag::ProductDragInit()
{
    productDragState = directDrag = false;
    for (const auto& item : productDrag)
        item->Init();
    Close();
}

void UIProductDrag::Close()
{
    if (!object().active())
        return;
    object().setActive(false);
    SetLook(fieldUnit, FieldUnitObject::Normal);
    collectState = false;
    TutorialManager::Instance()->TutorialFingerActiveSet(true);
}

// The town moves until the whole panel can be seen.
void UIProductDrag::KeepOnScreen()
{
    constexpr float speed = 8, margin = 0.01f;
    const auto camera = cameraOfLayer(object().layer);
    const Sprite& back = v0Back->object().active() ? *v0Back : *v1Back;
    if (!camera || !mainCamera())
        return;
    vec2 low(1), high(0);
    for (const vec3 corner : back.worldCorners())
    {
        const vec2 seen(camera->worldToViewport(corner));
        low = glm::min(low, seen);
        high = glm::max(high, seen);
    }
    const vec2 beyond = glm::max(vec2(margin) - low, vec2(0)) - glm::max(high - vec2(1 - margin), vec2(0));
    if (beyond != vec2(0))
        FieldCamFarmMoveToPosition(FieldInputManager::Instance()->GetCurWorldCenter() + GroundAt(vec2(0.5f)) -
                                       GroundAt(vec2(0.5f) + beyond),
                                   false, 0, speed);
}

// A sweep

void UIProductDrag::ProductItemSet(int crop)
{
    productItem = NewProduct(*fieldUnit, crop);
}

bool UIProductDrag::ProductDragCheck(const FieldUnitPtr& unit, bool collect)
{
    if (unit->Net_Check == e_NET_CHECK::WAIT_DATA)
        return false; // the server doesn't know it yet
    if (!productDragState && unit == fieldUnit && collect == collectState && object().active())
        BeginDrag();
    if (!productDragState || collect != collectState)
        return false;
    if (collect)
        return IsSwept(fieldUnit->unit_type) && IsSwept(unit->unit_type);
    return fieldUnit->unit_type == FIELD_FACTORY_V0 ? unit->unit_type == FIELD_FACTORY_V0 : unit == fieldUnit;
}

void UIProductDrag::BeginDrag()
{
    productDragState = true;
    HideTooltip();
    dragBack->replay();
    for (const auto& item : productDrag)
        if (!item->pressed() && !(directDrag && item == productDrag[0]))
            item->object().setActive(false);
    SetLook(fieldUnit, FieldUnitObject::Normal);
}

bool UIProductDrag::ProductCollectSetPos(const FieldUnitPtr& touched)
{
    directDrag = collectState && touched == fieldUnit;
    if (directDrag && ProductDragCheck(touched, true))
    {
        FieldInputManager::Instance()->BeginSweep(e_EditMode::Havesting);
        return true;
    }
    ProductDragDelete();
    return false;
}

void UIProductDrag::ProductCollectDirectMove(vec3 inTown)
{
    const auto camera = cameraOfLayer(object().layer);
    if (directDrag && camera && mainCamera())
        productDrag[0]->object().setWorldPosition(
            vec3(vec2(camera->viewportToWorld(mainCamera()->worldToViewport(inTown))), 0));
}

void UIProductDrag::ProductDragEnd()
{
    auto& selection = FieldInputManager::Instance()->selectObj;
    const bool wasSwept = std::exchange(productDragState, false);
    directDrag = false;
    if (selection.editMode == e_EditMode::Havesting || selection.editMode == e_EditMode::Seeding)
        selection.editMode = e_EditMode::None;
    for (const auto& item : productDrag)
        item->StopDragging();
    ProductManager::Instance()->FarmFieldProductDataSend();
    if (!wasSwept)
        return;
    TutorialManager::Instance()->TutorialProductProgress();
    ProductDragDelete();
}

// Crops

void UIProductDrag::FarmPageSet()
{
    int place = -onPage * farmPageIndex;
    for (const auto& item : productDrag)
        item->object().setActive(false);
    for (const auto& [material, crop] : Crops())
    {
        if (place >= 0 && place < int(productDrag.size()))
            productDrag[size_t(place)]->ShowCrop(crop);
        ++place;
    }
    FarmDotSet();
}

void UIProductDrag::FarmDotSet()
{
    for (int page = 0; page < int(dotSprite.size()); ++page)
    {
        Sprite& dot = *dotSprite[size_t(page)];
        dot.object().setActive(onPage * page < int(Crops().size()));
        dot.spriteName = page == farmPageIndex ? "event_dot" : "event_dot_disable";
    }
}

void UIProductDrag::FarmPageNext()
{
    const bool hasNext = onPage * (farmPageIndex + 1) < int(Crops().size());
    farmPageIndex = hasNext ? farmPageIndex + 1 : 0;
    FarmPageSet();
}

void UIProductDrag::NeedBuyFarmMtrl(ProductV1DragDropItem& item)
{
    const s_FarmProduct* crop = Crops().find(item.farmProductIndex);
    if (!crop || farmNeedItem) // one purchase after the other
        return;
    if (!item.completeButtonState)
        return item.CompleteButtonChange(true);
    item.CompleteButtonChange(false);
    const s_Material& material = crop->productMtrl;
    const int price = SeedPrice(material, material.farmProdutAmount);
    if (!UserDataManager::Instance()->AddGold(-price, true, false, 0))
        return;
    farmNeedItem = item;
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Gold, "재료 구매", material.material_index, 0, price);
    Add_Mtrl_List(material.material_index, material.farmProdutAmount);
    DBSendManager::Instance()->BuyMtrlLogInfo.SetInfo(e_SaveActivityType::LANDSCAPE, fieldUnit->unit_index,
                                                      fieldUnit->guid);
    DBSend_Get_BuyMtrl(object(), "ServerCallback", 1, MaterialPrice::InGold);
}

void UIProductDrag::ServerCallback()
{
    const auto item = std::exchange(farmNeedItem, nullptr);
    const s_FarmProduct* crop = item ? Crops().find(item->farmProductIndex) : nullptr;
    if (!crop)
        return;
    InsertMaterialInven(crop->productMtrl.material_index, crop->productMtrl.farmProdutAmount, false);
    if (object().active() && !collectState && fieldUnit->unit_type == FIELD_FACTORY_V0)
        FarmPageSet();
}

void UIProductDrag::ShowTooltip(const Ref<Object>& item)
{
    constexpr vec3 above{0, 172, 0}, beside{-270, 0, 0}; // where the finger doesn't cover it
    constexpr float high = 300;
    constexpr int held = 201, free = 1745;
    const bool isField = fieldUnit->unit_type == FIELD_FACTORY_V0;
    productTooltip->setActive(true);
    productTooltip->setPosition(item->position() + (item->position().y > high ? beside : above));
    tooltipName->text = formatText("{0} X{1}", productItem.name, productItem.product_material);
    tooltipProductTime->text = IntSecondToTimeLabel2(productItem.product_tot_time, -productItem.product_reduce_time);
    tooltipProductInvenCount->text = Text(held) + toText(MaterialInvenCountByIndex(productItem.material_index));
    tooltipProductNeedPrice->object().setActive(!isField);
    tooltipProductNeedPrice->text =
        productItem.product_tot_gold > 0 ? toText(productItem.product_tot_gold) : Text(free);
}

void UIProductDrag::HideTooltip()
{
    productTooltip->setActive(false);
}

} // namespace quillhaven
