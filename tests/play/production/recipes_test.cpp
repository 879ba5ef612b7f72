// What the rows of a workshop's recipes offer: that depends on the player's level, on what the workshop has learnt, and
// on whether somebody runs it.
#include "engine/ui/button.h"
#include "production/queues/craft_recipe_row.h"
#include "server/heroes/heroes.h"
#include "server/quests/lessons.h"
#include "tests/play/hero_cards.h"

namespace
{

using namespace quillhaven;

class Recipes : public InTown
{
protected:
    static constexpr int bakery = 13, baker = 4;

    // The bakery of a player who could bake all but the last two recipes, and has learnt the first one.
    Recipes()
        : InTown([](Account& account) {
              account.level = 5;
              account.part<Heroes>().add(baker, 3);
              account.part<Lessons>().pending = Lessons::all;
          })
    {
        FieldInputManager::Instance()->OpenProducer(town()->FieldUnitByIndex(bakery));
        player->wait(0.5);
    }

    static Ref<Object> picture(size_t row)
    {
        const auto screen = UiManager::Instance()->GetUiPanelArr(e_UiPanel_ThirdProduction);
        return screen->getBelow<CraftRecipeRow>(true)[row]->tkDreg->object();
    }
    static bool canLearn(size_t row)
    {
        return picture(row)->getAbove<CraftRecipeRow>()->object().child("upgradeButton")->get<Button>()->enabled();
    }
    static vec2 placeOf(const Object& shown)
    {
        return cameraOfLayer(shown.layer)->worldToScreen(shown.worldPosition());
    }

    void press(size_t row)
    {
        player->game.input.press(leftButton, placeOf(*picture(row)));
        player->wait(0.2);
    }
    void release()
    {
        player->game.input.release(leftButton, placeOf(*picture(0)));
        player->wait(0.2);
    }
};

TEST_F(Recipes, CanBeMadeOnceSomebodyRunsThePlaceAndHasLearntThem)
{
    press(0);
    EXPECT_FALSE(player->sees("Breadx1")) << "nobody is there";
    release();
    EXPECT_TRUE(player->sees("Learn"));
    EXPECT_FALSE(canLearn(1)) << "nobody to learn it";

    tap("heroBtn");
    player->tap(heroCard(3));
    player->wait(0.5);
    tap("UIPanelPopupV3HeroSelect/body/okBtn");
    EXPECT_TRUE(picture(0)->active() && picture(1)->active() && picture(2)->active());
    EXPECT_TRUE(canLearn(1));
    EXPECT_TRUE(player->sees("Lv.7")) << "the next one that the player grows up to";
    EXPECT_FALSE(picture(3)->active()) << "a surprise";

    press(0);
    EXPECT_TRUE(player->sees("Breadx1"));
    release();
    EXPECT_FALSE(player->sees("Breadx1"));
    press(1);
    EXPECT_FALSE(player->sees("Corn breadx1"));
    release();

    tap("Learn");
    EXPECT_TRUE(IsOpen(e_UiPanel_CookBookPopup));
    player->wait(2);
    EXPECT_FALSE(player->sees("Drag a recipe onto the slots")) << "the workshop is explained where one sees it";
    player->pressBack();
    player->waitToSee("Drag a recipe onto the slots");
    tap("Skip"); // to its end
    show("workshop");
    player->pressBack();
    player->wait(0.5);

    sweep(*player, {placeOf(*picture(1))});
    player->wait(0.5);
    EXPECT_TRUE(IsOpen(e_UiPanel_CookBookPopup)) << "its picture takes the tap as well";
    player->pressBack();
    player->wait(0.5);

    const vec2 slot = placeOf(*world().find("bottomGroup")) + vec2(-100, 280);
    sweep(*player, {placeOf(*picture(0)), slot, slot});
    player->wait(0.5);
    EXPECT_TRUE(IsOpen(e_UiPanel_HVMaterialCashPopup)) << "there is no flour";
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

} // namespace
