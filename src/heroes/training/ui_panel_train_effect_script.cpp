#include "heroes/training/ui_panel_train_effect_script.h"

#include "core/game_res_manager.h"
#include "guild/chat/socket_io_manager.h"
#include "heroes/hero_showcase.h"
#include "heroes/hero_tables.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "rewards/hv_item_info_script.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses trainEffectClass{classOf<UIPanelTrainEffectScript>};

void UIPanelTrainEffectScript::describe(Class<UIPanelTrainEffectScript> c)
{
    using T = UIPanelTrainEffectScript;
    c.fields<&T::showcase, &T::tooltipObj, &T::labelClick, &T::effectFrame>();
    c.click("showcase/Cover", &T::Close);
}

void UIPanelTrainEffectScript::on_create()
{
    tooltipObj->onClickEvent = [this] { Close(); };
}

void UIPanelTrainEffectScript::ShowGradeUpEffect(int hero, TrainEffect kind)
{
    constexpr double firstStar = 3.2;
    const s_UserHeroData record = GetUserHeroDataByUserIndex(hero);
    const s_HeroData& heroData = GetCharAllDataByCharIndex(record.heroIndex);
    jobGroup = heroData.jobGroup;

    Show(SocketIOManager::Instance()->uiChat, false);
    HVSoundManager::Instance()->StartSound(49);
    labelClick->setActive(false);
    tooltipObj->SetItemInfo(heroData, record);
    showcase->Present(Text(kind == TrainEffect::Mix ? 98 : 97), record.heroIndex, record.grade, firstStar);
    PlayGradeUpEffect();
    restart(show, PlayEffectMan());
}

void UIPanelTrainEffectScript::PlayGradeUpEffect()
{
    if (cur_PlayEffect)
        cur_PlayEffect->destroy();
    const auto effect =
        GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, "Eff_Evolve_Particle_Only");
    cur_PlayEffect = instantiate(effect, effectFrame);
}

Sequence UIPanelTrainEffectScript::PlayEffectMan()
{
    co_await seconds(2);
    showcase->ShowModel();
    co_await seconds(2);
    labelClick->setActive(true);
    co_await seconds(1);
    showcase->PlayModel("Comp");
}

void UIPanelTrainEffectScript::Close()
{
    if (!labelClick->active())
        return;
    object().setActive(false);
    Show(SocketIOManager::Instance()->uiChat, true);
    TrainingHallOf(*this)->StartTrainingHeroManage(jobGroup);
}

} // namespace quillhaven
