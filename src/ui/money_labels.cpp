#include "ui/money_labels.h"

#include "engine/text.h"
#include "engine/ui/label.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void ShowMoneyOn(Ref<Label> gold, Ref<Label> cash, Ref<Label> socialPoints)
{
    const auto showOn = [](Ref<Label> label, int64_t now) {
        const auto show = [label](int64_t amount) {
            if (label)
                label->text = toText(Amount(amount));
        };
        show(now);
        return show;
    };
    const auto user = UserDataManager::Instance();
    user->GoldLabelCallBack = showOn(gold, user->GetGold());
    user->CashLabelCallBack = showOn(cash, user->GetCash());
    user->SpLabelCallBack = showOn(socialPoints, user->GetSocialPoint());
}

void StopShowingMoney()
{
    const auto user = UserDataManager::Instance();
    user->GoldLabelCallBack = user->CashLabelCallBack = user->SpLabelCallBack = nullptr;
}

} // namespace quillhaven
