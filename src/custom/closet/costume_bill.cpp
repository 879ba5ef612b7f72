#include "custom/closet/costume_bill.h"

#include "core/lessons.h"
#include "custom/custom_tables.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

void TellWardrobe(const auto& callback, auto... values)
{
    if (callback)
        callback(values...);
}

} // namespace

const GameScreen<UIPanelCustomBuy> customBuyScreen{e_UiPanel_CustomBuy, "UIPanelCustomBuy", {.z = -1300}};
const GameScreen<UIPanelCustomSell> customSellScreen{e_UiPanel_CustomSell, "UIPanelCustomSell", {.z = -1300}};

// --- What both show

void CostumeBill::Begin()
{
    for (const auto& former : itemGroup->children())
    {
        former->setActive(false);
        former->destroy();
    }
}

Ref<CustomItemPrefab> CostumeBill::AddItem()
{
    return addChild(itemGroup, "Prefabs/Q_UI_Prefabs/UI_CharCustomize/CustomBuyPrefab")->get<CustomItemPrefab>();
}

void CostumeBill::LineItemsUp()
{
    constexpr float distance = 240;
    LineUp(itemGroup->children(), distance);
}

void CostumeBill::SetLabelPosition(const CostumePrice& price)
{
    constexpr int width = 230, margin = 60;
    int parts = 0;
    for (const auto& [group, label, amount] :
         {std::tuple(goldGroup, goldLabel, price.gold), std::tuple(cashGroup, cashLabel, price.cash),
          std::tuple(customMileageGroup, customMileageLabel, price.mileage)})
    {
        group->setActive(amount > 0);
        label->text = toText(amount);
        parts += amount > 0;
    }
    LineUp({goldGroup, cashGroup, customMileageGroup}, width);
    priceBackground->width = parts * width + margin;
    priceBackground->object().setActive(parts > 0);
}

// --- Buying

void UIPanelCustomBuy::StartUIPanelCustomBuy(const std::vector<s_CharCustomData>& costumes)
{
    constexpr int free = 1745;
    Begin();
    total = {};
    for (const s_CharCustomData& costume : costumes)
    {
        total.Add(costume.costType, costume.costValue);
        AddItem()->StartBuyCustomItem(costume);
    }
    LineItemsUp();
    SetLabelPosition(total);
    if (IsLed()) // it is a gift
    {
        goldLabel->text = Text(free);
        total.gold = 0;
    }
}

void UIPanelCustomBuy::StartUIPanelCustomBuySet(const s_PackageData& package)
{
    Begin();
    total = {};
    total.Add(package.cost_type, package.cost_value);
    for (const s_RewardItemData& product : package.packageProduct)
        AddItem()->StartBuyCustomPakageItem(customAllData.find(product.reward_value));
    LineItemsUp();
    SetLabelPosition(total);
}

void UIPanelCustomBuy::ApplyBtnClick()
{
    constexpr int coins = 128;
    if (!TutorialManager::Instance()->TutorialPassByValue("CustomBuyOk"_lesson))
        return;
    PlayClick();
    if (!total.IsAffordable())
        return;
    HVSoundManager::Instance()->StartSound(coins);
    TellWardrobe(ApplyClickCallBack);
    Close();
}

void UIPanelCustomBuy::ExitBtnClick()
{
    doGuided("ExitButton"_lesson, [this] {
        PlayClick();
        TellWardrobe(CancelClickCallBack);
        Close();
    });
}

// --- Selling

void UIPanelCustomSell::StartUIPanelCustomSell(const std::vector<s_CharCustomData>& costumes)
{
    Begin();
    totalSellGold = 0;
    for (const s_CharCustomData& costume : costumes)
    {
        totalSellGold += SellPrice(costume);
        AddItem()->StartCreateCharItemInvenSell(costume, false);
    }
    LineItemsUp();
    SetLabelPosition({.gold = totalSellGold});
}

void UIPanelCustomSell::ApplyBtnClick()
{
    TellWardrobe(ApplyClickCallBack, totalSellGold);
    Close();
}

void UIPanelCustomSell::ExitBtnClick()
{
    PlayClick();
    TellWardrobe(CancelClickCallBack);
    Close();
}

} // namespace quillhaven
