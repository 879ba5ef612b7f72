#include "adventures/continent/continent_adventure.h"

#include "adventures/continent/continent_requests.h"
#include "adventures/continent/ctnt_adv_mtrl_balloon.h"
#include "adventures/continent/ui_panel_adventure_store.h"
#include "adventures/continent/ui_panel_continent_adventure.h"
#include "buildings/upgrades/upgrade_costs.h"
#include "core/analytics.h"
#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "production/hv_product_fall_item.h"
#include "production/storehouse/inventory.h"
#include "shops/ui_panel_hv_material_cash_popup.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

std::string NameOf(const CtntAdvTile& tile)
{
    return formatText("{0},{1}", tile.index.x + 1, tile.index.y + 1);
}

} // namespace

const LayoutClasses continentAdventureClass{classOf<ContinentAdventure>};

void ContinentAdventure::describe(Class<ContinentAdventure> c)
{
    using T = ContinentAdventure;
    c.fields<&T::background, &T::ctntMapTrans, &T::flash, &T::ctntAgent, &T::caMtrlBalloon>();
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
    ShowBackground(stage.stageBackPrefeb);
    ContinentMapSetting();
    ctntAgent->StartCtntAgent(stage.stagePlayCharIndex, {ctntTotalData.charPosX - 1, ctntTotalData.charPosY - 1});
    camera.Start({stage.stageSize.y, stage.stageSize.x}, CtntAdvTile::StepsTo(ctntAgent->object().position()));
}

void ContinentAdventure::ShowBackground(const std::string& name)
{
    background->destroyChildren();
    instantiate(findLayout("ContinentAdventure/" + name), background);
}

void ContinentAdventure::ContinentMapSetting()
{
    for (const auto& [place, tile] : std::exchange(ctntMapData, {}))
        tile->object().destroy();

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
        ctntMapData[tile->index] = tile;
    }
}

Ref<CtntAdvTile> ContinentAdventure::TileAt(CtntAdvPoint point) const
{
    const auto tile = ctntMapData.find(point);
    return tile == ctntMapData.end() ? nullptr : tile->second;
}

// What is tall hides the ground behind it.
Ref<CtntAdvTile> ContinentAdventure::TileUnder(vec2 pixel) const
{
    const CtntAdvPoint ground = CtntAdvTile::PointAt(pixelToObject(pixel, *ctntMapTrans));
    for (const int nearer : {2, 1})
        if (const auto before = TileAt({ground.x, ground.y - nearer}); before && before->HasThingAt(pixel))
            return before;
    return TileAt(ground);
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
    dragActionState = TutorialManager::Instance()->TutorialState(); // then there is no way but to clear it
    ShowBalloon();
    s_ContLocData& row = *ContLocDataList.change(tile->ctntLocData.locIndex);
    if (row.touchConvIndex > 0 && std::exchange(row.convReadState, 1) == 0)
        OpenTalk(row.touchConvIndex, callOf(this, &ContinentAdventure::CtntAdvConvEnd));
}

void ContinentAdventure::CtntAdvConvEnd()
{
    Screen().HideTownHud();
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
    const s_ContObjectData& thing = selectTile->objData;
    const int material = thing.objectNeedMtrlIndex, amount = thing.objectNeedMtrlAmount;
    dragActionState = isEnough;
    if (!isEnough)
        return OfferMissing(material, amount);
    OrderedJson values = Screen().StageValues();
    values["CTNT_Object"] = thing.objectIndex;
    values["CTNT_Material"] = material;
    SendAllAnalyticsCustomEvent("ContEXplor_ObjectClear", values);
    const auto falling = addChild(Ref<Object>(Screen().object()), ResourcePaths::productFallItemPrefab);
    falling->get<HVProductFallItem>()->StartAdvProductFallItem(selectTile->object(), material);
    DeleteMaterialInven(material, amount);
    Screen().RefreshMtrlAmount();
    TutorialManager::Instance()->TutorialNextStep("CtntDragEnd"_lesson);
    start(GoAndClear(selectTile));
}

