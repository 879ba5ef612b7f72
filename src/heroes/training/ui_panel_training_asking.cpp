// What the training hall asks before something is paid for or lost. Where the server has to agree, nothing changes
// until its answer is there.
#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "engine/layout.h"
#include "heroes/hero_slots.h"
#include "heroes/hero_tables.h"
#include "heroes/training/hero_item_requests.h"
#include "heroes/training/lost_trades.h"
#include "heroes/training/train_hero_info_panel_script.h"
#include "heroes/training/training_panels.h"
#include "heroes/training/training_popup.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "quests/quest_manager.h"
#include "rewards/reward_flights.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

enum // questions, by text
{
    SayGoodbye = 48,
    Carry = 124,
    Lock = 1846,
    Unlock = 1848,
    MoreHeroSlots = 56200,
    MoreWeaponSlots,
    MorePowerItemSlots,
    LockMeans = 56206,
    SellWeapon = 56209,
};

int TenthOf(int price)
{
    return std::max(price, 0) / 10;
}

} // namespace

void UIPanelTrainingMainScript::Ask(TrainingQuestion question)
{
    if (!popup)
        popup = addChild(object(), "Prefabs/Q_UI_Prefabs/TranningPopup")->get<TrainingPopup>();
    popup->Ask(std::move(question));
}

void UIPanelTrainingMainScript::ShowPopup(TrainingMessage message)
{
    Ask({.text = Text(message)});
}

bool UIPanelTrainingMainScript::IsAwaitingAnswer() const
{
    return DBSendManager::Instance()->server_call_count > 0 && DBCallBackManager::Instance()->IsAwaited(object());
}

void UIPanelTrainingMainScript::CallBack_Click_Popup_Move()
{
    if (const auto done = std::exchange(agreed, nullptr))
        done();
}

// --- Room for more

struct UIPanelTrainingMainScript::Room
{
    int text;
    e_ExpandSlot use;
    int& slots;
    int slotsAtFirst;
    int price;
};

void UIPanelTrainingMainScript::AskForSlots(const Room& room, std::function<void()> show)
{
    const int larger = room.slots + GameDataManager::Instance()->slot_expansion_qty;
    const auto buy = [this, room, larger, show = std::move(show)] {
        if (UserDataManager::Instance()->GetCash() < room.price)
            return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
        agreed = [room, larger, show] {
            UserDataManager::Instance()->SpendCash(room.price);
            room.slots = larger;
            show();
        };
        DBSend_SetExpandSlot(Answered(), room.use, room.slots == room.slotsAtFirst);
    };
    Ask({.text = Text(room.text, room.slots, larger), .confirm = buy, .money = {e_RewardType::Cash, 0, -room.price}});
}

void UIPanelTrainingMainScript::ShowPopupBuyHeroSlot()
{
    AskForSlots({MoreHeroSlots, EXPAND_HERO, UserDataManager::Instance()->Have_HeroSlot(),
                 GameDataManager::Instance()->heroslot_init_qty, HeroSlotPrice()},
                [this] { HeroManPanel->UpdateSlotCnt(); });
}

void UIPanelTrainingMainScript::ShowPopupBuyWeaponSlot()
{
    AskForSlots({MoreWeaponSlots, EXPAND_WEAPON, UserDataManager::Instance()->Have_WeaponSlot(),
                 GameDataManager::Instance()->eqipslot_init_qty, WeaponSlotPrice()},
                [this] { HeroWeaponManPanel->UpdateSlotCnt(); });
}

void UIPanelTrainingMainScript::ShowPopupBuyPowerItemSlot()
{
    AskForSlots({MorePowerItemSlots, EXPAND_POWER_ITEM, UserDataManager::Instance()->Have_PowerItemSlot(),
                 GameDataManager::Instance()->eqipslot_init_qty, PowerItemSlotPrice()},
                [this] { HeroPowerManPanel->UpdateSlotCnt(); });
}

// --- Who leaves, and who is to stay

void UIPanelTrainingMainScript::SellFocusHero()
{
    doGuided("SellFocusHero"_lesson, [this] {
        constexpr int isBusy = 119;
        HVSoundManager::Instance()->StartSound(2);
        const s_UserHeroData hero = GetUserHeroDataByUserIndex(focus_SelUserIndex);
        if (hero.useHero != HERO_IDLE || hero.raidStageIdx != 0)
            StartMoveMsg(Text(isBusy));
        else if (hero.index != 0)
            ShowPopupFire(hero);
    });
}

