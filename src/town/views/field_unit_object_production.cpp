// What a building makes: how it begins, how far it has come, and how the player gathers it.
#include <algorithm>

#include "buildings/upgrades/ui_upgrade.h"
#include "buildings/upgrades/upgrade_costs.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "net/db_send_manager.h"
#include "production/product_effects.h"
#include "production/product_item_balloon_script.h"
#include "production/product_manager.h"
#include "production/product_requests.h"
#include "production/product_start.h"
#include "production/slot_work.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "production/ui_product_drag.h"
#include "rewards/reward_flights.h"
#include "rewards/text_hud.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/item_balloon.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "town/views/work_guide_bubble.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

Ref<UIProductDrag> DragPanel()
{
    return UiManager::Instance()->GetUIProductDragScrt();
}

enum Suggestion
{
    Gather = 1,
    Sow,
    GatherGoods,
};

// The player has done what the bubble over the building suggested.
void EndSuggestion(const FieldUnitPtr& unit, std::initializer_list<int> done)
{
    const auto bubble = ShownWorkGuide();
    if (bubble && bubble->targetUnit == unit && std::ranges::count(done, bubble->workGuideValueState) > 0)
        bubble->WorkBubbleEnd(false);
}

// When the look of what is made changes next; not set: it stays.
Instant NextChange(const FieldUnit& unit)
{
    Instant next;
    const auto consider = [&, now = GameTimeManager::Instance()->g_ServerTime](Instant change) {
        if (change > now && (!next.isSet() || change < next))
            next = change;
    };
    for (const s_Material& slot : unit.pMtrlData)
        if (slot.material_index > 0)
        {
            consider(slot.MtrlCompletTime);
            if (unit.unit_type == FIELD_FACTORY_V0)
                consider(slot.MID_GrowTime());
        }
    return next;
}

} // namespace

// How it begins

void FieldUnitObject::FieldUnitProductStart(bool byItself)
{
    const auto panel = DragPanel();
    if (!byItself && !panel->ProductDragCheck(fieldUnit, false))
        return;
    const bool isContinuous = fieldUnit->unit_type == FIELD_FACTORY_V10;
    Begin(byItself || isContinuous ? NewProduct(*fieldUnit) : panel->productItem, 0);
}

bool FieldUnitObject::BeginOwnProduct(int slot)
{
    return Begin(NewProduct(*fieldUnit), slot);
}

// Pays for it, too: a field takes no seeds, but the player has to own some.
bool FieldUnitObject::CanBegin(const s_Material& product)
{
    const bool isField = fieldUnit->unit_type == FIELD_FACTORY_V0,
               isContinuous = fieldUnit->unit_type == FIELD_FACTORY_V10;
    const std::string step = "MtrlProduct"_lesson + std::to_string(product.material_index);
    if (!isContinuous && !TutorialManager::Instance()->TutorialPassByValue(step))
        return false;
    if (isField)
    {
        const bool hasSeeds = MaterialInvenCountByIndex(product.material_index) >= product.farmProdutAmount;
        if (!hasSeeds)
            BuySeeds(product);
        return hasSeeds;
    }
    if (product.product_tot_gold <= 0 || UserDataManager::Instance()->SpendGold(product.product_tot_gold))
        return true;
    DragPanel()->ProductDragEnd();
    return false;
}

void FieldUnitObject::BuySeeds(const s_Material& crop)
{
    const auto tutorial = TutorialManager::Instance();
    DragPanel()->ProductDragEnd();
    if (!tutorial->TutorialPassByValue("NoMtrlPop"_lesson))
        return;
    DBSendManager::Instance()->BuyMtrlLogInfo.SetInfo(e_SaveActivityType::BUYMTRL_FIELDUNIT, fieldUnit->unit_index,
                                                      fieldUnit->guid);
    OfferForCash(MissingOf(NeededItems{{crop.material_index, crop.farmProdutAmount}}), [self = Ref(*this), crop] {
        if (self && self->Begin(crop, 0))
            ProductManager::Instance()->FarmFieldProductDataSend();
    });
    tutorial->TutorialNextStep("NoMtrlPop"_lesson);
}

