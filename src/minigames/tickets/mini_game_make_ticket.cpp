/*
 * Handles one place at the bench where materials become tickets for a mini-game. It fetches the
 * data of its slot and derives from them whether it waits, is at work or has finished, and shows
 * the matching buttons and icons. While it works, each frame compares the server's time with the
 * end and renews the remaining time and the price of finishing early. The buttons send requests
 * and wait for the answer in coroutines; if it is good, the parent is asked to refresh its slots.
 * Parent and slot must be set before anything else is used.
 */
#include "minigames/tickets/mini_game_make_ticket.h"

#include <algorithm>

#include "buildings/upgrades/upgrade_costs.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "data/cash_prices.h"
#include "data/resource_paths.h"
#include "engine/text.h"
#include "events/season/season_event_manager.h"
#include "minigames/mini_game_requests.h"
#include "minigames/tickets/ui_panel_mini_game_ticket.h"
#include "production/product_effects.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/material_tables.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/reward_icons.h"
#include "shops/ui_panel_hv_material_cash_popup.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/ask_twice.h"
#include "ui/widgets/held_count.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void ShowMaterial(const Ref<TextureView>& icon, int material)
{
    // Tickets are looked up as materials too, so SetMakeTicketInfo() can use this for its own
    // picture.
    IconTextureSetByRewardDate(icon, {.reward_kind = e_RewardType::Mater, .reward_value = material});
}

} // namespace

const LayoutClasses makeTicketClass{classOf<MiniGameMakeTicket>};

void MiniGameMakeTicket::Need::describe(Class<Need> c)
{
    c.fields<&Need::place, &Need::icon, &Need::heldLabel, &Need::needLabel>().field<&Need::tooltip>("icon");
}

void MiniGameMakeTicket::describe(Class<MiniGameMakeTicket> c)
{
    using T = MiniGameMakeTicket;
    c.fields<&T::ticketTexture, &T::ticketLabel, &T::startBtnLabel, &T::endBtnLabel, &T::cashBtnLabel,
             &T::progressLabel, &T::waitGroup, &T::makeGroup, &T::videoGroup, &T::progressObj, &T::startBtn, &T::endBtn,
             &T::effectBtn, &T::progressBar, &T::cashBtn>();
    // The two lists go together: ShowNeeds() uses one index for both.
    c.field<&T::needs>(2).field<&T::makingIcons>(2);
    c.click("startBtn", &T::MakeTicketStartBtnClick).click("endBtn", &T::MakeTicketEndBtnClick);
    c.click("effectBtn", &T::MakeTicketEndBtnClick).click("cashBtn", &T::CashBtnClick);
    c.click("videoBtn", &T::AdBtnClick);
}

void MiniGameMakeTicket::SetMakeTicketInfo(const s_MiniGameEventData& event, int slot,
                                           const Ref<UIPanelMiniGameTicket>& parent)
{
    parentScript = parent;
    minigameIndex = event.index;
    slot_index = slot;
    startBtnLabel->text = event.make_button;
    endBtnLabel->text = event.make_complete;
    ShowMaterial(ticketTexture, event.ticket_index);
    UpdateMakeTicketState();
}

void MiniGameMakeTicket::UpdateMakeTicketState()
{
    makeData = SeasonEventManager::Instance()->GetTicketMakeDataBySlotIndex(slot_index);
    const bool exists = !makeData.mtrlIndexList.empty(), isForVideo = makeData.IsForVideo();
    const bool isRunning = GameTimeManager::Instance()->g_ServerTime < makeData.endTime;
    // Without an end time nothing has been started. With one, the server's time decides: before it
    // the work is running, from that moment on it has finished.
    ticketState = !makeData.endTime.isSet() ? Wait : isRunning ? Start : End;
    // A slot without materials or one for a video shows none of the parts for making, whatever its
    // state.
    const bool isBench = exists && !isForVideo;
    videoGroup->setActive(isForVideo);
    for (const auto& shown : {startBtn, waitGroup})
        shown->setActive(isBench && ticketState == Wait);
    for (const auto& shown : {progressObj, makeGroup})
        shown->setActive(isBench && ticketState != Wait);
    for (const auto& shown : {endBtn, effectBtn})
        shown->setActive(isBench && ticketState == End);
    cashBtn->object().setActive(isBench && ticketState == Start);
    // A question left open is withdrawn, so that a refresh can't turn the next press into a
    // purchase.
    cashBtn->Ask(false);
    ticketLabel->text = exists ? "X" + toText(makeData.ticketAmount) : "";
    ShowNeeds();
    progressLabel->text = ticketLabel->text;
    // Full is right for finished work. While it is still running, the -1 below differs from any
    // time left, so the next frame calls ShowTime() and corrects bar and label.
    progressBar->setValue(1);
    shownSeconds = -1;
}

void MiniGameMakeTicket::ShowNeeds()
{
    for (size_t i = 0; i < needs.size(); ++i)
    {
        // With one material the second place and its icon are hidden, and so are both for a video.
        const bool isNeeded = i < makeData.mtrlIndexList.size() && !makeData.IsForVideo();
        needs[i].place->setActive(isNeeded);
        makingIcons[i]->object().setActive(isNeeded);
        if (!isNeeded)
            continue;
        const int material = makeData.mtrlIndexList[i], amount = makeData.mtrlAmountList[i];
        const int held = MaterialInvenCountByIndex(material);
        ShowMaterial(needs[i].icon, material);
        ShowMaterial(makingIcons[i], material);
        needs[i].tooltip->SetItemInfo(material, e_UITooltipType::ACQUISITION);
        needs[i].heldLabel->text = toText(held);
        needs[i].needLabel->text = formatText("/{0}", amount);
        MarkShort(*needs[i].heldLabel, held < amount);
    }
    constexpr float distance = 112;
    LineUp({makingIcons[0]->object(), makingIcons[1]->object()}, distance);
}

