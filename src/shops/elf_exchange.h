// The elves' exchange: for a while a building there gives some materials for others and gold. The player chooses an
// offer and how often to take it.
#pragma once

#include "engine/time_values.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "net/pending_answer.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class Countdown;
class HVItemInfoScript;
class MtrlBtnPress;

struct sElfExchangeData
{
    int slotIdx = 0;
    int targetMatIdx = 0;                                            // what the player gets,
    int sourceMatIdx = 0, sourceMatNeedAmount = 0, exchangeGold = 0; // and what each piece of it takes
};

struct sElfExchangeInfoData
{
    int uniqueIdx = 0; // the server's
    int charIdx = 0;   // the elf
    Instant startTime, endTime;
    std::vector<sElfExchangeData> exchangeDataList;
};

class ElfExchangeItem : public Component
{
public:
    void SetItem(const sElfExchangeData&);
    void CheckMark(int selectedSlot);

    static void describe(Class<ElfExchangeItem>);

private:
    void ItemBtnClick();

    int gSlotNum = 0;
    Ref<Object> gCheckObj;
    Ref<TextureView> gItemTex;
    Ref<HVItemInfoScript> tooltip;
};

class UIPanelElfExchange : public HVUIPanelInterface
{
public:
    static constexpr int minCount = 1, maxCount = 99;

    void StartUI(int unitIndex); // asks what that building offers
    void ExchangeItemClick(int slot);

    static void describe(Class<UIPanelElfExchange>);

private:
    Sequence CallBackStartUI(int unitIndex);
    void SetDefaultState();
    void ShowSelection(bool);
    void AmountCheck();
    void ChangeAmount(int amount);
    void ExchangeBtnClick();
    void ExchangeConfirmBtnClick();
    Sequence ExchangeFinish(sElfExchangeData traded, int amount);
    void GuideBtnClick();
    void Greet(const std::string& clip);

    int gUniqueExchangeIdx = 0;
    std::vector<sElfExchangeData> gExchangeDataList;
    sElfExchangeData gSelectExchangeData;
    bool gIsSelected = false;
    int gMakeAmount = minCount;

    Ref<Object> gCharParentTrf, gCharObj;
    std::string gIdleAniName = "Hello", gSelectAniName = "Hello", gExchangeAniName = "Comp";
    Ref<Countdown> gRemainTimeLabel;
    std::vector<Ref<ElfExchangeItem>> gExchangeItemList;
    Ref<MtrlBtnPress> mtrlPlus, mtrlMinus;
    Ref<Object> gDefaultTargetObj, selected; // one of them is seen
    Ref<TextureView> gTargetMatTex, gSourceMatTex;
    Ref<HVItemInfoScript> targetTooltip, sourceTooltip;
    Ref<Label> gTargetAmountLabel, gSourceAmountLabel, gSourceHaveAmountLabel, gNeedGoldLabel;
    Ref<Button> gExchangeBtn, gExchangeConfirmBtn;
};

Pending<sElfExchangeInfoData> DBSend_ElfExchangeInfo(int unitID);
PendingAnswer DBSend_ElfExchangeTrade(int uniqueIdx, const sElfExchangeData&, int amount);

} // namespace quillhaven
