#include "buildings/ui_building_time.h"

#include "buildings/building_requests.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "data/cash_prices.h"
#include "data/game_data_manager.h"
#include "engine/camera.h"
#include "engine/field/hit_box.h"
#include "engine/text.h"
#include "engine/ui/panel.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/places/place_price.h"
#include "heroes/work/buff_lab.h"
#include "heroes/work/lab_requests.h"
#include "net/db_send_manager.h"
#include "production/slot_work.h"
#include "production/ui_product_drag.h"
#include "shops/hv_cash_popup.h"
#include "town/units/field_area_data.h"
#include "town/units/unit_roles.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "town/views/unit_taps.h"
#include "town/views/work_guide_bubble.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// None outside the town.
Ref<UIBuildingTime> Bubble()
{
    const auto root = UiManager::Instance()->GetUiRoot2D();
    const auto bubble = root ? root->child("UIBuildingTime") : nullptr;
    return bubble ? bubble->get<UIBuildingTime>() : nullptr;
}

// The corner of its ground that is nearest to the player.
vec3 FrontOf(const FieldUnit& unit)
{
    const CellArea area = FieldAreaData::Footprint(unit);
    return cellCorner({area.column, area.row}) + vec3(area.columns, 0, -area.rows);
}

vec3 TopOf(const Object& building)
{
    const auto boxes = building.getBelow<HitBox>();
    if (boxes.empty())
        return building.worldPosition();
    const HitBox& touched = *boxes.front();
    return touched.object().toWorld(touched.centre + vec3(0, touched.size.y / 2, 0));
}

} // namespace

const LayoutClasses buildingTimeClass{classOf<UIBuildingTime>};

namespace
{

// A house may be what the player is shown to do next.
void OpenHouse(const FieldUnitPtr& house)
{
    if (!TouchWorkGuideOver(house))
        UIBuildingTime::StartUnitInfo(house);
}

} // namespace

const UnitTaps houseTaps{{FIELD_HOUSE, OpenHouse},
                         {FIELD_PUBLIC, OpenHouse},
                         {FIELD_DECO, UIBuildingTime::StartUnitInfo},
                         {FIELD_JOIN_DECO, UIBuildingTime::StartUnitInfo}};

void UIBuildingTime::describe(Class<UIBuildingTime> c)
{
    using T = UIBuildingTime;
    c.field<&T::pointer>("Pointer").field<&T::tooltipBg>("Tooltip");
    c.fields<&T::UnitTimeGroup, &T::instantArea, &T::nameLabel, &T::time, &T::gaugeSlider>();
    c.field<&T::completeButton>("CompleteButton");
    c.field<&T::couponButton>("CouponButton");
    c.field<&T::price>("CompleteButton/contents/price");
    c.fields<&T::UnitInfoGroup, &T::unitName, &T::statistics, &T::firstIcon, &T::firstValue, &T::secondIcon,
             &T::secondValue>();
    c.click("CompleteButton", &T::ClickQuickProduct).click("CouponButton", &T::CouponUse).lesson();
}

// --- What it tells

void UIBuildingTime::StartUIBuildingTime(const FieldUnitPtr& unit, bool offersToFinish)
{
    constexpr int appears = 8;
    const auto bubble = Bubble();
    const bool isThere = bubble && bubble->object().activeSelf() && bubble->fieldUnit == unit;
    Open(Shows::Construction, unit, unit->cur_Prefab, offersToFinish);
    if (!isThere && StateManager::Instance()->game_Load_Stage == LOAD_DATA_END)
        HVSoundManager::Instance()->StartSound(appears);
}

void UIBuildingTime::StartUIProductTime(const FieldUnitPtr& unit)
{
    Open(Shows::Product, unit, unit->cur_Prefab, IsOwnTown());
}

void UIBuildingTime::StartUILabCoolTime(const FieldUnitPtr& unit, const s_UserBuffLabWork& work)
{
    if (const auto bubble = Bubble())
        bubble->sel_BuffLabWork = work;
    Open(Shows::LabRest, unit, unit->cur_Prefab, true);
}

