#include "adventures/continent/ctnt_agent.h"

#include "adventures/continent/continent_adventure.h"
#include "adventures/continent/continent_requests.h"
#include "adventures/continent/ui_panel_continent_adventure.h"
#include "engine/ui/tween.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "production/storehouse/inventory.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "town/people/char_ani_controller.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr int footsteps = 52;

} // namespace

const LayoutClasses ctntAgentClass{classOf<CtntAgent>};

void CtntAgent::describe(Class<CtntAgent> c)
{
    c.fields<&CtntAgent::figure>().method<&CtntAgent::ObjectChangeCallBack>();
}

ContinentAdventure& CtntAgent::Map() const
{
    return *object().getAbove<ContinentAdventure>();
}

void CtntAgent::StartCtntAgent(int charIndex, CtntAdvPoint place)
{
    stopSequences();
    HVSoundManager::Instance()->StopEffectSound(footsteps);
    ctntCharIndex = charIndex;
    moveState = false;
    _index = place;
    object().setPosition(CtntAdvTile::PlaceOf(place));
    figure->get<Sprite>()->depth = CtntAdvTile::DepthOf(object().position().y) + 5;
    ShowHeroFigure(figure, charIndex);
    Play("None", "Idle01");
}

void CtntAgent::Play(const std::string& type, const std::string& animation, float speed)
{
    if (figure->childCount() > 0)
        ControllerOf(*figure->child(size_t(0))).CharAniStartByCharIndex(ctntCharIndex, type, animation, true, speed);
}

void CtntAgent::TurnTo(CtntAdvPoint goal)
{
    const float way = CtntAdvTile::PlaceOf(goal).x - object().position().x;
    vec3 scale = figure->scale();
    if (std::abs(way) > 1)
        scale.x = std::copysign(scale.x, way);
    figure->setScale(scale);
}

// --- Walking

bool CtntAgent::AgentFind(const CtntAdvTile& tile) const
{
    return !Map().FindWay(_index, tile.index).empty();
}

void CtntAgent::AgentStart(Ref<CtntAdvTile> tile)
{
    const bool isPaid = tile->objData.objectIndex > 0;
    const auto path = Map().FindWay(_index, tile->index);
    if (path.empty() || (moveState && !isPaid))
        return;
    endPoint = tile;
    moveState = true;
    restart(co_Action, Walk(tile, path));
}

Sequence CtntAgent::Walk(Ref<CtntAdvTile> goal, std::vector<CtntAdvPoint> path)
{
    constexpr double step = 0.42, turn = 0.2;
    const bool clears = goal->objData.objectIndex > 0;
    if (clears)
        path.pop_back();
    Play("None", "walk");
    HVSoundManager::Instance()->StartSound(footsteps);
    for (const CtntAdvPoint next : path)
    {
        const vec3 place = CtntAdvTile::PlaceOf(next);
        TurnTo(next);
        _index = next;
        figure->get<Sprite>()->depth = CtntAdvTile::DepthOf(std::min(place.y, object().position().y)) + 5;
        PositionTween::begin(object(), step, place);
        Map().LookAt(place);
        co_await seconds(step);
    }
    HVSoundManager::Instance()->StopEffectSound(footsteps);
    moveState = false;
    TurnTo(goal->index);
    Play("None", "Idle01");
    if (!clears)
        co_return;
    co_await seconds(turn);
    ObjectChange(*goal);
}

// --- Clearing

void CtntAgent::ObjectChange(const CtntAdvTile& tile)
{
    const CtntAdvPoint place = tile.ctntLocData.roadState == 1 ? tile.index : _index;
    ctntTotalData.charPosX = place.x + 1;
    ctntTotalData.charPosY = place.y + 1;
    DBSend_RemoveObject(tile.objData, tile.ctntLocData, Ref<Object>(object()), "ObjectChangeCallBack");
    ctntTotalData.changeObjIndexDic.try_emplace({tile.index.x + 1, tile.index.y + 1}, tile.objData.objectIndex);
}

void CtntAgent::ObjectChangeCallBack()
{
    restart(co_Action, ObjectChangeCor(endPoint));
}

Sequence CtntAgent::ObjectChangeCor(Ref<CtntAdvTile> tile)
{
    constexpr float speed = 2.21f;
    Play(charAllDataTable.find(ctntCharIndex).weaponType, "attack", speed);
    if (tile->objData.objectActionSound > 0)
        HVSoundManager::Instance()->StartSound(tile->objData.objectActionSound, speed);
    co_await seconds(0.3);
    tile->Shake();
    co_await seconds(0.63);
    TutorialManager::Instance()->TutorialNextStep("CtntAniEnd");
    if (!GiveReward(*tile))
        restart(co_Action, ObjectChangeEndCor(tile));
}

// The goal's reward comes with the end of the stage.
bool CtntAgent::GiveReward(const CtntAdvTile& tile)
{
    const s_ContRewardData* row = ContRewardDataList.search(tile.ctntLocData.objectReward);
    if (!row || tile.objData.objectType == StageGoal)
        return false;
    const s_RewardItemData reward = RewardOf(*row);
    AddInvenItem(reward);
    const auto popup = OpenScreen<UIPanelDGRewardScriptV2>();
    popup->StartCtntReward({reward});
    popup->PanelCloseCallback = callOf(this, &CtntAgent::TakeReward);
    return true;
}

void CtntAgent::TakeReward()
{
    PlayClick();
    Map().Screen().RewardItemUiEvent(RewardOf(ContRewardDataList.find(endPoint->ctntLocData.objectReward)));
    restart(co_Action, ObjectChangeEndCor(endPoint));
    TutorialManager::Instance()->TutorialNextStep("CtntRewardOk");
}

Sequence CtntAgent::ObjectChangeEndCor(Ref<CtntAdvTile> tile)
{
    constexpr int clouds = 139;
    const s_ContObjectData cleared = tile->objData;
    const s_ContLocData row = tile->ctntLocData;
    tile->Clear();
    Map().Flash(tile->object().position());
    co_await seconds(0.5);
    Play("None", "Idle01");
    if (cleared.objectAfterActionSound > 0)
        HVSoundManager::Instance()->StartSound(cleared.objectAfterActionSound);
    if (row.zoomIn > 0 || row.shake > 0)
        Map().LookClosely(tile->object().position(), row.zoomIn > 0, row.shake > 0);
    if (row.shake > 0)
        co_await seconds(1.5);

    if (!row.deleteFogList.empty())
        HVSoundManager::Instance()->StartSound(clouds);
    for (const vec2 place : row.deleteFogList)
    {
        const auto hidden = Map().TileAt({int(place.x) - 1, int(place.y) - 1});
        if (!hidden || !hidden->HasCloud())
            continue;
        hidden->CloseCloud();
        co_await seconds(0.15);
    }
    co_await seconds(0.3);
    if (row.focusPos.x > 0 && row.focusPos.y > 0)
    {
        Map().LookAt(CtntAdvTile::PlaceOf({int(row.focusPos.x) - 1, int(row.focusPos.y) - 1}));
        co_await seconds(1);
    }
    if (row.rewardConvIndex > 0)
        OpenTalk(row.rewardConvIndex, callOf(this, &CtntAgent::ObjEnd, cleared.objectType));
    else
        ObjEnd(cleared.objectType);
    if (row.roadState == 1 && cleared.objectType != StageGoal)
        AgentStart(tile);
}

void CtntAgent::ObjEnd(int objectType)
{
    Map().ObjectChangeEnd(objectType);
}

} // namespace quillhaven
