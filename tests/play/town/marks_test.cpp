// What floats over the town and turns up in it, played against the local server.
#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/touch_events.h"
#include "events/gifts/event_gacha.h"
#include "heroes/inn/hv_gacha_manager.h"
#include "heroes/user_heroes.h"
#include "heroes/work/buff_lab.h"
#include "heroes/work/ui_panel_lab_script.h"
#include "tests/play/in_town.h"
#include "town/people/char_ani_controller.h"
#include "town/scenes/action_cam.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "ui/open_screen.h"
#include "ui/ui_panel_interface.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

struct Marks : InTown
{
    void lookAt(vec3 place)
    {
        world().findTagged("LookObject")->setWorldPosition(place);
        player->wait(0.5);
    }

    void tap(vec3 place)
    {
        const vec2 at = mainCamera()->worldToScreen(place);
        player->game.input.press(leftButton, at);
        player->wait(0.05);
        player->game.input.release(leftButton, at);
        player->wait(0.05);
    }

    static size_t finds()
    {
        const auto group = world().find("TouchPlayGroup");
        return group ? group->childCount() : 0;
    }
};

TEST_F(Marks, ABalloonLeadsToWhatWaits)
{
    const auto storehouse = PartOf<FieldUnitObject>(FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE));
    const auto isOpen = [] { return bool(FindOpenScreen<HVUIPanelInterface>(e_UiPanel_Ware)); };
    lookAt(storehouse->object().worldPosition());
    storehouse->ShowReadyUpgrade(2);
    storehouse->fieldUnit->ItemBalloonBack_Prefab->name = "Balloon";
    player->wait(1);

    StateManager::Instance()->activeFieldEditState = true;
    player->tap("Balloon");
    EXPECT_FALSE(isOpen());
    StateManager::Instance()->activeFieldEditState = false;
    player->tap("Balloon");
    player->waitUntil(isOpen, 2, "the storehouse");
}

TEST_F(Marks, ABalloonThatTellsNothingTakesNoTouches)
{
    constexpr int board = 3, place = 103;
    changeAccount([](Account& account) { account.level = GameDataManager::dgShotcoutBtnLevel; });
    enter();
    const auto dungeons = DungeonManager::Instance();
    dungeons->EventDungeonObjectTouch(place);
    player->wait(2);
    closeAll();
    for (s_UserDungeonStageData stage : dungeons->GetUserDungeonBoardData(board).userDungeonStageData)
    {
        stage.stageEndTime_DateTime = utcNow() + 1h; // all heroes are on their way
        dungeons->AddUserDungeonStageData(board, stage);
    }
    const auto balloon = world().find("DGBalloon")->child("balloonGroup");
    lookAt(balloon->parent()->get<UIFollowTargetGapPosition>()->target->worldPosition());
    const auto touched = [&] {
        constexpr vec3 middle{0, 44, 0};
        return touchEvents().topmostAt(cameraOfLayer(balloon->layer)->worldToScreen(balloon->toWorld(middle)));
    };
    EXPECT_EQ(touched(), balloon);
    dungeons->ShortcutCheck();
    player->wait(0.1);
    EXPECT_NE(touched(), balloon);
}

TEST_F(Marks, AHousesBubbleMovesWithTheTown)
{
    const auto input = FieldInputManager::Instance();
    const FieldUnitPtr house = town()->FieldUnitByIndex(cottage);
    lookAt(house->cur_Prefab->worldPosition());
    input->OpenUnit(house);
    player->wait(0.5);
    const vec3 before = input->GetCurWorldCenter();
    player->drag("UIBuildingTime/Tooltip", vec2(-200, 0));
    EXPECT_GT(glm::distance(input->GetCurWorldCenter(), before), 1);
    const auto distance = [] { return world().first<actionCam>()->cam_dist; };
    const float far = distance();
    player->game.input.move(leftButton, pixelOf(*world().find("UIBuildingTime")->child("Tooltip")));
    player->game.input.turnWheel(1);
    player->wait(0.1);
    EXPECT_LT(distance(), far);
}

