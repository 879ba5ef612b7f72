/*
 * Drives the HUD over the town and reads back what it shows: amounts, bars, icons, hints and the
 * panels it opens. Most tests use the Hud fixture, which sets the user, the game data and the
 * state directly and then calls the HUD's own methods. Positions and counters change over time, so
 * many checks come after player.wait. The last tests run in HudInTown instead, where a whole game
 * starts against a local server and is played by taps.
 */
#include "ui/ui_main.h"

#include "buildings/level_build_info.h"
#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "data/reward_item.h"
#include "dungeon/stamina.h"
#include "engine/camera.h"
#include "engine/report.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "game/start_game.h"
#include "heroes/ui_hero.h"
#include "net/app_client_manager.h"
#include "net/db_send_manager.h"
#include "rewards/text_hud.h"
#include "server/local_server.h"
#include "shops/orders/deliveries.h"
#include "shops/orders/order_boards.h"
#include "shops/store_tables.h"
#include "social/friends/social_manager.h"
#include "tests/core/label_texts.h"
#include "tests/ui/screens.h"
#include "tests/user/asked_server.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

using Names = std::vector<std::string>;

class Hud : public Screens
{
protected:
    Hud()
    {
        // Just the texts that the tests look for, in wordings that are easy to tell apart.
        setTexts({{1, "{0} of {1}"},
                  {3, "XP"},
                  {4, "{0}/{1}"},
                  {1139, "Quilla"},
                  {1593, "up to {0}%"},
                  {1622, "A name?"},
                  {1642, "Both?"},
                  {1643, "A picture?"},
                  {1785, "Full!"}});
        user->ProfileIndex() = 1;
        state->SetLevel_2_State(L2_PLAY_FIELD_GAME);
        // Each row has the lowest and highest happiness of a band and its percentage. The rows
        // leave gaps, such as 85 to 89, which the happiness test uses.
        game->happyPointDataList = {{10, 29, 0}, {30, 49, 5}, {50, 69, 10}, {70, 84, 15}, {90, 100, 20}};
        hud->object().setActive(true);
    }

    void showTownAt(int level)
    {
        user->UserLevel() = level;
        hud->SetUIMain();
        // SetUIMain may ask the server for things; the tests go on once no call is open.
        player.waitUntil([] { return DBSendManager::Instance()->server_call_count == 0; });
    }

    Ref<Object> at(const std::string& path) const { return hud->object().child(path); }
    std::string text(const std::string& path) const { return at(path)->get<Label>()->text; }

    // Of those named, in the order of the names.
    Names seen(const Names& names) const
    {
        Names seen;
        // An icon can also be hidden by an alpha of 0 while it stays active. Objects without a
        // widget are judged by active alone.
        for (const std::string& name : names)
            if (const auto widget = at(name)->get<Widget>(); at(name)->active() && (!widget || widget->color.a > 0))
                seen.push_back(name);
        return seen;
    }

    AskedServer server;
    Ref<StateManager> state = StateManager::Instance();
    Ref<UserDataManager> user = UserDataManager::Instance();
    Ref<GameDataManager> game = GameDataManager::Instance();
    Ref<UIMain> hud = screens->GetUiMainScript();
};

TEST_F(Hud, CountsUpOnceTheRewardHasLanded)
{
    user->AddGold(1500);
    // With false the gold is booked, but the label leaves it out until its icon has landed: 1500
    // is shown, 1570 is owned.
    user->AddGold(70, false); // flies
    user->UiUpdate(false);
    EXPECT_EQ(text("Gold/goldLabel"), "1500");
    std::vector<int64_t> told;
    user->GoldLabelCallBack = [&](int64_t gold) { told.push_back(gold); };
    user->GoldUiItemMoveEndCallBack = [&] { told.push_back(-1); };
    // The icon lands: it swells, the label counts up, and half a second later it has its old size
    // again.
    hud->LabelEffUpdate(e_RewardType::Gold);
    EXPECT_GT(at("Gold/Sprite_Gold")->scale().x, 1);
    player.wait(0.5);
    EXPECT_EQ(text("Gold/goldLabel"), "1570");
    EXPECT_EQ(at("Gold/Sprite_Gold")->scale(), vec3(1));
    // The label's callback gets the final sum once, and the one for the end of the move comes
    // after it.
    EXPECT_EQ(told, (std::vector<int64_t>{1570, -1}));

    user->AddCash(9, false);
    // A hidden HUD puts the new amount in at once instead of counting up to it.
    hud->object().setActive(false);
    hud->CashLabelUpdate(); // nobody would see it count
    EXPECT_EQ(text("Ruby/cashLabel"), "9");
}