void UIBuildingTime::StartEventObjBuildingTime(const Ref<Object>& eventObj, const std::string& name, int eventObjIndex)
{
    if (const auto bubble = Bubble())
    {
        bubble->eventObjName = name;
        bubble->eventObjndex = eventObjIndex;
    }
    Open(Shows::EventObject, nullptr, eventObj, true);
}

void UIBuildingTime::StartUnitInfo(const FieldUnitPtr& unit)
{
    Open(Shows::Building, unit, unit->cur_Prefab, false);
}

void UIBuildingTime::ResetData()
{
    const auto bubble = Bubble();
    if (!bubble)
        return;
    bubble->fieldUnit = nullptr;
    bubble->target = nullptr;
    bubble->object().setActive(false);
}

bool UIBuildingTime::IsShown()
{
    const auto bubble = Bubble();
    return bubble && bubble->object().active();
}

void UIBuildingTime::Open(Shows shows, const FieldUnitPtr& unit, const Ref<Object>& below, bool offersToFinish)
{
    const auto bubble = Bubble();
    if (!bubble || !below)
        return;
    // What opens by itself leaves the HUD's buttons free.
    bubble->object().get<Panel>()->depth = shows == Shows::Construction && !offersToFinish ? -1 : 1;
    bubble->object().setActive(true);
    bubble->shows = shows;
    bubble->fieldUnit = unit;
    bubble->target = below;
    bubble->AskNothing();
    bubble->OfferCoupon();
    Show(bubble->instantArea, offersToFinish);
    bubble->tooltipBg->height = !offersToFinish ? 110 : bubble->couponButton->object().activeSelf() ? 312 : 220;
    Show(bubble->UnitTimeGroup, shows != Shows::Building);
    Show(bubble->UnitInfoGroup, shows == Shows::Building);
    if (shows == Shows::Building)
        bubble->ShowBuilding();
    else
        bubble->ShowWork();
    bubble->Follow();
}

void UIBuildingTime::on_late_update()
{
    if (!target || (shows != Shows::Building && !ShowWork()))
    {
        HVSoundManager::Instance()->StopLoopSound();
        return ResetData();
    }
    Follow();
}

UIBuildingTime::Work UIBuildingTime::CurrentWork() const
{
    if (shows == Shows::EventObject)
        return {eventObjName};
    const FieldUnitData_DB& kind = fieldUnit->_unit_DB();
    const s_Material& product = fieldUnit->pMtrlData[0];
    switch (shows)
    {
    case Shows::Product:
        return {formatText("{0} X{1}", product.name, product.product_material), product.MtrlCompletTime,
                product.product_tot_time};
    case Shows::LabRest:
        return {kind.name, sel_BuffLabWork.Complete_DateTime, kind.lab_resttime};
    default:
        return {kind.name, fieldUnit->CompletTime, fieldUnit->build_time_tot};
    }
}

bool UIBuildingTime::IsPlaceBeingBuilt() const
{
    return HVEventObjectsManager::Instance()->MapEventObjDataByEventObjID(eventObjndex).build_time_state != 0;
}

// False once it is done.
bool UIBuildingTime::ShowWork()
{
    const Work work = CurrentWork();
    const bool isCounted = shows != Shows::EventObject;
    const Duration left = work.end - GameTimeManager::Instance()->g_ServerTime;
    if (isCounted ? left <= Duration() : !IsPlaceBeingBuilt())
        return false;
    due = PriceOf(left);
    nameLabel->text = work.name;
    price->text = toText(due);
    gaugeSlider->object().setActive(isCounted);
    if (isCounted)
    {
        time->text = IntSecondToTimeStringForLab(int(left.wholeSeconds()));
        gaugeSlider->setValue(work.seconds > 0 ? float(1 - left.totalSeconds() / work.seconds) : 1);
    }
    return true;
}

