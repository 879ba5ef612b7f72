#include "heroes/inn/gacha_ani_script.h"

#include "core/game_res_manager.h"
#include "engine/animation/animator.h"
#include "heroes/character_models.h"
#include "town/people/char_ani_controller.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses gachaAniClass{classOf<GachaAniScript>};

void GachaAniScript::describe(Class<GachaAniScript> c)
{
    using T = GachaAniScript;
    c.fields<&T::boxPos, &T::boxFix, &T::characterObj, &T::downEff, &T::boxDownBoomEff>();
    c.methods<&T::BoxOpen, &T::BoxParentChange, &T::DownEff, &T::BoxDownEffEnable, &T::BoxDownEffDisable, &T::CharHello,
              &T::CharCheer, &T::CharWark, &T::CharDance, &T::CharIlde>();
}

void GachaAniScript::on_create()
{
    for (const auto& holder : characterObj)
        if (const auto somebody = instantiate(GetCharacterPrefabByModelName(holder->name), holder))
            ChangeLayersRecursively(*somebody, "UI");
}

void GachaAniScript::GachaAniScriptStartInit(bool isGoldBox)
{
    const std::string box = isGoldBox ? "gacha_gold_Box_001" : "gacha_cash_Box_001";
    if (rewardBox)
        rewardBox->destroy();
    rewardBox = instantiate(
        GameResManager::Instance()->LoadObjectAssetBundle_Sub(e_ResourceType::UNIT, "U_portal", box), boxPos);
    if (rewardBox)
        ChangeLayersRecursively(*rewardBox, "UI");
    downEff->setActive(false);
    boxDownBoomEff->setActive(false);
    CharHello();
}

void GachaAniScript::BoxOpenStart(bool isSkipped)
{
    const auto lid = rewardBox ? rewardBox->get<Animator>() : nullptr;
    if (!lid)
        return;
    lid->play("Portal_boxOpen");
    if (BoxCallback)
        BoxCallback(isSkipped);
}

void GachaAniScript::BoxParentChange()
{
    if (rewardBox)
        rewardBox->setParent(boxFix, false);
}

void GachaAniScript::SkipRewardAni()
{
    BoxParentChange();
    downEff->setActive(false);
    boxDownBoomEff->setActive(false);
    BoxOpenStart(true);
    CharCheer();
}

void GachaAniScript::DownEff()
{
    downEff->setActive(true);
}

void GachaAniScript::BoxDownEffEnable()
{
    boxDownBoomEff->setActive(true);
}

void GachaAniScript::BoxDownEffDisable()
{
    boxDownBoomEff->setActive(false);
}

void GachaAniScript::PlayAll(const std::string& clip)
{
    for (const auto& holder : characterObj)
        if (const auto character = holder->child(0))
            ControllerOf(*character).CharAniStartByModelType("None", clip, true);
}

} // namespace quillhaven
