#include "shops/elf_exchange.h"

#include "engine/text.h"
#include "heroes/hero_widgets.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/mtrl_btn_press.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "town/people/char_ani_controller.h"
#include "town/views/unit_taps.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/held_count.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelElfExchange> elfExchangeScreen{e_UiPanel_ElfExchange, "UIPanelExchange"};
const LayoutClasses elfExchangeClasses{classOf<ElfExchangeItem>};

const UnitTaps exchangeTaps{
    {FIELD_EXCHANGE, [](const FieldUnitPtr& house) { OpenScreen<UIPanelElfExchange>()->StartUI(house->unit_index); }}};

// --- What the server is asked

namespace
{

sElfExchangeData ReadElfOffer(const Answer& row, int slot)
{
    return {.slotIdx = slot,
            .targetMatIdx = Number(row[0]),
            .sourceMatIdx = Number(row[1][0]),
            .sourceMatNeedAmount = Number(row[1][1]),
            .exchangeGold = Number(row[2])};
}

sElfExchangeInfoData ReadElfExchange(const Answer& answer)
{
    const Answer& data = answer["data"];
    sElfExchangeInfoData info{.uniqueIdx = Number(data[0]),
                              .charIdx = Number(data[1]),
                              .startTime = readInstant(data[2].AsText()),
                              .endTime = readInstant(data[3].AsText())};
    for (const Answer& row : data[4])
        info.exchangeDataList.push_back(ReadElfOffer(row, int(info.exchangeDataList.size())));
    return info;
}

// What was agreed on comes back with the answer.
void DBCallBack_ElfExchangeTrade(const Answer& answer)
{
    if (answer["data"].empty())
        return;
    const auto sent = [&](size_t place) { return Number(answer["pong"][place]); };
    const sElfExchangeData traded{
        .targetMatIdx = sent(2), .sourceMatIdx = sent(3), .sourceMatNeedAmount = sent(4), .exchangeGold = sent(5)};
    const int amount = sent(1);
    DeleteMaterialInven(traded.sourceMatIdx, traded.sourceMatNeedAmount * amount);
    InsertMaterialInven(traded.targetMatIdx, amount, false);
    UserDataManager::Instance()->SpendGold(int64_t(traded.exchangeGold) * amount);
}

} // namespace

const ServerModes elfExchangeModes{
    {"tradeinfo", Script::Funit},
    {"trademtrl", Script::Funit, DBCallBack_ElfExchangeTrade},
};

Pending<sElfExchangeInfoData> DBSend_ElfExchangeInfo(int unitID)
{
    return {Send("tradeinfo", {unitID}), ReadElfExchange};
}

PendingAnswer DBSend_ElfExchangeTrade(int uniqueIdx, const sElfExchangeData& offer, int amount)
{
    return Send(
        "trademtrl", {uniqueIdx, offer.slotIdx, amount},
        {.ping = {amount, offer.targetMatIdx, offer.sourceMatIdx, offer.sourceMatNeedAmount, offer.exchangeGold}});
}

// --- An offer

void ElfExchangeItem::describe(Class<ElfExchangeItem> c)
{
    using T = ElfExchangeItem;
    c.fields<&T::gCheckObj, &T::gItemTex>();
    c.field<&T::tooltip>("gItemBtn");
    c.click("gItemBtn", &T::ItemBtnClick);
}

void ElfExchangeItem::SetItem(const sElfExchangeData& offer)
{
    gSlotNum = offer.slotIdx;
    gCheckObj->setActive(false);
    IconTextureSetByRewardDate(gItemTex, {.reward_kind = e_RewardType::Mater, .reward_value = offer.targetMatIdx});
    tooltip->SetItemInfo(offer.targetMatIdx, e_UITooltipType::ACQUISITION, true);
}

void ElfExchangeItem::ItemBtnClick()
{
    PlayClick();
    object().getAbove<UIPanelElfExchange>()->ExchangeItemClick(gSlotNum);
}

void ElfExchangeItem::CheckMark(int selectedSlot)
{
    gCheckObj->setActive(gSlotNum == selectedSlot);
}

// --- The exchange

namespace
{

// Up to four offers, in steps from their middle.
const std::vector<vec2> elfOfferPlaces[] = {
    {}, {{0, 0}}, {{-1, 0}, {1, 0}}, {{0, 1}, {-1, -1}, {1, -1}}, {{-1, 1}, {1, 1}, {-1, -1}, {1, -1}}};

std::string ElfTimeLeft(int seconds)
{
    constexpr int left = 191, daysUnit = 33, day = 86400;
    const std::string time = seconds >= day ? toText(seconds / day) + Text(daysUnit) : IntSecondToTimeString(seconds);
    return Text(left) + " " + time;
}

} // namespace

void UIPanelElfExchange::describe(Class<UIPanelElfExchange> c)
{
    using T = UIPanelElfExchange;
    c.fields<&T::gCharParentTrf, &T::gIdleAniName, &T::gSelectAniName, &T::gExchangeAniName, &T::gRemainTimeLabel,
             &T::gExchangeItemList, &T::mtrlPlus, &T::mtrlMinus, &T::gDefaultTargetObj, &T::selected>();
    c.fields<&T::gTargetMatTex, &T::gSourceMatTex, &T::gTargetAmountLabel, &T::gSourceAmountLabel,
             &T::gSourceHaveAmountLabel, &T::gNeedGoldLabel, &T::gExchangeBtn, &T::gExchangeConfirmBtn>();
    c.field<&T::targetTooltip>("gTargetMatTex").field<&T::sourceTooltip>("gSourceMatTex");
    c.click("exitBtn", &T::ExitBtnClick).click("gGuideBtn", &T::GuideBtnClick);
    c.click("gExchangeBtn", &T::ExchangeBtnClick).click("gExchangeConfirmBtn", &T::ExchangeConfirmBtnClick);
}

