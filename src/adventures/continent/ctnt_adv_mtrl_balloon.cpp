#include "adventures/continent/ctnt_adv_mtrl_balloon.h"

#include "adventures/continent/continent_adventure.h"
#include "adventures/zoo/animal_widgets.h"
#include "engine/text.h"
#include "production/storehouse/material_stock.h"
#include "rewards/reward_icons.h"

namespace quillhaven
{

const LayoutClasses ctntBalloonClasses{classOf<CtntAdvMtrlBalloon>, classOf<CtntMtrlDrag>};

void CtntAdvMtrlBalloon::describe(Class<CtntAdvMtrlBalloon> c)
{
    using T = CtntAdvMtrlBalloon;
    c.fields<&T::itemTexture, &T::mtrlCount, &T::mtrlSaveCount>();
}

void CtntAdvMtrlBalloon::StartCtntAdvMtrlBalloon(const CtntAdvTile& tile)
{
    constexpr float height = 190;
    const int material = tile.objData.objectNeedMtrlIndex, needed = tile.objData.objectNeedMtrlAmount;
    const int held = MaterialInvenCountByIndex(material);
    followTarget = tile.index;
    isEnough = held >= needed;
    object().setPosition(CtntAdvTile::PlaceOf(followTarget) + vec3(0, height, 0));
    object().setActive(true);
    IconTextureSetByRewardDate(itemTexture, {e_RewardType::Mater, material});
    ShowCount(*mtrlSaveCount, held, needed);
    mtrlCount->text = formatText("/{0}", needed);
}

void CtntAdvMtrlBalloon::DragItemCall(vec2 pixel)
{
    const auto map = object().getAbove<ContinentAdventure>();
    const auto tile = map->TileUnder(pixel);
    if (!tile || tile->index != followTarget)
        return;
    object().setActive(false);
    map->CtntAdvMtrlDragEndCheck(isEnough);
}

void CtntMtrlDrag::OnDragDropRelease(Ref<Object>)
{
    returnHome();
    object().getAbove<CtntAdvMtrlBalloon>()->DragItemCall(touchEvents().current().at);
}

} // namespace quillhaven