// What the shop on the beach doesn't sell can be had for cash, too.
void ContinentAdventure::OfferMissing(int material, int amount)
{
    const auto& shop = GameDataManager::Instance()->contShopDataDic;
    if (const auto offers = shop.find(material); offers != shop.end())
        return OpenScreen<UIPanelAdventureStore>()->StartUI(offers->second, true);
    const NeededItems missing = MissingOf(NeededItems{{.index = material, .value = amount}});
    OfferMaterials(missing, callOf(this, &ContinentAdventure::ItemBuyEndAdvSet, CashFor(missing)));
}

Sequence ContinentAdventure::GoAndClear(Ref<CtntAdvTile> tile)
{
    co_await seconds(1);
    ctntAgent->AgentStart(tile);
}

void ContinentAdventure::ItemBuyEndAdvSet(int needCash)
{
    constexpr int axe = 911, fishingRod = 913;
    if (!selectTile)
        return;
    Screen().RefreshMtrlAmount();
    ShowBalloon();
    const s_ContObjectData& thing = selectTile->objData;
    const bool isTool = thing.objectNeedMtrlIndex >= axe && thing.objectNeedMtrlIndex <= fishingRod;
    OrderedJson values = Screen().StageValues();
    if (isTool)
    {
        values["CTNT_Object"] = thing.objectIndex;
        values["CTNT_Tile"] = formatText("{0},{1}", selectTile->index.x, selectTile->index.y);
    }
    values["CTNT_Material"] = thing.objectNeedMtrlIndex;
    values["CTNT_Material_amount"] = thing.objectNeedMtrlAmount;
    values["CASH_Value"] = needCash;
    SendAllAnalyticsCustomEvent(isTool ? "ContEXplor_ToolBuy" : "ContEXplor_MtrlBuy", values);
}

void ContinentAdventure::ObjectChangeEnd(int objectType, int objectReward)
{
    camera.ZoomBack();
    dragActionState = false;
    Screen().HideTownHud();
    if (objectType == StageGoal)
        Screen().StageClear(objectReward);
}

void ContinentAdventure::Flash(vec3 place)
{
    flash->setPosition(place);
    flash->setActive(true);
    for (const auto& tween : flash->getBelow<Tween>())
        tween->replay();
}

// --- The camera

void ContinentAdventure::LookClosely(const CtntAdvTile& tile)
{
    constexpr double speed = 20;
    const s_ContLocData& row = tile.ctntLocData;
    if (row.zoomIn <= 0 && row.shake <= 0)
        return;
    camera.Lead(CtntAdvTile::StepsTo(tile.object().position()), speed);
    if (row.zoomIn > 0)
        camera.ZoomIn();
    if (row.shake > 0)
        camera.Shake();
}

void ContinentAdventure::LookWhereItLeads(vec2 tile)
{
    constexpr double speed = 1;
    if (tile.x > 0 && tile.y > 0)
        camera.Lead((tile - 1.f) * CtntCamera::tileStep, speed);
}

void ContinentAdventure::on_press(bool pressed)
{
    pressed ? camera.Hold() : camera.Release();
}

void ContinentAdventure::on_drag(vec2 delta)
{
    camera.Drag(CtntAdvTile::StepsTo(delta));
    if (dragActionState)
        return;
    HideBalloon();
    selectTile = nullptr;
}

void ContinentAdventure::on_update()
{
    if (ctntAgent->moveState)
        camera.Follow(CtntAdvTile::StepsTo(ctntAgent->object().position()));
    camera.Update();
    const float zoom = camera.Zoom();
    ctntMapTrans->setPosition(-CtntAdvTile::PlaceAfter(camera.Place()) * zoom);
    ctntMapTrans->setScale(vec3(zoom));
}

} // namespace quillhaven
