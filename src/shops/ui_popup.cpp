/*
 * Asks many kinds of question in one popup and runs what belongs to a yes. Each question method
 * passes its text and an action to Ask, which stores the action in confirmed; PopupConfirm takes
 * it out, runs it and closes the popup. Most actions work on contentsObject, which has to be set
 * beforehand, either by calling a named method on it or by reading its hero, product or order.
 * Leaving the game goes its own way through leavesGame, and cancelling an order keeps the popup
 * open until the server has answered.
 */
#include "shops/ui_popup.h"

#include "core/app_services.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "heroes/hero_scroll.h"
#include "heroes/ui_hero.h"
#include "production/slot_work.h"
#include "production/workshops/product_item.h"
#include "production/workshops/ui_product.h"
#include "shops/orders/dragon_order_requests.h"
#include "shops/orders/ui_notice.h"
#include "shops/ui_popup_one.h"
#include "town/editing/ui_info.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/popup_motion.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void TellOfLack(bool gold)
{
    const auto popup = OpenScreen<UIPopupLackGoldCash>();
    gold ? popup->UIPopupLackGold() : popup->UIPopupLackCash();
}

// False where the price is neither in gold nor in cash: nobody sells such a hero.
bool Pay(const FieldNpcData_DB& hero)
{
    constexpr int forGold = 1, forCash = 2, cashShort = 140;
    const auto user = UserDataManager::Instance();
    // The amount is compared first, so a player who is short gets a message and nothing is spent.
    // All such branches end in the false below.
    const bool inGold = hero.buy_type == forGold, inCash = hero.buy_type == forCash;
    if (inGold && user->GetGold() < hero.buy_gold)
        TellOfLack(true);
    else if (inGold)
        return user->SpendGold(hero.buy_gold);
    else if (inCash && user->GetCash() < hero.buy_cash)
        OpenScreen<UIPopupOne>()->PopNormal(Text(cashShort));
    else if (inCash)
        return user->SpendCash(hero.buy_cash);
    return false;
}

void Hire(const Ref<Object>& row)
{
    // A copy, so the hero that is paid for is also the one that is added, whatever happens to the
    // row.
    const FieldNpcData_DB hero = row->get<HeroItem>()->heroItem;
    // Paying comes first: if it fails, no hero is added and the screen stays open.
    if (!Pay(hero))
        return;
    row->getAbove<UIHero>()->HeroInvenAdd(hero);
    // The row may also stand where there is no such screen above it; then there is nothing to
    // close.
    if (const auto screen = row->getAbove<UIinfo>())
        screen->HeroBuyUIExit();
}

void Produce(const Ref<Object>& item)
{
    constexpr int cubesShort = 145;
    const s_Material product = item->get<ProductItem>()->productItem;
    // Only checks that there are enough cubes; having exactly the needed number will do. Nothing
    // is taken here.
    if (UserDataManager::Instance()->GetCube() < product.product_boxuse)
        return OpenScreen<UIPopupOne>()->BuyNo(Text(cubesShort));
    item->getAbove<UIProduct>()->ProductItemStart(product);
    if (const auto screen = item->getAbove<UIinfo>())
        screen->UIExit();
}

} // namespace

const GameScreen<UIPopup> popupScreen{e_UiPanel_Popup, "UIPanelPopup", {.isFresh = true}};
const GameScreen<UIPopup> gameExitScreen{e_UiPanel_GameExit, "UIPanelPopup", {.rise = 5100}};

void UIPopup::describe(Class<UIPopup> c)
{
    c.fields<&UIPopup::contLabel, &UIPopup::ContSprite, &UIPopup::price>();
    c.click("okBtn", &UIPopup::PopupConfirm).click("cancelBtn", &UIPopup::UIPopupExit);
}

// What it can ask

void UIPopup::Ask(const std::string& question, std::function<void()> yes, bool costsCash)
{
    contLabel->text = question;
    // The sprite is shown just for questions whose yes costs cash.
    ContSprite->setActive(costsCash);
    confirmed = std::move(yes);
}

std::function<void()> UIPopup::Tell(const char* method, const Argument& value) const
{
    // contentsObject is looked up when the player answers, not when the question is put, and may
    // be gone by then. Only the pointer to the method's name is kept, so the name must outlive the
    // question, as a string literal does.
    return [this, method, value] {
        if (contentsObject)
            contentsObject->call(method, value);
    };
}

void UIPopup::QuickProduct(const std::string& question, int slot)
{
    Ask(question, Tell("ProductSlotComplet", slot), true);
}

void UIPopup::QuickQuest(const std::string& question, int quest)
{
    Ask(question, Tell("QuestQuickComplete", quest), true);
}

