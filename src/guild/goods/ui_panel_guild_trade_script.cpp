#include "guild/goods/ui_panel_guild_trade_script.h"

#include "engine/text.h"
#include "guild/goods/goods_requests.h"
#include "guild/goods/member_trade_item.h"
#include "guild/hv_guild_manager.h"
#include "production/storehouse/material_stock.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildTradeScript> guildTradeScreen{e_UiPanel_GuildTrade, "UIPanelGuildTrade", {.z = -500}};
const LayoutClasses guildTradeClasses{classOf<GuildTradeScroll>, classOf<GuildTradeToolTip>};

// --- The list

void GuildTradeScroll::describe(Class<GuildTradeScroll> c)
{
    c.base<CellScroll>().field<&GuildTradeScroll::loadingGObj>();
}

void GuildTradeScroll::StartMemberTradeScroll()
{
    restart(waiting, AskForOffers());
}

Sequence GuildTradeScroll::AskForOffers()
{
    loadingGObj->setActive(true);
    co_await HearOffers();
    loadingGObj->setActive(false);
    auto& offers = HVGuildManager::Instance()->guildTradeMemberList;
    std::erase_if(offers, [](const s_TradeMemberData& offer) {
        return offer.useMyOrder == 0 && offer.get_mtrlCount >= offer.mtrlCount;
    });
    ShowCells(int(offers.size()));
}

void GuildTradeScroll::FillCell(Object& cell, int place)
{
    const auto guild = HVGuildManager::Instance();
    const s_TradeMemberData& offer = guild->guildTradeMemberList.at(size_t(place));
    cell.get<MemberTradeItem>()->itemSet(offer.useMyOrder != 0 ? guild->userTradeOwnerData : offer);
}

void GuildTradeScroll::ItemOnMove()
{
    if (const auto screen = object().getAbove<UIPanelGuildTradeScript>())
        screen->TradeTipDisable();
}

// --- The tooltip

void GuildTradeToolTip::describe(Class<GuildTradeToolTip> c)
{
    using T = GuildTradeToolTip;
    c.fields<&T::gap, &T::mtrlName, &T::mtrlSellCount, &T::mtrlGiveBtn>();
    c.click("mtrlGiveBtn", &T::TradeGiveMtrlItemOk);
}

void GuildTradeToolTip::SetTradeToolTip(Ref<MemberTradeItem> cell)
{
    constexpr int youHave = 229;
    HVSoundManager::Instance()->StartSound(137);
    if (memberTradeItemScript == cell)
        return object().setActive(false);
    memberTradeItemScript = cell;
    const s_TradeMemberData& offer = cell->tradeMemberData;
    const int held = MaterialInvenCountByIndex(offer.mtrlIndex);
    mtrlName->text = materialAllData.find(offer.mtrlIndex).name;
    mtrlSellCount->text = Text(youHave) + toText(held);
    mtrlGiveBtn->setEnabled(held > 0 && offer.get_mtrlCount < offer.mtrlCount);
    object().setActive(true);
    object().setWorldPosition(cell->object().worldPosition());
    object().setPosition(object().position() + gap);
}

void GuildTradeToolTip::TradeGiveMtrlItemOk()
{
    const auto cell = memberTradeItemScript;
    object().setActive(false);
    cell->Give();
}

// --- The screen

void UIPanelGuildTradeScript::describe(Class<UIPanelGuildTradeScript> c)
{
    using T = UIPanelGuildTradeScript;
    c.fields<&T::tradeTooltip, &T::guildTradeScroll>();
    c.click("exitBtn", &T::ExitBtnClick).click("guideBtn", &T::GuideBtnClick);
}

void UIPanelGuildTradeScript::StartGuildTradePanel(Ref<GuildFloorHPrefabScript> opener)
{
    if (opener)
        floorMyTradeObj = opener;
    TradeTipDisable();
    guildTradeScroll->StartMemberTradeScroll();
}

void UIPanelGuildTradeScript::SelectMemberItem(MemberTradeItem& cell)
{
    PlayClick();
    if (cell.tradeMemberData.useMyOrder != 0)
        cell.ActionUserOrderState();
    else
        tradeTooltip->SetTradeToolTip(cell);
}

void UIPanelGuildTradeScript::Close()
{
    if (floorMyTradeObj)
        floorMyTradeObj->UpdateFloorMyTradeItem();
    HVUIPanelInterface::Close();
}

void UIPanelGuildTradeScript::GuideBtnClick()
{
    constexpr int aboutTrade = 131;
    PlayClick();
    OpenGuide(aboutTrade);
}

} // namespace quillhaven
