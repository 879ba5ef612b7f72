// Each guide over the screen that it explains, in windows of several shapes: what it speaks of is lit, and who touches
// it keeps what they have and stays where they are. PICTURES=/tmp ./test GuidesOver keeps a picture of each step.
#include "adventures/zoo/ui_panel_animal_upgrade.h"
#include "buildings/castle/ui_castle_upgrade.h"
#include "buildings/upgrades/ui_merge.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/dungeon_tables.h"
#include "engine/text.h"
#include "engine/ui/above.h"
#include "guild/goods/ui_panel_guild_trade_script.h"
#include "guild/raid/cowork/ui_panel_guild_cowork_script.h"
#include "guild/ranks/ui_panel_guild_donation.h"
#include "guild/ui_panel_guild_main_script.h"
#include "heroes/inn/popup_event_gacha_info.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "heroes/work/ui_panel_lab_script.h"
#include "production/workshops/ui_panel_crafting.h"
#include "quests/mastery/ui_mastery.h"
#include "server/guild/hall.h"
#include "server/heroes/heroes.h"
#include "server/shops/orders.h"
#include "social/profiles/ui_panel_user_info.h"
#include "tests/play/among_neighbours.h"
#include "tutorial/guide_shade.h"
#include "tutorial/tutorial_tables.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/popups/hv_popup.h"

using namespace quillhaven;

namespace
{

// Somebody who has whatever can be explained, and the means to pay for it by mistake.
class GuidesOver : public InTown
{
protected:
    // These numbers serve twice: as the kind of a unit that the constructor adds, and as the index
    // by which open() and work() find it. The mill is not among the added ones, so the town that
    // InTown starts with has to hold one beyond the cleared rows.
    static constexpr int mill = 12, manor = 23, toymaker = 35, rabbitHouse = 356, museum = 611, exchange = 613;
    static constexpr int beginningOfTown = 36; // its first row of cells

    // InTown is handed a function that fills the account. The level, money, goods, guild, heroes
    // and buildings set here are what the screens below need in order to open with something in
    // them.
    GuidesOver()
        : InTown([](Account& account) {
              // The guild is looked up in the content tables and dereferenced at once, so a guild
              // of this number has to stand there.
              constexpr int earlyBirds = 1, henHouse = 42;
              account.level = 20;
              account.gold = 50'000;
              account.cash = 5'000;
              account.materials = {{wheat, 20}, {2, 20}, {3, 20}, {egg, 20}, {wood, 9}};
              joinGuild(account, *findStandingGuild(earlyBirds, Folder("content/tables")));
              // Emptied first, so that just the seven heroes added below are left.
              // HeroesAndTheirExpeditions takes three of them for its mix.
              account.part<Heroes>() = {};
              for (const int kind : {1, 1, 1, 2, 3, 4, 6})
                  account.part<Heroes>().add(kind, 1, true);
              // Clears the rows before 36, because the new units go to z 30 and 33, each three
              // cells deep.
              std::erase_if(account.town.units, [](const auto& each) { return each.second.z < beginningOfTown; });
              int64_t guid = 9001;
              for (const int kind : {manor, toymaker, int(dragonBoard), townShop, tradeHouse, museum, rabbitHouse,
                                     exchange, marketBuilding, int(firstElephantBoard), int(whaleBoard), henHouse})
              {
                  // Ten units to a row, three cells apart. The manor has guid 9001, so place 0 and
                  // x 0, z 30. The whale board is the eleventh with guid 9011, so place 10, which
                  // gives x 10 % 10 * 3 = 0 and z 30 + 10 / 10 * 3 = 33. An eleventh and twelfth
                  // fit, but a twenty-first would start at z 36, beyond what was cleared.
                  const int place = int(guid - 9001);
                  account.town.units[guid] = {
                      .guid = guid, .kind = kind, .x = place % 10 * 3, .z = 30 + place / 10 * 3};
                  ++guid;
              }
          })
    {}