// --- It takes a while

void MiniGameMakeTicket::on_update()
{
    if (ticketState != Start)
        return;
    const int seconds = int(GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(makeData.endTime));
    // Asked before the time is shown, so the last change is left to the refresh, which moves the
    // state on to End.
    if (GameTimeManager::Instance()->g_ServerTime >= makeData.endTime)
        return parentScript->UpdateTicketSlot();
    // Label, price and bar are renewed only when the whole second changes, not in each frame.
    if (seconds != std::exchange(shownSeconds, seconds))
        ShowTime(seconds);
}

void MiniGameMakeTicket::ShowTime(int seconds)
{
    constexpr int free = 1745;
    // Kept because CashBtnClick() compares the player's cash with this price, the one last shown.
    buyCash = Get_Instant_Cash3(seconds);
    cashBtnLabel->text = IsLed() ? Text(free) : toText(buyCash);
    progressLabel->text = IntSecondToTimeStringForLab(seconds);
    // With 150 of 600 seconds left the bar stands at 0.75. The 1 below the line prevents a
    // division by zero, and the upper limit keeps the bar from falling below 0 if more time is
    // left than the making takes.
    progressBar->setValue(1 - std::min(float(seconds) / float(std::max(makeData.makeTimeSecond, 1)), 1.f));
}

// --- Buttons

void MiniGameMakeTicket::MakeTicketStartBtnClick()
{
    if (!TutorialManager::Instance()->TutorialPassByValue("MakeTicket"_lesson + object().name))
        return;
    PlayClick();
    NeededItems needed;
    for (size_t i = 0; i < makeData.mtrlIndexList.size(); ++i)
        needed.push_back({.index = makeData.mtrlIndexList[i], .value = makeData.mtrlAmountList[i]});
    // If something is lacking, it is offered first, and the making goes on from the callback.
    // Otherwise it begins directly.
    const NeededItems missing = MissingOf(needed);
    if (missing.empty())
        AskMtrlItemOK();
    else
        OfferMaterials(missing, callOf(this, &MiniGameMakeTicket::AskMtrlItemOK));
}

void MiniGameMakeTicket::AskMtrlItemOK()
{
    // The materials start to fall without waiting for the answer. Restarting ends an earlier fall
    // that is still going on.
    restart(fall, CoMakeAni());
    start(ShowBegun(DBSend_SetMiniGameTicketProd(minigameIndex, slot_index)));
}

Sequence MiniGameMakeTicket::ShowBegun(Pending<bool> making)
{
    const bool hasBegun = co_await making;
    // Without success the slot stays as it was, and the lesson doesn't move on.
    if (!hasBegun)
        co_return;
    parentScript->UpdateTicketSlot();
    TutorialManager::Instance()->TutorialNextStep("MakeTicket1"_lesson);
}

// The materials fall onto the bench, one after the other.
Sequence MiniGameMakeTicket::CoMakeAni()
{
    constexpr double pause = 0.5;
    constexpr float scale = 0.6f;
    constexpr int inFront = 1390;
    const vec3 bench(object().position().x, 0, 0);
    // A copy, because ShowBegun() may have the slot refreshed during a pause, which replaces the
    // list in makeData while the loop is still going through it.
    const std::vector<int> materials = makeData.mtrlIndexList;
    for (const int material : materials)
    {
        const auto falling = AddFieldHud(e_FieldBalloonGroup::ProductFallHUD, ResourcePaths::productFallPrefab);
        falling->get<ProductFall>()->StartProductFallPos(materialAllData.find(material).icon, bench, scale, inFront);
        co_await seconds(pause);
    }
}

void MiniGameMakeTicket::MakeTicketEndBtnClick()
{
    if (!TutorialManager::Instance()->TutorialPassByValue("MakeTicketOk"_lesson))
        return;
    PlayClick();
    // False means that the work has run its time and nothing is paid.
    Collect(false);
}

void MiniGameMakeTicket::CashBtnClick()
{
    // The lesson is asked only when the button is already asking, that is, for the press that
    // would buy. The first press merely brings up the question and ends at Press().
    if (cashBtn->Asks() && !TutorialManager::Instance()->TutorialPassByValue("MakeTicketOk"_lesson))
        return;
    PlayClick();
    if (!cashBtn->Press())
        return;
    // When IsLed() holds, the label has promised it for free, so too little cash doesn't matter.
    if (UserDataManager::Instance()->GetCash() < buyCash && !IsLed())
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    Collect(true);
}

void MiniGameMakeTicket::Collect(bool isPaid)
{
    start(ShowCollected(DBSend_CollectMiniGameTicket(minigameIndex, slot_index, isPaid)));
}

Sequence MiniGameMakeTicket::ShowCollected(Pending<std::optional<s_RewardItemData>> collected)
{
    const auto tickets = co_await collected;
    if (!tickets)
        co_return;
    // The tickets fly off from this slot's picture before the refresh sets the slot up anew.
    // Without an answer neither happens, and the button can be pressed again.
    parentScript->StartMiniGameTicketDropAni(ticketTexture->object(), *tickets);
    parentScript->UpdateTicketSlot(); // the materials are the same for all
    TutorialManager::Instance()->TutorialNextStep("MakeTicketOk"_lesson);
}

void MiniGameMakeTicket::AdBtnClick()
{
    PlayClick();
    parentScript->ShowVideo(slot_index);
}

} // namespace quillhaven
