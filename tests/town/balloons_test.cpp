// What floats over the buildings of the town, and over those who live there.
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/animation/animator.h"
#include "engine/layers.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "heroes/character_models.h"
#include "social/town_shop/town_shop.h"
#include "tests/engine/ui/touch_screen.h"
#include "town/ground/fog_talk.h"
#include "town/people/char_ani_controller.h"
#include "town/people/citizen_manager.h"
#include "town/people/emoticon_prefab_script.h"
#include "town/people/hv_citizen_speech_bubble_script.h"
#include "town/people/hv_emoticon.h"
#include "town/people/vip_info_prefab_script.h"
#include "town/people/visitor_tables.h"
#include "town/views/field_unit_object.h"
#include "town/views/item_balloon_unit.h"
#include "town/views/zoo_model_script.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

class Balloons : public TouchScreen
{
protected:
    Balloons()
    {
        UiManager::Instance();
        StateManager::Instance()->game_Load_Stage = LOAD_DATA_END;
        building = &place(FIELD_CRAFT);
    }

    static FieldUnitObject& place(FIELD_UNIT_TYPE type)
    {
        const auto unit = std::make_shared<FieldUnit>();
        unit->unit_type = type;
        unit->cur_Prefab = world().create("Unit");
        world().create("Frame", unit->cur_Prefab);
        auto& placed = unit->cur_Prefab->add<FieldUnitObject>();
        placed.fieldUnit = unit;
        return placed;
    }

    std::string icon() const
    {
        const auto balloon = building->fieldUnit->ItemBalloonBack_Prefab;
        return balloon && balloon->active() ? balloon->get<ItemBalloonUnit>()->icon() : "";
    }

    FieldUnitObject* building = nullptr;
};

TEST_F(Balloons, EachKindHasItsPictureAndItsTown)
{
    constexpr const char* exclamation = "icon_excl";
    const struct
    {
        const char* name;
        void (*ask)(FieldUnitObject&);
        std::string own, friends = "";
    } cases[] = {
        {"craft", [](auto& at) { at.ShowCraftIcon(); }, exclamation},
        {"academy", [](auto& at) { at.ShowMagicAcademyIcon(); }, exclamation},
        {"achievement", [](auto& at) { at.ShowAchieveIcon(); }, exclamation},
        {"research", [](auto& at) { at.ShowReadyResearch(); }, exclamation},
        {"book of heroes", [](auto& at) { at.ShowReadyCollectReward(); }, exclamation},
        {"roulette", [](auto& at) { at.ShowReadyRouletteIcon(); }, exclamation},
        {"tower", [](auto& at) { at.ShowReadyGameTowerIcon(); }, exclamation},
        {"mission", [](auto& at) { at.ShowReadyMissionReward(); }, "main_icon_box"},
        {"care", [](auto& at) { at.ShowNewTownCareIcon(); }, "castle_new_icon"},
        {"sold", [](auto& at) { at.ShowMarketSellIcon(); }, exclamation},
        {"help wanted", [](auto& at) { at.ShowMarketHelpIcon(); }, "", "icon_help"},
        {"trade", [](auto& at) { at.ShowBlockradeIconBallon(); }, exclamation},
        {"new goods", [](auto& at) { at.ShowReadyNpcShop(0, 1, false); }, "icon_npcshop01"},
        {"order", [](auto& at) { at.ShowReadySellIcon(); }, "icon_check"},
        {"tree", [](auto& at) { at.ShowReady3dayEvent(); }, "icon_cash"},
        {"offers", [](auto& at) { at.ShowADUnitFreeIcon(); }, "icon_free"},
        {"game", [](auto& at) { at.ShowMiniGameIconBallon(); }, exclamation},
        {"tickets", [](auto& at) { at.ShowMiniGameTicketIconBallon(1); }, exclamation},
        {"animal game", [](auto& at) { at.ShowAnimalDungeonIconBalloon(); }, exclamation},
        {"museum", [](auto& at) { at.ShowAnimalMuseumIconBalloon(); }, exclamation},
        {"next level", [](auto& at) { at.ShowReadyUpgrade(3); }, "icon_upgrade3"},
    };
    for (const auto& each : cases)
        for (const auto town : {RUN_MY_FIELD, RUN_FRIEND_FIELD})
        {
            SCOPED_TRACE(testing::Message() << each.name << ", town " << town);
            StateManager::Instance()->curRunFieldState = town;
            each.ask(*building);
            EXPECT_EQ(icon(), town == RUN_MY_FIELD ? each.own : each.friends);
            building->DeleteBalloonVisible();
            building->fieldUnit->pro_state = BUILDING_STATE_START;
            each.ask(*building);
            building->fieldUnit->pro_state = PRODUCT_STATE_NONE;
            EXPECT_FALSE(building->HasItemBalloon()) << "over its site";
        }
}

