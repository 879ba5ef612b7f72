// The queue of a workshop, as its screen works with it: how a recipe comes into a slot, how what is done leaves it, and
// how the player buys more of them.
#include "buildings/upgrades/upgrade_costs.h"
#include "core/analytics.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "production/product_start.h"
#include "production/queues/craft_panel.h"
#include "production/queues/craft_recipe_row.h"
#include "production/queues/craft_slot_box.h"
#include "production/slot_requests.h"
#include "production/slot_work.h"
#include "production/storehouse/inventory.h"
#include "production/workshops/recipe_drag_drop_items.h"
#include "rewards/text_hud.h"
#include "shops/ui_panel_hv_material_cash_popup.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr vec3 slotPos[craftSlots] = {{-400, -470, 0}, {-190, -470, 0}, {0, -470, 0}, {190, -470, 0}, {380, -470, 0}};

NeededItems MissingFor(const CraftRecipeRow& recipe)
{
    return MissingOf(IngredientsOf(materialAllData.find(recipe.itemData.material_index)));
}

// None once the season is over that had brought it.
s_Material ProductOf(const CraftRecipeRow& recipe, const FieldUnit& workshop)
{
    return recipe.itemData.ofSeason ? SeasonProduct(workshop) : NewProduct(workshop, recipe.itemData.index);
}

} // namespace

// What it shows

void CraftPanel::on_update()
{
    if (!fieldUnit)
        return;
    const auto order = CraftSlotsInOrder(*fieldUnit);
    if (order != slotOrder && !Co_SlotSortDelay.lasts())
        restart(Co_SlotSortDelay, SlotSortCor());
    recipes->ArrowActiveSet(FreeSlot() >= 0);
    const bool works = CraftSlotOf(*fieldUnit, order[0]) == e_CraftSlot::Working;
    if (std::exchange(isAtWork, works) && !works)
        Rest();
}

void CraftPanel::SlotDataSetting()
{
    const LayoutPtr layout =
        GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::UI_PRODUCTION, SlotLayout());
    for (const auto& box : productBottomItem)
        box->object().destroy();
    productBottomItem.clear();
    for (int slot = 0; slot < craftSlots; ++slot)
    {
        productBottomItem.push_back(instantiate(layout, bottomGroup)->get<CraftSlotBox>());
        productBottomItem.back()->SetSlotItemData(slot, *this);
    }
    Co_SlotSortDelay.stop();
    MackSlotPosition();
    completeButton->Ask(false);
}

// What is made now stands in front, and larger.
void CraftPanel::MackSlotPosition(double gliding)
{
    constexpr float large = 1.25f, halfAway = 115;
    slotOrder = CraftSlotsInOrder(*fieldUnit);
    for (size_t place = 0; place < slotOrder.size(); ++place)
    {
        Object& box = productBottomItem[size_t(slotOrder[place])]->object();
        PositionTween::begin(box, gliding, slotPos[place]);
        ScaleTween::begin(box, gliding, vec3(place == 0 ? large : 1));
    }
    const int forSale = CraftSlotForSale(*fieldUnit);
    const auto place = std::ranges::find(slotOrder, forSale) - slotOrder.begin();
    const vec3 gap{halfAway * float(std::max<ptrdiff_t>(craftSlots - 1 - place, 0)), 0, 0};
    bottomGroup->setPosition(gap);
    slotAdd->setActive(forSale >= 0);
    if (forSale < 0)
        return;
    slotAdd->setPosition(slotPos[place] + gap);
    slotAddLabel->text = toText(PriceOfCraftSlot(*fieldUnit, forSale));
}

Sequence CraftPanel::SlotSortCor()
{
    constexpr double whileThePlayerLooks = 1, gliding = 0.25;
    const auto isLetGo = [this] { return !dragStartState; };
    co_await seconds(whileThePlayerLooks);
    co_await until(isLetGo); // no box glides away from the finger
    MackSlotPosition(gliding);
}

bool CraftPanel::HoldsFinished() const
{
    return std::ranges::any_of(slotOrder,
                               [this](int slot) { return CraftSlotOf(*fieldUnit, slot) == e_CraftSlot::Finished; });
}

Ref<CraftRecipeRow> CraftPanel::FirstToMake() const
{
    const auto canBeMade = [](const Ref<CraftRecipeRow>& recipe) {
        return recipe->object().activeSelf() && recipe->tkDreg->interactable && MissingFor(*recipe).empty();
    };
    const auto found = std::ranges::find_if(recipes->Rows(), canBeMade);
    return found == recipes->Rows().end() ? nullptr : *found;
}

const Object& CraftPanel::FirstBox() const
{
    return productBottomItem[size_t(slotOrder[0])]->object();
}

// Nobody begins before somebody runs the place, and who follows the hand isn't asked for diamonds. A lesson that leads
// has seen to all that it needs.
void CraftPanel::ShowHowToBegin()
{
    const int slot = FreeSlot();
    const auto recipe = IsLed() ? recipes->Rows().front() : FirstToMake();
    if (slot >= 0 && Worker() != 0 && recipe)
        HVFingerManager::Instance()->FingerAniMotionTypeProductionThree(object(), recipe->object(),
                                                                        productBottomItem[size_t(slot)]->object());
}

int CraftPanel::FreeSlot() const
{
    for (int slot = 0; slot < craftSlots; ++slot)
        if (CraftSlotOf(*fieldUnit, slot) == e_CraftSlot::Empty)
            return slot;
    return -1;
}

// One more slot