    static void open(int building) { FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(building)); }
    static void work(int building) { FieldInputManager::Instance()->OpenProducer(town()->FieldUnitByIndex(building)); }
    static void openBoard(int board)
    {
        // A board is opened by the object that stands for it in the field, so its number is first
        // turned into that object's index through the board table.
        DungeonManager::Instance()->EventDungeonObjectTouch(dungeonBoardAllDataTable.find(board).eventObjectIndex);
    }

    // Opens the training hall at the first hero, from where the callers start reinforcing or
    // mixing. It needs at least one hero, since front() of an empty list is undefined.
    Ref<UIPanelTrainingMainScript> train()
    {
        const auto hall = OpenScreen<UIPanelTrainingMainScript>();
        hall->ShowHeroAllTab(true);
        player->wait(0.5);
        hall->ShowHeroInfo(My<HeroList>().userHeroAllData.front().index);
        return hall;
    }

    // The newest lit place, so that one left in the list from an earlier step can't pass for the
    // present one. A guide has to be open and to have lit something, as back() of an empty list is
    // undefined.
    static Ref<Widget> litPlace()
    {
        const auto shade = FindOpenScreen<UITutorialExplain>()->object().child("m_backObject")->get<GuideShade>();
        return shade->lit.back();
    }

    // The point is brought into the lit widget's own space, so the answer holds whatever the
    // window's scale.
    static bool isLit(vec3 place) { return litPlace()->localRect().contains(litPlace()->object().toLocal(place)); }

    // The names of what is lit as a whole, and of all that it belongs to.
    static std::set<std::string> shown()
    {
        // A widget counts when its four corners are lit and it isn't transparent. Then its name
        // goes in with those of its parents, up to but without the root. A parent may therefore
        // reach far beyond the light: "rows" is found as soon as one widget within it is lit
        // whole.
        std::set<std::string> names;
        const auto root = UiManager::Instance()->GetUiRoot2D();
        for (const auto& widget : root->getBelow<Widget>())
            if (std::ranges::all_of(widget->worldCorners(), isLit) && shownAlpha(widget->object()) > 0)
                for (Ref<Object> part = widget->object(); part && part != root; part = part->parent())
                    names.insert(part->name);
        return names;
    }

    // `meant`: what each step lights. Steps beyond light nothing.
    void follow(int guide, const std::vector<std::string>& meant)
    {
        SCOPED_TRACE(guide);
        // Both are taken before the guide opens, so the guide itself isn't counted. Equal numbers
        // at the end mean that it has closed and that no other panel has been added.
        const Purse before = purse();
        const int open = UiManager::Instance()->ActivePanelCount();
        const s_UiTutorial& row = uiTutorialAllData.find(guide);
        // Lies over whatever is open now, so callers open their screen and let it settle before
        // they call follow().
        OpenScreen<UITutorialExplain>()->StartUITutorialExplain(guide, 0);
        for (size_t step = 0; step < row.ui_guide_step.size(); ++step)
        {
            // Gives the step time to be told to its end, since a tap that comes too early doesn't
            // lead on. With an interval of 0.5 and an entry of 3 this waits 0.4 + 1.5 = 1.9
            // seconds.
            player->wait(0.4 + row.interval_time * row.ui_guide_step[step]);
            // From very wide to upright, within one and the same step, so the light has to move
            // along with the layout. The last shape stays for the tap and for the next step.
            for (const auto& [width, height] : {std::pair(2000, 800), {1920, 1080}, {800, 1200}, {1280, 800}})
            {
                player->resize(width, height);
                player->wait(0.05);
                // The first step of guide 102 in the widest window becomes "guide102-1-2000".
                show(formatText("guide{0}-{1}-{2}", guide, step + 1, width));
                // Only as many steps are compared as `meant` has names. A name too many goes
                // unnoticed, and an empty list leaves just the taps and the purse to be checked.
                if (step < meant.size())
                    EXPECT_TRUE(shown().contains(meant[step])) << meant[step] << " at " << width;
            }
            // Asked for after the last resize, as the place has moved with the window. Steps
            // without a name in `meant` come here too, so even they need an entry in the shade's
            // list.
            const vec2 middle = pixelOf(litPlace()->object());
            // A sweep from a point to itself is a tap right on what is lit, where a button may lie
            // beneath. It has to lead the guide on and not reach that button.
            sweep(*player, {middle, middle});
        }
        player->wait(0.5);
        EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), open) << "it leads away";
        expectAgreement(); // the game may have paid what the server hasn't heard of yet
        // The account can afford what the lit buttons sell, so a tap that got through would show
        // here.
        EXPECT_EQ(purse(), before);
    }
};

