// The tutorial's rows, as a player meets them.
#include "production/ui_product_drag.h"
#include "tests/play/in_town.h"
#include "tutorial/tutorial_manager.h"

namespace
{

using namespace quillhaven;

class Taught : public InTown
{
protected:
    // As if the player had left there.
    void enterAt(int step)
    {
        server.change(UserDataManager::Instance()->UserGuid(), [step](Account& account) {
            account.tutorial = {TutorialManager::UnderWay, step, 1, 0};
        });
        enter();
    }

    static Ref<TutorialManager> tutorial() { return TutorialManager::Instance(); }
    static int row() { return tutorial()->tutorialState ? tutorial()->tutorialData.index : 0; }
    static FieldUnitPtr fieldAt(int x, int z) { return town()->FieldUnitByPos(39, x, 0, z); }

    static vec2 placeOf(const FieldUnit& unit) // on the screen
    {
        return mainCamera()->worldToScreen(unit.cur_Prefab->child(size_t(0))->worldPosition());
    }

    static vec2 placeOfTool()
    {
        const Object& item = *UiManager::Instance()->GetUIProductDrag()->child("productDrag")->child(size_t(0));
        return cameraOfLayer(item.layer)->worldToScreen(item.worldPosition());
    }

    static bool isOpen(e_UiPanel type)
    {
        const auto panel = UiManager::Instance()->GetUiPanelArr(type);
        return panel && panel->active();
    }

    void picture(const std::string& name)
    {
        if (const char* folder = std::getenv("PICTURES"))
            player->game.picture()->savePng(std::string(folder) + '/' + name + ".png");
    }
};

TEST_F(Taught, APlayerHarvestsAndSowsAndNothingElseReacts)
{
    enterAt(100);
    const auto wheat = town()->GetProductUnitListByIndex(39);
    const FieldUnitPtr ripe = wheat.front();
    const int first = row();
    lookAt({ripe->pos_x, ripe->pos_z});
    player->wait(1);
    picture("harvest");
    ASSERT_TRUE(tutorial()->TutorialState());
    ASSERT_TRUE(tutorial()->finger);

    player->tap("MenuOpen/Build");
    player->pressBack();
    player->wait(0.5);
    tap("Keep playing");
    EXPECT_FALSE(isOpen(e_UiPanel_Building));
    EXPECT_EQ(row(), first);

    sweep(*player, {placeOf(*ripe)});
    player->wait(1);
    picture("sickle");
    sweep(*player, {placeOfTool(), placeOf(*ripe)});
    player->wait(1);
    const int second = row();
    EXPECT_NE(second, first);
    picture("harvested");

    enter(); // the game was killed
    EXPECT_EQ(row(), second);
    lookAt({ripe->pos_x, ripe->pos_z});
    player->wait(1);
    picture("sow");
}

} // namespace