TEST_F(Balloons, TheFirstOneStaysSaveWhereTheNextTellsMore)
{
    building->ShowReady3dayEvent();
    building->SetBalloonVisible(false);
    building->ShowCraftIcon();
    EXPECT_EQ(icon(), "icon_cash") << "shown again as it was";

    building->fieldUnit->pro_state = MOVE_STATE_GO;
    building->ShowReadySellIcon();
    EXPECT_EQ(icon(), "icon_cash") << "the board's creature is away";
    building->fieldUnit->pro_state = MOVE_STATE_FINISH;
    building->ShowReadySellIcon();
    EXPECT_EQ(icon(), "icon_check");
    building->ShowFriendHelpIcon(7, "");
    EXPECT_EQ(icon(), "") << "a face instead";

    const int states[][3] = {{1, 1, 1}, {1, 1, 0}, {0, 1, 0}, {0, 0, 0}};
    const std::string icons[] = {"icon_npcshop02", "icon_npcshop01", "icon_npcshop03", ""};
    for (size_t i = 0; i < std::size(states); ++i)
    {
        std::ranges::copy(states[i], My<NpcShop>().npcShopState.begin());
        building->ShowReadyNpcShop(0, 0, true);
        EXPECT_EQ(icon(), icons[i]);
    }
    EXPECT_FALSE(building->HasItemBalloon());
}

TEST_F(Balloons, AHungryAnimalAsksForAWhile)
{
    building->ShowAnimalIconBalloon();
    EXPECT_TRUE(building->HasItemBalloon());
    player.wait(7.5);
    EXPECT_TRUE(building->HasItemBalloon());
    player.wait(1);
    EXPECT_FALSE(building->HasItemBalloon());

    StateManager::Instance()->game_Load_Stage = LOAD_DATA_START;
    building->ShowAnimalIconBalloon();
    EXPECT_FALSE(building->HasItemBalloon());
}

TEST_F(Balloons, TheNextLevelIsLookedForOnceAFrameAndLeavesOtherBalloonsAlone)
{
    ASSERT_TRUE(_fieldUnit_DB.loadText(R"({"fieldunit": [{"unit_index": 1, "unit_type": 1}]})"));
    building = &place(FIELD_CASTLE);
    FieldUnit& castle = *building->fieldUnit;
    castle.unit_index = 1;
    castle.upgrade_max_level = 3; // for nothing
    const auto game = GameDataManager::Instance();
    game->castleFieldUnit = *building;

    game->FieldUnitUpgradeBalloonSetAll();
    game->FieldUnitUpgradeBalloonSetAll();
    EXPECT_EQ(icon(), "");
    player.wait(0.05);
    EXPECT_EQ(icon(), "icon_upgrade1");

    castle.level = 3;
    game->FieldUnitUpgradeBalloonSetAll();
    player.wait(0.05);
    EXPECT_FALSE(building->HasItemBalloon());
    building->ShowNewTownCareIcon();
    game->FieldUnitUpgradeBalloonSetAll();
    player.wait(0.05);
    EXPECT_EQ(icon(), "castle_new_icon");
}

// --- People

class Talk : public Balloons
{
protected:
    Ref<HVCitizenSpeechBubbleScript> say(double endTime) { return Say(person, "Hello!", endTime); }
    static bool isSeen(const Ref<HVCitizenSpeechBubbleScript>& bubble)
    {
        return bubble && !bubble->object().getBelow<Label>().empty();
    }

