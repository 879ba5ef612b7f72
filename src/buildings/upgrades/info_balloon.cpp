#include "buildings/upgrades/info_balloon.h"

#include "buildings/building_tables.h"
#include "buildings/upgrades/ui_upgrade.h"
#include "core/state_manager.h"
#include "engine/ui/follow_target.h"
#include "rewards/reward_icons.h"
#include "town/units/field_unit.h"
#include "ui/open_screen.h"

namespace quillhaven
{

const LayoutClasses infoBalloonClass{classOf<InfoBalloon>};

void InfoBalloon::describe(Class<InfoBalloon> c)
{
    c.fields<&InfoBalloon::mInfoBalloon, &InfoBalloon::balloonTransform>();
    c.click("balloonTransform", &InfoBalloon::UIUpgradeLink);
}

void InfoBalloon::SetInfoBalloon(std::shared_ptr<FieldUnit> fieldUnit)
{
    mFieldUnit = std::move(fieldUnit);
    object().get<UIFollowTargetGapPosition>()->target = mFieldUnit->cur_Prefab;
    balloonTransform->setWorldPosition(object().worldPosition() + vec3(0.2f, 0.1f, 0));

    const auto& needed = UpgradeDataByIndexLevel(mFieldUnit->unit_index, mFieldUnit->level).up_material_info;
    mInfoBalloon->object().setActive(!needed.empty());
    if (!needed.empty())
        IconSpriteSetByRewardDate(
            mInfoBalloon, {.reward_kind = e_RewardType::Mater, .reward_value = needed.front().up_material_index}, false,
            false);
}

void InfoBalloon::UIUpgradeLink()
{
    if (StateManager::Instance()->activeLoading)
        return;
    if (const auto screen = OpenScreen<UIUpgrade>())
        screen->UIUpgradeStart(mFieldUnit, 1);
    if (mFieldUnit->UpgradeArrow)
        mFieldUnit->UpgradeArrow->destroy();
}

} // namespace quillhaven
