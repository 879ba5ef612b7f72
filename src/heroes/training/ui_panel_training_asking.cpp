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
#include "production/storehouse/inventory.h"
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
    LeavesThis = 254,
    Lock = 1846,
    Unlock = 1848,
    MoreHeroSlots = 56200,
    MoreWeaponSlots,
    MorePowerItemSlots,
    LockMeans = 56206,
    PartWithWeapon = 56209,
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

// --- Room for more

struct UIPanelTrainingMainScript::Room
{
    int text;
    e_ExpandSlot use;
    int& slots;
    int slotsAtFirst;
    int price;

    int Larger() const { return slots + GameDataManager::Instance()->slot_expansion_qty; }
};

void UIPanelTrainingMainScript::AskForSlots(const Room& room, std::function<void()> show)
{
    const auto buy = [this, room, show = std::move(show)] {
        if (UserDataManager::Instance()->GetCash() < room.price)
            return room.use == EXPAND_HERO ? OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash()
                                           : ShowPopup(TOO_FEW_DIAMONDS);
        asking = start(BuySlots(room, show));
    };
    Ask({.text = Text(room.text, room.slots, room.Larger()),
         .confirm = buy,
         .money = {e_RewardType::Cash, 0, -room.price}});
}

Sequence UIPanelTrainingMainScript::BuySlots(Room room, std::function<void()> show)
{
    const auto extend = [room] {
        UserDataManager::Instance()->SpendCash(room.price);
        room.slots = room.Larger();
    };
    const bool isFirst = room.slots == room.slotsAtFirst;
    co_await DBSend_SetExpandSlot(room.use, isFirst).Then(extend);
    show();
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
        PlayClick();
        const s_UserHeroData hero = GetUserHeroDataByUserIndex(focus_SelUserIndex);
        if (hero.useHero != HERO_IDLE || hero.raidStageIdx != 0)
            StartMoveMsg(Text(isBusy));
        else if (hero.index != 0)
            ShowPopupFire(hero);
    });
}

void UIPanelTrainingMainScript::ShowPopupFire(const s_UserHeroData& hero)
{
    const s_HeroData& kind = GetCharAllDataByCharIndex(hero.heroIndex);
    const s_RewardItemData gift{e_RewardType::Gold, 0, TenthOf(kind.employGold)};
    const auto fire = [this, index = hero.index, gift] { asking = start(Fire(index, gift)); };
    Ask({.text = TellLostTrades({hero.index}) + Text(SayGoodbye),
         .confirm = fire,
         .heroes = {hero.index},
         .moneyText = Text(LeavesThis, kind.name),
         .money = gift});
}

Sequence UIPanelTrainingMainScript::Fire(int hero, s_RewardItemData gift)
{
    const auto leave = [hero, gift] {
        const int kind = DeleteUserHero(hero);
        UserDataManager::Instance()->AddGold(gift.reward_amount);
        QuestManager::Instance()->QuestStateChange(eMissionKind::HERO_FIRED, kind, 1);
        RenewHeroListAll();
    };
    co_await DBSend_GetSellHero(hero).Then(leave);
    FlyReward(HeroInfoPanel->object(), gift, true, goldObj->worldPosition());
    focus_SelUserIndex = 0;
    HeroManPanel->StartInnSubManPanel(jobGroups[HEROES]);
}

void UIPanelTrainingMainScript::ShowPopupLockHero(bool isLocked)
{
    const int hero = focus_SelUserIndex;
    if (hero == 0)
        return;
    PlayClick();
    const auto lock = [this, hero, isLocked] { asking = start(LockHero(hero, isLocked)); };
    const std::string meaning = isLocked ? "\n" + Text(LockMeans) : "";
    Ask({.text = Text(isLocked ? Lock : Unlock) + meaning, .confirm = lock, .heroes = {hero}});
}

Sequence UIPanelTrainingMainScript::LockHero(int hero, bool isLocked)
{
    const auto lock = [hero, isLocked] {
        UpdateLockUserHero(hero, isLocked);
        RenewHeroListAll();
    };
    co_await DBSend_GetLockHero(hero, isLocked).Then(lock);
    HeroInfoPanel->UpdateHeroButtonInfo();
    HeroManPanel->StartInnSubManPanel(jobGroups[HEROES]);
}

// --- What the hero carries

void UIPanelTrainingMainScript::CarryWeapon(int weapon)
{
    constexpr int taken = 30;
    HVSoundManager::Instance()->StartSound(taken);
    asking = start(GiveWeapon(weapon));
}

Sequence UIPanelTrainingMainScript::GiveWeapon(int weapon)
{
    const int hero = focus_SelUserIndex, box = HeroWeaponPanel->FocusedBox(), former = HeroWeaponPanel->FocusedWeapon();
    const auto exchange = [=] {
        SubAccessoryInvenList(weapon);
        if (former != 0)
            AddAccessoryInvenList(former, 1);
        GiveAccessory(hero, size_t(box), weapon);
        RenewHeroListAll();
    };
    co_await DBSend_SetHeroItem(hero, box, weapon).Then(exchange);
    HeroWeaponPanel->SetHeroWeaponInfo(hero);
    UpdateHeroInfo();
    UpdateWeaponList();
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
    const auto sell = [this, weapon, price] { asking = start(SellWeapon(weapon, price)); };
    Ask({.text = Text(PartWithWeapon, row.name), .confirm = sell, .weapons = {weapon}, .money = price});
}

Sequence UIPanelTrainingMainScript::SellWeapon(int weapon, s_RewardItemData price)
{
    const auto sell = [weapon, price] {
        SubAccessoryInvenList(weapon);
        UserDataManager::Instance()->AddGold(price.reward_amount);
    };
    co_await DBSend_SellHeroItem(weapon).Then(sell);
    UpdateWeaponList();
    FlyReward(HeroWeaponManPanel->object(), price, true, goldObj->worldPosition());
}

} // namespace quillhaven
