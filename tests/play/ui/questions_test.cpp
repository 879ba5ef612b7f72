// Questions and small messages over the town, and what comes of their answers.
#include "buildings/town_buff_manager.h"
#include "buildings/upgrades/ui_panel_view_obj_script.h"
#include "engine/layout.h"
#include "events/gifts/ui_popup_daily.h"
#include "events/places/event_object_tables.h"
#include "heroes/hero_scroll.h"
#include "heroes/hero_tables.h"
#include "heroes/ui_hero.h"
#include "heroes/work/lab_level_group_scroll.h"
#include "production/storehouse/material_stock.h"
#include "rewards/field_drop_item_prefab.h"
#include "rewards/panel_reward_script.h"
#include "server/shops/orders.h"
#include "shops/orders/ui_notice.h"
#include "shops/ui_popup.h"
#include "shops/ui_popup_one.h"
#include "social/friends/social_manager.h"
#include "tests/play/in_town.h"
#include "tests/play/videos.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "tutorial/ui_panel_action_text.h"
#include "ui/localization_manager.h"

namespace
{

using namespace quillhaven;
using enum e_RewardType;

using Lines = std::vector<std::string>;

// Whom the questions are about.
struct Listener : Component
{
    Lines heard;

    void finish(int slot) { heard.push_back("finish " + std::to_string(slot)); }
    void complete(int quest) { heard.push_back("complete " + std::to_string(quest)); }
    void unlock(int slot) { heard.push_back("unlock " + std::to_string(slot)); }
    void buy() { heard.push_back("buy"); }
    void remove() { heard.push_back("remove"); }

    static void describe(Class<Listener> c)
    {
        c.method("ProductSlotComplet", &Listener::finish).method("QuestQuickComplete", &Listener::complete);
        c.method("UnlockSlot", &Listener::unlock).method("BuySlotComplete", &Listener::buy);
        c.method("DeleteComment", &Listener::remove);
    }
};

class Questions : public InTown
{
protected:
    Ref<UIPopup> ask(const Ref<Object>& about)
    {
        const auto popup = OpenScreen<UIPopup>();
        popup->contentsObject = about;
        return popup;
    }

    void show(const std::string& name)
    {
        player->wait(0.5);
        InTown::show(name);
    }