TEST_F(Hud, ShowsWhatWasBookedWhereNoIconComes)
{
    // While this popup is open, even 20 seconds don't bring the 70 into the label. Once it is
    // closed, 6 seconds are enough without any icon landing.
    const auto popup = screens->GetUIPanelGameObjectActive(e_UiPanel_DGReward);
    user->AddGold(70, false);
    player.wait(20);
    EXPECT_EQ(text("Gold/goldLabel"), "0"); // its icon waits in the popup
    screens->CloseUiPanelGameObj(popup);
    player.wait(6);
    EXPECT_EQ(text("Gold/goldLabel"), "70");
}

TEST_F(Hud, ShowsHowHappyThePeopleAre)
{
    // The order matters, since some cases keep what the one before has left. The gauge goes in
    // quarters, one for each band above the lowest: 84 is in the fourth band and gives 0.75. 87
    // lies in a gap, so the gauge stays at 0.75 and the face is happy5. 150 is shown as 100, and
    // -5 leaves the 10 in the label.
    const struct
    {
        int64_t happiness;
        const char *shown, *face;
        float band; // the tooltip's gauge stays where it was between two bands
    } cases[] = {
        {150, "100", "happy1", 1},   {90, "90", "happy1", 1},    {84, "84", "happy2", 0.75f},
        {87, "87", "happy5", 0.75f}, {50, "50", "happy3", 0.5f}, {30, "30", "happy4", 0.25f},
        {10, "10", "happy5", 0},     {-5, "10", "happy5", 0},
    };
    for (const auto& [happiness, shown, face, band] : cases)
    {
        SCOPED_TRACE(happiness);
        user->cur_UserData.happyPoint = happiness;
        hud->SetHappyPoint();
        EXPECT_EQ(text("Happiness/happyPointLabel"), shown);
        EXPECT_EQ(at("Happiness/happySprite")->get<Sprite>()->spriteName, face);
        // The happiness icon appears at level 11, and it has to be there to be held.
        showTownAt(11);
        player.hold("Happiness", 0.1);
        // The tooltip tells the number as it is, even where the label stops at 100.
        EXPECT_EQ(text("Happiness/happyToolTip/Highlight/ToolTipHappyMyPoint"), toText(happiness));
        player.tap("Happiness");
        EXPECT_EQ(at("Happiness/happyToolTip/ToolTipHappyUISlider")->get<Slider>()->value(), band);
    }

    showTownAt(11);
    player.hold("Happiness", 0.1);
    // The 20 is that of the highest band, although the happiness is still -5 from the last case.
    EXPECT_TRUE(player.sees("up to 20%")); // it stays to be read
    player.tap("Happiness");
    EXPECT_FALSE(player.sees("up to 20%"));
    player.tap("Happiness");
    hud->HappyHide();
    EXPECT_FALSE(player.sees("up to 20%"));
}

TEST_F(Hud, FillsItsBars)
{
    const auto bar = [&](const char* path) { return at(path)->get<Slider>()->value(); };
    game->user_max_level = 50;
    // There is no limit to divide by, and the bar stands at a tenth.
    hud->SetPopulation(); // nobody, and room for nobody
    EXPECT_FLOAT_EQ(bar("Population/popUISlider"), 0.1f);
    user->SetPopulationLimit(12);
    // 12 of 48 is a quarter.
    user->SetCastlePopulationLimit(48);
    hud->SetPopulation();
    EXPECT_FLOAT_EQ(bar("Population/popUISlider"), 0.25f);
    EXPECT_EQ(text("Population/populationLabel"), "12/48");

    hud->SetExpTemp(30, 40);
    EXPECT_FLOAT_EQ(bar("Exp/levelGObj/expUISlider"), 0.75f);
    // A level that needs nothing would divide by zero; the bar stays empty.
    hud->SetExpTemp(30, 0);
    EXPECT_EQ(bar("Exp/levelGObj/expUISlider"), 0);
    // At the highest level the bar is empty whatever the points, but the label still tells them.
    user->UserLevel() = 50;
    hud->SetExpTemp(30, 40);
    EXPECT_EQ(bar("Exp/levelGObj/expUISlider"), 0);
    EXPECT_EQ(text("Exp/levelGObj/expLabel"), "30/40");
}