// Each part opens a screen, waits until it has settled, follows its guide and closes all, so that
// the next guide doesn't lie over leftovers.
TEST_F(GuidesOver, TheTownsBuildings)
{
    work(mill);
    player->wait(1);
    follow(102, {"rows", "ThirdProductSlotPrefab", "heroBtn"});
    closeAll();
    work(toymaker);
    player->wait(1);
    follow(135, {"rows", "AdvCraftProductSlotPrefab"});
    closeAll();
    OpenScreen<UIMerge>()->UIMergeStart(town()->FieldUnitByIndex(manor), true);
    player->wait(1);
    follow(85, {"People", "upgradeItemBox"});
    closeAll();
    OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(town()->GetUnitOfType(FIELD_CASTLE), false, -1);
    player->wait(1);
    follow(109, {"unlockGroup", "upgradeItemBox", "UpgradeBtn"});
    closeAll();
    OpenScreen<UIMastery>()->StartUIMastery();
    player->wait(1);
    follow(124, {"masteryScroll", "upgradeButton"});
    closeAll();
    OpenScreen<UIPanelCrafting>()->StartUIPanelCrafting();
    player->wait(1);
    follow(125, {"itemBtn", "makeBtn"});
    closeAll();
    // This screen is reached by taps through the build menu, in the order in which a player would
    // make them.
    tap("MenuOpen/Build");
    tap("Visitors and looks");
    tap("vipCitizenToggle");
    follow(127, {"fieldCharInven"});
    closeAll();
    OpenScreen<UIPanelHVPopupScript>()->PopupWareVolume("Full.");
    player->wait(1);
    // No names to compare: what counts here is that the guide ends, costs nothing and leaves the
    // popup open.
    follow(152, {});
    closeAll();
}

TEST_F(GuidesOver, ShopsAndAnimals)
{
    open(exchange);
    player->wait(1.5);
    follow(77, {"Offer1", "Price"});
    closeAll();
    open(firstElephantBoard);
    player->wait(2.5);
    follow(114, {"BoxItem", "Gauge"});
    closeAll();
    open(whaleBoard);
    player->wait(2.5);
    follow(115, {"Board", "deliveryButton"});
    // A second guide over the same screen needs no new opening, since follow() has just checked
    // that the number of open panels is unchanged.
    follow(139, {"delivery"});
    closeAll();
    open(dragonBoard);
    player->wait(3);
    follow(149, {"orderBack"});
    closeAll();
    open(townShop);
    player->wait(1.5);
    follow(126, {"boxBack", "NpcEmployButton"});
    follow(141, {}); // where the dealer will stand
    closeAll();
    open(tradeHouse);
    player->wait(1);
    follow(146, {"Trade1", "gDeleteBtn"});
    closeAll();
    SocialMarketManager::Instance()->OpenMarketMap(1, OpenMarketAndMyShop);
    // The map doesn't come up at a known moment, so its opening is awaited before the fixed pause
    // and the tap on it.
    player->waitUntil([] { return IsOpen(e_UiPanel_MarketMap); });
    player->wait(2);
    tap("shopManagerButton");
    player->wait(1);
    follow(150, {"itemBtn"});
    closeAll();
    open(museum);
    player->wait(1);
    follow(60, {"selectGroup", "Pieces"});
    closeAll();
    OpenScreen<UIPanelAnimalUpgrade>()->StartUIPanelAnimalUpgrade(town()->FieldUnitByIndex(rabbitHouse));
    player->wait(2);
    follow(129, {"Food", "intimacyGage"});
    follow(140, {"Meal"});
}

