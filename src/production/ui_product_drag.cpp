#include "production/ui_product_drag.h"

#include <algorithm>
#include <utility>

#include "core/analytics.h"
#include "core/lessons.h"
#include "core/session.h"
#include "engine/field/hit_box.h"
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
#include "quests/quest_manager.h"
#include "quests/quest_tables.h"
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

void SetLook(const FieldUnitPtr& unit, FieldUnitObject::Look look)
{
    if (const auto behaviour = PartOf<FieldUnitObject>(unit))
        behaviour->ChangeShader(look);
}

auto& Crops()
{
    return ProductManager::Instance()->farmProductData;
}

bool IsAskedFor(int crop)
{
    return std::ranges::any_of(QuestManager::Instance()->questUseDataList, [crop](const auto& line) {
        const s_QuestData& quest = line.second;
        return quest.questMarkState == e_QuestState::Quest_Ing && quest.quest1_value == crop &&
               quest.quest1_kind == int(eMissionKind::HARVESTING_SPECIAL_COUNT);
    });
}

int PageAfter(int page)
{
    const bool isLast = onPage * (page + 1) >= int(Crops().size());
    return isLast ? 0 : page + 1;
}

// The panel turns to what a quest begins to ask for, or a new level has brought, and then stays where the player has
// left it.
struct TurnedPage
{
    int place = -1; // of the crop that it was turned to; none yet
};

// Where the newest crop lies that a quest asks for, else the newest of all.
int PlaceInDemand()
{
    int place = 0, newest = 0, wanted = -1;
    for (const auto& [material, crop] : Crops())
    {
        if (crop.fieldLevel.userLevel <= UserDataManager::Instance()->UserLevel())
        {
            newest = place;
            wanted = IsAskedFor(material) ? place : wanted;
        }
        ++place;
    }
    return wanted >= 0 ? wanted : newest;
}

// What can be touched of it, in pixels.
Rect SeenOf(const FieldUnit& unit)
{
    std::vector<vec2> corners;
    for (const auto& box : unit.cur_Prefab->getBelow<HitBox>())
        for (int i = 0; i < 8; ++i)
        {
            const vec3 corner = box->centre + box->size * (vec3(i & 1, i >> 1 & 1, i >> 2) - 0.5f);
            corners.push_back(mainCamera()->worldToScreen(box->object().toWorld(corner)));
        }
    return corners.empty() ? Rect() : boundsOf(corners);
}

float CommonArea(const Rect& one, const Rect& other)
{
    const vec2 common = glm::max(one.cutTo(other).size(), vec2(0));
    return common.x * common.y;
}

