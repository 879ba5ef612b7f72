// What the town's HUD and open screens show of the player's state.
#include "user/user_data_manager.h"

#include "engine/report.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"

namespace quillhaven
{

namespace
{

// By value: the screen may take its leave meanwhile.
void Tell(std::function<void(int64_t)> screen, int64_t amount)
{
    if (screen)
        guarded("A label of the open screen", [&] { screen(amount); });
}

} // namespace

Ref<UIMain> UserDataManager::FindMainUILabel()
{
    return FindScreen<UIMain>();
}

void UserDataManager::UiUpdate(bool isPassMoneyExp)
{
    const auto show = [hud = FindMainUILabel()](void (UIMain::*label)()) {
        if (hud)
            (hud.get()->*label)();
    };
    if (!isPassMoneyExp)
    {
        show(&UIMain::SetGold);
        Tell(GoldLabelCallBack, GetGold());
        show(&UIMain::SetCash);
        Tell(CashLabelCallBack, GetCash());
        show(&UIMain::SetExp);
    }
    show(&UIMain::SetCube);
    Tell(SpLabelCallBack, GetSocialPoint());
    show(&UIMain::SetSocialPoint);
    show(&UIMain::SetHappyPoint);
    show(&UIMain::SetCustomMileage);
    Tell(CustomMileageLabelCallBack, GetCustomMileage());
    show(&UIMain::SetGachaMileage);
    Tell(GachaMileageLabelCallBack, GetGachaMileage());
    show(&UIMain::SetMiniGameChip);
    Tell(MiniGameChipLabelCallBack, GetMiniGameChip());
}

void UserDataManager::ShowLevelUp_Value(int level, int64_t exp, int maxExp)
{
    if (const auto hud = FindMainUILabel())
    {
        hud->SetLevel(level);
        hud->SetExpTemp(int(exp), maxExp);
    }
}

void UserDataManager::UpdateLevel()
{
    if (const auto hud = FindMainUILabel())
        hud->SetLevel();
}

void UserDataManager::UpdateExp()
{
    if (const auto hud = FindMainUILabel())
        hud->SetExp();
}

} // namespace quillhaven
