/*
 * Turns one choice at the workbench, a material with a direction and a number of times, into what
 * it takes, costs and gives, and sends it to the server. The direction picks which columns of the
 * material's row are read. Stock, gold, analytics, tutorial and quests change only in the callback
 * on the pending answer, which works on a copy of the choice as it was sent.
 */
#include "production/workshops/crafting.h"

#include "core/analytics.h"
#include "core/lessons.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "quests/quest_manager.h"
#include "tutorial/tutorial_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

int CraftingWork::Source() const
{
    return state == eCraftingState::CRAFTING ? material.craft_material1 : material.decompositionMat;
}

int CraftingWork::EachTime() const
{
    return state == eCraftingState::CRAFTING ? material.craft_material1_amount : 1;
}

int CraftingWork::PiecesEachTime() const
{
    return state == eCraftingState::CRAFTING ? 1 : material.decompositionDesAmt;
}

s_RewardItemData CraftingWork::Result() const
{
    return {.reward_kind = e_RewardType::Mater, .reward_value = material.material_index, .reward_amount = Pieces()};
}

NeededItems CraftingWork::Needs() const
{
    return {{.index = Source(), .value = SourceAmount()}, {.index = HVCashPopupItem::gold, .value = Gold()}};
}

int CraftingWork::MostTimes() const
{
    // With 17 held at 5 a time and 1000 gold at 400 a time the limits are 3 and 2, so the result
    // is 2. The floor of 1 holds even when the player has nothing, so callers still have to check
    // the costs.
    const auto timesFor = [](int64_t held, int needed) { return needed > 0 ? held / needed : 0; };
    return int(std::max<int64_t>(1, std::min(timesFor(MaterialInvenCountByIndex(Source()), EachTime()),
                                             timesFor(UserDataManager::Instance()->GetGold(), material.craft_gold))));
}

namespace
{

void BookCrafting(const CraftingWork& work)
{
    const auto tutorial = TutorialManager::Instance();
    const auto user = UserDataManager::Instance();
    const int material = work.material.material_index;
    DeleteMaterialInven(work.Source(), work.SourceAmount());
    AddInvenItem(work.Result());
    if (!tutorial->TutorialState())
        user->SpendGold(work.Gold());
    // Taking apart ends here; the spending event, the lesson's step and the quest's count belong
    // to making alone.
    if (work.state != eCraftingState::CRAFTING)
        return;
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Gold, "크래프팅", material, 0, work.Gold());
    tutorial->TutorialNextStep("CraftingMakeBtnClick"_lesson);
    QuestManager::Instance()->QuestStateChange(eMissionKind::CRAFTING_COUNT, material, work.Pieces());
}

} // namespace

const ServerModes craftingModes{
    {"craft", Script::Mtrl},
    {"decompose", Script::Mtrl},
};

PendingAnswer DBSend_Crafting(const CraftingWork& work)
{
    const bool isMaking = work.state == eCraftingState::CRAFTING;
    // Making sends the pieces, taking apart the times: 3 times at 2 pieces each sends 3, not 6.
    return Send(isMaking ? "craft" : "decompose",
                {work.material.material_index, isMaking ? work.Pieces() : work.times, int(IsLed())})
        .Then([work] { BookCrafting(work); });
}

} // namespace quillhaven