TEST_F(Hud, TextsOverTheTownStayWholeAndLeaveItsValuesFree)
{
    // Texts over the town are placed through its camera, so the test has to supply one.
    Object& camera = world().create("Town Camera");
    camera.add<Camera>().orthographic = true;
    showTownAt(20);
    // Corners 0 and 2 lie opposite each other, as the low and the high end of the rectangle.
    const auto areaOf = [](const Widget& widget) {
        const auto corners = widget.worldCorners();
        return Rect{corners[0], corners[2]};
    };
    // The visible area is 2 high and, at 16 to 9, 32/9 wide, with its middle at 0.
    const Rect screen{{-16 / 9.f, -1}, {16 / 9.f, 1}};
    // Four places lie close to the corners, where a text would stick out or cover the HUD's
    // values. The fifth is further in, at the upper left.
    for (const vec2 place : {vec2(-1.7f, 0.9f), {1.7f, 0.9f}, {1.7f, -0.95f}, {-1.7f, -0.95f}, {-1.2f, 0.6f}})
    {
        Object& woods = world().create("Woods");
        woods.setPosition({place, 1});
        UiTextHud(woods, "Opens at level 17");
        player.wait(0.05);
        const Ref<Label> text = GetFieldHudGroup(e_FieldBalloonGroup::TextHud)->getBelow<Label>().at(0);
        // The reference turns empty when the text has gone, which ends the loop. Until then the
        // text is measured every tenth of a second, because it could run into something on its
        // way.
        for (; text; player.wait(0.1))
        {
            const Rect area = areaOf(*text), inside = area.cutTo(screen);
            // Cutting the text to the screen changes nothing as long as it lies wholly inside.
            EXPECT_LT(glm::distance(area.low, inside.low) + glm::distance(area.high, inside.high), 1e-4f);
            for (const auto& value : hud->Values())
                for (const auto& widget : value->getBelow<Widget>())
                {
                    const vec2 shared = area.cutTo(areaOf(*widget)).size();
                    // Two areas overlap when they share both width and height; touching along an
                    // edge is allowed.
                    EXPECT_FALSE(shared.x > 1e-4f && shared.y > 1e-4f) << widget->object().name;
                }
        }
        woods.destroy();
    }
}

TEST_F(Hud, GrowsWithTheLevel)
{
    // Sorted by the level at which they appear, so that a count is enough to say which are there.
    const Names icons{"optionGObj",    "MenuOpen/Build",   "mailbox",          "dgShotcutBtn",
                      "Button_Friend", "Customize_Button", "screenshotButton", "Happiness"};
    // Level and number of icons. 6 and 10 are the last levels before a change: 6 still has four
    // icons, and 7 has seven.
    const size_t shown[][2] = {{1, 2}, {3, 3}, {4, 4}, {6, 4}, {7, 7}, {10, 7}, {11, 8}};
    for (const auto& [level, count] : shown)
    {
        showTownAt(int(level));
        EXPECT_EQ(seen(icons), Names(icons.begin(), icons.begin() + count)) << level;
    }
    // Measured at level 11, where the loop ended. Without the happiness icon the box is 54
    // shorter, and the population stands 29 lower.
    const auto box = at("Exp/levelBackSprite")->get<Sprite>();
    const int withHappiness = box->height;
    const float people = at("Population")->position().y;
    showTownAt(10);
    EXPECT_EQ(box->height, withHappiness - 54);
    EXPECT_EQ(at("Population")->position().y, people - 29);
}

TEST_F(Hud, PutsItsIconsSideBySide)
{
    const auto x = [&](const char* name) { return at(name)->position().x; };
    showTownAt(1);
    // At level 1 the icons that would stand between are missing, so these two move up: 902, then
    // 110 further left for each.
    hud->ShowScreenShotIcon(true);
    hud->SetPopupNoticeOnOff(true);
    player.wait(0.05);
    EXPECT_EQ(x("optionGObj"), 902);
    EXPECT_EQ(x("screenshotButton"), 792);
    EXPECT_EQ(x("gPopupNoticeBtn"), 682);

    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    gPiggyBankLocalDataList.loadText(R"([[4, 0, "", "", "", "", "less", "more", "full"]])");
    // The bank is open from an hour ago until an hour from now, and idx 4 is the row loaded above.
    user->gPiggyBankData = {.idx = 4, .minimum = 10, .maximum = 20, .startTime = now - 1h, .endTime = now + 1h};
    hud->battlePass->setActive(true);
    // From the minimum of 10 the picture changes, and at the maximum of 20 a text takes the place
    // of the number.
    for (const auto& [points, picture, shown] : {std::tuple{9, "less", "9"}, {10, "more", "10"}, {20, "full", "Full!"}})
    {
        user->gPiggyBankData.currentPoint = points;
        hud->LeftIconSort();
        EXPECT_EQ(at("gPiggyBankBtn/gPiggyBankSprite")->get<Sprite>()->spriteName, picture);
        EXPECT_EQ(text("gPiggyBankBtn/gPiggyBankLabel"), shown);
    }
    player.wait(0.05);
    EXPECT_EQ(x("battlePass"), -413);
    EXPECT_EQ(x("gPiggyBankBtn"), -263);

    hud->BuyPiggyBank();
    player.wait(2); // it flies there
    // The 20 points left by the last round of the loop have become cash, and the bank starts again
    // at 0.
    EXPECT_EQ(user->GetCash(), 20);
    EXPECT_EQ(user->gPiggyBankData.currentPoint, 0);
    // An end that is exactly now counts as past, so the bank disappears.
    user->gPiggyBankData.endTime = now;
    hud->LeftIconSort();
    EXPECT_FALSE(hud->gPiggyBankBtn->active());
}

