#include "shops/money_header.h"

#include "shops/ui_cash_store.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses moneyHeaderClass{classOf<MoneyHeader>};

void MoneyHeader::describe(Class<MoneyHeader> c)
{
    using T = MoneyHeader;
    c.fields<&T::goldLabel, &T::cashLabel>();
    c.click("goldObj", &T::GoldClick).lesson().click("cashObj", &T::CashClick).lesson();
}

void MoneyHeader::on_shown()
{
    ShowMoneyOn(goldLabel, cashLabel);
}

void MoneyHeader::on_hidden()
{
    StopShowingMoney();
}

void MoneyHeader::GoldClick()
{
    PlayClick();
    OpenScreen<UICashStore>()->StartUIGoldStore(false);
}

void MoneyHeader::CashClick()
{
    PlayClick();
    OpenScreen<UICashStore>()->StartUICashStore(false);
}

} // namespace quillhaven