bool FieldUnitObject::Begin(const s_Material& product, int number)
{
    if (product.material_index == 0 || fieldUnit->pMtrlData[size_t(number)].material_index > 0 || !CanBegin(product))
        return false;
    FillSlot(fieldUnit, number, product);
    const s_Material& slot = fieldUnit->pMtrlData[size_t(number)];
    if (slot.product_reduce_time > 0 && !IsLed()) // that hurries for the lesson
        UiTextHudDepth(object(),
                       IntTimeSpanToTimeStringForProduct(std::chrono::seconds(slot.product_reduce_time), false),
                       overScreens);
    ChangeShader(Normal);
    if (fieldUnit->unit_type == FIELD_FACTORY_V0)
        FieldUnitManager::Instance()->ChangeFarmPrefab(fieldUnit, slot.unit_index);
    ProductFall::FallOn(*this, slot.icon);
    EndSuggestion(fieldUnit, {Sow});
    return true;
}

// How far it has come

void FieldUnitObject::on_shown()
{
    if (fieldUnit && IsProducer(fieldUnit->unit_type))
        ProductTimerStart();
    else if (fieldUnit && fieldUnit->unit_type == FIELD_FACTORY_AUTO && fieldUnit->pro_state == PRODUCT_STATE_START)
        AutoTaskTimer();
}

void FieldUnitObject::ProductTimerStart()
{
    restart(productTimer, ProductTimer());
}

Sequence FieldUnitObject::ProductTimer()
{
    Instant next = ShowProgress();
    const auto hasCome = [&next] { return GameTimeManager::Instance()->g_ServerTime >= next; };
    while (next.isSet())
    {
        co_await until(hasCome);
        next = ShowProgress();
    }
}

Instant FieldUnitObject::ShowProgress()
{
    const auto state = unit_model_script::StateOf(*fieldUnit);
    if (fieldUnit->pro_state <= PRODUCT_STATE_COMPLET) // else it is being built or changed
        fieldUnit->pro_state = state == unit_model_script::Working ? PRODUCT_STATE_START : PRODUCT_STATE_NONE;
    const bool isSwept = IsSwept(fieldUnit->unit_type);
    if (const auto model = PartOf<unit_model_script>(fieldUnit))
    {
        model->Call_CheckAniState(fieldUnit, unit_model_script::Resume);
        if (state == unit_model_script::Idle)
            model->PlayZzzEffect(EffectHeight(*fieldUnit), fieldUnit->unit_type);
        else
            model->StopZzzEffect();
        if (isSwept)
            model->PlayProductCompleteEffect(state == unit_model_script::Complete);
    }
    if (!isSwept)
        ShowProductBalloon(fieldUnit);
    if (state == unit_model_script::Complete)
        TutorialManager::Instance()->TutorialNextStepTimeJumpto(*fieldUnit);
    return NextChange(*fieldUnit);
}

// How the player gathers it

void FieldUnitObject::ProductCollect()
{
    if (!DragPanel()->ProductDragCheck(fieldUnit, true))
        return;
    const auto done = CollectSlot(fieldUnit, 0);
    if (!done)
        return;
    EndSuggestion(fieldUnit, {Gather, GatherGoods});
    DropItem(*done);
}

void FieldUnitObject::CollectCallBackAutoProd()
{
    const s_Material next = NewProduct(*fieldUnit);
    if (next.material_index == 0 || !CanBegin(next))
        return;
    s_Material& slot = fieldUnit->pMtrlData[0];
    slot = next;
    ProductManager::Instance()->fieldProductOnceDataList[fieldUnit->guid] = BeginSlot(*fieldUnit, slot);
    CountBegun(*fieldUnit, slot);
}

// What works without workers

void FieldUnitObject::AutoTaskTimer()
{
    restart(productTimer, AutoTask());
}

Sequence FieldUnitObject::AutoTask()
{
    const auto isDone = [unit = fieldUnit] {
        return GameTimeManager::Instance()->g_ServerTime >= unit->CompletTime && !unit->UnitGauge_Prefab;
    };
    co_await until(isDone);
    fieldUnit->pro_state = PRODUCT_STATE_COMPLET;
    ShowTaskBalloon(fieldUnit);
}

void FieldUnitObject::CollectTask()
{
    constexpr int popSound = 88;
    constexpr double rest = 0.3;
    const s_RewardItemData reward = TaskReward(*fieldUnit);
    AddInvenItem(reward, {.IsUpdateServer = true});
    HVSoundManager::Instance()->StartSound(popSound);
    FlyReward(object(), reward);
    fieldUnit->pro_state = PRODUCT_STATE_NONE;
    later(rest, [unit = fieldUnit] { unit->resetProduct(); });
}

void FieldUnitObject::WareUpgrade()
{
    UiManager::Instance()->CloseUIExceptMain();
    if (const auto screen = OpenScreen<UIUpgrade>())
        screen->UIUpgradeStart(FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE), 1);
}

} // namespace quillhaven
