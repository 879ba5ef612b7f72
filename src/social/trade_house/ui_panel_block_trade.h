// The trade house: a trader swaps what the player has for what they need. Whoever has traded in a slot waits there for
// the next offer.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "social/market/market_records.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class AskTwice;
class HVItemInfoScript;

// A material that changes hands.
class BlockTradeLine : public Component
{
public:
    Ref<TextureView> icon;

    void ShowGain(const sBlockTradeMtrlData&);
    bool ShowCost(const sBlockTradeMtrlData&); // whether the player has as much

    static void describe(Class<BlockTradeLine>);

private:
    void Show(int material, const std::string& count);

    Ref<Label> countLabel;
    Ref<Object> checkMark;
    Ref<HVItemInfoScript> tooltip; // on the icon
};

class BlockTradeItem : public Component
{
public:
    void SetItem(const sBlockTradeSlotData&);
    void Clear();
    const sBlockTradeSlotData& GSlotData() const { return gSlotData; }
    Ref<Object> GetAcquireTex(size_t line) const;

    static void describe(Class<BlockTradeItem>);

private:
    void ShowOffer();
    Sequence CoRefreshTime();
    void TradeBtnClick();
    void DeleteBtnClick();
    void RefreshBtnClick();

    sBlockTradeSlotData gSlotData;
    Ref<Object> gNormalTradeGroupObj, gWaitTradeGroupObj;
    std::vector<Ref<BlockTradeLine>> gAcquireObjList, gSpendObjList;
    Ref<Button> gTradeBtn;
    Ref<AskTwice> gRefreshBtn;
    Ref<Label> gTradeGoldLabel, gRefreshLabel, gRefreshRubyLabel;
    Running gRefreshCoroutine;
};

class UIPanelBlockTrade : public HVUIPanelInterface
{
public:
    void StartUI();
    void SetSlotItemList();

    void TradeSlot(const sBlockTradeSlotData&);
    void DeleteSlot(const sBlockTradeSlotData&);
    void InstantRefreshSlot(const sBlockTradeSlotData&);

    static void describe(Class<UIPanelBlockTrade>);

private:
    Sequence CallBackTradeSlot(sBlockTradeSlotData);
    void Greet(const std::string& clip);
    void GuideBtnClick();

    Ref<Object> gCharTrf, gCharObj;
    std::string gEnterAniName = "Hello", gTradeAniName = "Comp";
    Ref<Label> goldLabel, cashLabel;
    std::vector<Ref<BlockTradeItem>> gBlockTradeItemList; // by slot
};

} // namespace quillhaven
