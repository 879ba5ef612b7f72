// Expeditions as a player has them, and what the town makes for them meanwhile. PICTURES=/tmp ./test Adventures keeps
// pictures there.
#include <set>

#include "core/game_time_manager.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/board_panel.h"
#include "dungeon/stage/board_stages.h"
#include "dungeon/stamina.h"
#include "events/places/hv_event_objects_manager.h"
#include "heroes/user_heroes.h"
#include "net/db_send_manager.h"
#include "production/queues/craft_recipe_row.h"
#include "production/queues/craft_slot_box.h"
#include "production/storehouse/material_stock.h"
#include "server/heroes/expeditions.h"
#include "server/heroes/heroes.h"
#include "tests/play/bad_day.h"
#include "tests/play/hero_cards.h"
#include "tests/play/last_second.h"
#include "ui/sound_manager.h"

namespace
{

using namespace quillhaven;

class Adventures : public InTown
{
protected:
    using enum e_StagePlay;

    static constexpr int woods = 1;
    static constexpr int zone = 4, trail = 5; // where heroes go about in the town itself, on no board

    Adventures() : InTown([](Account& account) { account.level = 5; }) {}

    void touch(const Object& object)
    {
        player->tap(object);
        player->wait(0.5);
    }

    void openMill()
    {
        const FieldUnitPtr mill = town()->FieldUnitByIndex(millKind);
        lookAt({mill->pos_x, mill->pos_z});
        player->wait(0.5);
        touch(*mill->cur_Prefab->child(size_t(0)));
        player->wait(1);
    }
    static vec2 box(int slot)
    {
        const auto boxes = FindOpenPanel(e_UiPanel_ThirdProduction)->getBelow<CraftSlotBox>(true);
        return pixelOf(*boxes[size_t(slot)]->itemTexture);
    }
    void brew(int slot)
    {
        const auto recipe = FindOpenPanel(e_UiPanel_ThirdProduction)->getBelow<CraftRecipeRow>()[0];
        const vec2 row = pixelOf(recipe->tkDreg->object());
        sweep(*player, {row, (row + box(slot)) / 2.f, box(slot), box(slot)});
    }

    void openBoard(int board)
    {
        const auto places = HVEventObjectsManager::Instance();
        const vec3 middle =
            places->FieldEventObjGroupByEventObjIndex(dungeonBoardAllDataTable.find(board).eventObjectIndex)
                ->child("Holder")
                ->worldPosition();
        lookAt(cellUnder(middle));
        player->wait(1.5); // until the camera rests
        sweep(*player, {mainCamera()->worldToScreen(middle + vec3(0, 1, 0))});
        player->waitUntil([=] { return FindOpenBoard() && FindOpenBoard()->nowBoardIndex == board; }, 10, "the board");
        player->wait(1);
    }

    static std::vector<Ref<BoardStage>> stages() { return FindOpenBoard()->object().getBelow<BoardStage>(); }

    void waitUntil(const BoardStage& stage, e_StagePlay play)
    {
        player->waitUntil([&] { return stage.stageNowPlayType == play; }, 15, "a stage to go on");
        player->wait(0.5);
    }

    void sendHeroes(const BoardStage& stage)
    {
        player->waitUntil([] { return !IsOpen(e_UiPanel_DGBoardStartBossAni); }, 15, "the boss's entrance");
        player->wait(0.5);
        if (!FindOpenBoard()->IsInView(stage))
            touch(*world().find("stageShotcutGroup")->child(size_t(stage.slotIndex)));
        player->waitUntil([&] { return FindOpenBoard()->IsInView(stage); }, 5, "the stage to come to the front");
        touch(*stage.object().child("infoPrefab/intoReadyGroup/readyBtn"));
        tap("Choose for me");
        player->wait(2);
        tap("intoBtn");
        waitUntil(stage, Playing);
    }

