#include "town/views/item_balloon_unit.h"

#include <algorithm>
#include <array>

#include "adventures/animal_manager.h"
#include "adventures/animal_tables.h"
#include "core/state_manager.h"
#include "engine/text.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/tween.h"
#include "rewards/reward_icons.h"
#include "social/friends/profile_pictures.h"
#include "social/trade_house/block_trade.h"
#include "town/editing/ui_touch_state.h"
#include "town/views/unit_parts.h"
#include "town/views/unit_taps.h"
#include "tutorial/tutorial_manager.h"

namespace quillhaven
{

namespace
{

// Above the middle of the building.
float BalloonHeight(const FieldUnit& unit)
{
    const int level = unit.unit_type == FIELD_BRICK_TOWER ? UserTowerLookLevel() : unit.level;
    return AtLevel(unit._unit_UI().ui_height, level);
}

// The market, the boards and the season's games are there for guests, too.
bool MayTouch(FIELD_UNIT_TYPE type)
{
    constexpr std::array forGuests{FIELD_WHAEL_BOARD,      FIELD_ELEPHANT_BOARD_1, FIELD_ELEPHANT_BOARD_2,
                                   FIELD_ELEPHANT_BOARD_3, FIELD_ZOO_MUSEUM,       FIELD_EVENT_MANAGE,
                                   FIELD_EVENT_TICKET};
    return IsOwnTown() || (IsFriendTown() && std::ranges::find(forGuests, type) != forGuests.end());
}

// The others keep it until their features take it away.
bool GoesWhenTouched(FIELD_UNIT_TYPE type)
{
    constexpr std::array once{FIELD_GUILD, FIELD_LAB, FIELD_ANIMAL_BOARD, FIELD_AD_HOUSE};
    return std::ranges::find(once, type) != once.end();
}

} // namespace

const LayoutClasses itemBalloonUnitClass{classOf<ItemBalloonUnit>};

void ItemBalloonUnit::describe(Class<ItemBalloonUnit> c)
{
    using T = ItemBalloonUnit;
    c.fields<&T::itemBalloonBack, &T::itemBalloon, &T::friendHelpPhoto>();
}

void ItemBalloonUnit::SetItemBalloon(const FieldUnitPtr& unit, const std::string& icon, const std::string& back)
{
    const bool isShown = mFieldUnit == unit && !isAnimal && itemBalloon->spriteName == icon;
    if (isShown && itemBalloonBack->spriteName == back)
        return;
    mFieldUnit = unit;
    isAnimal = false;
    itemBalloonBack->spriteName = back;
    itemBalloon->spriteName = icon;
    itemBalloon->object().setActive(true);
    friendHelpPhoto->object().setActive(false);
    object().get<UIFollowTargetGapPosition>()->target = unit->cur_Prefab->child(size_t(0));
    RiseOverRoof();
    on_shown();
}

void ItemBalloonUnit::RiseOverRoof()
{
    object().get<UIFollowTargetGapPosition>()->targetGapPos = {0, BalloonHeight(*mFieldUnit), 0};
}

void ItemBalloonUnit::SetFriendHelpIconBalloon(const FieldUnitPtr& unit, int64_t user, const std::string& photo)
{
    SetItemBalloon(unit, "");
    friendHelpPhoto->object().setActive(true);
    friendHelpPhoto->texture = GetProfileTexture(user, friendHelpPhoto, photo);
}

void ItemBalloonUnit::SetAnimalIconBalloon(const FieldUnitPtr& unit)
{
    SetItemBalloon(unit, "");
    const s_RewardItemData food{e_RewardType::Mater, GetAnimalDataByFieldUnitIndex(unit->unit_index).animalFeedIndex,
                                0};
    IconSpriteSetByRewardDate(itemBalloon, food, false, false);
    isAnimal = true;
    on_shown();
}

void ItemBalloonUnit::on_shown()
{
    if (mFieldUnit)
        restart(moving, isAnimal ? CoAnimalItemBalloonAni() : Wobble());
}

// So that the eye finds it again.
Sequence ItemBalloonUnit::Wobble()
{
    constexpr double wobbles = 1, rests = 9;
    const auto tween = object().get<RotationTween>();
    for (;;)
    {
        tween->setEnabled(true);
        co_await seconds(wobbles);
        tween->setEnabled(false);
        object().setAngles(vec3(0));
        co_await seconds(rests);
    }
}

Sequence ItemBalloonUnit::CoAnimalItemBalloonAni()
{
    constexpr double stays = 7, fades = 1;
    co_await seconds(stays);
    AnimalManager::Instance()->DeleteAnimalItemBallon(mFieldUnit);
    AlphaTween::begin(object(), fades, 0);
    co_await seconds(fades);
    object().destroy();
}

void ItemBalloonUnit::ClickItemBalloon()
{
    const auto state = StateManager::Instance();
    if (state->activeFieldEditState || state->activeFullDragUI() || !MayTouch(mFieldUnit->unit_type) ||
        !TutorialManager::Instance()->TutorialPassByValue(toText(mFieldUnit->unit_index)))
        return;
    CloseProductDrag();
    const bool isAway = mFieldUnit->unit_type == FIELD_BOARD && mFieldUnit->pro_state != PRODUCT_STATE_NONE;
    if (!isAway)
        AnswerTap(mFieldUnit);
    if (isAway || GoesWhenTouched(mFieldUnit->unit_type))
        object().destroy();
}

} // namespace quillhaven
