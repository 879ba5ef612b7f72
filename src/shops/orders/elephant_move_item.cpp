#include "shops/orders/elephant_move_item.h"

#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "engine/ui/tween.h"
#include "events/places/event_object_tables.h"
#include "shops/orders/ui_elephant_shop.h"
#include "social/trade_house/block_trade.h"
#include "town/units/field_unit_manager.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/countdown.h"

namespace quillhaven
{

const LayoutClasses elephantMoveItemClass{classOf<ElephantMoveItem>};

namespace
{

enum Place
{
    Top,
    Middle,
    Bottom,
};
constexpr std::array<float, elephantCount> heights{307, -18, -348};
constexpr float aboveAll = 734, belowAll = -775, larger = 1.2f;

Place PlaceOfElephant(int elephant, int chosen)
{
    return Place((elephant - chosen + elephantCount + Middle) % elephantCount);
}

int LevelOfElephant(int elephant)
{
    constexpr int firstEventObject = 120;
    return eventObjAllData.find(firstEventObject + elephant).user_level;
}

} // namespace

std::string ElephantPicture(int elephant)
{
    return "ele_0" + std::to_string(elephant + 1);
}

std::string ElephantName(int elephant)
{
    constexpr int names = 705;
    return Text(names + elephant);
}

std::string WhereElephantIs(int elephant, bool livesHere)
{
    constexpr int comesAtLevel = 708, isAway = 711;
    return livesHere ? Text(isAway + elephant) : Text(comesAtLevel + elephant, LevelOfElephant(elephant));
}

void ElephantMoveItem::describe(Class<ElephantMoveItem> c)
{
    using T = ElephantMoveItem;
    c.fields<&T::itemTexture, &T::titleLabel, &T::levelLabel, &T::levelLimit, &T::selectObj, &T::timeGroup,
             &T::timeLabel>();
    c.click("selectCollider", &T::OnClick);
}

void ElephantMoveItem::StandBeside(int chosen, int elephant)
{
    itemIndex = elephant;
    shift.stop();
    const Place place = PlaceOfElephant(elephant, chosen);
    object().setPosition(vec3(object().position().x, heights.at(place), 0));
    object().setScale(vec3(place == Middle ? larger : 1));
    selectObj->setActive(place == Middle);
    ElephantMoveItemSet();
}

void ElephantMoveItem::ElephantMoveItemSet()
{
    constexpr int fromLevel = 717;
    const auto type = FIELD_UNIT_TYPE(FIELD_ELEPHANT_BOARD_1 + itemIndex);
    const bool isBuilt = bool(FieldUnitManager::Instance()->GetUnitOfType(type));
    titleLabel->text = ElephantName(itemIndex);
    levelLabel->text = Text(fromLevel, LevelOfElephant(itemIndex));
    levelLimit->setActive(!isBuilt);
    itemTexture->spriteName = ElephantPicture(itemIndex) + (isBuilt ? "" : "_G");
    ShowTrip();
}

void ElephantMoveItem::ShowTrip()
{
    timeGroup->setActive(IsElephantAway(itemIndex));
    if (!IsElephantAway(itemIndex))
        return;
    timeLabel->CountTo(GameTimeManager::Instance()->g_ServerTime +
                       Duration::ofSeconds(GetElephantShippingRate(itemIndex)));
    timeLabel->onEnd = {callOf(this, &ElephantMoveItem::ShowTrip)};
}

void ElephantMoveItem::OnClick()
{
    doGuided("ElephantMoveItemClick"_lesson + std::to_string(itemIndex + 1),
             [this] { object().getAbove<UIElephantShop>()->ChooseElephant(itemIndex); });
}

void ElephantMoveItem::ElephantMoveItemShift(int former, int chosen)
{
    restart(shift, Shift(former, chosen));
}

// Who leaves at one end comes back at the other.
Sequence ElephantMoveItem::Shift(int former, int chosen)
{
    constexpr double way = 0.3;
    constexpr int whoosh = 104;
    const Place from = PlaceOfElephant(itemIndex, former), to = PlaceOfElephant(itemIndex, chosen);
    const bool isDown = PlaceOfElephant(chosen, former) == Top;
    const float x = object().position().x, size = to == Middle ? larger : 1;
    if (itemIndex == chosen)
        HVSoundManager::Instance()->StartSound(whoosh);
    if (isDown && from == Bottom)
        object().setPosition(vec3(x, aboveAll, 0));
    if (!isDown && from == Top)
        object().setPosition(vec3(x, belowAll, 0));
    selectObj->setActive(to == Middle);
    PositionTween::begin(object(), way, vec3(x, heights.at(to), 0));
    ScaleTween::begin(object(), way, vec3(size));
    co_await seconds(way);
}

} // namespace quillhaven
