#include "tutorial/ui_panel_view_conv.h"

#include "engine/layout.h"
#include "engine/ui/tween.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const GameScreen<UIPanelViewConvScript> viewConvScreen{e_UiPanel_ViewConv, "UIPanelViewConv"};

void UIPanelViewConvScript::describe(Class<UIPanelViewConvScript> c)
{
    using T = UIPanelViewConvScript;
    c.fields<&T::modelPosition, &T::effGroup, &T::whithBg>();
}

void UIPanelViewConvScript::StartUIPanelViewConvScript(const std::string& modelName, double modelTime)
{
    constexpr int appearing = 15;
    HVSoundManager::Instance()->StartSound(appearing);
    modelPosition->destroyChildren();
    if (const auto model = instantiate(findLayout("FieldObject/StoryAni/" + modelName), modelPosition))
    {
        model->setPosition(vec3(0));
        ChangeLayersRecursively(*model, "UI");
    }
    stopSequences();
    start(ModelAni(modelTime));
}

Sequence UIPanelViewConvScript::ModelAni(double modelTime)
{
    constexpr double fading = 1;
    modelPosition->setActive(false);
    effGroup->setActive(true);
    whithBg->replay();
    co_await seconds(fading);
    modelPosition->setActive(true);
    effGroup->setActive(false);
    if (modelTime <= 0)
        co_return;
    co_await seconds(modelTime);
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.zoomOut = true});
}

} // namespace quillhaven