// Both lines lose their icons one after another from the front, and those left must close up to
// the first place.
TEST_F(Hud, WhatComesAndGoesLeavesNoGap)
{
    const struct
    {
        Names icons;
        vec3 first, step;
    } lines[] = {
        {{"optionGObj", "mailbox", "Customize_Button", "screenshotButton", "gPopupNoticeBtn"},
         {902, 293, 0},
         {-110, 0, 0}},
        {{"todayMission", "battlePass", "dailyAdObj", "gPiggyBankBtn"}, {-413, 430, 0}, {150, 0, 0}},
    };
    showTownAt(20);
    for (const auto& [icons, first, step] : lines)
    {
        for (const std::string& icon : icons)
            at(icon)->setActive(true);
        for (size_t gone = 0; gone < icons.size(); ++gone)
        {
            player.wait(0.05);
            for (size_t place = 0; place < icons.size() - gone; ++place)
            {
                const std::string& icon = icons[gone + place];
                // With two gone, icon 2 stands at 902 in the upper line and icon 3 at 792.
                EXPECT_EQ(at(icon)->position(), first + float(place) * step) << icon << " without " << gone;
            }
            at(icons[gone])->setActive(false);
        }
    }
}

TEST_F(Hud, WhatStandsBesideOthersFollowsThem)
{
    // Several of these are children of one another, so a path is built on that of its parent, and
    // a starter package needs the offer around it.
    const std::string mission = "guildMissionObj", offers = "periodPackageTr", offered = offers + "/periodPackageObj",
                      starter = offered + "/starterPackageObj",
                      package = offered + "/periodPackageAniObj/periodPackageBtn", levels = "gLevelPassBtn",
                      race = "gTimeAttackGroupObj/gTimeAttackBtnTrf", quest = "questGObj/mainQuest/Line2";
    // Names what is switched on and where its neighbours must then stand. The guild mission pushes
    // the offers from y 180 down to 86; the mission and an offer together push the level pass from
    // 168 to -77.5. The quest moves the race 200 to the right.
    const struct
    {
        Names shown;
        std::map<std::string, vec2> places;
    } cases[] = {
        {{},
         {{offers, {845, 180}},
          {package, {0, 0}},
          {levels, {845, 168}},
          {"threeDayEvent", {845, -214}},
          {"newbieDailyObj", {845, -214}},
          {"inviteFriendBtn", {845, -214}},
          {race, {-889, 225.8f}}}},
        {{mission}, {{offers, {845, 86}}, {levels, {845, 71.3f}}}},
        {{offered}, {{offers, {845, 180}}, {levels, {845, 23.3f}}}},
        {{mission, offered, starter}, {{offers, {845, 86}}, {package, {-170, 0}}, {levels, {845, -77.5f}}}},
        {{"gMotivation"},
         {{"threeDayEvent", {685, -214}}, {"newbieDailyObj", {695, -214}}, {"inviteFriendBtn", {695, -214}}}},
        {{"gMotivation", "threeDayEvent", "newbieDailyObj"},
         {{"newbieDailyObj", {535, -214}}, {"inviteFriendBtn", {385, -214}}}},
        {{quest}, {{race, {-689, 225.8f}}}},
    };
    showTownAt(20);
    for (const auto& [shown, places] : cases)
    {
        // Whatever a case doesn't name is switched off, so nothing is left over from the case
        // before. The literals are wrapped because a braced list needs one type throughout.
        for (const std::string& icon : {mission, offered, starter, std::string("gMotivation"),
                                        std::string("threeDayEvent"), std::string("newbieDailyObj"), quest})
            at(icon)->setActive(std::ranges::count(shown, icon) > 0);
        player.wait(0.05);
        for (const auto& [icon, place] : places)
            EXPECT_LT(glm::distance(vec2(at(icon)->position()), place), 0.01f) << icon << " beside " << Json(shown);
    }
}