    static Ref<UserDataManager> user() { return UserDataManager::Instance(); }
};

TEST_F(Questions, AreAnsweredByWhatTheyAreAbout)
{
    const auto listener = Ref(world().create("Shelf").add<Listener>());
    const struct
    {
        std::function<void(UIPopup&)> ask;
        const char* yes;
    } cases[] = {
        {[](UIPopup& popup) { popup.QuickProduct("Now?", 2); }, "finish 2"},
        {[](UIPopup& popup) { popup.QuickQuest("Now?", 7); }, "complete 7"},
        {[](UIPopup& popup) { popup.SlotOpenPopup("Now?", 3); }, "unlock 3"},
        {[](UIPopup& popup) { popup.SlotBuyPopup("Now?"); }, "buy"},
        {[](UIPopup& popup) { popup.CommentDelete("Now?"); }, "remove"},
    };
    for (const auto& [question, yes] : cases)
        for (const char* button : {"okBtn", "cancelBtn"})
        {
            question(*ask(listener->object()));
            player->waitToSee("Now?");
            player->wait(0.4);
            tap(button);
            EXPECT_FALSE(player->sees("Now?"));
            EXPECT_EQ(std::exchange(listener->heard, {}), *button == 'o' ? Lines{yes} : Lines{});
        }
    ask(listener->object())->QuickQuest("Now?", 7);
    listener->object().destroy(); // meanwhile
    show("question");
    tap("okBtn");
    EXPECT_FALSE(player->sees("Now?"));
}

TEST_F(Questions, AHeroIsPaidForOrStaysAway)
{
    const struct
    {
        FieldNpcData_DB hero;
        int64_t gold, cash; // that the player has left
        bool comes;
    } cases[] = {
        {{.name = "Mo", .buy_type = 1, .buy_gold = 60}, 40, 10, true},
        {{.name = "Mo", .buy_type = 1, .buy_gold = 101}, 100, 10, false},
        {{.name = "Mo", .buy_type = 2, .buy_cash = 10}, 100, 0, true},
        {{.name = "Mo", .buy_type = 2, .buy_cash = 11}, 100, 10, false},
        {{.name = "Mo", .buy_type = 3}, 100, 10, false},
    };
    Object& house = world().create("Heroes");
    const auto heroes = Ref(house.add<UIHero>());
    Object& row = world().create("Mo");
    row.setParent(house);
    const auto& hired = FieldNpcManager::Instance()->HeroInvenList;
    for (const auto& [hero, gold, cash, comes] : cases)
    {
        user()->SetGold(100, false);
        user()->SetCash(10, false);
        const size_t before = hired.size();
        (row.get<HeroItem>() ? *row.get<HeroItem>() : row.add<HeroItem>()).heroItem = hero;
        heroes->ClickHeroItem(row);
        player->wait(0.4);
        tap("okBtn");
        EXPECT_EQ(user()->GetGold(), gold);
        EXPECT_EQ(user()->GetCash(), cash);
        EXPECT_EQ(hired.size(), before + comes);
        closeAll();
    }
}

TEST_F(Questions, AnOrderIsCancelledOnceTheServerAgrees)
{
    Object& card = OpenScreen<UINotice>()->object().getBelow<NoticeItem>(true)[0]->object();
    card.setActive(true);
    server.change(
        me, [](Account& account) { account.part<Orders>().dragon[1].goods = {{.material = wheat, .amount = 1}}; });
    server.faults.play(silence, "npcdelorder");
    ask(card)->OrderCancel("Cancel it?");
    player->wait(0.4);
    tap("okBtn");
    player->pressBack();
    player->wait(0.5);
    EXPECT_TRUE(player->sees("Cancel it?"));
    server.faults.end();
    player->wait(1);
    EXPECT_FALSE(player->sees("Cancel it?"));
}

TEST_F(Questions, TheGameRestsWhileThePlayerMayLeave)
{
    const auto state = StateManager::Instance();
    OpenScreen<UIPopup>(e_UiPanel_GameExit)->ExitPopup();
    EXPECT_TRUE(state->activeGamePause);
    player->wait(0.4);
    player->pressBack();
    player->wait(0.5);
    EXPECT_FALSE(state->activeGamePause);
}

TEST_F(Questions, AMessageCanLeadOn)
{
    const auto open = [] { return OpenScreen<UIPopupOne>(); };
    open()->PopSocAlert("A fox has visited your stall.", "It has paid, too.", nullptr);
    show("message");
    const auto middle = [](const char* words) { return world().find(words)->worldPosition().x; };
    EXPECT_FLOAT_EQ(middle("ContLabel"), middle("subLabel")) << "both stand beside who tells it";
    tap("okBtn");
    EXPECT_FALSE(IsOpen(e_UiPanel_CashStore));
    open()->BuyNo("No cubes!");
    EXPECT_FALSE(player->sees("It has paid, too."));
    tap("okBtn");
    EXPECT_TRUE(IsOpen(e_UiPanel_CashStore));
    EXPECT_FALSE(player->sees("No cubes!"));
}

TEST_F(Questions, OtherGiftsOfTheDayComeOnlyWhenAskedFor)
{
    const auto open = [] { return OpenScreen<UIPopupDaily>(); };
    asked("");
    open()->StartPopupDailyCash();
    show("day-cash");
    tap("cancelBtn");
    open()->StartPopupDailyReflesh();
    show("day-gifts");
    tap("okBtn");
    EXPECT_EQ(asked("dailyrewardrefresh"), 0);
    open()->StartPopupDailyReflesh();
    tap("cancelBtn");
    EXPECT_EQ(asked("dailyrewardrefresh"), 1);
}

// A lab that has grown to its second level
TEST_F(Questions, ALabShowsWhatItsNextLevelsBring)
{
    TownBuffManager::Instance()->cur_BuffUnitList = {{1, 100, {13}}, {2, 3, {8, 10}}, {3, 3, {8, 10, 42}}, {4, 3, {8}}};
    const auto list = addChild(UiManager::Instance()->GetUiRoot2D(), "Prefabs/Q_UI_Prefabs/LabBuffList");
    list->child("labLevelGroupScroll")->get<LabLevelGroupScroll>()->StartMemberBuffLevelScroll(2);
    show("lab-rows");
    EXPECT_TRUE(player->sees("Lv.3 needed"));
    EXPECT_FALSE(player->sees("Lv.2 needed"));
}

// Presentations

TEST_F(Questions, ALandmarkIsPresentedBeforeItsNewLevelIsTold)
{
    const auto storehouse = town()->GetUnitOfType(FIELD_STORAGE);
    storehouse->level = storehouse->upgrade_max_level;
    PartOf<FieldUnitObject>(storehouse)->BuildLevelUpPop();
    player->wait(1);
    show("landmark-flash");
    tap("backImg");
    EXPECT_TRUE(IsOpen(e_UiPanel_ViewObj));
    player->wait(4);
    show("landmark");
    tap("backImg");
    EXPECT_FALSE(IsOpen(e_UiPanel_ViewObj));
    EXPECT_TRUE(IsOpen(e_UiPanel_BuildLevelUp));
}

TEST_F(Questions, WhatIsFinishedInTheTownHoldsItsGiftUntilItWasSeen)
{
    const s_EventObjData gate{.name = "Old gate", .content = "It opens!", .comp = "nothing", .end_comment = "Done"};
    Object& gift = world().create("Gift");
    OpenScreen<UIPanelViewObjScript>()->StartUIPanelViewObjScriptDropItemDelay(gate, gift.add<FieldDropItemPrefab>());
    EXPECT_TRUE(gift.get<FieldDropItemPrefab>()->fieldDropItemDelay);
    player->wait(0.2);
    EXPECT_FALSE(IsOpen(e_UiPanel_ViewObj)); // there is nothing to see
    EXPECT_FALSE(gift.get<FieldDropItemPrefab>()->fieldDropItemDelay);
}

TEST_F(Questions, SomebodySaysOneLine)
{
    int closed = 0;
    const auto panel = OpenScreen<UIPanelActionText>();
    panel->StartUIPanelActionText(charAllDataTable.begin()->index, "Who took my lantern?");
    panel->PanelCloseCallback = [&] { ++closed; };
    player->tap("panelBlockBox");
    EXPECT_EQ(closed, 0);
    show("one-line");
    tap("panelBlockBox");
    panel->PanelExit();
    EXPECT_EQ(closed, 1);
}

class CareReward : public Questions
{
protected:
    Ref<PanelRewardScript> give(const s_RewardItemData& line, bool video)
    {
        const auto popup = OpenScreen<PanelRewardScript>();
        popup->ShowRewardPop(line.reward_kind, line.reward_value, line.reward_amount, false, e_UiPanel_Main, 1, video);
        return popup;
    }
};

TEST_F(CareReward, AVideoPaysTheSameAgain)
{
    expectRefused("carecnt");
    TestVideos& videos = bringVideos(*player);
    videos.atOnce = false;
    const int64_t before = gold();
    SocialManager::Instance()->AdView_CareCount = 1;
    const auto popup = give({Gold, 0, 50}, true);
    show("reward-video");
    EXPECT_EQ(gold(), before + 50);
    tap("adButton");
    EXPECT_EQ(gold(), before + 50);
    asked("");
    videos.end(true);
    player->wait(1);
    popup->ServerViewBtnCallback(1); // it was one video
    EXPECT_EQ(gold(), before + 100);
    EXPECT_EQ(asked("carecnt"), 1);
    EXPECT_FALSE(IsOpen(e_UiPanel_PopupReward));
}

TEST_F(CareReward, AVideoPaysWhatItWasWatchedFor)
{
    expectRefused("carecnt");
    constexpr int wheat = 1;
    TestVideos& videos = bringVideos(*player);
    videos.atOnce = false;
    const int64_t before = gold();
    const int held = MaterialInvenCountByIndex(wheat);
    give({Gold, 0, 50}, true);
    tap("adButton");
    tap("okButton");
    give({Mater, wheat, 3}, false);
    show("reward");
    videos.end(true);
    player->wait(1);
    EXPECT_EQ(gold(), before + 100);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), held + 3);
    EXPECT_TRUE(IsOpen(e_UiPanel_PopupReward));
}

} // namespace