    void waitForAccident(const BoardStage& stage)
    {
        for (int second = 0; second < 60 && stage.stageNowPlayType != Accident; ++second)
        {
            setUtcNow(utcNow() + 1s);
            player->wait(0.1);
        }
        ASSERT_EQ(stage.stageNowPlayType, Accident);
    }

    void finishForCash(const BoardStage& stage)
    {
        touch(*stage.object().child("TouchArea"));
        tap("completeBtn");
        tap("UIPanelHVCashPopup/body/okBtn");
    }

    void touchChest(const BoardStage& stage)
    {
        waitUntil(stage, Succeeded);
        player->wait(1);
        touch(*stage.object().child("rewardBoxPosition/StageRewardBoxAni/TapArea"));
        player->wait(3);
    }

    static constexpr int millKind = 12, wheat = 1, flour = 201;
};

// What the player has
struct Belongings
{
    int64_t gold = UserDataManager::Instance()->GetGold(), cash = UserDataManager::Instance()->GetCash();
    int stamina = My<StaminaGauge>().userNowHealthGage;
    std::map<int, int> goods = [] {
        std::map<int, int> goods;
        for (const auto& material : materialAllData)
            if (const int count = MaterialInvenCountByIndex(material.material_index))
                goods[material.material_index] = count;
        return goods;
    }();
    std::map<int, std::pair<int, bool>> heroes = [] {
        std::map<int, std::pair<int, bool>> heroes;
        for (const s_UserHeroData& hero : My<HeroList>().userHeroAllData)
            heroes[hero.index] = {hero.useHero, hero.cool_end_time > GameTimeManager::Instance()->g_ServerTime};
        return heroes;
    }();

    bool operator==(const Belongings&) const = default;
};

TEST_F(Adventures, FillADay)
{
    openMill();
    show("01-mill");
    tap("heroBtn");
    player->tap(heroCard(1));
    player->wait(0.5);
    tap("UIPanelPopupV3HeroSelect/body/okBtn");
    show("02-miller");
    const int grain = MaterialInvenCountByIndex(wheat);
    brew(0);
    brew(1);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), grain - 4);
    show("03-queue");
    const int64_t purse = UserDataManager::Instance()->GetCash();
    sweep(*player, {box(0)});
    tap("cashCheckBtn");
    tap("Yes, please!");
    player->wait(1);
    EXPECT_LT(UserDataManager::Instance()->GetCash(), purse);
    EXPECT_EQ(MaterialInvenCountByIndex(flour), 1);
    setUtcNow(utcNow() + 10min);
    player->wait(2);
    sweep(*player, {box(1), box(0)});
    EXPECT_EQ(MaterialInvenCountByIndex(flour), 2);
    tap("slotAdd/completeButton");
    tap("slotAdd/completeButton");
    brew(0);
    show("04-slot");
    closeAll();

    openBoard(woods);
    const auto stage = stages()[0];
    const int first = stage->UserStageData().stageIndex;
    const int stamina = My<StaminaGauge>().userNowHealthGage;
    const int entries = DungeonManager::Instance()->GetDungeonIntoCount(woods);
    sendHeroes(*stage);
    EXPECT_EQ(DungeonManager::Instance()->GetDungeonIntoCount(woods), entries - 1);
    EXPECT_LT(My<StaminaGauge>().userNowHealthGage, stamina);
    show("05-way");
    waitForAccident(*stage);
    show("06-accident");
    const Belongings before;
    touch(*stage->object().child("infoPrefab/accidentGroup"));
    player->wait(3);
    EXPECT_FALSE(Belongings() == before) << "help is rewarded";
    finishForCash(*stage);
    touchChest(*stage);
    show("07-chest");
    tap("OK");
    player->wait(3);
    show("08-next");
    EXPECT_NE(stage->UserStageData().stageIndex, first);
    EXPECT_EQ(stage->stageNowPlayType, Ready);
    const Belongings earned;
    const int next = stage->UserStageData().stageIndex;
    EXPECT_EQ(takeReports(), std::vector<std::string>{});

    enter();
    EXPECT_TRUE(Belongings() == earned);
    openBoard(woods);
    EXPECT_EQ(stages()[0]->UserStageData().stageIndex, next);
    closeAll();
    openMill();
    show("09-later");
    EXPECT_EQ(MaterialInvenCountByIndex(flour), 2);
    const FieldUnitPtr mill = town()->FieldUnitByIndex(millKind);
    EXPECT_EQ(CraftSlotOf(*mill, 0), e_CraftSlot::Working);
    EXPECT_EQ(CraftSlotOf(*mill, 2), e_CraftSlot::Empty) << "it was bought";
    EXPECT_EQ(GetUserHeroDataByUserIndex(mill->cur_hero_user_index).useHero, HERO_AT_WORK);
}