TEST_F(Hud, ChangesItsFormInAFriendsTown)
{
    const Names own{"Exp", "Population", "optionGObj", "MenuOpen/Build", "mailbox", "dgShotcutBtn"};
    const Names visit{"friendPhotoGobj", "friendPhotoGobj/likeTM", "guestBookButton", "SocialPoint",
                      "MenuOpen/myHomeBtn"};
    showTownAt(20);
    EXPECT_EQ(seen(own), own);
    EXPECT_EQ(seen(visit), Names{});

    // The visit is set up by hand: name and level come from the state, the likes from the
    // SocialManager. SetUIMain then chooses the form by curRunFieldState.
    state->curRunFieldState = RUN_FRIEND_FIELD;
    state->visitfriendData = {.friendUserId = 7, .friendLevel = 31, .friendNickName = "Mina"};
    SocialManager::Instance()->visitFriendData.friendLikeCount = 12;
    showTownAt(20);
    EXPECT_EQ(seen(own), Names{});
    EXPECT_EQ(seen(visit), visit);
    EXPECT_TRUE(player.sees("Mina") && player.sees("31") && player.sees("12"));
    player.tap("likeButton");
    // The button goes after one like, so it can't be tapped twice.
    EXPECT_FALSE(at("friendPhotoGobj/likeTM/likeButton")->active());
    player.tap("Gold"); // friends are not for sale
    player.wait(0.1);
    EXPECT_FALSE(isOpen(e_UiPanel_CashStore));

    // Friend 100 is a special case: the name comes from text 1139 and not from the "?" given here,
    // and there is nothing to like or to sign.
    state->visitfriendData = {.friendUserId = 100, .friendNickName = "?"};
    showTownAt(20);
    EXPECT_TRUE(player.sees("Quilla"));
    EXPECT_FALSE(at("friendPhotoGobj/likeTM")->active() || at("guestBookButton")->active());
}

TEST_F(Hud, ItsButtonsOpenTheirScreens)
{
    const std::pair<const char*, e_UiPanel> buttons[] = {
        {"optionGObj", e_UiPanel_Option},
        {"mailbox", e_UiPanel_Post},
        {"Customize_Button", e_UiPanel_CharCustomize},
        {"Button_Friend", e_UiPanel_FriendList},
        {"Gold", e_UiPanel_CashStore},
        {"Ruby", e_UiPanel_CashStore},
        {"Exp/levelGObj/Star", e_UiPanel_UserInfo},
        {"MenuOpen/Build", e_UiPanel_Building},
    };
    showTownAt(20);
    for (const auto& [button, screen] : buttons)
    {
        SCOPED_TRACE(button);
        state->activeFieldEditState = true; // the player has their hands full
        // Gold and ruby are left out of this half, so nothing is claimed about them during
        // editing.
        if (std::string(button) != "Gold" && std::string(button) != "Ruby")
        {
            player.tap(button);
            player.wait(0.1);
            EXPECT_FALSE(isOpen(screen));
        }
        state->activeFieldEditState = false;
        player.tap(button);
        player.wait(0.1);
        EXPECT_TRUE(isOpen(screen));
        // Closing the screens doesn't undo the fading or the state, and the next button must be
        // visible and free to be tapped.
        screens->HideAllActiveUiObject();
        hud->UiPanelAlpha(1, false); // large screens fade it
        state->init();
    }
}

TEST_F(Hud, LeadsToTheElephantThatIsThere)
{
    const auto town = FieldUnitManager::Instance();
    town->elephantshop_DB = {{301, {0}}, {302, {1}}, {303, {2}}};
    // The three shops and the three times below belong together by their place.
    My<OrderBoards>().elephantShopNum = {301, 302, 303};
    // The first is taken, so the call goes on to the second, the one whose board stands in this
    // town.
    My<Deliveries>().shippong_ElephantEndTime = {18, 0, 0};
    const auto second = std::make_shared<FieldUnit>();
    second->unit_type = FIELD_ELEPHANT_BOARD_2;
    town->_fieldUnitList = {second};
    hud->UIPanelElephantshop();
    player.wait(0.4);
    EXPECT_TRUE(isOpen(e_UiPanel_ElephantShop));
    screens->HideAllActiveUiObject();
    state->init();

    My<Deliveries>().shippong_ElephantEndTime = {18, 18, 18}; // then the first, which this town lacks
    const auto banner = at("elephantShopAlram");
    hud->UIPanelElephantshop();
    player.wait(0.5);
    // Half a second in, the banner stands in the middle. The second call must leave its course
    // alone, so a second later it has left on the left.
    EXPECT_EQ(banner->position().x, 0);
    EXPECT_FALSE(isOpen(e_UiPanel_ElephantShop));
    hud->UIPanelElephantshop(); // it does not begin anew
    player.wait(1);
    EXPECT_LE(banner->position().x, -1688);
}

