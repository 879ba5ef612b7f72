/*
 * Offers what can be dragged from a tapped unit and turns the drag into a sweep over the town.
 * StartProductDrag fills the panel with a tool, one product or a page of crops and places it
 * beside the unit. ProductDragCheck is then asked about one unit at a time, and its first yes
 * starts the sweep. ProductDragEnd stops it, calls for the data to be sent and lets the panel
 * close. The steps share fieldUnit and collectState, which must be set before anything is shown.
 */
#include "production/ui_product_drag.h"

#include <algorithm>
#include <utility>

#include "core/analytics.h"
#include "core/lessons.h"
#include "core/resolution_manager.h"
#include "engine/field/cells.h"
#include "engine/text.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/panel.h"
#include "engine/ui/tween.h"
#include "net/db_send_manager.h"
#include "production/product_manager.h"
#include "production/product_start.h"
#include "production/product_v1_drag_drop_item.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "town/editing/field_input_manager.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "town/units/material_requests.h"
#include "town/views/unit_parts.h"
#include "tutorial/slots.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/time_texts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int onPage = 5;
constexpr vec3 farmProductPos[onPage] = {{-79, 201, 0}, {-254, 110, 0}, {-100, 381, 0}, {-307, 290, 0}, {-443, 110, 0}};

void SetLook(const FieldUnitPtr& unit, FieldUnitObject::Look look)
{
    if (const auto behaviour = PartOf<FieldUnitObject>(unit))
        behaviour->ChangeShader(look);
}

// No larger than the crops need, or it would hide the fields.
void FitAround(Sprite& back, size_t crops)
{
    // The margin is added on both sides of the outermost places. Two crops span x -254 to -79 and
    // y 110 to 201, which gives 175 + 220 = 395 by 91 + 224 = 315. With no crop the first place is
    // still enclosed, 220 by 224.
    constexpr vec2 margin{110, 112};
    vec2 low = farmProductPos[0], high = low;
    for (size_t i = 1; i < crops; ++i)
    {
        low = glm::min(low, vec2(farmProductPos[i]));
        high = glm::max(high, vec2(farmProductPos[i]));
    }
    back.width = int(high.x - low.x + 2 * margin.x);
    back.height = int(high.y - low.y + 2 * margin.y);
    back.object().setPosition(vec3((low + high) / 2.f, 0));
}

auto& Crops()
{
    return ProductManager::Instance()->farmProductData;
}

} // namespace

const LayoutClasses productDragClass{classOf<UIProductDrag>};

void UIProductDrag::describe(Class<UIProductDrag> c)
{
    using T = UIProductDrag;
    c.field<&T::productDrag>(onPage).field<&T::dotSprite>(2);
    c.fields<&T::dragBack, &T::v0Back, &T::v1Back>();
    c.field<&T::items>("productDrag").field<&T::farmPageInfo>("FarmPageInfo");
    c.fields<&T::productTooltip, &T::tooltipName, &T::tooltipProductTime, &T::tooltipProductNeedPrice,
             &T::tooltipProductInvenCount, &T::AcademyRank, &T::academyLabel>();
    c.click("FarmPageInfo", &T::FarmPageNext);
}

void UIProductDrag::on_create()
{
    follow = object().get<UIFollowTargetGapPosition>();
    productDragTweenScale = object().get<ScaleTween>();
}

// Opening and closing

void UIProductDrag::StartProductDrag(const FieldUnitPtr& unit, bool collect)
{
    if (unit->unit_type == FIELD_FACTORY_V10 && !collect) // it works by itself
        return;
    // Ends a sweep still under way while fieldUnit and collectState are the old ones. It may go on
    // to Close, which clears collectState, so the new value is set only afterwards.
    ProductDragEnd();
    Clear_Mtrl_list();
    if (fieldUnit != unit)
        SetLook(fieldUnit, FieldUnitObject::Normal);
    fieldUnit = unit;
    collectState = collect;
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
    BringIntoView();
    productDragTweenScale->replay();
    TutorialManager::Instance()->TutorialFingerActiveSet(false);
}