TEST_F(Adventures, AnAlarmEndsWithItsBoard)
{
    constexpr int mine = 3;
    changeAccount([](Account& account) { account.level = 30; });
    enter();
    openBoard(mine);
    sendHeroes(*stages()[0]);
    waitForAccident(*stages()[0]);
    const AudioSource& alarm = HVSoundManager::Instance()->GetLoopAudioSource();
    EXPECT_TRUE(alarm.playing());
    DBSendManager::Instance()->OfferEnded();
    EXPECT_FALSE(alarm.playing());
}

TEST_F(Adventures, LeadThroughEveryStageOfEveryBoard)
{
    std::map<int, std::set<int>> stagesOf;
    for (const s_DungeonStageData& stage : dungeonStageAllDataTable)
        stagesOf[stage.dungeonIndex].insert(stage.stageIndex);
    for (const int place : {zone, trail})
        stagesOf.erase(place);
    for (auto& [board, unplayed] : stagesOf)
    {
        changeAccount([](Account& account) {
            account.level = 20;
            account.materials.clear(); // room for what they bring home, and for whom
            enlargeStorehouse(account);
            account.part<Heroes>().slots = 100;
        });
        enter();
        openBoard(board);
        for (size_t turn = 0; !unplayed.empty(); ++turn)
        {
            ASSERT_LT(turn, 40);
            const auto stage = stages()[turn % stages().size()];
            const int index = stage->UserStageData().stageIndex;
            SCOPED_TRACE(index);
            sendHeroes(*stage);
            setUtcNow(utcNow() + std::chrono::seconds(stage->StageData().stageTime));
            touchChest(*stage);
            tap("OK");
            player->wait(3);
            unplayed.erase(index);
            std::cout << board << ' ' << index << '\n';
            setUtcNow(utcNow() + 15h); // heroes rest
            if (My<StaminaGauge>().userNowHealthGage < 8)
            {
                enter();
                openBoard(board);
            }
        }
        closeAll();
    }
}

// Whatever the server says and whenever the game ends: an expedition costs its stamina once, and pays once.
class AdventuresOnABadDay : public OnABadDay<Adventures>
{
protected:
    static constexpr auto way = 61s;

    void act(const BoardStage& stage)
    {
        const std::string& mode = day.mode;
        if (mode == "enterstage")
        {
            touch(*stage.object().child("infoPrefab/intoReadyGroup/readyBtn"));
            tap("Choose for me");
            player->wait(2);
            player->tap("intoBtn");
        }
        else if (mode == "stageeventreward")
            touch(*stage.object().child("TouchArea"));
        else if (mode == "instantdone")
            finishForCash(stage);
        else if (mode == "stagereward")
            touchChest(stage);
        else
            player->tap("OK");
    }

    void end(const BoardStage& stage, int expedition)
    {
        if (stage.stageNowPlayType == Ready)
            sendHeroes(stage);
        setUtcNow(utcNow() + way);
        player->wait(2);
        if (stage.UserStageData().stageIndex != expedition)
            return; // only its end was missing
        touchChest(stage);
        tap("OK");
        player->wait(3);
    }
};