TEST_F(Hud, HintsAtAFreeName)
{
    // At level 3 nothing is hinted at, though both are free. From level 4 the text depends on
    // which of the two is free, and an empty hint means that the banner stays hidden.
    const struct
    {
        int level;
        bool name, picture;
        const char* hint;
    } cases[] = {
        {3, true, true, ""}, {4, true, false, "A name?"}, {4, false, true, "A picture?"}, {9, true, true, "Both?"}};
    for (const auto& [level, name, picture, hint] : cases)
    {
        user->UserLevel() = level;
        user->IsNicknameChangeable = name;
        user->IsProfilePhotoFirstTime = picture;
        hud->StartSwapNickNameAlarm();
        EXPECT_EQ(at("nickNameAlram")->active(), *hint != 0) << level;
        EXPECT_TRUE(player.sees(hint)) << hint;
    }
    // The hint lasts about ten seconds: it is still there after 9.9 and gone after 10.1.
    player.wait(9.9);
    EXPECT_TRUE(at("nickNameAlram")->active());
    player.wait(0.2);
    EXPECT_FALSE(at("nickNameAlram")->active());
    hud->StartSwapNickNameAlarm(); // at the next start
    open(e_UiPanel_Post);
    // Longer than those ten seconds, but the open mailbox keeps the hint's time from running out.
    player.wait(15);
    EXPECT_TRUE(at("nickNameAlram")->active()); // nobody has read it yet
}

TEST_F(Hud, FadesForFullScreens)
{
    showTownAt(4);
    hud->UiPanelAlpha(0, false);
    // Changed behind the label's back, to tell when the HUD reads the amount again. Hiding it a
    // second time must not do so.
    user->cur_UserData.gold = 5;
    hud->UiPanelAlpha(0, false);
    EXPECT_EQ(text("Gold/goldLabel"), "0");
    EXPECT_THROW(player.tap("optionGObj"), std::runtime_error); // what can't be seen can't be touched
    hud->UiPanelAlpha(1, true);                                 // the screen has shown its own amounts
    EXPECT_EQ(text("Gold/goldLabel"), "0");
    // Hidden and shown again with false, the HUD brings its labels up to date.
    hud->UiPanelAlpha(0, false);
    hud->UiPanelAlpha(1, false);
    EXPECT_EQ(text("Gold/goldLabel"), "5");
    player.wait(1.1);
    // The glitter on the rubies starts again about a second after the HUD is back, and a screen
    // opened over it stops it at once.
    EXPECT_TRUE(at("Ruby/cashFx")->active());
    open(e_UiPanel_Post);
    EXPECT_FALSE(at("Ruby/cashFx")->active());
}

TEST_F(Hud, ShowsTheStaminaAndWhenItGrows)
{
    StaminaGauge& stamina = My<StaminaGauge>();
    stamina.userNowHealthGage = 7;
    stamina.userMaxHealthGage = 30;
    showTownAt(4);
    // 95 seconds are shown as 01:35.
    stamina.MainHealthTimeGageUpdate(95);
    EXPECT_TRUE(player.sees("7/30") && player.sees("01:35"));
    // With more than the maximum there is nothing to wait for, so the countdown goes while the 31
    // stays.
    stamina.userNowHealthGage = 31;
    stamina.MainHealthGageUpdate();
    EXPECT_TRUE(player.sees("31/30"));
    EXPECT_FALSE(player.sees("01:35"));
}

