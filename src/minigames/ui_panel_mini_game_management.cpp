#include "minigames/ui_panel_mini_game_management.h"

#include "core/analytics.h"
#include "core/lessons.h"
#include "custom/hv_char_customize_manager.h"
#include "data/resource_paths.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/panel.h"
#include "events/ranks/event_rank_screens.h"
#include "events/season/event_picture.h"
#include "events/season/season_event_manager.h"
#include "events/season/ui_panel_season_event.h"
#include "minigames/mini_game_analytics.h"
#include "minigames/mini_game_event_tables.h"
#include "minigames/mini_game_use_item_prefab.h"
#include "minigames/playable_games.h"
#include "minigames/step_prize_board.h"
#include "minigames/tickets/ui_panel_mini_game_store.h"
#include "minigames/tickets/ui_panel_mini_game_ticket.h"
#include "minigames/tickets/ui_panel_popup_ticket_shop.h"
#include "minigames/ui_panel_step_reward.h"
#include "production/storehouse/material_tables.h"
#include "rewards/field_drop_item_prefab.h"
#include "rewards/reward_icons.h"
#include "town/scenes/field_ani_manager.h"
#include "town/scenes/input_tables.h"
#include "town/views/unit_taps.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/game_alert_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/pulse.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void Toast(GameAlertType type, int text)
{
    GameAlertManager::Instance()->StartGameAlert(type, Text(text), 1, 50, 9500);
}

} // namespace

const GameScreen<UIPanelMiniGameManagement> miniGameManagementScreen{e_UiPanel_EventManagement, "UIPanelEventTower"};

namespace
{

void OpenMiniGames(const FieldUnitPtr&)
{
    if (SeasonEventManager::Instance()->IsActiveMiniGame())
        OpenScreen<UIPanelMiniGameManagement>()->StartMiniGameManagement();
}

void OpenEventMall(const FieldUnitPtr& mall)
{
    if (SeasonEventManager::Instance()->IsActiveSeasonEvent())
        OpenScreen<UIPanelSeasonEvent>()->StartSeasonEvent();
    else
        OpenMiniGames(mall);
}

} // namespace

const UnitTaps miniGameTaps{{FIELD_EVENT_MANAGE, OpenMiniGames}, {FIELD_EVENT_MALL, OpenEventMall}};

void UIPanelMiniGameManagement::describe(Class<UIPanelMiniGameManagement> c)
{
    using T = UIPanelMiniGameManagement;
    c.fields<&T::backTexture, &T::ticketIcon, &T::titleLabel, &T::cloverLabel, &T::ticketLabel, &T::timeLabel,
             &T::enterBtn, &T::charPos, &T::cloverGroup, &T::itemGroup, &T::prizes>();
    c.click("exitBtn", &T::ExitBtnClick).click("enterBtn", &T::EnterBtnClick).lesson("MiniGameStart");
    c.click("storeBtn", &T::UpgradeBtnClick).lesson().click("rankBtn", &T::RankBtnClick).lesson();
    c.click("rewardMenuBtn", &T::RewardBtnClick).lesson().click("ticketBtn", &T::TicketBtnClick).lesson();
    c.click("guideBtn", &T::GuideBtnClick).lesson();
}

// --- What it shows

void UIPanelMiniGameManagement::StartMiniGameManagement()
{
    miniGameEventData = SeasonEventManager::Instance()->CurrentMiniGameData;
    playTicketDropAniState = false;
    object().get<Panel>()->alpha = 1;
    backTexture->texture = EventPicture(miniGameEventData.back_img, miniGameEventData.folder);
    titleLabel->text = miniGameEventData.title;
    IconTextureSetByRewardDate(ticketIcon,
                               {.reward_kind = e_RewardType::Mater, .reward_value = miniGameEventData.ticket_index});
    enterBtn->setPosition(miniGameEventData.enterBtnPos);
    timeLabel->onEnd = {callOf(this, &UIPanelMiniGameManagement::EventEnds)};
    timeLabel->CountTo(miniGameEventData.end, InTwoUnits);
    ShowItems();
    MakeAvatar();
    UpdateProgressBar();
    UpdateTicketLabel();
    UpdateCloverLabel();
    SetCharModelActive(true);
}

void UIPanelMiniGameManagement::Refresh()
{
    UpdateProgressBar();
    UpdateTicketLabel();
    UpdateCloverLabel();
    GameItemReset();
}

void UIPanelMiniGameManagement::GiveWay(bool toPlay)
{
    object().get<Panel>()->alpha = !toPlay;
    SetCharModelActive(!toPlay);
}

void UIPanelMiniGameManagement::ShowItems()
{
    constexpr float distance = 145;
    const auto& items = miniGameEventData.itemIndexList;
    cloverGroup->setActive(!items.empty()); // where clovers buy nothing, there are none
    if (itemPrefabList.size() != items.size())
    {
        itemGroup->destroyChildren();
        itemPrefabList.clear();
        for (size_t i = 0; i < items.size(); ++i)
        {
            const auto slot = instantiate("Prefabs/Q_UI_Prefabs/UI_MiniGame/MiniGameUseItemPrefab", itemGroup);
            slot->setPosition({0, -distance * float(i), 0});
            itemPrefabList.push_back(slot->get<MiniGameUseItemPrefab>());
        }
    }
    GameItemReset();
}

void UIPanelMiniGameManagement::GameItemReset()
{
    for (size_t i = 0; i < itemPrefabList.size(); ++i)
        itemPrefabList[i]->SetMiniGameUseItemPrefab(miniGameEventData.itemIndexList[i]);
}