TEST_P(AdventuresOnABadDay, CostAndPayOnce)
{
    const std::string& mode = day.mode;
    const Belongings before;
    openBoard(woods);
    auto stage = stages()[0];
    const int expedition = stage->UserStageData().stageIndex, stamina = stage->StageData().stageStamina;
    if (mode != "enterstage")
        sendHeroes(*stage);
    if (mode == "stageeventreward")
        waitForAccident(*stage);
    else if (mode == "stagereward" || mode == "rewardstage")
        setUtcNow(utcNow() + way);
    if (mode == "rewardstage")
        touchChest(*stage);
    spoil([&] { act(*stage); });

    enter();
    openBoard(woods);
    stage = stages()[0];
    if (stage->UserStageData().stageIndex == expedition)
        end(*stage, expedition);
    const Belongings after;
    EXPECT_NE(stage->UserStageData().stageIndex, expedition);
    EXPECT_EQ(after.stamina, before.stamina - stamina);
    EXPECT_GE(after.gold, before.gold + 40);
    EXPECT_LE(after.gold, before.gold + 60);
    EXPECT_EQ(after.cash, before.cash - (mode == "instantdone" && day.name != "never arrives"));
    EXPECT_EQ(after.heroes.size(), before.heroes.size());
    for (const auto& [hero, state] : after.heroes)
        EXPECT_EQ(state.first, HERO_IDLE);
}

INSTANTIATE_TEST_SUITE_P(Asking, AdventuresOnABadDay,
                         badDaysOf("enterstage", "stageeventreward", "instantdone", "stagereward", "rewardstage"));

// Whoever may go or need not go on from a moment on.
class AdventuresAtTheMoment : public AtTheMoment<Adventures>
{
protected:
    void beginAt(Instant moment, const Change& prepare)
    {
        openBoard(woods);
        changeAccount(prepare);
        enter();
        openBoard(woods);
        const auto stage = stages()[0];
        const Belongings before;
        press(moment, [&] {
            player->wait(0.5);
            const auto ready = stage->object().child("infoPrefab/intoReadyGroup/readyBtn");
            if (!ready->active())
                return;
            touch(*ready);
            tap("Choose for me");
            player->wait(2);
            tap("intoBtn");
        });
        player->wait(6);
        const Belongings after;
        EXPECT_EQ(after.stamina,
                  before.stamina - (stage->stageNowPlayType == Playing) * stage->StageData().stageStamina);
        EXPECT_TRUE(stage->stageNowPlayType == Playing || GetParam().game < 0s);
        enter();
        const Belongings known;
        EXPECT_EQ(known.stamina, after.stamina);
        for (const auto& [hero, state] : after.heroes)
            EXPECT_EQ(known.heroes.at(hero).first, state.first);
    }
};

TEST_P(AdventuresAtTheMoment, HeroesGoOnceTheyHaveRested)
{
    const Instant end = utcNow() + 60s;
    beginAt(end, [=](Account& account) {
        for (auto& [number, hero] : account.part<Heroes>().owned)
            hero.restsUntil = toText(end);
    });
}

TEST_P(AdventuresAtTheMoment, StagesOpenWhenTheyAreDue)
{
    const Instant end = utcNow() + 60s;
    beginAt(end,
            [=](Account& account) { account.part<Expeditions>().boards[woods].places.front().delayEnd = toText(end); });
}

TEST_P(AdventuresAtTheMoment, TheRestOfAWayIsPaidForUntilItsEnd)
{
    openBoard(woods);
    const auto stage = stages()[0];
    sendHeroes(*stage);
    touch(*stage->object().child("TouchArea"));
    tap("completeBtn");
    const Purse before = purse();
    press(stage->UserStageData().stageEndTime_DateTime, [&] {
        if (IsOpen(e_UiPanel_HVCash))
            tap("UIPanelHVCashPopup/body/okBtn");
    });
    expectAllOrNothing(before, before + Purse{.cash = -1});
    touchChest(*stage);
    tap("OK");
    player->wait(3);
    expectAgreement();
}

INSTANTIATE_TEST_SUITE_P(Seconds, AdventuresAtTheMoment, lastSeconds);

} // namespace