bool LiesBetween(vec2 from, vec2 to, const Rect& area)
{
    constexpr int steps = 8;
    for (int i = 0; i <= steps; ++i)
        if (area.contains(glm::mix(from, to, float(i) / steps)))
            return true;
    return false;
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
    follow->on_late_update();
    StandAside();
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
    v0Back->object().setActive(true);
    v1Back->object().setActive(false);
    farmPageInfo->setActive(Crops().size() > onPage);
    if (IsLed())
        farmPageIndex = 0; // lessons are about wheat
    else if (const int place = PlaceInDemand(); std::exchange(My<TurnedPage>().place, place) != place)
        farmPageIndex = place / onPage;
    FarmPageSet();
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

Rect UIProductDrag::Area() const
{
    const Sprite& back = v0Back->object().active() ? *v0Back : *v1Back;
    const auto camera = cameraOfLayer(object().layer);
    std::vector<vec2> corners;
    for (const vec3 corner : back.worldCorners())
        corners.push_back(camera->worldToScreen(corner));
    return boundsOf(corners);
}

// On the screen, where it covers nothing that it serves, and with a free way from there to the building. Else it is as
// near to its usual place, at the upper left, as it can be.
void UIProductDrag::StandAside()
{
    constexpr float step = 20, crossingIsWorse = 400, coveringIsWorse = 1000; // pixels
    MoveParts({0, 0});
    if (!follow->isVisible())
        return FieldCamMoveToTarget(fieldUnit->cur_Prefab);
    const Rect usual = Area();
    const vec2 goal = SeenOf(*fieldUnit).centre();
    std::vector<Rect> served;
    for (const FieldUnitPtr& unit : FieldUnitManager::Instance()->_fieldUnitList)
        if (Serves(*unit) && unit->cur_Prefab)
            served.push_back(SeenOf(*unit));
    const auto cost = [&](vec2 way) {
        const Rect there{usual.low + way, usual.high + way};
        float sum = glm::length(way);
        for (const Rect& unit : served)
            sum += coveringIsWorse * CommonArea(there, unit) +
                   (LiesBetween(there.centre(), goal, unit) ? crossingIsWorse : 0);
        return sum;
    };
    const vec2 room = glm::max(screenSize() - usual.size(), vec2(0));
    vec2 best = glm::clamp(usual.low, vec2(0), room) - usual.low;
    float least = cost(best);
    for (float x = 0; x <= room.x; x += step)
        for (float y = 0; y <= room.y; y += step)
            if (const vec2 way = vec2(x, y) - usual.low; cost(way) < least)
            {
                best = way;
                least = cost(way);
            }
    MoveParts(vec2(best.x, -best.y) * object().getAbove<UIRoot>()->unitsPerPixel());
}

// The building stays where the panel's own place is.
void UIProductDrag::MoveParts(vec2 place)
{
    for (const auto& part : {Ref(dragBack->object()), items})
        part->setPosition({place, 0});
}

// A sweep

void UIProductDrag::ProductItemSet(int crop)
{
    productItem = NewProduct(*fieldUnit, crop);
}

bool UIProductDrag::Serves(const FieldUnit& unit) const
{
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

bool UIProductDrag::Covers(vec2 pixel) const
{
    return object().active() && !productDragState && Area().contains(pixel);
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
    const int first = onPage * farmPageIndex;
    int place = 0;
    for (const auto& item : productDrag)
        item->object().setActive(false);
    for (const auto& [material, crop] : Crops())
    {
        if (place >= first && place < first + onPage)
            productDrag[size_t(place - first)]->ShowCrop(crop);
        if (place == onPage * PageAfter(farmPageIndex))
            farmPageInfo->child("nextCrop")->get<Sprite>()->spriteName = crop.productMtrl.icon;
        ++place;
    }
    FarmDotSet();
    LineUpPage();
}

// The panel is as large as what it holds. Its lower right corner stays where it is, and there the button that turns the
// page, under the finger.
void UIProductDrag::LineUpPage()
{
    constexpr int apart = 176, below = 210, width = 214, height = 246; // of one place, with its price
    constexpr vec2 corner{37, -18}, last{-70, 120};
    std::vector<Ref<Object>> things;
    for (const auto& item : productDrag)
        if (item->object().activeSelf())
            things.push_back(&item->object());
    if (farmPageInfo->activeSelf())
        things.push_back(farmPageInfo);
    const int count = int(things.size()), columns = count == 4 ? 2 : std::clamp(count, 1, 3);
    const int rows = (count + columns - 1) / columns;
    for (int i = 0; i < count; ++i)
    {
        const int row = i / columns, inRow = std::min(columns, count - row * columns);
        const float gap = float(columns - inRow) / (farmPageInfo->activeSelf() ? 1.f : 2.f);
        const float fromLast = float(columns - 1 - i % columns) - gap;
        things[size_t(i)]->setPosition({last.x - apart * fromLast, last.y + float(below * (rows - 1 - row)), 0});
    }
    v0Back->width = width + apart * (columns - 1);
    v0Back->height = height + below * (rows - 1);
    v0Back->object().setPosition({corner.x - float(v0Back->width) / 2, corner.y + float(v0Back->height) / 2, 0});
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
    farmPageIndex = PageAfter(farmPageIndex);
    FarmPageSet();
    StandAside();
}

void UIProductDrag::NeedBuyFarmMtrl(ProductV1DragDropItem& item)
{
    const s_FarmProduct* crop = Crops().find(item.farmProductIndex);
    if (!crop || buying.lasts()) // one purchase after the other
        return;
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
    const auto take = [index = material.material_index, amount = material.farmProdutAmount] {
        InsertMaterialInven(index, amount, false);
    };
    buying = start(ShowBought(DBSend_Get_BuyMtrl(1, MaterialPrice::InGold).Then(take)));
}

Sequence UIProductDrag::ShowBought(PendingAnswer seeds)
{
    co_await seeds;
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