void UIProductDrag::ShowTool()
{
    // ShowOne lays out the single item and puts the product on it; the tool then goes over that,
    // so the order matters.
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
    v0Back->object().setActive(true);
    v1Back->object().setActive(false);
    FitAround(*v0Back, std::min(Crops().size(), productDrag.size()));
    farmPageInfo->setActive(Crops().size() > onPage);
    for (size_t i = 0; i < productDrag.size(); ++i)
        productDrag[i]->object().setPosition(farmProductPos[i]);
    farmPageIndex = 0;
    FarmPageSet();
}

bool UIProductDrag::HasManyCrops() const
{
    return Crops().size() > 2;
}

void UIProductDrag::ProductDragDelete()
{
    ProductDragEnd();
    if (!IsLed())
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

// It stands at its field, but never reaches over the upper or left edge.
vec2 UIProductDrag::Inside(vec2 place) const
{
    constexpr vec2 oneItem{650, 180}, fewCrops{550, 200}, manyCrops{400, 30};
    const vec2 most = ResolutionManager::Instance()->ResVec() + (v1Back->object().active() ? oneItem
                                                                 : HasManyCrops()          ? manyCrops
                                                                                           : fewCrops);
    // Only the left and upper sides are held: x is raised to -most.x, y lowered to most.y. With
    // most at (1000, 600), (-1200, 700) becomes (-1000, 600), while (300, -900) stays.
    return {std::max(place.x, -most.x), std::min(place.y, most.y)};
}

void UIProductDrag::on_late_update()
{
    object().setPosition(vec3(Inside(object().position()), 0));
}

// Where it was moved in, the town follows.
void UIProductDrag::BringIntoView()
{
    constexpr float slowly = 2;
    follow->on_late_update();
    if (!follow->isVisible())
        return FieldCamMoveToTarget(fieldUnit->cur_Prefab);
    // The push that Inside gives has to be measured before on_late_update moves the panel there,
    // or it would come out as zero.
    const vec2 place = object().position(), way = Inside(place) - place;
    on_late_update();
    const vec2 pixel = mainCamera()->worldToScreen(follow->target->worldPosition());
    // The push is in panel units and is divided into pixels; y changes its sign because the two
    // run opposite ways vertically.
    const vec2 moved = pixel + vec2(way.x, -way.y) / object().getAbove<UIRoot>()->unitsPerPixel();
    const auto from = groundHit(mainCamera()->screenRay(pixel)), to = groundHit(mainCamera()->screenRay(moved));
    const auto town = FieldInputManager::Instance();
    // The centre moves against the push: if the field is to appear 2 further right on the ground,
    // the camera goes 2 left. Without a push, or when either ray misses the ground, the town stays
    // where it is.
    if (way != vec2(0) && from && to)
        FieldCamFarmMoveToPosition(town->GetCurWorldCenter() + *from - *to, false, 0, slowly);
}

// A sweep

void UIProductDrag::ProductItemSet(int crop)
{
    productItem = NewProduct(*fieldUnit, crop);
}

bool UIProductDrag::Serves(const FieldUnit& unit) const
{
    // Only the first slot counts. With the sickle, any unit of a swept type will do once that slot
    // is ready; otherwise a field serves every empty field, while a workshop serves only itself,
    // compared by address.
    const s_Material& slot = unit.pMtrlData[0];
    if (collectState)
        return IsSwept(unit.unit_type) && IsReady(slot);
    return IsEmpty(slot) && !IsSite(unit) &&
           (fieldUnit->unit_type == FIELD_FACTORY_V0 ? unit.unit_type == FIELD_FACTORY_V0 : &unit == fieldUnit.get());
}

bool UIProductDrag::ProductDragCheck(const FieldUnitPtr& unit, bool collect)
{
    const bool isKnown = unit->Net_Check != e_NET_CHECK::WAIT_DATA; // to the server
    if (!object().active() || collect != collectState || !isKnown || !Serves(*unit))
        return false;
    // Once the tapped unit can't be served itself, the sweep may begin at another.
    if (!productDragState && unit != fieldUnit && Serves(*fieldUnit))
        return false; // it begins at the tapped one
    // A yes has an effect: the first one starts the sweep. Whoever only wants to know whether a
    // unit fits should ask Serves, which changes nothing.
    if (!productDragState)
        BeginDrag();
    return true;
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
    directDrag = ProductDragCheck(touched, true);
    if (directDrag)
    {
        FieldInputManager::Instance()->BeginSweep(e_EditMode::Havesting);
        return true;
    }
    ProductDragDelete();
    return false;
}

void UIProductDrag::ProductCollectDirectMove(vec2 pixel)
{
    if (directDrag)
        productDrag[0]->object().setWorldPosition(vec3(vec2(cameraOfLayer(object().layer)->screenToWorld(pixel)), 0));
}

void UIProductDrag::ProductDragEnd()
{
    auto& selection = FieldInputManager::Instance()->selectObj;
    // Cleared before anything else: ProductDragDelete below calls this method again, and that
    // second pass must find false and return, or the two would call each other without end.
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
    // On page 1 this is 5, so crops 5 to 9 in the table's order go to items 0 to 4. With seven
    // crops only items 0 and 1 are switched on again; the others stay hidden.
    const int first = onPage * farmPageIndex;
    int place = 0;
    for (const auto& item : productDrag)
        item->object().setActive(false);
    for (const auto& [material, crop] : Crops())
    {
        if (place >= first && place < first + onPage)
            productDrag[size_t(place - first)]->ShowCrop(crop);
        ++place;
    }
    FarmDotSet();
}

void UIProductDrag::FarmDotSet()
{
    for (int page = 0; page < int(dotSprite.size()); ++page)
    {
        Sprite& dot = *dotSprite[size_t(page)];
        // A dot appears for a page that has at least one crop: with five crops 5 < 5 fails and one
        // dot shows, with six there are two.
        dot.object().setActive(onPage * page < int(Crops().size()));
        dot.spriteName = page == farmPageIndex ? "event_dot" : "event_dot_disable";
    }
}

void UIProductDrag::FarmPageNext()
{
    const bool isLast = onPage * (farmPageIndex + 1) >= int(Crops().size());
    farmPageIndex = isLast ? 0 : farmPageIndex + 1;
    FarmPageSet();
}

void UIProductDrag::NeedBuyFarmMtrl(ProductV1DragDropItem& item)
{
    const s_FarmProduct* crop = Crops().find(item.farmProductIndex);
    if (!crop || buying.lasts()) // one purchase after the other
        return;
    // Press comes before SpendGold, so an unconfirmed touch costs nothing, and no purchase is
    // recorded or sent unless the gold was there.
    if (!item.completeButton->Press())
        return;
    const s_Material& material = crop->productMtrl;
    const int price = SeedPrice(material, material.farmProdutAmount);
    if (!UserDataManager::Instance()->SpendGold(price))
        return;
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Gold, "재료 구매", material.material_index, 0, price);
    Add_Mtrl_List(material.material_index, material.farmProdutAmount);
    DBSendManager::Instance()->BuyMtrlLogInfo.SetInfo(e_SaveActivityType::LANDSCAPE, fieldUnit->unit_index,
                                                      fieldUnit->guid);
    // Copies index and amount, since it runs later and must not lean on the crop's entry.
    // InsertMaterialInven is left to this step rather than called when the gold is spent.
    const auto take = [index = material.material_index, amount = material.farmProdutAmount] {
        InsertMaterialInven(index, amount, false);
    };
    buying = start(ShowBought(DBSend_Get_BuyMtrl(1, MaterialPrice::InGold).Then(take)));
}

Sequence UIProductDrag::ShowBought(PendingAnswer seeds)
{
    co_await seeds;
    // Looked at after the wait: by then the panel may offer the sickle or a workshop's product,
    // and crops must not be drawn over that.
    if (!collectState && fieldUnit->unit_type == FIELD_FACTORY_V0)
        FarmPageSet();
}

void UIProductDrag::ShowTooltip(const Ref<Object>& item)
{
    constexpr vec3 above{0, 172, 0}, beside{-270, 0, 0}; // where the finger doesn't cover it
    constexpr float high = 300;
    constexpr int held = 201, free = 1745;
    const bool isField = fieldUnit->unit_type == FIELD_FACTORY_V0;
    productTooltip->setActive(true);
    // Goes above the item unless that sits higher than 300: the place at y 381 gets the tooltip
    // 270 to its left, the one at y 290 gets it 172 above.
    productTooltip->setPosition(items->position() + item->position() + (item->position().y > high ? beside : above));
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
