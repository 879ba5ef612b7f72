#include "guild/ranks/ui_panel_guild_donation.h"

#include "buildings/upgrades/upgrade_costs.h"
#include "core/game_time_manager.h"
#include "data/cash_prices.h"
#include "data/game_data_manager.h"
#include "data/resource_paths.h"
#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/ranks/rank_requests.h"
#include "production/product_effects.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/material_tables.h"
#include "rewards/reward_icons.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "ui/widgets/ask_twice.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/held_count.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildDonation> guildDonationScreen{e_UiPanel_GuildDonation, "UIPanelGuildDonation"};
const LayoutClasses guildDonationClasses{classOf<GuildDonationItem>, classOf<GuildDonationMember>,
                                         classOf<GuildDonationMemberWrap>};

// --- A good that is asked for

void GuildDonationItem::describe(Class<GuildDonationItem> c)
{
    using T = GuildDonationItem;
    c.fields<&T::gDonationParentObj, &T::gRefreshParentObj, &T::gItemTex, &T::gItemHaveLabel,
             &T::gCurrentDonationStateLabel, &T::gCashLabel, &T::gRefreshCashBtn, &T::gRefreshTimeLabel>();
    c.click("gDonationBtn", &T::DonationBtnClick).click("gRefreshCashBtn", &T::RefreshCashBtnClick);
}

void GuildDonationItem::SetItem(UIPanelGuildDonation& screen, const s_GuildDonationItemData& asked)
{
    const int held = MaterialInvenCountByIndex(asked.idx);
    gDonationUI = Ref<UIPanelGuildDonation>(screen);
    gDonationItemData = asked;
    object().setActive(true);
    gDonationParentObj->setActive(asked.IsReady());
    gRefreshParentObj->setActive(!asked.IsReady());
    IconTextureSetByRewardDate(gItemTex, {e_RewardType::Mater, asked.idx, 1});
    gItemHaveLabel->text = formatText("{0}/{1}", held, 1);
    MarkShort(*gItemHaveLabel, held < 1);
    gCurrentDonationStateLabel->text = formatText("{0}/{1}", asked.donationCount, asked.needDonationCount);
    gRefreshCashBtn->Ask(false);
    gRefreshTimeLabel->onEnd = {callOf(gDonationUI, &UIPanelGuildDonation::Reload)};
    gRefreshTimeLabel->CountTo(asked.nextDonationTime, IntSecondToTimeStringForLab);
}

void GuildDonationItem::on_update()
{
    if (!gDonationItemData.IsReady())
        gCashLabel->text = toText(PriceNow());
}

int GuildDonationItem::PriceNow() const
{
    const Duration left = gDonationItemData.nextDonationTime - GameTimeManager::Instance()->g_ServerTime;
    return left > Duration() ? Get_Instant_Cash3(int(left.wholeSeconds())) : 0;
}

void GuildDonationItem::DonationBtnClick()
{
    PlayClick();
    if (gDonationUI->IsOver())
        return;
    const NeededItems missing = MissingOf({{.index = gDonationItemData.idx, .value = 1}});
    if (missing.empty())
        Give();
    else
        OfferForCash(missing, callOf(this, &GuildDonationItem::Give));
}

Sequence GuildDonationItem::WaitForThanks()
{
    const int given = gDonationItemData.idx;
    co_await DBSend_GuildDonateSlot(gDonationItemData.slot);
    gDonationUI->CallBackGuildDonation(given);
}

void GuildDonationItem::RefreshCashBtnClick()
{
    PlayClick();
    if (!gRefreshCashBtn->Press())
        gNeedRefreshCash = PriceNow();
    else if (UserDataManager::Instance()->GetCash() < gNeedRefreshCash)
        OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    else if (!gDonationUI->IsOver())
        start(WaitToGiveAgain());
}

Sequence GuildDonationItem::WaitToGiveAgain()
{
    co_await DBSend_GuildInstantDonate(gDonationItemData.slot, gNeedRefreshCash);
    gDonationUI->Reload();
}

// --- Who gives the most

void GuildDonationMember::describe(Class<GuildDonationMember> c)
{
    using T = GuildDonationMember;
    c.fields<&T::gRankLabel, &T::gNameLabel, &T::gPointLabel>();
}

void GuildDonationMember::SetItem(const s_GuildDonationMemberData& giver)
{
    gRankLabel->text = toText(giver.rank);
    gNameLabel->text = giver.name;
    gPointLabel->text = toText(giver.point);
}

void GuildDonationMemberWrap::ShowList(std::vector<s_GuildDonationMemberData> givers)
{
    shown = std::move(givers);
    ShowRows(int(shown.size()));
}

void GuildDonationMemberWrap::itemCustom(Object& row, int realIndex)
{
    row.get<GuildDonationMember>()->SetItem(shown.at(size_t(-realIndex)));
}

