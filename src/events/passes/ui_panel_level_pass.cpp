#include "events/passes/ui_panel_level_pass.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "events/passes/level_pass.h"
#include "events/passes/level_pass_requests.h"
#include "events/passes/pass_list.h"
#include "shops/catalogue.h"
#include "shops/package_tables.h"
#include "shops/store_package_popup.h"
#include "shops/ui_popup_package_buy.h"
#include "social/town_shop/social_shop_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelLevelPass> levelPassScreen{e_UiPanel_LevelPass, "UIPanelLevelPassPopup"};
const LayoutClasses levelPassRowClass{classOf<LevelPassRow>};

// --- A level

void LevelPassRow::describe(Class<LevelPassRow> c)
{
    using T = LevelPassRow;
    c.fields<&T::levelLabel, &T::reachedMark, &T::freeSlot, &T::paidSlot>();
}

void LevelPassRow::ShowLevel(const sLevelPassRewardData& row)
{
    using enum eLevelPassRewardType;
    const bool isReached = UserDataManager::Instance()->UserLevel() >= row.level;
    level = row.level;
    levelLabel->text = toText(level);
    reachedMark->setActive(isReached);
    freeSlot->ShowRewards({row.normalReward}, PassRewardSlot::StateOf(isReached, true, row.isGetNormalReward));
    paidSlot->ShowRewards(row.specialReward,
                          PassRewardSlot::StateOf(isReached, row.IsBuyLevelPass(), row.isGetSpecialReward));
    freeSlot->onTake = [this] { Take(Normal, freeSlot->object()); };
    paidSlot->onTake = [this] { Take(Special, paidSlot->object()); };
}

void LevelPassRow::Take(eLevelPassRewardType type, Ref<Object> from)
{
    object().getAbove<UIPanelLevelPass>()->PickReward(level, type, from);
}

// --- The passes

void UIPanelLevelPass::describe(Class<UIPanelLevelPass> c)
{
    using T = UIPanelLevelPass;
    c.fields<&T::tabs, &T::tabMarks, &T::passTexture, &T::descLabel, &T::priceLabel, &T::buyBtn, &T::boughtMark,
             &T::rewardScroll>();
    c.click("buyBtn", &T::BuyBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelLevelPass::on_create()
{
    for (const auto& tab : tabs)
        tab->onChange = {callOf(this, &UIPanelLevelPass::TabClick)};
    rewardScroll->fill = [this](Object& row, size_t place) {
        if (place < rows.size())
            row.get<LevelPassRow>()->ShowLevel(*rows[place]);
    };
}

void UIPanelLevelPass::StartUIPanelLevelPass()
{
    passes.clear();
    for (const sLevelPassData& pass : gLevelPassDatas)
        if (pass.IsEnableShow() && passes.size() < tabs.size())
            passes.push_back(&pass);
    for (size_t i = 0; i < tabs.size(); ++i)
    {
        tabs[i]->object().setActive(i < passes.size());
        if (i < passes.size())
            tabs[i]->object().child("Caption")->get<Label>()->text = passes[i]->name;
    }
    tabs.front()->setValue(true);
    TabClick();
}

const sLevelPassData* UIPanelLevelPass::Shown() const
{
    const auto chosen = size_t(std::ranges::find_if(tabs, &Toggle::value) - tabs.begin());
    return chosen < passes.size() ? passes[chosen] : nullptr;
}

void UIPanelLevelPass::TabClick()
{
    const sLevelPassData* pass = Shown();
    if (!pass)
        return;
    rows.clear();
    for (const sLevelPassRewardData& row : gLevelPassRewardDatas)
        if (row.package_index == pass->package_index)
            rows.push_back(&row);
    passTexture->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, pass->image);
    descLabel->text = gAllPackageDataList.find(pass->package_index).package_desc;
    rewardScroll->ShowRows(int(rows.size()));
    Refresh();
}

void UIPanelLevelPass::Refresh()
{
    rewardScroll->ResetChildItems();
    if (const sLevelPassData* pass = Shown())
        ShowPrice(pass->package_index);
    for (size_t i = 0; i < passes.size(); ++i)
        tabMarks[i]->setActive(std::ranges::any_of(gLevelPassRewardDatas, [&](const sLevelPassRewardData& row) {
            return row.package_index == passes[i]->package_index && row.IsEnableGetReward();
        }));
}

void UIPanelLevelPass::ShowPrice(int package)
{
    const bool isBought = IsBuyLevelPass(package);
    const int billingIndex = gAllPackageDataList.find(package).billing_index;
    buyBtn->setActive(!isBought);
    buyBtn->get<Button>()->setEnabled(IsToBeHad(billingIndex));
    boughtMark->setActive(isBought);
    priceLabel->text = StorePriceText(billingIndex);
}

void UIPanelLevelPass::PickReward(int level, eLevelPassRewardType type, Ref<Object> from)
{
    DBSend_GetLevelPass(level, type).Then([=, screen = Ref(this)] {
        for (const s_RewardItemData& reward : LevelPassRewards(level, type))
            TakePassReward(from, reward);
        screen->Refresh();
    });
}

void UIPanelLevelPass::BuyBtnClick()
{
    PlayClick();
    if (const sLevelPassData* pass = Shown())
        OpenScreen<StorePackagePopup>(e_UiPanel_LevelPassCashPopup)
            ->OpenLevelPass(gAllPackageDataList.find(pass->package_index));
}

void UIPanelLevelPass::CallBackBuyPackage(int package)
{
    Refresh();
    const s_PackageData& bought = gAllPackageDataList.find(package);
    if (!bought.packageProduct.empty())
        OpenScreen<UIPopupPackageBuy>()->StartPackageBuyReward(bought.packageProduct, bought.package_name, 0);
}

void UIPanelLevelPass::Close()
{
    SocialShopManager::Instance()->CheckMainUIProfileRedDot();
    HVUIPanelInterface::Close();
}

} // namespace quillhaven
