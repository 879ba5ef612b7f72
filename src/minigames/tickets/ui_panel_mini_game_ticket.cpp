#include "minigames/tickets/ui_panel_mini_game_ticket.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "data/resource_paths.h"
#include "engine/animation/animator.h"
#include "engine/text.h"
#include "events/season/event_picture.h"
#include "events/season/season_event_manager.h"
#include "heroes/character_models.h"
#include "minigames/tickets/mini_game_make_ticket.h"
#include "minigames/ui_panel_mini_game_management.h"
#include "rewards/field_drop_item_prefab.h"
#include "rewards/reward_icons.h"
#include "services/ad_manager.h"
#include "town/people/char_ani_controller.h"
#include "town/people/character_script.h"
#include "town/views/unit_taps.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/time_texts.h"
#include "ui/widgets/countdown.h"

namespace quillhaven
{

const GameScreen<UIPanelMiniGameTicket> miniGameTicketScreen{e_UiPanel_EventMiniGameTicket, "UIPanelEventTowerTicket"};

const UnitTaps ticketTaps{{FIELD_EVENT_TICKET, [](const FieldUnitPtr&) {
                               const auto events = SeasonEventManager::Instance();
                               if (events->IsActiveMiniGame())
                                   OpenScreen<UIPanelMiniGameTicket>()->StartMiniGameTicket(
                                       events->CurrentMiniGameData);
                           }}};

void UIPanelMiniGameTicket::describe(Class<UIPanelMiniGameTicket> c)
{
    using T = UIPanelMiniGameTicket;
    c.fields<&T::titleLabel, &T::ticketLabel, &T::timeLabel, &T::backTexture, &T::ticketIcon, &T::ticketFrameTr,
             &T::heroTransform>();
    c.field<&T::makeTicketList>(3);
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelMiniGameTicket::StartMiniGameTicket(const s_MiniGameEventData& event)
{
    miniGameEventData = event;
    ticketDropAniState = false;
    AdSlotIndex = 0;
    titleLabel->text = event.make_name;
    backTexture->texture = EventPicture(event.back_img_ticket_make, event.folder);
    IconTextureSetByRewardDate(ticketIcon, {.reward_kind = e_RewardType::Mater, .reward_value = event.ticket_index});
    ShowTicketCount();
    for (size_t i = 0; i < makeTicketList.size(); ++i)
        makeTicketList[i]->SetMakeTicketInfo(event, int(i) + 1, this);
    SetTicketAnimation();
    UpdateAnimation(true);
    timeLabel->onEnd = {callOf(this, &UIPanelMiniGameTicket::EventEnds)};
    timeLabel->CountTo(event.end, [](int seconds) {
        constexpr int left = 264;
        return InTwoUnits(seconds) + Text(left);
    });
}

void UIPanelMiniGameTicket::ShowTicketCount()
{
    ticketLabel->text = toText(SeasonEventManager::Instance()->CurrentMiniGameTicketCount());
}

void UIPanelMiniGameTicket::UpdateTicketSlot()
{
    for (const auto& bench : makeTicketList)
        bench->UpdateMakeTicketState();
    UpdateAnimation(false);
}

// --- Somebody works at the press while tickets are made

void UIPanelMiniGameTicket::SetTicketAnimation()
{
    const auto make = [](const LayoutPtr& model, const Ref<Object>& place, vec3 position, vec3 angles) {
        place->destroyChildren();
        place->setPosition(position);
        place->setAngles(angles);
        const auto made = instantiate(model, place);
        if (made)
            made->setLayers(place->layer);
        return made;
    };
    const s_MiniGameEventData& event = miniGameEventData;
    const bool hasFrame = !event.ticketFrame.empty() && event.ticketFrame != "0";
    const auto frame = hasFrame ? GameResManager::Instance()->LoadObjectAssetBundle_Sub(e_ResourceType::MINIGAME,
                                                                                        "Ticket", event.ticketFrame)
                                : nullptr;
    frameObj = make(frame, ticketFrameTr, event.ticketFramePos, event.ticketFrameRot);
    charObj =
        make(GetCharacterPrefabByModelName(event.ticketChar), heroTransform, event.ticketCharPos, event.ticketCharRot);
}

// What somebody does has three parts: a model, a weapon and the motion.
void UIPanelMiniGameTicket::UpdateAnimation(bool isOpening)
{
    const s_MiniGameEventData& event = miniGameEventData;
    const bool isMaking = std::ranges::any_of(makeTicketList, [](const auto& bench) { return bench->IsMaking(); });
    if (frameObj)
        frameObj->get<Animator>()->play(isMaking ? event.ticketFrameAction : event.ticketFrameIdle);
    const bool greets = isOpening && !isMaking;
    const std::string& motion = isMaking ? event.ticketCharAction
                                : greets ? event.ticketCharHello
                                         : event.ticketCharIdle;
    const size_t weapon = motion.find('_') + 1, name = motion.find('_', weapon) + 1;
    if (!charObj || weapon == 0 || name == 0)
        return;
    const std::string held = motion.substr(weapon, name - weapon - 1);
    charObj->get<CharacterScript>()->EnableWeapon(held != "None");
    charObj->get<CharacterScript>()->EnableShadow(false);
    ControllerOf(*charObj).CharAniStartByModelType(held, motion.substr(name), !greets);
}

// --- Tickets are collected

void UIPanelMiniGameTicket::StartMiniGameTicketDropAni(const Ref<Object>& from, const s_RewardItemData& reward)
{
    const auto flight = AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, ResourcePaths::fieldDropItemPrefab)
                            ->get<FieldDropItemPrefab>();
    ticketDropAniState = true;
    flight->StartDropItemPrefab(from, reward, true, ticketIcon->object().worldPosition());
    flight->ItemBezierCurveSingleEndCallBack = callOf(this, &UIPanelMiniGameTicket::TicketsHaveLanded);
}

void UIPanelMiniGameTicket::TicketsHaveLanded(const s_RewardItemData&)
{
    ticketDropAniState = false;
    ShowTicketCount();
    if (const auto hub = FindOpenScreen<UIPanelMiniGameManagement>())
        hub->UpdateTicketLabel();
}

void UIPanelMiniGameTicket::ShowVideo(int slot)
{
    AdSlotIndex = slot;
    AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::MiniGameTicket);
}

void UIPanelMiniGameTicket::MiniGameTicketADCallback()
{
    const int slot = std::exchange(AdSlotIndex, 0);
    if (slot > 0 && SeasonEventManager::Instance()->IsActiveMiniGame())
        makeTicketList.at(size_t(slot) - 1)->Collect(false);
}

// --- Leaving

void UIPanelMiniGameTicket::ExitBtnClick()
{
    if (!ticketDropAniState)
        LeaveWithClick();
}

void UIPanelMiniGameTicket::EventEnds()
{
    start(SeasonEventManager::Instance()->TellMiniGameEnd());
}

} // namespace quillhaven
