#include "production/barns/product_v2_slot_pregfab.h"

#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "data/resource_paths.h"
#include "engine/animation/animator.h"
#include "engine/text.h"
#include "engine/ui/panel.h"
#include "engine/ui/tween.h"
#include "production/barns/barn_poses.h"
#include "production/barns/product_v2_emoticon.h"
#include "production/barns/ui_panel_product_v2.h"
#include "production/hv_material_prefab.h"
#include "production/hv_product_fall_item.h"
#include "production/product_manager.h"
#include "town/editing/field_input_manager.h"
#include "town/units/field_unit.h"
#include "tutorial/tutorial_manager.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"

namespace quillhaven
{

namespace
{

using enum e_SlotProductType;

constexpr int harvestSound = 5;

e_SlotProductType StateOf(const s_Material& made)
{
    return made.material_index == 0 ? Idle : made.MtrlTimeSpan() > Duration() ? ProductPlay : ProductEnd;
}

// The model's parts and clips for each of them bear its name.
std::string PoseOf(e_SlotProductType state)
{
    return state == ProductPlay ? "Play" : state == ProductEnd ? "End" : "Wait";
}

} // namespace

const LayoutClasses productV2SlotPregfabClass{classOf<ProductV2SlotPregfab>};

void ProductV2SlotPregfab::describe(Class<ProductV2SlotPregfab> c)
{
    using T = ProductV2SlotPregfab;
    c.fields<&T::modelPosition, &T::insertGroup, &T::foodTexture, &T::timeLabel, &T::timeSlider, &T::disableGroup,
             &T::lockTexture, &T::priceSprite, &T::priceLabel, &T::slotAddCheck, &T::slotAddComplete, &T::buffIconTime,
             &T::buffIconProduct, &T::buffIconXp>();
    c.click("slotAddCheck", &T::SlotAddCheckBtnClick).lesson().click("slotAddComplete", &T::SlotAddCompleteBtnClick);
}

void ProductV2SlotPregfab::StartProductV2SlotPregfab(const s_ProductV2UiData& look, int index, Type type,
                                                     SlotPrice newPrice)
{
    screen = object().getAbove<UIPanelProductV2>();
    uiData = look;
    slotIndex = index;
    slotType = type;
    price = newPrice;
    nowSlotProductType = None;
    object().setActive(type != Later);
    disableGroup->setActive(type == ForSale);
    for (const auto& part : {&foodTexture->object(), &timeSlider->object()})
        part->setActive(false);
    timeLabel->text.clear();
    PlaceBuffIcons({});
    if (type == Open)
    {
        foodTexture->spriteName = look.foodTextureName;
        const auto animal = GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::BUILDING_IN, look.modelName);
        model = instantiate(animal, modelPosition)->get<Animator>();
        UpdateModelAni(PoseOf(Idle));
    }
    lockTexture->spriteName = look.slotLockTextureName;
    priceSprite->spriteName = price.slotBuyType == SlotPrice::inCash ? "category_cash" : "category_gold";
    priceLabel->text = toText(price.slotGold);
    AskToBuy(false);
}

// What its animal does

void ProductV2SlotPregfab::ShowProduct(const s_Material& made)
{
    if (const auto state = StateOf(made); state != nowSlotProductType)
        UpdateProductType(state, made);
    if (nowSlotProductType != ProductPlay)
        return;
    const Duration left = made.MtrlTimeSpan();
    timeLabel->text = IntSecondToTimeStringForLab(int(left.wholeSeconds()));
    timeSlider->setValue(made.product_time > 0 ? float(1 - left.totalSeconds() / made.product_time) : 1);
}

void ProductV2SlotPregfab::UpdateProductType(e_SlotProductType state, const s_Material& made)
{
    constexpr double falling = 0.5; // its food
    const auto former = std::exchange(nowSlotProductType, state);
    const auto serve = [this] { foodTexture->object().setActive(nowSlotProductType == ProductPlay); };
    Co_ProductAni.stop();
    UpdateModelAni(PoseOf(state));
    if (productBadge)
        productBadge->destroy();
    if (former == None || state == Idle) // what has just been fed gets them in flight
        PlaceBuffIcons(made);
    if (state == ProductPlay)
    {
        later(former == Idle ? falling : 0, serve);
        return;
    }
    serve();
    timeLabel->text.clear();
    ShowTimeBar(false);
    if (state == Idle)
        return;
    productBadge = instantiate(GameResManager::Instance()->GetHVMaterialPrefab(), object());
    productBadge->get<HVMaterialPrefab>()->StartHVMaterialPrefab(object(), {e_RewardType::Mater, made.product_id});
    screen->EndProductProductV2(*this);
}

void ProductV2SlotPregfab::UpdateModelAni(const std::string& pose)
{
    PlayBarnPose(*model, uiData.modelName, pose);
}

// Not every animal has something to say to a touch.
void ProductV2SlotPregfab::StartTouchAni()
{
    const std::string pose = PoseOf(nowSlotProductType) + "_touch";
    if (Co_ProductAni.lasts() || !model->object().child("axis_01/" + pose))
        return;
    UpdateModelAni(pose);
    Co_ProductAni = start(TouchAni());
}