TEST_F(Hud, ShowsTheBuildingsOfALevelInRowsOfThree)
{
    at("levelBuildings")->setActive(true);
    const auto icons = at("levelBuildings/levelBuildInfo");
    const auto xOf = [&](int level) {
        user->UserLevel() = level;
        // Called again for each level, so icons of the level before must be gone or they would
        // show up in the places.
        hud->levelBuildInfo->SetLevelBuildInfo(true);
        std::vector<float> places;
        for (const auto& icon : icons->children())
            if (icon)
                places.push_back(icon->position().x);
        return places;
    };
    Json shop = Json::array();
    // Five buildings open at level 5 and one at level 6.
    for (const int level : {5, 5, 5, 5, 5, 6})
        shop.push_back({{"unit_index", shop.size() + 1}, {"user_lv", level}, {"model_name", "fir_001"}});
    _fieldUnitShop_DB.loadText(shop.dump());
    // Icons are 150 apart and a full row goes from 0 to 300. The two left over are centred under
    // it at 75 and 225, and a single one stands at 150.
    EXPECT_EQ(xOf(5), (std::vector<float>{0, 150, 300, 75, 225}));
    EXPECT_EQ(at("levelBuildings/backImg")->get<Sprite>()->height, 330);
    EXPECT_EQ(xOf(6), std::vector<float>{150});
    EXPECT_EQ(xOf(7), std::vector<float>{});
}

TEST_F(Hud, WindowsAboutAPlaceGiveTheTownBack)
{
    // The window is put on the root directly, without the UiManager, and the HUD is hidden by
    // hand. UIExit must therefore bring back the HUD and the state by itself.
    const auto window = instantiate("Prefabs/Q_UI_Prefabs/HudWindow", root);
    hud->UiPanelAlpha(0, false);
    EXPECT_TRUE(state->activeFullUI());
    window->call("UIExit");
    EXPECT_FALSE(window->active() || state->activeFullUI());
    EXPECT_EQ(hud->object().get<Panel>()->alpha, 1);
}

TEST_F(Hud, ItsOwnPanelsCloseByTheirButton)
{
    // Two of the panels are opened for a building, so this object carries a field unit for them.
    const auto building = add("{}");
    building->add<FieldUnitObject>().fieldUnit = std::make_shared<FieldUnit>();
    const std::pair<const char*, std::function<void()>> panels[] = {
        {"UIPanelPotalPd", [&] { hud->UIPanelPotal(); }},
        {"UIPanelHeroBuy", [&] { hud->UIPanelHeroBuy(building); }},
        {"UIPanelHeroInven", [&] { hud->UIPanelHeroInven(building); }},
        {"UIPanelPopup", [&] { hud->UIPanelPopup(); }},
    };
    for (const auto& [name, open] : panels)
    {
        open();
        EXPECT_TRUE(at(name)->active() && state->activeFullUI()) << name;
        // The path includes the panel's name, since the panels have close buttons of the same
        // name.
        player.tap(std::string(name) + "/closeBtn");
        EXPECT_FALSE(at(name)->active() || state->activeFullUI()) << name;
    }
}

TEST_F(Hud, HiredHeroesWearTheirJobsClothes)
{
    const auto people = FieldNpcManager::Instance();
    // The clothes belong to job 4. A hero added with that job_group takes over helmet 41 and shoes
    // 42 and gets a local number of its own.
    people->_FieldJob_DB = {{{.helmet = 41, .shoes = 42}, 4}};
    at("UIPanelHeroBuy")->get<UIHero>()->HeroInvenAdd({.npc_index = 7, .job_group = 4});
    ASSERT_EQ(people->HeroInvenList.size(), 1u);
    const FieldNpc& hero = people->HeroInvenList[0];
    EXPECT_EQ(std::tuple(hero._npc_DB.npc_index, hero.helmet, hero.shoes), std::tuple(7, 41, 42));
    EXPECT_GT(hero.local_guid, 0);
}

TEST_F(Hud, AnUpgradeCountsForMoreThanSomethingNew)
{
    hud->ShowBuildTag(true);
    hud->ShowBuildUpgradeTag(true);
    // The tag for something new is asked for once more, to show that coming last doesn't let it
    // replace the upgrade.
    hud->ShowBuildTag(true);
    EXPECT_EQ(seen({"MenuOpen/Build/buildNewTag", "MenuOpen/Build/buildUpgradeTag"}),
              Names{"MenuOpen/Build/buildUpgradeTag"});
}

// From the logo into the town, against the local server.
struct HudInTown : testing::Test
{
    HudInTown()
    {
        // Throws away reports left by earlier tests, so that those taken at the end of a test are
        // its own.
        takeReports();
        server.teachNewPlayers(false);
        server.dressNewPlayers(true);
        RuntimeSettings settings = gameSettings();
        settings.playerFolder = folder;
        // The runtime begins with the player, so the server is prepared before and the game
        // started after. The server's address is entered once the game's managers exist and before
        // enterTown lets time run.
        player.emplace(settings);
        startGame();
        AppClientManager::Instance()->servers[100] = {server.address(), server.contentAddress()};
        enterTown();
        hud = UiManager::Instance()->GetUiMainScript();
    }
    ~HudInTown() override
    {
        // The game has to end before its folder is deleted, as it may still write there.
        player.reset();
        std::filesystem::remove_all(folder);
    }

