#include "rewards/reward_choice.h"

#include "buildings/building_tables.h"
#include "buildings/town_skin_manager.h"
#include "buildings/town_skin_requests.h"
#include "heroes/hero_requests.h"
#include "rewards/dg_reward_item_info.h"
#include "rewards/hv_item_info_tooltip.h"
#include "rewards/reward_flights.h"
#include "town/editing/field_input_manager.h"
#include "town/editing/placing_requests.h"
#include "town/units/field_unit_manager.h"
#include "town/units/unit_tables.h"
#include "ui/widgets/moving_message.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

using enum e_DGRewardPopupType;

// Of a look that the player has already, its price is left, where the server pays it.
s_RewardItemData WorthOf(const s_RewardItemData& thing)
{
    const auto skins = TownSkinManager::Instance();
    const bool isLook = thing.reward_kind == e_RewardType::TownSkin;
    if (!isLook || !skins->paysForSecond || !skins->IsHaveTownSkin(thing.reward_value))
        return thing;
    const s_TownSkinData& look = townSkinTable.find(thing.reward_value);
    return {.reward_kind = e_RewardType(look.costType), .reward_amount = look.costAmount};
}

e_UITooltipType TooltipOf(e_DGRewardPopupType choice)
{
    return choice == EVENT_REWARD_BUILD ? e_UITooltipType::EVENT_STEP_REWARD
           : choice == TOWNSKIN_REWARD  ? e_UITooltipType::TOWNSKIN_REWARD
                                        : e_UITooltipType::SELECTIVE_HERO_REWARD;
}

} // namespace

const LayoutClasses rewardChoiceClass{classOf<RewardChoice>};

void RewardChoice::describe(Class<RewardChoice> c)
{
    using T = RewardChoice;
    c.fields<&T::EventRewardLabel, &T::EventItemGroup, &T::EventRewardButtonGroup, &T::TownSkinButtonGroup,
             &T::builtBtn, &T::invenBtn, &T::townSkinBtn, &T::moveMsg>();
    c.click("builtBtn", &T::BuildRewardBuilding).click("invenBtn", &T::StoreRewardBuilding);
    c.click("townSkinBtn", &T::SelectiveRewardOneBtnClick).click("EventRewardLabel", &T::MsgAction);
}

void RewardChoice::Offer(e_DGRewardPopupType type, const s_EventStep_RewardData& offer, int chosen)
{
    uiType = type;
    eventStep_RewardData = offer;
    slotIndex = chosen;
    isEventRewardClick = false;
    EventRewardLabel->text = offer.text;
    EventRewardButtonGroup->setActive(type == EVENT_REWARD_BUILD);
    TownSkinButtonGroup->setActive(type != EVENT_REWARD_BUILD);

    const auto slots = Slots();
    for (const auto& slot : EventItemGroup->children())
        slot->setActive(false);
    for (size_t i = 0; i < slots.size(); ++i)
    {
        slots[i]->object().setActive(true);
        slots[i]->SetChoice(WorthOf(offer.itemList[i]), TooltipOf(type), object().parent(), int(i) + 1);
        slots[i]->StartRewardAni();
    }
    LineUp(EventItemGroup->children(), 400);
    MarkChosen();
}

std::vector<Ref<DGRewardItemInfo>> RewardChoice::Slots() const
{
    auto slots = EventItemGroup->getBelow<DGRewardItemInfo>(true);
    slots.resize(std::min(slots.size(), eventStep_RewardData.itemList.size()));
    return slots;
}

void RewardChoice::SelectEventRewardItem(int selBoxIndex)
{
    slotIndex = selBoxIndex;
    MarkChosen();
}

void RewardChoice::MarkChosen()
{
    for (int box = 1; const auto& slot : Slots())
        slot->MarkChosen(box++ == slotIndex);
    for (const auto& button : {builtBtn, invenBtn, townSkinBtn})
        button->setEnabled(slotIndex > 0);
}

// Once, whatever is pressed afterwards.
const s_RewardItemData* RewardChoice::Take()
{
    const size_t line = size_t(slotIndex) - 1;
    if (isEventRewardClick || line >= eventStep_RewardData.itemList.size())
        return nullptr;
    isEventRewardClick = true;
    return &eventStep_RewardData.itemList[line];
}

// --- A building

// Whoever thinks better of it while they hold it over the town chooses again.
void RewardChoice::BuildRewardBuilding()
{
    const auto* taken = Take();
    if (!taken)
        return;
    const auto town = FieldUnitManager::Instance();
    const auto input = FieldInputManager::Instance();
    const FieldUnitShopData_DB& building = _fieldUnitShop_DB.find(taken->reward_value);
    const vec3 place = town->GetAsidePosForSameUnit(building.unit_index, building.rotate);
    onTaken();
    town->CreateFieldUnit_Buy(building.unit_index, place, building.rotate, true);
    input->curEventRewardData = eventStep_RewardData;
    input->curEventRewardIndex = slotIndex;
}

void RewardChoice::StoreRewardBuilding()
{
    const auto* taken = Take();
    if (!taken)
        return;
    DBSend_Get_Place_Inven(taken->reward_value);
    FlyReward(Slots()[size_t(slotIndex) - 1]->object(), *taken, true);
    FieldInputManager::Instance()->ResetEventEndReward();
    onTaken();
}

// --- A look for the town, or a hero

void RewardChoice::SelectiveRewardOneBtnClick()
{
    const auto* taken = Take();
    if (!taken)
        return;
    const bool isLook = WorthOf(*taken).reward_kind == e_RewardType::TownSkin;
    if (uiType == SELECTIVE_REWARD_HERO)
        TakeHero(*taken);
    else if (!isLook)
        DBSend_BuyTownSkin(taken->reward_value, 0, true);
    onTaken();
    if (!isLook)
        return;
    const auto input = FieldInputManager::Instance();
    input->curEventRewardData = eventStep_RewardData;
    input->curEventRewardIndex = slotIndex;
    input->SelectUnitObjectTownSkin(townSkinTable.find(taken->reward_value).index, slotIndex);
}

void RewardChoice::TakeHero(const s_RewardItemData& hero)
{
    DBSend_GetBuyHeroEvent({.kind = hero.reward_value, .grade = hero.reward_amount, .isChosen = true});
    FlyReward(Slots()[size_t(slotIndex) - 1]->object(), hero, true);
}

// --- What it says, once more across the whole screen

void RewardChoice::MsgAction()
{
    moveMsg->Say(eventStep_RewardData.text);
}

} // namespace quillhaven