    Object& person = world().create("Person");
};

TEST_F(Talk, ABubbleEndsInTimeOrComesAgainUntilItIsTouched)
{
    const auto shortOne = say(3), longOne = say(0);
    EXPECT_TRUE(isSeen(shortOne) && isSeen(longOne));
    player.wait(3.1);
    EXPECT_FALSE(shortOne);
    EXPECT_TRUE(isSeen(longOne));
    player.wait(3);
    EXPECT_FALSE(isSeen(longOne));
    player.wait(5);
    EXPECT_TRUE(isSeen(longOne));

    const auto state = StateManager::Instance();
    for (bool* busy :
         {&state->activeFieldEditState, &state->activeCastleEditState, &TutorialManager::Instance()->tutorialState})
    {
        *busy = true;
        longOne->OnTouchClick();
        EXPECT_TRUE(longOne);
        *busy = false;
    }
    Hold covered = state->CoverTown();
    longOne->OnTouchClick();
    EXPECT_TRUE(longOne);
    covered = nullptr;
    longOne->OnTouchClick();
    EXPECT_FALSE(longOne);
}

TEST_F(Talk, WordsStayInsideTheWindowAndPointAtWhoeverSaysThem)
{
    Camera& town = world().create("Town Camera").add<Camera>();
    town.main = true;
    for (const vec2 place : {vec2(0.5, 0.5), vec2(0.02, 0.5), vec2(0.98, 0.5), vec2(0.3, 0.97)})
    {
        SCOPED_TRACE(testing::Message() << place.x << ", " << place.y);
        const auto bubble = Say(person, "The old mill by the river still makes good boards now.", 1);
        bubble->object().get<UIFollowTargetGapPosition>()->targetGapPos = vec3(0);
        person.setPosition(town.viewportToWorld({place, 9}));
        player.wait(0.5);
        const auto speech = bubble->object().child("Bubble/speech");
        for (const vec3 corner : speech->child("back")->get<Sprite>()->worldCorners())
        {
            const vec2 seen(cameraOfLayer(uiLayer)->worldToViewport(corner));
            EXPECT_EQ(seen, glm::clamp(seen, vec2(-1e-4), vec2(1 + 1e-4)));
        }
        EXPECT_NEAR(cameraOfLayer(uiLayer)->worldToViewport(speech->child("Tail")->worldPosition()).x, place.x, 1e-3);
        player.wait(0.6);
    }
}

TEST_F(Talk, AFeelingIsInNobodysWayUnlessItLeadsSomewhere)
{
    constexpr vec2 middle{960, 540};
    const auto feeling = AddFieldHud(e_FieldBalloonGroup::EmotionHUD, "Prefabs/Q_UI_Prefabs/EmoticonPrefab");
    const auto shown = feeling->get<EmoticonPrefabScript>();
    shown->StartEmoticonPrefab(person, "40", "1", 1);
    feeling->get<UIFollowTargetGapPosition>()->setEnabled(false);
    feeling->setPosition({0, -40, 0});
    player.wait(0.5);
    EXPECT_FALSE(touchEvents().topmostAt(middle));
    shown->SetClickCallBack([] {});
    EXPECT_EQ(touchEvents().topmostAt(middle), feeling);
}

TEST_F(Talk, WhoWouldLikeToTalkGivesWayToABuildingsSign)
{
    constexpr vec2 middle{960, 540};
    CharAniController& passerBy = ControllerOf(person);
    passerBy.MakeLabEmoticon("41", 101, 1);
    passerBy.SetTouchCallBack([] {});
    const Ref<Object> talk = GetHudRoot()->getBelow<EmoticonPrefabScript>().at(0)->object(),
                      sign = AddFieldHud(e_FieldBalloonGroup::ItemDropHUD, "FieldObject/Prefab/ItemBalloonBack");
    for (const auto& [balloon, height] : {std::pair(talk, -40), {sign, 0}})
    {
        balloon->get<UIFollowTargetGapPosition>()->setEnabled(false);
        balloon->setPosition({0, height, 0});
    }
    player.wait(0.5);
    EXPECT_EQ(touchEvents().topmostAt(middle), sign);
    sign->destroy();
    player.wait(0.1);
    EXPECT_EQ(touchEvents().topmostAt(middle), talk);
}