// How many people it brings, and how much happiness.
void UIBuildingTime::ShowBuilding()
{
    const FieldUnitData_DB& kind = fieldUnit->_unit_DB();
    const bool showsHappiness = UserDataManager::Instance()->UserLevel() >= GameDataManager::happyPointShowLevel;
    const bool isDecoration = kind.unit_type == FIELD_DECO || kind.unit_type == FIELD_JOIN_DECO;
    const bool isHouse = kind.unit_type == FIELD_HOUSE;
    const auto show = [](const Ref<Sprite>& icon, const Ref<Label>& label, const char* name, const std::string& value) {
        icon->spriteName = name;
        label->text = value;
    };
    unitName->text = kind.name;
    statistics->setActive(isHouse || kind.unit_type == FIELD_PUBLIC || (isDecoration && showsHappiness));
    if (isHouse)
        show(firstIcon, firstValue, "icon_worker", formatText("+{0}", kind.pop_incr));
    else if (isDecoration)
        show(firstIcon, firstValue, "icon_happy_s", formatText("+{0}", kind.hp_point));
    else
        show(firstIcon, firstValue, "icon_worker_max", formatText("+{0}", kind.maxPop_incr));
    show(secondIcon, secondValue, "icon_happy_s", toText(kind.hp_point));

    constexpr float aside = 70;
    const bool hasTwo = isHouse && showsHappiness;
    secondIcon->object().setActive(hasTwo);
    firstIcon->object().setPosition({hasTwo ? -aside : 0, 0, 0});
    tooltipBg->height = statistics->activeSelf() ? 140 : 80;
}

int UIBuildingTime::PriceOf(Duration left) const
{
    if (shows == Shows::EventObject)
        return cashToFinishPlace;
    const bool isFree = IsLed() && shows != Shows::LabRest;
    return isFree ? 0 : Get_Instant_Cash3(int(left.wholeSeconds()));
}

// One for this kind of work comes before one for any.
void UIBuildingTime::OfferCoupon()
{
    const bool takesOne = shows == Shows::Construction || shows == Shows::Product;
    const auto work = shows == Shows::Construction ? eCouponItem::BUILD_TIME : eCouponItem::PRODUCT_TIME;
    couponButton->Offer(takesOne ? UserDataManager::Instance()->GetTimeCoupon(work).couponIndex : eCouponItem::NONE);
}

// All of it can be seen while its building can, between the HUD's rows. It leaves the screen together with it. Where
// there is no room beneath the building, it stands above, and above a site's gauge: it would hide what it tells of.
void UIBuildingTime::Follow()
{
    constexpr float aboveHud = 0.16f, belowHud = 0.82f; // of the screen's height
    constexpr float pointerReach = 11;
    const auto town = mainCamera(), ui = cameraOfLayer(object().layer);
    if (!town || !ui)
        return;
    const vec3 below = fieldUnit ? FrontOf(*fieldUnit) : target->worldPosition();
    const vec3 place = town->worldToViewport(below), seen = glm::clamp(place, vec3(0), vec3(1));
    const vec2 edge(ui->viewportToWorld(seen)), beyond = vec2(ui->viewportToWorld(place)) - edge;
    object().setWorldPosition({edge, 0});
    const auto corners = tooltipBg->worldCorners();
    const vec2 low(ui->viewportToWorld({0, aboveHud, 0})), high(ui->viewportToWorld({1, belowHud, 0}));
    const float gap = edge.y - corners[1].y;
    const auto gauge = fieldUnit ? fieldUnit->UnitGauge_Prefab : nullptr;
    const float building = ui->viewportToWorld(town->worldToViewport(TopOf(*target))).y;
    const float rise = (gauge ? gauge->worldPosition().y + 2 * gap : building) + gap - corners[0].y;
    const bool isAbove = corners[0].y < low.y && corners[2].y + rise <= high.y;
    const vec2 lift{0, isAbove ? rise : 0}, lower = vec2(corners[0]) + lift, upper = vec2(corners[2]) + lift;
    const vec2 inside = glm::max(low - lower, vec2(0)) + glm::min(high - upper, vec2(0));
    object().setWorldPosition({edge + lift + inside + beyond, 0});
    const float top = tooltipBg->object().position().y, bottom = top - float(tooltipBg->height);
    pointer->setPosition({0, isAbove ? bottom - pointerReach : top + pointerReach, 0});
    pointer->setScale({1, isAbove ? -1 : 1, 1});
    object().get<Panel>()->alpha = place.y <= 1; // it would hang over gold and diamonds
}