void UIPanelMiniGameManagement::UpdateItemList()
{
    for (const auto& item : itemPrefabList)
        item->UpdateItemState();
}

void UIPanelMiniGameManagement::UpdateCloverLabel()
{
    cloverLabel->text = std::to_string(UserDataManager::Instance()->GetMiniGameChip());
}

void UIPanelMiniGameManagement::UpdateTicketLabel()
{
    const int held = SeasonEventManager::Instance()->CurrentMiniGameTicketCount(),
              cost = miniGameEventData.ticket_count;
    ticketLabel->text = formatText("{0}/{1}", held, cost);
    Pulse(*enterBtn, held >= cost);
}

void UIPanelMiniGameManagement::UpdateProgressBar()
{
    prizes->Show(miniGameEventData, SeasonEventManager::Instance()->CurrentMiniGameRankPoint);
}

// --- The player walks on the spot

void UIPanelMiniGameManagement::MakeAvatar()
{
    if (customChar)
        customChar->destroy();
    customChar = HVCharCustomizeManager::Instance()->GetCopyCustomCharSetParent(charPos, PlayerCharacter);
}

void UIPanelMiniGameManagement::SetCharModelActive(bool shown)
{
    if (!customChar)
        return;
    charPos->setActive(shown);
    if (!shown)
        return;
    gIsEnterBtnClicked = false;
    FieldAniManager::Instance()->FieldAni_CharAni(customChar, {.characterIndex = PlayerCharacter,
                                                               .actionIndex = s_FieldAniData::again,
                                                               .actionValue1 = "None_Walk",
                                                               .leftPrefab = "0",
                                                               .rightPrefab = "0",
                                                               .centerPrefab = "0"});
}

// --- Tickets that were bought

void UIPanelMiniGameManagement::StartMinigameTicketDropAni(const s_RewardItemData& reward)
{
    const auto flight = AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, ResourcePaths::fieldDropItemPrefab)
                            ->get<FieldDropItemPrefab>();
    playTicketDropAniState = true;
    flight->StartDropItemPrefab(charPos, reward, true, ticketIcon->object().worldPosition());
    flight->ItemBezierCurveSingleEndCallBack = callOf(this, &UIPanelMiniGameManagement::DropCurveSingleEnd);
}

void UIPanelMiniGameManagement::DropCurveSingleEnd(const s_RewardItemData&)
{
    playTicketDropAniState = false;
    UpdateTicketLabel();
    UpdateCloverLabel();
}

// --- Buttons

bool UIPanelMiniGameManagement::EnterBtnClick()
{
    const auto events = SeasonEventManager::Instance();
    if (playTicketDropAniState || gIsEnterBtnClicked)
        return false;
    PlayClick();
    if (events->CurrentMiniGameTicketCount() < miniGameEventData.ticket_count)
    {
        OfferTickets();
        return false;
    }
    if (!FindPlayableGame(eMiniGameType(miniGameEventData.type)))
        return false;
    gIsEnterBtnClicked = true;
    OrderedJson values = MiniGameValues();
    values["User_Step_No"] = events->CurrentMiniGameStep;
    SendAllAnalyticsCustomEvent("MINIGAME_GAME_START", values);
    events->EnterMiniGame();
    return true;
}

void UIPanelMiniGameManagement::OfferTickets()
{
    constexpr int noTicket = 1371;
    if (IsLed())
        TutorialManager::Instance()->TutorialExit();
    if (MiniGameTicketBuyListTable.has(SeasonEventManager::Instance()->MiniGameBuyListIndex))
        OpenScreen<UIPanelPopupTicketShop>()->StartTicketShop();
    else
        Toast(TOAST_CENTER, noTicket);
}

void UIPanelMiniGameManagement::OpenStore()
{
    SeasonEventManager::Instance()->CurrentMiniGameItem();
    OpenScreen<UIPanelMiniGameStore>()->StartUI();
}

void UIPanelMiniGameManagement::UpgradeBtnClick()
{
    PlayClick();
    OpenStore();
}

void UIPanelMiniGameManagement::RankBtnClick()
{
    constexpr int afterFirstPrize = 1370;
    PlayClick();
    if (SeasonEventManager::Instance()->CurrentMiniGameStep < 2)
        return Toast(SLIDE_RIGHT, afterFirstPrize);
    OpenScreen<UIPanelEventRank>()->StartEventRank(EventType::MiniGame, miniGameEventData.index);
}

void UIPanelMiniGameManagement::RewardBtnClick()
{
    PlayClick();
    OpenScreen<UIPanelStepReward>()->StartMiniGameStepReward();
}

void UIPanelMiniGameManagement::TicketBtnClick()
{
    PlayClick();
    OpenScreen<UIPanelMiniGameTicket>()->StartMiniGameTicket(miniGameEventData);
}

void UIPanelMiniGameManagement::GuideBtnClick()
{
    const auto events = SeasonEventManager::Instance();
    if (!events->IsActiveMiniGame())
        return;
    PlayClick();
    events->MiniGamePrevGuide();
}

// --- Leaving

void UIPanelMiniGameManagement::ExitBtnClick()
{
    if (!playTicketDropAniState)
        LeaveWithClick();
}

void UIPanelMiniGameManagement::ExitPanel()
{
    Close();
}

void UIPanelMiniGameManagement::on_hidden()
{
    if (customChar)
        customChar->destroy();
}

void UIPanelMiniGameManagement::EventEnds()
{
    if (!IsOpen(e_UiPanel_EventMiniGameTicket)) // which tells it then
        start(SeasonEventManager::Instance()->TellMiniGameEnd());
}

} // namespace quillhaven
