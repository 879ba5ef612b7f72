#include "heroes/book/ui_panel_collect_script.h"

#include "core/analytics.h"
#include "core/game_res_manager.h"
#include "heroes/book/hero_collection.h"
#include "heroes/book/page_flip_script.h"
#include "heroes/book/thema_book_script.h"
#include "heroes/hero_requests.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "town/views/unit_taps.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const GameScreen<UIPanelCollectScript> collectScreen{e_UiPanel_HeroCollect, "UIPanelCollection"};

const UnitTaps bookcaseTaps{
    {FIELD_COLLECT, [](const FieldUnitPtr&) { OpenScreen<UIPanelCollectScript>()->StartBookCase(); }}};

void UIPanelCollectScript::describe(Class<UIPanelCollectScript> c)
{
    using T = UIPanelCollectScript;
    c.fields<&T::mainTitleLabel, &T::themaBookCase, &T::themaBookGroup, &T::themaBook, &T::themaBookMain>();
    c.click("exitBtn", &T::ExitBtnClick).click("backBtn", &T::BackBookCase);
}

void UIPanelCollectScript::StartBookCase()
{
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    ShowCase();
}

void UIPanelCollectScript::ShowCase()
{
    themaBook->setActive(false);
    themaBookCase->setActive(true);
    mainTitleLabel->text = Text(685);
    std::vector<Ref<Object>> books;
    for (size_t i = 0; i < themaBookGroup.size(); ++i)
    {
        themaBookGroup[i]->SetBookInfo(int(i) + 1);
        if (themaBookGroup[i]->object().active())
            books.push_back(&themaBookGroup[i]->object());
    }
    constexpr float bookDistance = 360, shelf = 1800, largest = 1.3f;
    LineUp(books, bookDistance);
    const float scale = std::min(largest, shelf / (bookDistance * float(std::max<size_t>(books.size(), 1))));
    themaBookGroup.front()->object().parent()->setScale(vec3(scale));
}

void UIPanelCollectScript::StartThemaBookOpen(int theme, int firstPage, int focusBox)
{
    themaBook->setActive(true);
    themaBookCase->setActive(false);
    themaBookMain->StartThemaBook(theme, firstPage, focusBox);
}

void UIPanelCollectScript::BackBookCase()
{
    PlayClick();
    ShowCase();
}

void UIPanelCollectScript::AndroidBackBtnClick()
{
    themaBook->active() ? BackBookCase() : ExitBtnClick();
}

void UIPanelCollectScript::Close()
{
    const auto house = PartOf<FieldUnitObject>(FieldUnitManager::Instance()->GetUnitOfType(FIELD_COLLECT));
    if (house && !IsRewardAllCollect())
        house->DeleteBalloonVisible();
    GuidedScreen::Close();
}

// --- A page's reward, one thing after the other

Sequence UIPanelCollectScript::CollectServerCallBack(int page)
{
    const std::vector<s_RewardItemData> rewards = co_await DBSend_GetCollectionReward(page);
    const auto burst = GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, "Eff_Boom_DG");
    rewardEff = instantiate(burst, UiManager::Instance()->GetUIPanelGameObject(e_UiPanel_DGReward));
    for (int place = 0; const s_RewardItemData& reward : rewards)
    {
        SendAnalyticsCustomEventGetCurrency(reward.reward_kind, "콜렉션", place++, 0, reward.reward_amount);
        OpenScreen<UIPanelDGRewardScriptV2>()->StartUIPanelHeroCollectReward(reward);
        co_await until([] { return !IsOpen(e_UiPanel_DGReward); });
    }
    rewardEff->destroy();
}

// The light behind them goes with the book.
void UIPanelCollectScript::on_hidden()
{
    if (rewardEff)
        rewardEff->destroy();
}

} // namespace quillhaven