TEST_F(GuidesOver, HeroesAndTheirExpeditions)
{
    OpenScreen<UIPanelLabScript>()->StartUIPanelLab(town()->GetUnitOfType(FIELD_LAB));
    player->wait(1);
    follow(56, {"chooseBtn", "labLevelGroupScroll", "UpgradeBtn"});
    closeAll();
    OpenScreen<UIPanelPopupEventGachaInfo>()->StartPopupEventGachaInfo(1);
    player->wait(1);
    follow(80, {"charGroup"});
    closeAll();
    train()->StartReinforcePannel(0);
    player->wait(0.5);
    follow(117, {"HeroReinforceManPanel", "boxes", "useBtn"});
    closeAll();
    // Opened anew because closeAll() took the former hall away, and kept this time because the
    // heroes are added through it.
    const auto hall = train();
    hall->StartMixUpPannel(0);
    player->wait(0.5);
    for (int hero = 0; hero < 3; ++hero) // all that it takes: one tap more, and they are gone
        hall->AddMixHeroInfo(My<HeroList>().userHeroAllData.at(size_t(hero)).index);
    follow(118, {"HeroMixManPanel", "boxes", "mixBtn"});
    closeAll();
    // Asks for the first board's data and gives the answer a second to arrive before the start
    // screen is opened for that board.
    DBSend_GetUserDungeonBoardData(1, false, false, true);
    player->wait(1);
    DungeonManager::Instance()->DungeonStartUIStart(1, 0, 0);
    player->wait(1);
    follow(119, {"heroList", "gauge", "intoBtn"});
    closeAll();
    // Each board is opened once for two guides: its own, then guideToEnded, of which the first
    // step alone is compared. Boards 1 and 11 share guide 142 for the latter.
    const struct
    {
        int board, guide, guideToEnded;
        std::vector<std::string> meant;
    } boards[] = {
        {1, 120, 142, {"stageGroup", "bossGageTouchWidget"}},
        {2, 121, 143, {"stageGroup", "Stairs"}},
        {3, 122, 144, {"stageGroup", "bossGageTouchWidget", "stageShotcutGroup"}},
        {11, 145, 142, {"stageGroup", "bossGageTouchWidget"}},
    };
    for (const auto& [board, guide, guideToEnded, meant] : boards)
    {
        openBoard(board);
        player->wait(2);
        follow(guide, meant);
        follow(guideToEnded, {"stageGroup"});
        closeAll();
    }
}

// The guild screens show the guild that the constructor has joined; without one they would have
// nothing to stand on.
TEST_F(GuidesOver, NeighboursAndTheGuild)
{
    OpenScreen<UIPanelUserInfo>()->StartUIPanelUserLevel();
    player->wait(1);
    follow(53, {"Stage", "photoTexture"});
    closeAll();
    OpenScreen<UIPanelGuildDonation>()->StartUI();
    player->wait(1);
    follow(74, {"gDonationBtn", "gDonationSlider"});
    closeAll();
    OpenScreen<UIPanelGuildTradeScript>()->StartGuildTradePanel({});
    player->wait(1);
    follow(131, {"Offer1", "Offer3"});
    closeAll();
    OpenScreen<UIPanelGuildCoworkScript>()->StartGuildCoworkPanel();
    player->wait(1.5);
    follow(132, {"tab_Mission", "gamePointGroupObj"});
    closeAll();
    OpenScreen<UIPanelGuildMainScript>()->StartGuildMainPanel();
    player->wait(1);
    follow(134, {"guildFloorHScroll"});
}

} // namespace
