#include "adventures/continent/continent_adventure.h"

#include "adventures/continent/continent_requests.h"
#include "adventures/continent/ctnt_adv_mtrl_balloon.h"
#include "adventures/continent/ui_panel_adventure_store.h"
#include "adventures/continent/ui_panel_continent_adventure.h"
#include "core/analytics.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/random.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "production/hv_product_fall_item.h"
#include "production/storehouse/inventory.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr float backZoomValue = 1, closeZoom = 1.4f;

std::string NameOf(const CtntAdvTile& tile)
{
    return formatText("{0},{1}", tile.index.x + 1, tile.index.y + 1);
}

} // namespace

const LayoutClasses continentAdventureClass{classOf<ContinentAdventure>};

void ContinentAdventure::describe(Class<ContinentAdventure> c)
{
    using T = ContinentAdventure;
    c.fields<&T::ctntMapTrans, &T::flash, &T::ctntAgent, &T::caMtrlBalloon>();
}

UIPanelContinentAdventure& ContinentAdventure::Screen() const
{
    return *object().getAbove<UIPanelContinentAdventure>();
}

void ContinentAdventure::StartContinentAdventure(const s_ContStageData& stage)
{
    stopSequences();
    dragActionState = false;
    selectTile = nullptr;
    HideBalloon();
    ContinentMapSetting(stage);
    ctntAgent->StartCtntAgent(stage.stagePlayCharIndex,
                              {ctntTotalData.charPosX - 1, ctntTotalData.charPosY - 1});
    zoom = zoomTarget = backZoomValue;
    LookAt(ctntAgent->object().position());
    look = target;
}

void ContinentAdventure::ContinentMapSetting(const s_ContStageData& stage)
{
    for (const auto& tile : continentMapTileList)
        tile->object().destroy();
    continentMapTileList.clear();
    size = {int(stage.stageSize.y), int(stage.stageSize.x)};

    const auto isCleared = [](const s_ContLocData& row) {
        return ctntTotalData.changeObjIndexDic.contains({int(row.tileLoc.x), int(row.tileLoc.y)});
    };
    std::vector<vec2> inSight;
    for (const s_ContLocData& row : ContLocDataList.rows())
        if (isCleared(row))
            inSight.insert(inSight.end(), row.deleteFogList.begin(), row.deleteFogList.end());
    for (const s_ContLocData& row : ContLocDataList.rows())
    {
        const auto tile = addChild(ctntMapTrans, "ContinentAdventure/CtntAdvTile")->get<CtntAdvTile>();
        tile->Show(row, isCleared(row), std::ranges::count(inSight, row.tileLoc) > 0);
        continentMapTileList.push_back(tile);
    }
}

Ref<CtntAdvTile> ContinentAdventure::TileAt(CtntAdvPoint point) const
{
    const auto tile = std::ranges::find(continentMapTileList, point, [](const auto& tile) { return tile->index; });
    return tile == continentMapTileList.end() ? nullptr : *tile;
}

Ref<CtntAdvTile> ContinentAdventure::TileUnder(vec2 pixel) const
{
    return TileAt(CtntAdvTile::PointAt(pixelToObject(pixel, *ctntMapTrans)));
}

std::vector<CtntAdvPoint> ContinentAdventure::FindWay(CtntAdvPoint from, CtntAdvPoint to) const
{
    return FindCtntPath(from, to, [this](CtntAdvPoint point) {
        const auto tile = TileAt(point);
        return tile && tile->IsOpen();
    });
}

// --- Taps

void ContinentAdventure::on_click()
{
    const auto tile = TileUnder(touchEvents().current().at);
    if (dragActionState || !tile || tile->HasCloud())
        return;
    if (!TutorialManager::Instance()->TutorialState())
        HideBalloon();
    TouchTile(tile);
}

void ContinentAdventure::TouchTile(const Ref<CtntAdvTile>& tile)
{
    const auto tutorial = TutorialManager::Instance();
    const std::string name = NameOf(*tile);
    if (!tutorial->TutorialPassByValue(name))
        return;
    if (tile->IsOpen())
        return ctntAgent->AgentStart(tile);
    if (tile->objData.objectType <= 0)
        return;
    if (tile->objData.objectTouchSound > 0)
        HVSoundManager::Instance()->StartSound(tile->objData.objectTouchSound);
    if (ctntAgent->AgentFind(*tile))
        TouchObject(tile);
    tutorial->TutorialNextStep(name);
}

