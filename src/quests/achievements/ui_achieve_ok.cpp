#include "quests/achievements/ui_achieve_ok.h"

#include "engine/ui/tween.h"
#include "quests/quest_manager.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses achieveOKClass{classOf<UIAchieveOK>};

void UIAchieveOK::describe(Class<UIAchieveOK> c)
{
    using T = UIAchieveOK;
    c.base<SlidingToast>();
    c.fields<&T::rank, &T::achieveName, &T::achieveIcon>();
    c.click("linkBtn", &T::AchieveLink).click("closeBtn", &T::AchieveOKExit);
}

void UIAchieveOK::StartUIAchieveOK(const s_UserAchieveData& step)
{
    achieveName->text = step.achieveDBData.archiv_title;
    achieveIcon->spriteName = step.achieveDBData.archiv_icon;
    const auto stars = rank->children();
    for (size_t i = 0; i < stars.size(); ++i)
        stars[i]->setActive(int(i) < step.achieveDBData.archiv_sub_index);
    LineUp(stars, 52);
    StartToast();
}

void UIAchieveOK::Arrive()
{
    constexpr int reward = 135;
    HVSoundManager::Instance()->StartSound(reward);
    for (const auto& star : rank->getBelow<Tween>())
        star->replay();
}

void UIAchieveOK::AchieveLink()
{
    PlayClick();
    if (const auto hall = FieldUnitManager::Instance()->GetUnitOfType(FIELD_ACHIEVE))
        FieldCamMoveToTarget(hall->cur_Prefab);
    StopToast();
}

void UIAchieveOK::AchieveOKExit()
{
    PlayClick();
    StopToast();
}

} // namespace quillhaven