// --- What it offers

void UIBuildingTime::AskNothing()
{
    completeButton->Ask(false);
    couponButton->Ask(false);
}

// The server has to know the building, and it has to stand.
bool UIBuildingTime::MayFinish() const
{
    const auto model = PartOf<unit_model_script>(fieldUnit);
    return IsOwnTown() && fieldUnit && fieldUnit->Net_Check != e_NET_CHECK::WAIT_DATA && model &&
           !model->IsDownAniState();
}

void UIBuildingTime::ClickQuickProduct()
{
    PlayClick();
    if (shows == Shows::EventObject)
        return AskForEventObject();
    if (!MayFinish())
        return;
    if (UserDataManager::Instance()->GetCash() < due)
    {
        if (const auto popup = OpenScreen<UIPopupLackGoldCash>())
            popup->UIPopupLackCash();
        return AskNothing();
    }
    couponButton->Ask(false);
    if (completeButton->Press())
        return Finish(eCouponItem::NONE);
    TutorialManager::Instance()->TutorialNextStep("PopupConfirm"_lesson);
}

void UIBuildingTime::CouponUse()
{
    if (!MayFinish())
        return;
    PlayClick();
    completeButton->Ask(false);
    if (couponButton->Press())
        Finish(couponButton->coupon);
}

void UIBuildingTime::Finish(eCouponItem coupon)
{
    AskNothing();
    if (shows == Shows::LabRest)
        return UseCashEndCoolTime();
    if (shows == Shows::Product)
        return FinishProduct(coupon);
    if (coupon != eCouponItem::NONE)
        UserDataManager::Instance()->AddCoupon(coupon, -1, false);
    DBSend_Get_VerifyBuild(*fieldUnit, BuildEnd::AtOnce, coupon);
    TutorialManager::Instance()->TutorialNextStep("PopupOk"_lesson);
}

// What the player has paid for can be reaped at once.
void UIBuildingTime::FinishProduct(eCouponItem coupon)
{
    const FieldUnitPtr unit = fieldUnit;
    if (FinishSlot(unit, 0, coupon) && IsSwept(unit->unit_type))
        UiManager::Instance()->GetUIProductDragScrt()->StartProductDrag(unit, true);
}

void UIBuildingTime::UseCashEndCoolTime()
{
    if (sel_BuffLabWork.work_state != LAB_RESTS)
        return;
    DBSend_InstantDoneLabRest(fieldUnit->guid);
    sel_BuffLabWork.work_state = LAB_READY;
    sel_BuffLabWork.Complete_DateTime =
        GameTimeManager::Instance()->g_ServerTime + std::chrono::seconds(fieldUnit->_unit_DB().lab_activetime);
    UpdateUserBuffLabWork(sel_BuffLabWork);
    const auto model = PartOf<unit_model_script>(fieldUnit);
    model->DeleteNpc();
    model->PlayCompleteEffect(false);
    ResetData();
}

void UIBuildingTime::AskForEventObject()
{
    const auto popup = OpenScreen<UIPanelHVCashPopupScript>();
    if (!popup)
        return;
    const int64_t place = HVEventObjectsManager::Instance()->MapEventObjDataByEventObjID(eventObjndex).object_id;
    DBSendManager::Instance()->BuyMtrlLogInfo.SetInfo(e_SaveActivityType::BUYMTRL_EVENTUNIT, eventObjndex, place);
    popup->StartCashPopupEventBilding(eventObjndex, due, eventObjndex);
    popup->OkBtnClickCallback = [](const std::any& index) {
        HVEventObjectsManager::Instance()->TimeTaskComplete(std::any_cast<int>(index));
    };
}

} // namespace quillhaven