TEST_F(Marks, AGuestWaitsBeforeTheInnOnceThatStands)
{
    changeAccount([](Account& account) {
        account.level = 12;
        for (auto& [guid, unit] : account.town.units)
            if (_fieldUnit_DB.find(unit.kind).unit_type == FIELD_INN)
                unit.built = toText(utcNow() + 1min);
    });
    enter();
    player->wait(2);
    const FieldUnitPtr inn = town()->GetUnitOfType(FIELD_INN);
    const auto isCalled = [&] { return inn->cur_CitizenPrefab && ControllerOf(*inn->cur_CitizenPrefab).IsEmoticon(); };
    EXPECT_TRUE(inn->cur_CitizenPrefab) << "nobody builds it";
    EXPECT_FALSE(isCalled());
    setUtcNow(utcNow() + 1min);
    player->waitUntil([&] { return inn->pro_state == BUILDING_STATE_COMPLET_TOUCH; }, 10, "the finished site");
    inn->CompleteBuilding(false);
    player->wait(1);
    EXPECT_TRUE(isCalled());
}

// Over the guest who waits before the inn, and over a hero to whom something happens in the lab
TEST_F(Marks, WhatSomebodyFeelsLeadsToTheirBuilding)
{
    // Again where somebody who passes by with a word of their own catches the finger.
    const auto touchFeelingAt = [&](const FieldUnitPtr& building, const auto& isAnswered) {
        constexpr vec3 overHead{0, 1.1f, 0};
        for (int touches = 0; touches < 5 && !isAnswered(); ++touches)
        {
            lookAt(building->cur_Prefab->worldPosition());
            player->wait(1);
            if (const auto group = world().find("TouchPlayGroup"))
                group->setActive(false); // one of the finds may lie under the same finger
            tap(building->cur_CitizenPrefab->worldPosition() + overHead);
            player->wait(2);
        }
        EXPECT_TRUE(isAnswered());
    };
    changeAccount([](Account& account) { account.level = 12; });
    enter();
    touchFeelingAt(town()->GetUnitOfType(FIELD_INN), [] { return IsOpen(e_UiPanel_HeroHotel); });
    player->waitToSee("Draw");
    EXPECT_FALSE(HVGachaManager::Instance()->GetActiveEventGachaList().empty());
    EXPECT_TRUE(world().find("gachaTapObj")) << "the free draw that the guest tells of, not an event's";
    closeAll();

    const FieldUnitPtr lab = town()->GetUnitOfType(FIELD_LAB);
    const auto screen = OpenScreen<UIPanelLabScript>();
    screen->StartUIPanelLab(lab);
    screen->HeroIndexSet(My<HeroList>().userHeroAllData.front().index);
    player->wait(4); // they speak
    closeAll();
    s_UserBuffLabWork work = GetUserBuffLabWorkListByUnitGuid(lab->guid);
    work.work_outbraek = OUTBREAK_SHOWS;
    work.outbraek_time = utcNow() + 30s;
    UpdateUserBuffLabWork(work);
    PartOf<unit_model_script>(lab)->PlayNpcLabDial(work, true);
    const int64_t before = gold();
    touchFeelingAt(lab, [&] { return GetUserBuffLabWorkListByUnitGuid(lab->guid).work_outbraek != OUTBREAK_SHOWS; });
    setUtcNow(work.outbraek_time);
    const int64_t thanks = GameDataManager::Instance()->lab_interact_gold;
    player->waitUntil([&] { return gold() >= before + thanks; }, 10, "thanks");
}

TEST_F(Marks, AFindBringsItsRewardOnceAndForGood)
{
    constexpr vec3 kite{14.5f, 0.3f, -46.5f};
    constexpr int reward = 15;
    const auto user = UserDataManager::Instance();
    const int64_t gold = user->GetGold();
    player->waitUntil([] { return finds() == 5; }, 10, "as many finds as for a long absence");
    for (const auto& find : world().find("TouchPlayGroup")->children())
        find->setActive(find->name.starts_with("kite")); // others may lie under the same finger
    lookAt(kite);
    tap(kite);
    EXPECT_EQ(user->GetGold(), gold + reward) << "at once";
    tap(kite);
    EXPECT_EQ(user->GetGold(), gold + reward);
    player->waitUntil([] { return finds() == 4; });

    enter();
    EXPECT_EQ(UserDataManager::Instance()->GetGold(), gold + reward);
    player->wait(5);
    EXPECT_EQ(finds(), 1u) << "there is always one, though the player was away for a moment only";
}

} // namespace
