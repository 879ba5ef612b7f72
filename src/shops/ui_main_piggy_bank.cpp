// The piggy bank on the HUD.
#include "ui/ui_main.h"

#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "rewards/field_drop_item_prefab.h"
#include "rewards/reward_flights.h"
#include "shops/catalogue.h"
#include "shops/package_tables.h"
#include "shops/store_tables.h"
#include "shops/ui_panel_piggy_bank.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

const sPiggyBankLocalData* BankLook()
{
    return gPiggyBankLocalDataList.search(UserDataManager::Instance()->gPiggyBankData.idx);
}

} // namespace

void UIMain::DescribePiggyBank(Class<UIMain>& c)
{
    using T = UIMain;
    c.fields<&T::gPiggyBankBtn, &T::gPiggyBankSprite, &T::gPiggyBankLabel>();
    c.click("gPiggyBankBtn", &T::PiggyBankBtnClick);
}

void UIMain::PiggyBankBtnClick()
{
    OpenScreen<UIPanelPiggyBank>()->StartUI();
}

void UIMain::LeftIconSort()
{
    gPiggyBankBtn->setActive(UpdatePiggyBank() && IsOwnTown());
    if (battlePass->activeSelf())
        SetBattlePassRewardCount();
}

// True while the player can have one.
bool UIMain::UpdatePiggyBank()
{
    const auto user = UserDataManager::Instance();
    const sPiggyBankData& bank = user->gPiggyBankData;
    const sPiggyBankLocalData* look = BankLook();
    if (!look)
        return false;
    const bool isFull = bank.currentPoint >= bank.maximum;
    gPiggyBankSprite->spriteName = bank.currentPoint < bank.minimum ? look->lessSpriteName
                                   : isFull                         ? look->fullSpriteName
                                                                    : look->moreSpriteName;
    gPiggyBankLabel->text = isFull ? Text(1785) : toText(bank.currentPoint);
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    return bank.startTime < now && now < bank.endTime && user->UserLevel() >= bank.showLV &&
           IsToBeHad(_packageAllData.find(look->billingIdx).billing_index);
}

// Its cash is the player's, and flies to the HUD, which counts it then.
void UIMain::BuyPiggyBank()
{
    const auto user = UserDataManager::Instance();
    user->AddCash(user->gPiggyBankData.currentPoint, false);
    const auto flying = AddFieldHud(e_FieldBalloonGroup::ItemDropHUD, GameDataManager::fieldDropItemPrefab);
    const s_RewardItemData cash{.reward_kind = e_RewardType::Cash, .reward_amount = user->gPiggyBankData.currentPoint};
    if (const auto drop = flying ? flying->get<FieldDropItemPrefab>() : nullptr)
    {
        drop->ItemBezierCurveSingleEndCallBack = [this](const s_RewardItemData& reward) { BuyPiggyDropEnd(reward); };
        drop->StartDropItemPrefab(GetHudRoot(), cash, true);
    }
    else
        BuyPiggyDropEnd(cash);
    user->gPiggyBankData.currentPoint = 0;
    gPiggyBankLabel->text = "0";
    if (const sPiggyBankLocalData* look = BankLook())
        gPiggyBankSprite->spriteName = look->lessSpriteName;
}

void UIMain::BuyPiggyDropEnd(const s_RewardItemData& reward)
{
    DropCurveSingleEnd(reward);
}

void UIMain::PiggyBankTimeOut()
{
    gPiggyBankBtn->setActive(false);
    UserDataManager::Instance()->gPiggyBankData.currentPoint = 0;
}

} // namespace quillhaven
