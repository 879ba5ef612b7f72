#include "shops/orders/piggy_bank_meat.h"

#include "town/views/field_unit_object.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

void FeedPiggyBank(const Ref<FieldUnitObject>& board, int points)
{
    using enum e_RewardType;
    const Ref<Object> bank = UiManager::Instance()->GetUiMainScript()->gPiggyBankBtn;
    if (!board || points <= 0 || !bank || !bank->active())
        return;
    DropPlan plan{.uiTarget = true};
    plan.rewardPosList[PiggyBankMeat] = bank->worldPosition();
    board->FieldUnitDropItem({{PiggyBankMeat, 0, points}}, plan);
}

} // namespace quillhaven
