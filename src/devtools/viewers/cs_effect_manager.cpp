/*
 * Lists the effect templates among the package's files and shows one of them in charFrame. Arrows,
 * the list and a reload all meet in ShowEffect, which needs the names that ListModels has read.
 */
#include "devtools/viewers/cs_effect_manager.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "data/resource_paths.h"
#include "devtools/viewers/template_files.h"

namespace quillhaven
{

const DeveloperScreen<cs_EffectManager> effectViewer{"Effects", "UIPanelEffectViewer"};

void cs_EffectManager::describe(Class<cs_EffectManager> c)
{
    using T = cs_EffectManager;
    c.base<ModelBrowser>().field<&T::eff>("effect/name/text");
    c.click("effect/name", &T::Unfold<0>);
    c.click("effect/back", &T::EffectIntDown).click("effect/next", &T::EffectIntUp);
}

void cs_EffectManager::ListModels()
{
    effect = TemplatesIn(ResourcePaths::fieldObjectEffectUrl);
    // Files may have gone since the last reading: place 9 of 4 names becomes 3.
    effectInt = std::min(effectInt, int(effect.size()) - 1);
}

void cs_EffectManager::ShowEffect(int place)
{
    effectInt = place;
    // The old effect goes first, so no two ever stand in the frame, even if the new one can't be
    // made.
    if (instanceEff)
        instanceEff->destroy();
    const std::string& name = effect[size_t(place)];
    eff->text = name;
    instanceEff = instantiate(GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EFFECT, name), charFrame);
    if (instanceEff)
        instanceEff->setLayers(object().layer);
}

} // namespace quillhaven
