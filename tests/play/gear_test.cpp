// Heroes are given weapons and tonics. Both sides know who has what. PICTURES=/tmp ./test Gear keeps pictures.
#include "heroes/training_panels.h"
#include "heroes/ui_panel_collect_script.h"
#include "heroes/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "production/inventory.h"
#include "server/heroes.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

class Gear : public InTown
{
protected:
    enum
    {
        Guard = 1, // kinds
        Shield = 1,
        Bow,
        Soup = 1,
        Apple = 4,
    };

    void begin()
    {
        server.change(UserDataManager::Instance()->UserGuid(), [](Account& player) {
            player.level = 8;
            player.gold = 1000;
            player.cash = 100;
            Heroes& heroes = player.part<Heroes>() = {};
            heroes.add(Guard, 1, true);
            heroes.add(Guard, 1, true);
            heroes.weapons = {Bow, Shield, Shield};
            heroes.powerItems = {{Soup, 2}, {Apple, 1}};
        });
        enter();
        open();
    }

    void open()
    {
        const auto hall = OpenScreen<UIPanelTrainingMainScript>(e_UiPanel_Training);
        hall->ShowHeroAllTab(true);
        player->wait(1);
        hall->ShowHeroInfo(1);
        player->wait(0.5);
    }

    void show(const char* name)
    {
        if (const char* folder = std::getenv("PICTURES"))
            player->game.picture()->savePng(std::string(folder) + "/gear-" + name + ".png");
    }

    void agree() { tap("TranningPopup/buttons/okBtn"); }

    // Gold and diamonds, room, what lies in store, and what the heroes carry and can do.
    static std::string state()
    {
        const auto user = UserDataManager::Instance();
        std::ostringstream text;
        text << user->GetGold() << " gold, " << user->GetCash() << " diamonds, room for " << user->Have_WeaponSlot()
             << " weapons and " << user->Have_PowerItemSlot() << " tonics, weapons";
        std::vector<int> weapons;
        for (const s_AccessoryInvenData& weapon : user->userAccessoryInvenList)
            weapons.push_back(weapon.accessor_index);
        std::ranges::sort(weapons);
        for (const int weapon : weapons)
            text << ' ' << weapon;
        text << ", tonics";
        for (const int item : {Soup + 0, Apple + 0})
            text << ' ' << PowerItemInvenDataByIndex(item).item_count;
        for (const s_UserHeroData& hero : user->userHeroAllData)
        {
            text << ", hero " << hero.index << " with " << hero.point << " points carries";
            for (const int weapon : hero.accessoryList)
                text << ' ' << weapon;
        }
        return text.str();
    }
};

TEST_F(Gear, LooksGood)
{
    begin();
    show("hall");
    tap("heroWeaponButton");
    show("weapons");
    tap("Oak shield");
    show("ask");
    agree();
    show("carried");
    tap("Box1");
    show("focused");
    tap("heroesBtn");
    show("heroes");
    tap("BackMoveBtn");
    tap("heroPowerUpButton");
    show("strengthen");
    tap("Tab_PowerItem");
    show("tonics");
    tap("Hearty soup");
    show("soup");
    tap("powerItemUseButton");
    show("used");
    player->wait(1);
    show("used2");
}

} // namespace