    void enterTown()
    {
        const auto state = StateManager::Instance();
        // Logging in and loading take their time, so up to 60 seconds are allowed.
        player->waitUntil([&] { return state->GetLevel_2_State() == L2_PLAY_FIELD_GAME; }, 60, "the town");
        player->wait(1.1); // until the HUD has appeared
    }

    const std::string folder = std::filesystem::temp_directory_path() / "hud";
    LocalServer server{"content"};
    std::optional<Player> player;
    Ref<UIMain> hud;
};

TEST_F(HudInTown, ShowsWhatThePlayerHasAndLeadsHome)
{
    EXPECT_TRUE(player->sees("1000") && player->sees("100"));
    player->tap("Build");
    player->wait(0.5);
    EXPECT_TRUE(player->sees("What shall we build?"));
    player->tap("exitBtn");
    player->wait(0.5);

    const auto state = StateManager::Instance();
    // Just the state is changed, with the player's own town still loaded, which is enough for the
    // HUD to take on its visiting form.
    state->curRunFieldState = RUN_FRIEND_FIELD;
    state->visitfriendData = {.friendUserId = 7, .friendLevel = 31, .friendNickName = "Mina"};
    hud->SetUIMain();
    EXPECT_TRUE(player->sees("Mina"));
    player->tap("Home");
    EXPECT_FALSE(player->sees("Mina"));
    // Home loads the own town anew, so the test waits for it just as at the start.
    enterTown();
    EXPECT_EQ(state->curRunFieldState, RUN_MY_FIELD);
    EXPECT_FALSE(player->sees("Mina"));
    EXPECT_TRUE(player->sees("1000") && player->sees("Build"));
    EXPECT_EQ(takeReports(), Names{});
}

TEST_F(HudInTown, KeepsThePictureThatIsShared)
{
    // At level 7 the HUD shows its photo button.
    UserDataManager::Instance()->UserLevel() = 7;
    hud->SetUIMain();
    player->wait(0.1);
    const auto pictures = [&] {
        Names found;
        for (const auto& file : std::filesystem::directory_iterator(folder))
            if (file.path().extension() == ".png")
                found.push_back(file.path());
        return found;
    };
    player->tap("Photo");
    player->wait(0.5);
    // Leaving the view without a picture must not keep the next one from being taken.
    player->pressBack(); // the view wasn't good enough
    player->wait(0.5);
    // File names go down to the second, so one second more gives the second picture a name of its
    // own. The folder must still hold a single picture, the one that the preference ShareImage
    // names, so the older one has been removed.
    for (const char* time : {"261223030000", "261223030001"})
    {
        setUtcNow(*parseInstant(time));
        player->tap("Photo");
        player->waitToSee("Find the best view");
        player->wait(0.5);
        player->tap("Buttons/ok");
        player->waitToSee("A picture of your town");
        EXPECT_EQ(pictures(), Names{preferences().text("ShareImage")});
        player->tap("cancelBtn");
        player->wait(0.5);
    }
    EXPECT_EQ(takeReports(), Names{});
}

TEST_F(HudInTown, SharesNoPictureThatTheDiskHadNoRoomFor)
{
    UserDataManager::Instance()->UserLevel() = 7;
    hud->SetUIMain();
    player->wait(0.1);
    // The file name holds the time of the tap, which isn't known beforehand, so the names of the
    // next 60 seconds are all taken by links to /dev/full. Writing there fails as on a full disk.
    for (int second = 0; second < 60; ++second) // whenever it is taken
        std::filesystem::create_symlink(
            "/dev/full",
            folder + "/" + toText(localNow() + std::chrono::seconds(second), "yyyy-MM-dd_HH-mm-ss") + ".png");
    player->tap("Photo");
    player->waitToSee("Find the best view");
    player->wait(0.5);
    player->tap("Buttons/ok");
    player->waitToSee("A picture of your town");
    // The popup still opens, but without a file there is nothing to share or save, so both buttons
    // are off. The failed writing is reported once.
    for (const char* button : {"shareBtn", "saveBtn"})
        EXPECT_FALSE(world().find(button)->get<Button>()->enabled()) << button;
    EXPECT_EQ(takeReports().size(), 1u);
}

} // namespace