// --- The screen

void UIPanelGuildDonation::describe(Class<UIPanelGuildDonation> c)
{
    using T = UIPanelGuildDonation;
    c.fields<&T::gBlessWorkingObj, &T::gBlessReadyObj, &T::gSliderTopParentObj, &T::gBlessLvMaxLabel,
             &T::gBlessStateLabel, &T::gNextBlessPercentLabel, &T::gDonationStateLabel, &T::gDonationRemainTimeLabel,
             &T::gDonationItemList, &T::gDonationSlider, &T::gDonationItemFallTrf, &T::gDonationMemberWrap,
             &T::gMemberBtn, &T::gGuildBtn, &T::emptyText>();
    c.click("gGuideBtn", &T::GuideBtnClick).click("gExitBtn", &T::ExitBtnClick);
}

void UIPanelGuildDonation::on_create()
{
    gMemberBtn->onChange = {callOf(this, &UIPanelGuildDonation::ShowRanking)};
    gDonationRemainTimeLabel->onEnd = {[this] { gIsDonationEnd = true; }};
}

void UIPanelGuildDonation::StartUI()
{
    gMemberBtn->setValue(true);
    Reload();
}

Sequence UIPanelGuildDonation::LoadGifts()
{
    co_await DBSend_GuildDonateInfo();
    CallBackStartUI();
}

void UIPanelGuildDonation::CallBackStartUI()
{
    constexpr size_t chapelStep = 18, chapelTutorial = 9; // of the tutorial's later steps
    const s_GuildDonationData& gifts = HVGuildManager::Instance()->gGuildDonationData;
    ShowRanking();
    ShowBlessing(gifts);
    for (size_t i = 0; i < gDonationItemList.size(); ++i)
        if (gifts.isDonationMaxLevel || i >= gifts.donationItemDataList.size())
            gDonationItemList[i]->object().setActive(false);
        else
            gDonationItemList[i]->SetItem(*this, gifts.donationItemDataList[i]);
    gIsDonationEnd = false;
    gDonationRemainTimeLabel->CountTo(gifts.donationEndTime);

    const auto tutorial = TutorialManager::Instance();
    if (tutorial->TutorialState() || !tutorial->HasYetToTeach(chapelStep))
        return;
    tutorial->tutorialStep = GameDataManager::Instance()->tutorialActiveStep[chapelTutorial];
    tutorial->TutorialStart(true);
}

void UIPanelGuildDonation::ShowBlessing(const s_GuildDonationData& gifts)
{
    const bool isBlessed = gifts.donationPercent != 0;
    gBlessWorkingObj->setActive(isBlessed);
    gBlessReadyObj->setActive(!isBlessed);
    gBlessStateLabel->text = formatText("-{0}%", gifts.donationPercent);
    gBlessLvMaxLabel->setActive(gifts.isDonationMaxLevel);
    gSliderTopParentObj->setActive(!gifts.isDonationMaxLevel);
    gDonationStateLabel->text = formatText("{0}/{1}", gifts.guildDonationCount, gifts.guildDonationNextCount);
    gDonationSlider->setValue(shareOf(gifts.guildDonationCount, gifts.guildDonationNextCount));
    gNextBlessPercentLabel->text = formatText("-{0}%", gifts.nextDonationPercent);
}

void UIPanelGuildDonation::ShowRanking()
{
    const s_GuildDonationData& gifts = HVGuildManager::Instance()->gGuildDonationData;
    const auto& givers = gMemberBtn->value() ? gifts.donationMemberDataList : gifts.donationGuildDataList;
    gDonationMemberWrap->ShowList(givers);
    emptyText->setActive(givers.empty());
}

void UIPanelGuildDonation::CallBackGuildDonation(int material)
{
    constexpr float scale = 0.5f;
    constexpr int inFront = 1390;
    const auto gift = AddFieldHud(e_FieldBalloonGroup::ProductFallHUD, ResourcePaths::productFallPrefab);
    gift->get<ProductFall>()->StartProductFallPos(materialAllData.find(material).icon, gDonationItemFallTrf->position(),
                                                  scale, inFront);
    CallBackStartUI();
}

bool UIPanelGuildDonation::IsOver()
{
    constexpr int isOver = 9999;
    if (!gIsDonationEnd)
        return false;
    Ask({.text = Text(isOver)}).then(callOf(this, &UIPanelGuildDonation::SystemCloseCall));
    return true;
}

void UIPanelGuildDonation::GuideBtnClick()
{
    constexpr int guide = 74;
    PlayClick();
    if (!TutorialManager::Instance()->TutorialState())
        OpenScreen<UITutorialExplain>()->StartUITutorialExplain(guide, 0);
}

} // namespace quillhaven
