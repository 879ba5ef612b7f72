// Heroes fight in the town itself, for all to see.
#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/stage/hv_field_combat_script.h"
#include "engine/camera.h"
#include "engine/field/field_sprite.h"
#include "engine/ui/panel.h"
#include "engine/ui/touch_events.h"
#include "events/places/hv_event_objects_manager.h"
#include "server/heroes/expeditions.h"
#include "server/heroes/heroes.h"
#include "tests/play/in_town.h"
#include "ui/field_hud.h"

namespace
{

using namespace quillhaven;

class TownFight : public InTown
{
protected:
    using enum e_StagePlay;

    static constexpr int orchard = 115, board = 4;

    TownFight()
        : InTown([](Account& account) {
              account.level = GameDataManager::dgShotcoutBtnLevel;
              for (const int kind : {1, 2, 3})
                  account.part<Heroes>().add(kind, 3, true);
              enlargeStorehouse(account);
          })
    {
        lookAtFight();
    }

    void comeBack()
    {
        enter();
        lookAtFight();
    }

    void lookAtFight()
    {
        player->waitUntil([] { return play() != None; }, 20, "the fight");
        lookAt(cellUnder(fight()->object().child("Holder")->worldPosition()));
        player->wait(0.5);
    }

    static Ref<HVFieldCombatScript> fight()
    {
        const auto place = HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(orchard);
        return place->get<HVFieldCombatScript>();
    }
    static e_StagePlay play() { return fight()->stageNowPlayType; }
    static int stage() { return fight()->UserStageData().stageIndex; }

    void sendHeroes()
    {
        tap("Contents/infoGroup");
        tap("Choose for me");
        player->wait(2);
        tap("intoBtn");
        player->waitUntil([] { return play() == Playing; }, 30, "the first blow");
        player->wait(0.5);
    }
};

TEST_F(TownFight, HasASignThatIsInNobodysWay)
{
    const auto sign = world().find("FieldCombatHud")->child("Contents/infoGroup"),
               ready = sign->child("stageInfo1/Pill");
    const auto under = [&](vec3 place) {
        return touchEvents().topmostAt(cameraOfLayer(sign->layer)->worldToScreen(ready->toWorld(place)));
    };
    EXPECT_EQ(under({0, 0, 0}), sign);
    for (const vec3 beside : {vec3(0, -40, 0), {0, 130, 0}, {130, 0, 0}, {-130, 0, 0}})
        EXPECT_NE(under(beside), sign) << "there is a house behind it";
    const vec3 before = FieldInputManager::Instance()->GetCurWorldCenter();
    player->drag("Contents/infoGroup", vec2(-200, 0));
    EXPECT_GT(glm::distance(FieldInputManager::Instance()->GetCurWorldCenter(), before), 1);
}

TEST_F(TownFight, GoesOnWhileThePlayerIsAway)
{
    ASSERT_EQ(play(), Ready);
    sendHeroes();
    comeBack();
    EXPECT_EQ(play(), Playing);
    EXPECT_FALSE(player->sees("Win at once?")) << "nobody has asked";
    setUtcNow(utcNow() + std::chrono::hours(1));
    player->waitUntil([] { return play() == Succeeded || play() == Failed; }, 10, "its end");
}

TEST_F(TownFight, CanBeWonForCash)
{
    sendHeroes();
    const int64_t cash = UserDataManager::Instance()->GetCash(), price = fight()->CompletePrice();
    tap("Contents/infoGroup");
    player->wait(1);
    show("fight_offer");
    for (const auto thoughts : {e_FieldBalloonGroup::EmotionHUD, e_FieldBalloonGroup::SpeechBubbleHUD})
        EXPECT_GT(panelOf(*world().find("cashCompleteBtn"))->depth, GetFieldHudGroup(thoughts)->get<Panel>()->depth);
    tap("cashCompleteBtn");
    tap("okBtn");
    player->wait(1);
    EXPECT_EQ(play(), Succeeded);
    EXPECT_EQ(UserDataManager::Instance()->GetCash(), cash - price);
}

TEST_F(TownFight, IsHelpedByATouchOfItsSurprise)
{
    sendHeroes();
    for (int second = 0; second < 60 && play() != Accident; ++second)
    {
        setUtcNow(utcNow() + 1s);
        player->wait(0.1);
    }
    ASSERT_EQ(play(), Accident);
    player->wait(0.5);
    const auto signs = fight()->object().getBelow<FieldSprite>();
    const auto sign = std::ranges::find(signs, "accident", [](const auto& each) { return each->picture; });
    ASSERT_NE(sign, signs.end());
    sweep(*player, {mainCamera()->worldToScreen((*sign)->object().worldPosition() + vec3(0, 0.5f, 0))});
    player->wait(0.5);
    EXPECT_NE(play(), Accident);
}

TEST_F(TownFight, IsGivenUpByATouchOfWhatFloatsOverIt)
{
    changeAccount([](Account& account) {
        StagePlace& place = account.part<Expeditions>().boards[board].places.at(0);
        place.outcome = StagePlace::Failed;
        place.end = "200101000000";
    });
    comeBack();
    ASSERT_EQ(play(), Failed);
    tap("Contents/infoGroup");
    player->waitUntil([] { return play() == Ready; }, 10, "the next one");
}

TEST_F(TownFight, TellsOfItsSeason)
{
    beginSeason(board);
    fight()->StageUpdate();
    player->wait(0.5);
    show("fight_season");
    EXPECT_TRUE(player->sees("The petal trail is ready!"));
}

TEST_F(TownFight, GoesOnFromStageToStage)
{
    std::set<int> unplayed;
    for (const s_DungeonStageData& one : dungeonStageAllDataTable)
        if (one.dungeonIndex == board)
            unplayed.insert(one.stageIndex);
    for (int fights = 0; !unplayed.empty(); ++fights)
    {
        ASSERT_LT(fights, 10);
        unplayed.erase(stage());
        sendHeroes();
        setUtcNow(utcNow() + std::chrono::seconds(fight()->StageData().stageTime));
        player->waitUntil([] { return play() == Succeeded; }, 10, "its end");
        player->wait(2);
        fight()->OnClickFieldCombatZone();
        player->wait(3);
        tap("OK");
        player->waitUntil([] { return play() == Ready; }, 10, "the next one");
        setUtcNow(utcNow() + std::chrono::hours(1)); // heroes rest
        player->wait(1);
        closeAll(); // a new level is celebrated
    }
}

} // namespace