void ContinentAdventure::TouchObject(const Ref<CtntAdvTile>& tile)
{
    selectTile = tile;
    ShowBalloon();
    s_ContLocData& row = tile->ctntLocData;
    if (row.touchConvIndex > 0 && row.convReadState == 0)
        OpenTalk(row.touchConvIndex);
    row.convReadState = 1;
}

void ContinentAdventure::ShowBalloon()
{
    caMtrlBalloon->StartCtntAdvMtrlBalloon(*selectTile);
}

void ContinentAdventure::HideBalloon()
{
    caMtrlBalloon->object().setActive(false);
}

void ContinentAdventure::CtntAdvMtrlDragEndCheck(bool isEnough)
{
    const int material = selectTile->objData.objectNeedMtrlIndex, amount = selectTile->objData.objectNeedMtrlAmount;
    const auto& shop = GameDataManager::Instance()->contShopDataDic;
    if (!isEnough)
    {
        if (const auto offers = shop.find(material); offers != shop.end())
            OpenScreen<UIPanelAdventureStore>()->StartUI(offers->second, true);
        return;
    }
    SendAnalytics("ContEXplor_ObjectClear");
    dragActionState = true;
    const auto falling = addChild(Ref<Object>(selectTile->object()), ResourcePaths::productFallItemPrefab);
    falling->get<HVProductFallItem>()->UIStartHVProductFallItem(material);
    DeleteMaterialInven(material, amount);
    Screen().RefreshMtrlAmount();
    TutorialManager::Instance()->TutorialNextStep("CtntDragEnd");
    start(GoAndClear(selectTile));
}

Sequence ContinentAdventure::GoAndClear(Ref<CtntAdvTile> tile)
{
    co_await seconds(1);
    ctntAgent->AgentStart(tile);
}

void ContinentAdventure::ItemBuyEndAdvSet()
{
    if (selectTile)
        ShowBalloon();
}

void ContinentAdventure::SendAnalytics(std::string_view event) const
{
    OrderedJson values = UserValues();
    values["CTNT_World"] = ctntTotalData.worldIndex;
    values["CTNT_Stage"] = Screen().StageIndex();
    values["CTNT_Object"] = selectTile->objData.objectIndex;
    values["CTNT_Material"] = selectTile->objData.objectNeedMtrlIndex;
    SendAllAnalyticsCustomEvent(event, values);
}

void ContinentAdventure::ObjectChangeEnd(int objectType)
{
    zoomTarget = backZoomValue;
    dragActionState = false;
    if (objectType == StageGoal)
        Screen().StageClear();
}

void ContinentAdventure::Flash(vec3 place)
{
    flash->setPosition(place);
    flash->setActive(true);
    for (const auto& tween : flash->getBelow<Tween>())
        tween->replay();
}

// --- The camera

// Small islands stay in the middle: only the others are wider than the screen.
void ContinentAdventure::LookAt(vec3 place)
{
    constexpr vec2 seen{7, 4}; // tiles
    const vec2 middle = vec2(CtntAdvTile::PlaceOf({size.x - 1, size.y - 1})) / 2.f;
    const vec2 tile = vec2(CtntAdvTile::PlaceOf({1, 1}));
    const vec2 most = glm::max(vec2(size.x, size.y) - seen, vec2(0)) * tile / 2.f;
    target = glm::clamp(vec2(place), middle - most, middle + most);
}

void ContinentAdventure::LookClosely(vec3 place, bool nearer, bool shakes)
{
    constexpr double shakeTime = 1.5;
    LookAt(place);
    if (nearer)
        zoomTarget = closeZoom;
    if (shakes)
        shakeEnd = Time::game + shakeTime;
}

void ContinentAdventure::on_drag(vec2 delta)
{
    LookAt(vec3(target - delta / zoom, 0));
}

void ContinentAdventure::on_update()
{
    constexpr double speed = 5;
    const auto share = float(std::min(Time::frame * speed, 1.));
    look = glm::mix(look, target, share);
    zoom = glm::mix(zoom, zoomTarget, share);
    const vec2 shaken = Time::game < shakeEnd ? vec2(randomFloat(-12, 12), randomFloat(-12, 12)) : vec2(0);
    ctntMapTrans->setPosition(vec3(shaken - look * zoom, 0));
    ctntMapTrans->setScale(vec3(zoom));
}

} // namespace quillhaven
