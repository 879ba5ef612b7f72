#include "dungeon/screens/dg_char_position_prefab_script.h"

#include "buildings/town_buff_manager.h"
#include "dungeon/party_choice.h"
#include "engine/text.h"
#include "heroes/hero_widgets.h"
#include "rewards/text_hud.h"
#include "town/people/char_ani_controller.h"
#include "ui/localization_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses dgCharPositionClass{classOf<DgCharPositionPrefabScript>};

void DgCharPositionPrefabScript::describe(Class<DgCharPositionPrefabScript> c)
{
    using T = DgCharPositionPrefabScript;
    c.fields<&T::guideObj, &T::modelPosition, &T::savedTime, &T::addedPower>();
    c.click("prefabBtn", &T::PrefabClick);
}

void DgCharPositionPrefabScript::PrefabClick()
{
    if (PrefabClickCallBack && userHeroIndex > 0)
        PrefabClickCallBack(userHeroIndex);
}

void DgCharPositionPrefabScript::Welcome(const s_UserHeroData& hero, const StageTask& task, int savedByOthers)
{
    constexpr int faster = 270, stronger = 445, fontSize = 45;
    userHeroIndex = hero.index;
    guideObj->setActive(false);
    if (const auto figure = ShowHeroFigure(modelPosition, hero.heroIndex))
        ControllerOf(*figure).CharConvAniStart(hero.heroIndex, "None", "Comp", false);
    ItemScaleEff(object());
    if (const int saved = SecondsSaved(task, hero, savedByOthers); saved > 0)
        UiTextHudMulti(savedTime, toText(saved) + Text(faster), {.fontSize = fontSize});
    if (const int percent = TownBuffManager::Instance()->Is_Active_Success_Pro_Dungeon(hero.index, task.board);
        percent > 0)
        UiTextHudMulti(addedPower, Text(stronger) + formatText("+{0}%", percent), {.fontSize = fontSize});
}

void DgCharPositionPrefabScript::Clear()
{
    userHeroIndex = 0;
    guideObj->setActive(true);
    modelPosition->destroyChildren();
}

} // namespace quillhaven
