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
    c.field("boxPos", &T::boxPos).field("boxFix", &T::boxFix).field("characterObj", &T::characterObj);
    c.field("downEff", &T::downEff).field("boxDownBoomEff", &T::boxDownBoomEff);
    c.method("BoxOpen", &T::BoxOpen).method("BoxParentChange", &T::BoxParentChange);
    c.method("DownEff", &T::DownEff);
    c.method("BoxDownEffEnable", &T::BoxDownEffEnable).method("BoxDownEffDisable", &T::BoxDownEffDisable);
    c.method("CharHello", &T::CharHello).method("CharCheer", &T::CharCheer).method("CharWark", &T::CharWark);
    c.method("CharDance", &T::CharDance).method("CharIlde", &T::CharIlde);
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
