// Questions and messages to which nothing in the game leads.
#include "devtools/developer_page.h"
#include "shops/catalogue.h"
#include "shops/hv_cash_popup.h"
#include "shops/store_package_popup.h"
#include "shops/ui_popup.h"
#include "shops/ui_popup_one.h"
#include "town/units/field_unit_manager.h"

namespace quillhaven
{

namespace
{

// Samples for the questions below. The same amounts serve several of them, whatever the real
// prices are.
constexpr int cottage = 20, cash = 10, gold = 500;

Ref<UIPanelHVCashPopupScript> Offer()
{
    return OpenScreen<UIPanelHVCashPopupScript>();
}

// The building has to be set before the popup is asked to start, since QuickProductPopup gets no
// argument that names it.
void AskToFinishProduct()
{
    const auto popup = OpenScreen<UIPopup>();
    popup->selectObject = FieldUnitManager::Instance()->GetUnitOfType(FIELD_FACTORY_V1);
    popup->QuickProductPopup();
}

// Plain function pointers, so the lambdas here must not capture anything. The order is the order
// in which the questions are asked, and a new one can be put anywhere.
void (*const questions[])() = {
    [] { Offer()->StartCashPopupLackGold(gold); },
    [] { Offer()->StartPopupMarketItemBuy(gold); },
    [] { Offer()->StartCashPopupBilding(cottage, cash); },
    [] { Offer()->StartCashPopupOrder(cash); },
    [] { Offer()->StartCashPopupDungeonListReset(cash); },
    [] { Offer()->StartBuyAnimalDungeonStage(cash); },
    [] { OpenScreen<StorePackagePopup>()->Open(GetCurrentStartPackageData()); },
    [] { OpenScreen<StorePackagePopup>()->Open(GetCurrentStartPackageData(), UITimeSale::BUSH); },
    AskToFinishProduct,
    [] { OpenScreen<UIPopup>()->SlotOpenPopup("Open this slot?", 2); },
    [] { OpenScreen<UIPopup>()->SlotBuyPopup("One more slot?"); },
    [] { OpenScreen<UIPopup>()->OrderOk("It is ordered."); },
    [] { OpenScreen<UIPopup>()->PotalPopup(); },
    [] { OpenScreen<UIPopup>(e_UiPanel_GameExit)->ExitPopup(); },
    [] { OpenScreen<UIPopupOne>()->HeroSelectPopup(); },
    [] { OpenScreen<UIPopupOne>()->PotalNo(); },
    [] { OpenScreen<UIPopupOne>()->ProductNo(); },
};

void AskNext()
{
    // It lives on between presses, and the remainder leads back to the start. With 17 questions
    // the first press asks number 0, the 17th number 16, and the 18th number 0 again.
    static size_t next = 0;
    questions[next++ % std::size(questions)]();
}

} // namespace

const UnopenedScreens unopenedQuestions{{"Ask what nobody asks", AskNext}};

} // namespace quillhaven
