#include "custom/closet/costume_price.h"

#include "data/reward_item.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/question.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void CostumePrice::Add(int costType, int64_t amount)
{
    switch (e_RewardType(costType))
    {
    case e_RewardType::Gold:
        gold += amount;
        break;
    case e_RewardType::Cash:
        cash += amount;
        break;
    case e_RewardType::CustomMileage:
        mileage += amount;
        break;
    default:
        break;
    }
}

bool CostumePrice::IsAffordable() const
{
    constexpr int lacksMileage = 1256;
    const auto user = UserDataManager::Instance();
    if (user->GetGold() < gold)
        OpenScreen<UIPopupLackGoldCash>()->UIPopupLackGold();
    else if (user->GetCash() < cash)
        OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    else if (user->GetCustomMileage() < mileage)
        ShowMessage(Text(lacksMileage));
    else
        return true;
    return false;
}

} // namespace quillhaven
