/*
 * Keeps a list of labels for each of three amounts and hands UserDataManager callbacks that write
 * a new amount into them or make the icons beside them hop. Opening a screen adds its labels to
 * the lists, and the same call drops those that no longer count.
 */
#include "ui/money_labels.h"

#include <vector>

#include "engine/text.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using MoneyLabels = std::vector<Ref<Label>>;

// The callbacks hold references to these lists, so they must live as long as the callbacks do.
MoneyLabels goldLabels, cashLabels, socialPointLabels;

// The screens below go on showing it, too.
std::function<void(int64_t)> ShowOn(MoneyLabels& labels, const Ref<Label>& added, int64_t now)
{
    // Taking out the added label first keeps it from being listed twice when its screen opens
    // again.
    std::erase_if(labels, [&](const Ref<Label>& each) { return !each || each == added || !each->counts(); });
    if (added)
        labels.push_back(added);
    const auto show = [&labels](int64_t amount) {
        for (const auto& label : labels)
            if (label)
                label->text = toText(amount);
    };
    show(now);
    return show;
}

// What has landed there makes the picture beside the amount hop.
std::function<void()> HopBeside(const MoneyLabels& labels)
{
    constexpr float high = 1.3f;
    constexpr double lasts = 0.15;
    return [&labels] {
        for (const auto& label : labels)
            if (const auto pill = label ? label->object().parent() : nullptr)
                if (const auto icon = pill->getBelow<Sprite>(); icon.size() > 1) // after the pill's own
                {
                    // Jumps to full size at once and shrinks back, so another landing starts the
                    // hop afresh.
                    icon[1]->object().setScale(vec3(high));
                    ScaleTween::begin(icon[1]->object(), lasts, vec3(1));
                }
    };
}

} // namespace

void ShowMoneyOn(Ref<Label> gold, Ref<Label> cash, Ref<Label> socialPoints)
{
    const auto user = UserDataManager::Instance();
    user->GoldLabelCallBack = ShowOn(goldLabels, gold, user->GetGold());
    user->CashLabelCallBack = ShowOn(cashLabels, cash, user->GetCash());
    user->SpLabelCallBack = ShowOn(socialPointLabels, socialPoints, user->GetSocialPoint());
    user->GoldUiItemMoveEndCallBack = HopBeside(goldLabels);
    user->CashUiItemMoveEndCallBack = HopBeside(cashLabels);
    user->SpUiItemMoveEndCallBack = HopBeside(socialPointLabels);
}

void StopShowingMoney()
{
    // Adds nothing, but runs the clearing in ShowOn and writes the amounts to the labels that
    // remain.
    ShowMoneyOn(nullptr, nullptr);
}

} // namespace quillhaven
