// The player's gold and gems at the top of a screen. A tap on either leads to the store. Layouts lay
// Prefabs/Q_UI_Prefabs/MoneyHeader there; the screen itself has nothing to do.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class MoneyHeader : public Component
{
public:
    void on_shown() override;
    void on_hidden() override;

    static void describe(Class<MoneyHeader>);

private:
    void GoldClick();
    void CashClick();

    Ref<Label> goldLabel, cashLabel;
};

} // namespace quillhaven