void UIPanelElfExchange::StartUI(int unitIndex)
{
    mtrlPlus->onStep = [this](int step) { ChangeAmount(StepUp(gMakeAmount, step, maxCount)); };
    mtrlMinus->onStep = [this](int step) { ChangeAmount(StepDown(gMakeAmount, step, minCount)); };
    ShowFigure(gCharParentTrf, nullptr);
    gCharObj = nullptr;
    SetDefaultState();
    gExchangeDataList.clear();
    for (const auto& item : gExchangeItemList)
        item->object().setActive(false);
    start(CallBackStartUI(unitIndex));
}

Sequence UIPanelElfExchange::CallBackStartUI(int unitIndex)
{
    constexpr int elf = 252;
    constexpr float step = 122;
    const sElfExchangeInfoData info = co_await DBSend_ElfExchangeInfo(unitIndex);
    SetDefaultState();
    const size_t offers = info.exchangeDataList.size();
    const bool isShown = offers > 0 && offers <= gExchangeItemList.size() && offers < std::size(elfOfferPlaces);
    for (size_t i = 0; i < gExchangeItemList.size(); ++i)
    {
        Object& item = gExchangeItemList[i]->object();
        item.setActive(isShown && i < offers);
        if (!item.activeSelf())
            continue;
        gExchangeItemList[i]->SetItem(info.exchangeDataList[i]);
        item.setPosition(vec3(elfOfferPlaces[offers][i] * step, 0));
    }
    if (!isShown)
        co_return;
    gExchangeDataList = info.exchangeDataList;
    gUniqueExchangeIdx = info.uniqueIdx;
    gRemainTimeLabel->CountTo(info.endTime, ElfTimeLeft);
    gCharObj = ShowHeroFigure(gCharParentTrf, elf);
    Greet(gIdleAniName);
}

void UIPanelElfExchange::Greet(const std::string& clip)
{
    if (gCharObj)
        ControllerOf(*gCharObj).CharAniStartByModelType("None", clip, false);
}

void UIPanelElfExchange::SetDefaultState()
{
    constexpr int none = -1;
    ShowSelection(false);
    for (const auto& item : gExchangeItemList)
        item->CheckMark(none);
}

void UIPanelElfExchange::ShowSelection(bool isSelected)
{
    gIsSelected = isSelected;
    gDefaultTargetObj->setActive(!isSelected);
    selected->setActive(isSelected);
}

void UIPanelElfExchange::ExchangeItemClick(int slot)
{
    gSelectExchangeData = gExchangeDataList.at(size_t(slot));
    const auto show = [](const auto& icon, const auto& tooltip, int material) {
        IconTextureSetByRewardDate(icon, {.reward_kind = e_RewardType::Mater, .reward_value = material});
        tooltip->SetItemInfo(material, e_UITooltipType::ACQUISITION, true);
    };
    ShowSelection(true);
    show(gTargetMatTex, targetTooltip, gSelectExchangeData.targetMatIdx);
    show(gSourceMatTex, sourceTooltip, gSelectExchangeData.sourceMatIdx);
    gMakeAmount = minCount;
    AmountCheck();
    for (const auto& item : gExchangeItemList)
        item->CheckMark(slot);
    Greet(gSelectAniName);
}

void UIPanelElfExchange::ChangeAmount(int amount)
{
    if (!gIsSelected)
        return;
    PlayClick();
    if (std::exchange(gMakeAmount, amount) != amount)
        AmountCheck();
}

void UIPanelElfExchange::AmountCheck()
{
    const int held = MaterialInvenCountByIndex(gSelectExchangeData.sourceMatIdx);
    const int needed = gSelectExchangeData.sourceMatNeedAmount * gMakeAmount;
    const int64_t gold = int64_t(gSelectExchangeData.exchangeGold) * gMakeAmount;
    const bool hasGold = UserDataManager::Instance()->GetGold() >= gold;
    gTargetAmountLabel->text = formatText("X{0}", gMakeAmount);
    gSourceHaveAmountLabel->text = toText(held);
    gSourceAmountLabel->text = "/" + toText(needed);
    gNeedGoldLabel->text = toText(gold);
    MarkShort(*gSourceHaveAmountLabel, held < needed);
    MarkShort(*gNeedGoldLabel, !hasGold);
    gExchangeBtn->object().setActive(true);
    gExchangeConfirmBtn->object().setActive(false);
    gExchangeBtn->setEnabled(held >= needed && hasGold);
}

void UIPanelElfExchange::ExchangeBtnClick()
{
    PlayClick();
    gExchangeBtn->object().setActive(false);
    gExchangeConfirmBtn->object().setActive(true);
}

void UIPanelElfExchange::ExchangeConfirmBtnClick()
{
    PlayClick();
    start(ExchangeFinish(gSelectExchangeData, gMakeAmount));
}

// By then the player may look at something else.
Sequence UIPanelElfExchange::ExchangeFinish(sElfExchangeData traded, int amount)
{
    const Answer trade = co_await DBSend_ElfExchangeTrade(gUniqueExchangeIdx, traded, amount);
    if (trade["data"].empty())
        co_return; // nothing has changed hands
    FlyReward(gTargetMatTex->object(), {e_RewardType::Mater, traded.targetMatIdx, amount}, true,
              GetBezierCurveEndWorldPosition(e_RewardType::Mater));
    SetDefaultState();
    Greet(gExchangeAniName);
}

void UIPanelElfExchange::GuideBtnClick()
{
    constexpr int aboutTheElves = 77;
    PlayClick();
    OpenGuide(aboutTheElves);
}

} // namespace quillhaven