TEST_F(Talk, AThoughtRisesCloudByCloud)
{
    const auto made = AddFieldHud(e_FieldBalloonGroup::EmotionHUD, "Prefabs/Q_UI_Prefabs/HVEmoticon");
    made->get<HVEmoticon>()->StartHVEmoticon(person, "emoticon39");
    const auto clouds = [&] {
        const auto all = made->child("aniBg")->children();
        return std::ranges::count_if(all, [](const auto& cloud) { return cloud->active(); });
    };
    for (const auto& [seconds, seen] : {std::pair(0.5, 1), {1., 2}, {1., 3}, {3.8, 3}, {1., 1}})
    {
        player.wait(seconds);
        EXPECT_EQ(clouds(), seen);
    }
}

TEST_F(Talk, AResidentTellsWhatTheyWouldLike)
{
    s_VipInfoData info{.name = "Robin"};
    info.grade_data[1] = {.up_count = 8, .reward_amount = 3, .reward_time = 7199};
    info.grade_data[3] = {.up_count = 9, .reward_amount = 5, .reward_time = 7200};
    const auto bubble = AddFieldHud(e_FieldBalloonGroup::FieldVipInfoHUD, "Prefabs/Q_UI_Prefabs/UIPanelCharInfo");
    const auto shows = bubble->get<VipInfoPrefabScript>();
    const auto labels = [&] {
        std::string all;
        for (const auto& label : bubble->getBelow<Label>())
            all += label->text + "|";
        return all;
    };
    for (const auto& [grade, count, text] :
         {std::tuple(2, 3, "2|Robin|3/8|x3|1h|"), {2, 8, "2|Robin|8/8|x3|1h|"}, {4, 1, "4|Robin|MAX|x5|2h|"}})
    {
        shows->ShowVipInfo(person, {.vip_grade = grade, .vip_get_count = count}, info);
        EXPECT_EQ(labels(), text);
    }
}

TEST_F(Talk, AnAnimalPlaysNowAndThenAndEatsAtOnce)
{
    const auto rabbit = instantiate(GetCharacterPrefabByModelName("rabbit_001"), nullptr);
    const auto animal = rabbit->get<zoo_model_script>();
    const auto rests = [&] { return rabbit->get<Animator>()->current().starts_with("idle"); };
    const auto eats = [&] { return rabbit->get<Animator>()->current() == "eat"; };
    player.wait(4.8);
    EXPECT_TRUE(rests());
    player.wait(0.5);
    EXPECT_FALSE(rests());
    animal->ActionFeed();
    EXPECT_TRUE(eats());
    player.wait(2.2);
    EXPECT_TRUE(rests());
    rabbit->setActive(false);
    rabbit->setActive(true);
    EXPECT_FALSE(rests() || eats()) << "it plays when it is seen again";
    animal->SetPlayUI(true);
    player.wait(12);
    EXPECT_TRUE(rests()) << "it only rests in a screen";
    animal->SetPlayUI(false);
    animal->SetPlayAnimalDungeon(true, {});
    player.wait(0.3);
    EXPECT_FALSE(rests()) << "it hardly rests while it is played with";

    const auto unicorn = instantiate(GetCharacterPrefabByModelName("unicorn_001"), nullptr);
    unicorn->get<zoo_model_script>()->SetAllEffectScale(1, -1);
    EXPECT_EQ(unicorn->child("modelEffect/Sparkles")->scale(), vec3(-1, 1, 1));
}

TEST_F(Talk, TheMessageAtTheWoodsCoversTheTownUntilItCloses)
{
    const auto state = StateManager::Instance();
    const auto message = instantiate("Prefabs/UI_Panel_Prefabs/UIPanelTalkFog", root);
    message->setActive(true);
    EXPECT_TRUE(state->activeFullUI());
    player.tap("BackGround/exitBtn");
    EXPECT_FALSE(message->active() || state->activeFullUI());
}

} // namespace