void UIPopup::SlotOpenPopup(const std::string& question, int slot)
{
    Ask(question, Tell("UnlockSlot", slot));
}

void UIPopup::SlotBuyPopup(const std::string& question)
{
    // The cash is checked at the answer, since it can change while the question is open. With none
    // at all the player is told so and nothing is bought.
    Ask(question,
        [buy = Tell("BuySlotComplete")] { UserDataManager::Instance()->GetCash() < 1 ? TellOfLack(false) : buy(); });
}

void UIPopup::CommentDelete(const std::string& question)
{
    Ask(question, Tell("DeleteComment"));
}

void UIPopup::HeroBuyPopup()
{
    constexpr int hire = 136;
    // contentsObject must already hold a hero's row here, because its name goes into the question.
    Ask("LV.10 " + contentsObject->get<HeroItem>()->heroItem.name + Text(hire), [this] { Hire(contentsObject); });
}

void UIPopup::QuickProductPopup()
{
    constexpr int rightNow = 138;
    // selectObject is read on the yes, so it must still be the wanted one then.
    const auto finish = [this] { FinishSlot(selectObject, 0); };
    Ask(Text(rightNow), finish, true);
}

void UIPopup::ProductPopup(const std::string& question)
{
    Ask(question, [this] { Produce(contentsObject); });
}

void UIPopup::OrderCancel(const std::string& question)
{
    Ask(question, [this] { start(CancelOrder()); });
}

Sequence UIPopup::CancelOrder()
{
    const auto card = contentsObject->get<NoticeItem>();
    const auto next = DBSend_GetNpcDelOrder(card->Slot(), card->Order().index);
    // Kept so that PopupExit can tell that the request is still under way. The call that
    // PopupConfirm makes after the yes then does nothing.
    cancelling = next.Then(callOf(card, &NoticeItem::OrderIsCancelled)).Request();
    co_await next;
    // The answer is there, so this call can close the popup.
    PopupExit();
}

void UIPopup::BlockOrderCancel(const std::string& question)
{
    Ask(question, [this] {
        // The delegate is looked at on the yes, so it may be set after the question has been put.
        if (gConfirmDelegate)
            gConfirmDelegate();
    });
}

void UIPopup::ExitPopup()
{
    constexpr int leave = 139;
    // Pauses the game while the question stands; on_hidden ends the pause. No action is passed to
    // Ask, as PopupConfirm sees leavesGame first and closes the app.
    leavesGame = StateManager::Instance()->activeGamePause = true;
    Ask(Text(leave));
}

void UIPopup::PotalPopup()
{
    constexpr int enter = 137;
    Ask(Text(enter));
}

void UIPopup::OrderOk(const std::string& message)
{
    // An empty action rather than none: without one PopupConfirm would return early and the button
    // would not close the message.
    Ask(message, [] {});
}

// How it is answered

void UIPopup::PopupConfirm()
{
    if (leavesGame)
        return CloseApp(true);
    const auto tutorial = TutorialManager::Instance();
    // Nothing happens without an action, or while the tutorial does not let this button pass.
    if (!confirmed || !tutorial->TutorialPassByValue("PopupOk"_lesson))
        return;
    tutorial->TutorialNextStep("PopupOk"_lesson);
    // The action is taken out before it runs, so a second click while the popup is still closing
    // finds none and cannot pay or send twice.
    std::exchange(confirmed, nullptr)();
    PopupExit();
}

void UIPopup::UIPopupExit()
{
    const auto state = StateManager::Instance();
    // In the title menu and while loading, the popup is closed at once, without the tutorial, the
    // sound or the closing motion.
    if (state->GetLevel_1_State() == L1_TITLE_MENU || state->Get_Game_scene_num() == LOADING_SCENE)
        return UiManager::Instance()->CloseUiPanelGameObj(object());
    // The question about leaving can be dismissed at any point of the tutorial, so it skips the
    // guided step below.
    if (leavesGame)
        return PopupExit();
    doGuided("ExitButton"_lesson, [this] { PopupExit(); });
}

// Not before the server has told what follows a cancelled order.
void UIPopup::PopupExit()
{
    // Returns without sound or motion; CancelOrder calls again once the answer has come.
    if (cancelling.lasts())
        return;
    PlayClick();
    object().get<PopupMotion>()->Close();
}

void UIPopup::on_hidden()
{
    // Done on hiding, so the pause ends whichever way the popup was closed. Other questions never
    // set it and leave it alone.
    if (leavesGame)
        StateManager::Instance()->activeGamePause = false;
}

} // namespace quillhaven
