// What members ask one another for: the player's own wish comes first. What others ask for the player can give, one at
// a time.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "guild/guild_floor_h_prefab_script.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/cell_scroll.h"

namespace quillhaven
{

class MemberTradeItem;

class GuildTradeScroll : public CellScroll
{
public:
    void StartMemberTradeScroll(); // asks the server

    static void describe(Class<GuildTradeScroll>);

private:
    Sequence AskForOffers();
    void FillCell(Object& cell, int place) override;
    void ItemOnMove() override;

    Ref<Object> loadingGObj;
    Running waiting;
};

// Stands above what a member asks for, with a button to give one of it.
class GuildTradeToolTip : public Component
{
public:
    void SetTradeToolTip(Ref<MemberTradeItem> cell); // closes it when it stands there already

    void on_hidden() override { memberTradeItemScript = nullptr; }

    static void describe(Class<GuildTradeToolTip>);

private:
    void TradeGiveMtrlItemOk();

    Ref<MemberTradeItem> memberTradeItemScript;
    vec3 gap{0, 0, 0}; // from the cell's middle

    Ref<Label> mtrlName, mtrlSellCount;
    Ref<Button> mtrlGiveBtn;
};

class UIPanelGuildTradeScript : public HVUIPanelInterface
{
public:
    void StartGuildTradePanel(Ref<GuildFloorHPrefabScript> opener); // it learns how the player's wish stands at the end

    void SelectMemberItem(MemberTradeItem&);
    void TradeTipDisable() { tradeTooltip->object().setActive(false); }

    static void describe(Class<UIPanelGuildTradeScript>);

private:
    void Close() override;
    void GuideBtnClick();

    Ref<GuildTradeToolTip> tradeTooltip;
    Ref<GuildTradeScroll> guildTradeScroll;
    Ref<GuildFloorHPrefabScript> floorMyTradeObj;
};

} // namespace quillhaven