void CraftPanel::BottomSlotClick()
{
    const auto tutorial = TutorialManager::Instance();
    const int slot = CraftSlotForSale(*fieldUnit);
    const std::string step = "SlotBoxQuickBuy"_lesson + std::to_string(slot + 1);
    PlayClick();
    if (slot < 0 || IsBusy() || !MayBuySlot() || !tutorial->TutorialPassByValue(step))
        return;
    if (UserDataManager::Instance()->GetCash() < PriceOfCraftSlot(*fieldUnit, slot))
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    if (!completeButton->Press())
        return;
    UnlockSlot(slot);
    tutorial->TutorialNextStep(step);
}

void CraftPanel::UnlockSlot(int slot)
{
    const int price = PriceOfCraftSlot(*fieldUnit, slot);
    if (!UserDataManager::Instance()->SpendCash(price))
        return;
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, "슬롯 확장", fieldUnit->unit_index, slot, price);
    asking = DBSend_Set_UnlockSlot(fieldUnit->guid, slot).Request();
    OpenCraftSlot(*fieldUnit, slot);
    productBottomItem[size_t(slot)]->SetSlotItemData(slot, *this);
    MackSlotPosition();
    completeButton->Ask(false);
}

// A recipe comes into a slot

void CraftPanel::LeftItemClick(CraftRecipeRow& recipe)
{
    selectLeftItem = recipe;
    pointerGroup->setActive(true);
    if (!IsLed())
        CloseOffer();
}

void CraftPanel::LeftItemRelease()
{
    if (const auto dragged = object().get<RecipeCarrier>()->dregItem)
        dragged->StopDragging();
    pointerGroup->setActive(false);
}

bool CraftPanel::BoxDisState(vec3 place) const
{
    constexpr float near = 420;
    const auto isNear = [&](vec3 there) { return glm::distance(vec2(there), vec2(place)) < near; };
    return isNear(vec3(0)) || std::ranges::any_of(productBottomItem, [&](const Ref<CraftSlotBox>& box) {
               return box->object().active() && isNear(object().toLocal(box->object().worldPosition()));
           });
}

bool CraftPanel::RightItemChack() const
{
    return !IsBusy() && selectLeftItem && MissingFor(*selectLeftItem).empty();
}

bool CraftPanel::SlotActionActiveState() const
{
    return !IsBusy() && selectLeftItem && FreeSlot() >= 0;
}

void CraftPanel::InsertMaterialSprite()
{
    if (!SlotActionActiveState())
        return;
    selectSlotIndex = FreeSlot();
    productBottomItem[size_t(selectSlotIndex)]->InsertMaterialSprite(selectLeftItem->itemData.material_index);
}

void CraftPanel::SlotDeleteMaterialSprite()
{
    if (selectSlotIndex >= 0)
        productBottomItem[size_t(selectSlotIndex)]->DeleteMaterialSprite();
    selectSlotIndex = -1;
}

void CraftPanel::MakeMaterial()
{
    const int slot = selectSlotIndex;
    const s_Material product = RightItemChack() ? ProductOf(*selectLeftItem, *fieldUnit) : s_Material();
    if (product.material_index == 0 || slot < 0 || CraftSlotOf(*fieldUnit, slot) != e_CraftSlot::Empty)
        return SlotDeleteMaterialSprite();
    for (const s_NeedItemData& need : IngredientsOf(product))
        DeleteMaterialInven(need.index, need.value);
    const PendingAnswer begun = FillSlot(fieldUnit, slot, product);
    TalkOfStart(product);
    if (product.product_reduce_time > 0)
        UiTextHudMulti(object(),
                       IntTimeSpanToTimeStringForProduct(std::chrono::seconds(product.product_reduce_time), false),
                       {.depth = overScreens});
    if (WaitsForServer())
        asking = start(ShowBegunAfter(begun, slot));
    else
        ShowBegun(slot);
}

void CraftPanel::StartBuyMaterialPopup()
{
    if (SlotActionActiveState())
        doGuided("NoMtrlPop"_lesson, [this] {
            CoverCosts(MissingFor(*selectLeftItem), *fieldUnit, callOf(this, &CraftPanel::MtrlBuyOrderOk),
                       OfferMaterials);
        });
}

void CraftPanel::MtrlBuyOrderOk()
{
    InsertMaterialSprite();
    MakeMaterial();
}

Sequence CraftPanel::ShowBegunAfter(PendingAnswer agreement, int slot)
{
    co_await agreement;
    ShowBegun(slot);
}

void CraftPanel::ShowBegun(int slot)
{
    CraftSlotBox& box = *productBottomItem[size_t(slot)];
    const s_Material& begun = fieldUnit->pMtrlData[size_t(slot)];
    selectSlotIndex = -1;
    box.InsertMakeMaterial();
    box.BuffIconSet(begun);
    start(ProductFallCoroutine(begun));
}

// It leaves the slot

bool CraftPanel::FinishFront(int slot, eCouponItem coupon)
{
    if (slot < 0 || CraftSlotOf(*fieldUnit, slot) != e_CraftSlot::Working || IsBusy())
        return false;
    const auto finished = FinishSlot(fieldUnit, slot, coupon);
    if (finished)
        asking = start(TakeAfter(*finished, slot));
    return finished.has_value();
}

Sequence CraftPanel::TakeAfter(PendingAnswer finished, int slot)
{
    co_await finished;
    MakeMaterialComplete(slot);
}

bool CraftPanel::MakeMaterialComplete(int slot)
{
    Running request;
    const auto done = CollectSlot(fieldUnit, slot, &request);
    if (!done)
        return false;
    Co_SlotSortDelay.stop(); // who takes one looks for the next: the boxes wait anew
    if (WaitsForServer())
        asking = request;
    PartOf<FieldUnitObject>(fieldUnit)->DropItem(
        *done, {.startTarget = productBottomItem[size_t(slot)]->itemTexture, .uiTarget = true});
    recipes->StartList(*this); // who wanted it may have enough now
    return true;
}

} // namespace quillhaven
