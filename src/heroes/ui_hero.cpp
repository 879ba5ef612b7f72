#include "heroes/ui_hero.h"

#include "core/state_manager.h"
#include "heroes/ui_training.h"
#include "net/guid_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup.h"

namespace quillhaven
{

void UIHero::ClickHeroItem(const Ref<Object>& row)
{
    StateManager::Instance()->activeFullUI = true;
    const auto popup = OpenScreen<UIPopup>(e_UiPanel_Popup);
    popup->contentsObject = row;
    popup->HeroBuyPopup();
}

void UIHero::ClickJopChange(const Ref<Object>& hidden)
{
    hidden->setActive(false);
    object().getAbove<UITraining>()->JopChangeConfirm();
}

void UIHero::HeroInvenAdd(const FieldNpcData_DB& hero)
{
    const auto people = FieldNpcManager::Instance();
    const FieldJobData_DB job = people->HeroJob(hero.job_group);
    people->HeroInvenList.push_back({GuidManager::Instance()->GetLocalGuid(), hero, job, job.helmet, job.shoes});
}

} // namespace quillhaven