Sequence ProductV2SlotPregfab::TouchAni()
{
    const auto hasEnded = [this] { return !model->playing(); };
    co_await until(hasEnded);
    UpdateModelAni(PoseOf(nowSlotProductType));
}

void ProductV2SlotPregfab::Dream()
{
    FieldInputManager::Instance()->SelectUnit_TouchSound(screen->fieldUnit->unit_index);
    if (emoticon)
        return;
    emoticon = instantiate(ProductManager::Instance()->GetProductV2Emoticon(), object());
    emoticon->get<ProductV2Emoticon>()->StartProductV2Emoticon(uiData.emotiName);
}

void ProductV2SlotPregfab::ShowTimeBar(bool shown)
{
    timeSlider->object().setActive(shown);
}

void ProductV2SlotPregfab::DropFood(int material)
{
    addChild(insertGroup, ResourcePaths::productFallItemPrefab)
        ->get<HVProductFallItem>()
        ->UIStartHVProductFallItem(material);
}

// What makes its product better

std::vector<Ref<Object>> ProductV2SlotPregfab::PlaceBuffIcons(const s_Material& made)
{
    constexpr float apart = 60;
    enum // skills of the heroes in the lab
    {
        Quick = 3,
        Double = 4,
        Wise = 5,
        QuickAll = 7,
        WiseAll = 9,
    };
    const auto skills = screen->BuffSkillTypeSet();
    const auto has = [&](int one, int other) { return skills.contains(one) || skills.contains(other); };
    std::vector<Ref<Object>> shown;
    const auto show = [&](const Ref<Object>& icon, bool isShown) {
        icon->setActive(isShown);
        if (isShown)
            shown.push_back(icon);
    };
    show(buffIconTime, made.product_reduce_time > 0 && has(Quick, QuickAll));
    show(buffIconProduct, made.is_bouns && has(Double, Double));
    show(buffIconXp, made.product_bonus_exp > 0 && has(Wise, WiseAll));
    for (size_t place = 0; place < shown.size(); ++place)
        shown[place]->setPosition({apart * (float(place) - float(shown.size() - 1) / 2), 0, 0});
    return shown;
}

void ProductV2SlotPregfab::FlyInBuffIcons(const s_Material& begun, vec3 from)
{
    constexpr double flight = 0.5;
    constexpr float large = 1.7f;
    double delay = flight;
    for (const auto& icon : PlaceBuffIcons(begun))
    {
        const vec3 place = icon->position();
        icon->setWorldPosition(from);
        icon->setScale(vec3(large));
        PositionTween::begin(*icon, flight, place).delay = delay;
        ScaleTween::begin(*icon, flight, vec3(1)).delay = delay + 0.2;
        delay += flight;
    }
}

// How it is touched

void ProductV2SlotPregfab::on_click()
{
    const auto tutorial = TutorialManager::Instance();
    const std::string lesson = "V2SlotClick"_lesson + std::to_string(slotIndex + 1);
    if (screen->IsFeeding() || (nowSlotProductType != ProductEnd && !tutorial->TutorialPassByValue(lesson)))
        return;
    SlotClickAcive();
    if (slotType == Open)
        tutorial->TutorialNextStep(lesson);
}

void ProductV2SlotPregfab::SlotClickAcive()
{
    if (slotType == ForSale)
        return AskToBuy(false);
    if (nowSlotProductType == ProductEnd)
        return SlotDragReaction();
    if (nowSlotProductType == ProductPlay)
        screen->CashCompleteProductV2(*this);
    else if (nowSlotProductType == Idle)
        Dream();
    StartTouchAni();
}

void ProductV2SlotPregfab::on_drag_start()
{
    screen->SlotDragOver(slotIndex); // a quick finger has left it by now
}

void ProductV2SlotPregfab::on_drag_over(Object&)
{
    screen->SlotDragOver(slotIndex);
}

void ProductV2SlotPregfab::on_drag_end()
{
    screen->SlotDragEnd();
}

void ProductV2SlotPregfab::SlotDragReaction()
{
    if (screen->IsFeeding() && nowSlotProductType == Idle)
    {
        if (emoticon)
            emoticon->destroy();
        screen->StartProductProductV2(*this);
    }
    else if (!screen->IsFeeding() && nowSlotProductType == ProductEnd)
    {
        HVSoundManager::Instance()->StartSound(harvestSound);
        screen->HarvestMatlProductV2(*this);
    }
}

// How it is bought

void ProductV2SlotPregfab::OpenSlotUpdate()
{
    if (slotType != Open)
        StartProductV2SlotPregfab(uiData, slotIndex, slotType == Later ? ForSale : Open, price);
}

void ProductV2SlotPregfab::AskToBuy(bool again)
{
    slotAddCheck->setActive(!again);
    slotAddComplete->setActive(again);
    if (again)
        slotAddComplete->get<ScaleTween>()->replay();
}

void ProductV2SlotPregfab::SlotAddCheckBtnClick()
{
    PlayClick();
    AskToBuy(true);
}

void ProductV2SlotPregfab::SlotAddCompleteBtnClick()
{
    PlayClick();
    screen->OpenSlotProductV2(*this);
}

} // namespace quillhaven