void UIPanelTrainingMainScript::ShowPopupFire(const s_UserHeroData& hero)
{
    const auto fire = [this, index = hero.index] {
        agreed = [this, index] { HeroFired(index); };
        DBSend_GetSellHero(Answered(), index);
    };
    const int gift = TenthOf(GetCharAllDataByCharIndex(hero.heroIndex).employGold);
    Ask({.text = TellLostTrades({hero.index}) + Text(SayGoodbye),
         .confirm = fire,
         .heroes = {hero.index},
         .money = {e_RewardType::Gold, 0, gift}});
}

void UIPanelTrainingMainScript::HeroFired(int hero)
{
    const int kind = DeleteUserHero(hero);
    if (kind == 0)
        return;
    const int gift = TenthOf(GetCharAllDataByCharIndex(kind).employGold);
    UserDataManager::Instance()->AddGold(gift);
    QuestManager::Instance()->QuestStateChange(eMissionKind::HERO_FIRED, kind, 1, false, false);
    FlyReward(HeroInfoPanel->object(), {e_RewardType::Gold, 0, gift}, true, goldObj->worldPosition());
    RenewHeroListAll();
    focus_SelUserIndex = 0;
    HeroManPanel->StartInnSubManPanel(jobGroups[HEROES]);
}

void UIPanelTrainingMainScript::ShowPopupLockHero(bool isLocked)
{
    const int hero = focus_SelUserIndex;
    if (hero == 0)
        return;
    HVSoundManager::Instance()->StartSound(2);
    const auto lock = [this, hero, isLocked] {
        agreed = [this, hero, isLocked] {
            UpdateLockUserHero(hero, isLocked);
            RenewHeroListAll();
            HeroInfoPanel->UpdateHeroButtonInfo();
            HeroManPanel->StartInnSubManPanel(jobGroups[HEROES]);
        };
        DBSend_GetLockHero(Answered(), hero, isLocked);
    };
    const std::string meaning = isLocked ? "\n" + Text(LockMeans) : "";
    Ask({.text = Text(isLocked ? Lock : Unlock) + meaning, .confirm = lock, .heroes = {hero}});
}

// --- What the hero carries

void UIPanelTrainingMainScript::CarryWeapon(int weapon)
{
    constexpr int taken = 30;
    HVSoundManager::Instance()->StartSound(taken);
    agreed = [this, weapon] { HeroWeaponPanel->UpdateFocusSlotWeapon(weapon); };
    DBSend_SetHeroItem(Answered(), focus_SelUserIndex, HeroWeaponPanel->FocusedBox(), weapon);
}

void UIPanelTrainingMainScript::TakeOffWeapon()
{
    if (!IsWorkFocusHero())
        CarryWeapon(0);
}

void UIPanelTrainingMainScript::UpdateWeaponSlot(int weapon)
{
    std::vector<int> exchanged{weapon};
    if (const int former = HeroWeaponPanel->FocusedWeapon())
        exchanged.insert(exchanged.begin(), former);
    Ask({.text = Text(Carry, accessoryAllData.find(weapon).name),
         .confirm = callOf(this, &UIPanelTrainingMainScript::CarryWeapon, weapon),
         .weapons = exchanged});
}

void UIPanelTrainingMainScript::DeleteWeaponSlot(int weapon)
{
    const s_AccessoryData& row = accessoryAllData.find(weapon);
    const s_RewardItemData price{e_RewardType::Gold, 0, TenthOf(row.gold)};
    const auto sell = [this, weapon, price] {
        agreed = [this, weapon, price] {
            HeroWeaponPanel->DeleteFocusSlotWeapon(weapon);
            UserDataManager::Instance()->AddGold(price.reward_amount);
            FlyReward(HeroWeaponManPanel->object(), price, true, goldObj->worldPosition());
        };
        DBSend_SellHeroItem(Answered(), weapon);
    };
    Ask({.text = Text(SellWeapon, row.name), .confirm = sell, .weapons = {weapon}, .money = price});
}

} // namespace quillhaven
