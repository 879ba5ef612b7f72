/*
 * Walks a figure over the tiles and clears what stands on its goal. AgentStart finds the path and
 * runs Walk; at an occupied goal Walk stops one tile short and calls ObjectChange, which updates
 * ctntTotalData, sends the request and starts ObjectChangeCor. After the work, a reward popup
 * leads through TakeReward to ObjectChangeEndCor; without a reward that sequence follows directly.
 * It replaces the object, lifts the clouds and ends in ObjEnd, which reports to the map. Walking
 * and clearing run in separate slots, and endPoint keeps the goal for the later steps.
 */
#include "adventures/continent/ctnt_agent.h"

#include "adventures/continent/continent_adventure.h"
#include "adventures/continent/continent_requests.h"
#include "adventures/continent/ui_panel_continent_adventure.h"
#include "core/lessons.h"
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
    c.fields<&CtntAgent::figure, &CtntAgent::dust>();
}

ContinentAdventure& CtntAgent::Map() const
{
    return *object().getAbove<ContinentAdventure>();
}

void CtntAgent::StartCtntAgent(int charIndex, CtntAdvPoint place)
{
    // An earlier walk must not go on moving the figure. Once stopped, it no longer reaches its own
    // StopEffectSound, so the footsteps are ended here.
    stopSequences();
    HVSoundManager::Instance()->StopEffectSound(footsteps);
    ctntCharIndex = charIndex;
    moveState = false;
    _index = place;
    object().setPosition(CtntAdvTile::PlaceOf(place));
    dust->setActive(false);
    StandAt(object().position().y);
    CtntAdvTile::LayerFigure(ShowHeroFigure(figure, charIndex));
    Play("None", "Idle01");
}

void CtntAgent::Play(const std::string& type, const std::string& animation, float speed)
{
    if (figure->childCount() > 0)
        ControllerOf(*figure->child(size_t(0))).CharAniStartByCharIndex(ctntCharIndex, type, animation, true, speed);
}

// Before what is farther away than that.
void CtntAgent::StandAt(float y)
{
    // 5 lies between an object (0) and a cloud (7) of the same row: at y = 158 the figure gets
    // 195, the object's base is 190, the cloud's 197.
    for (const auto& part : {figure, dust})
        part->get<Sprite>()->depth = CtntAdvTile::DepthOf(y) + 5;
}

void CtntAgent::TurnTo(CtntAdvPoint goal)
{
    const float way = CtntAdvTile::PlaceOf(goal).x - object().position().x;
    vec3 scale = figure->scale();
    // On a step straight up or down there is hardly any way in x, so the figure keeps facing as it
    // did. Otherwise only the sign of its scale changes.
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
    // A walk under way is replaced only if the new goal has an object on it. The path is also
    // empty when the walker already stands on the goal, and then nothing happens.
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
    // The last point is the occupied tile itself: {1, 0}, {2, 0} becomes {1, 0}. Beside the goal
    // nothing remains, and the walker turns and clears from where it stands.
    if (clears)
        path.pop_back();
    Play("None", "walk");
    dust->setActive(true);
    HVSoundManager::Instance()->StartSound(footsteps);
    for (const CtntAdvPoint next : path)
    {
        const vec3 place = CtntAdvTile::PlaceOf(next);
        TurnTo(next);
        // Set before the step rather than after it, so a walk that replaces this one starts from
        // the tile being entered.
        _index = next;
        // The lower of both places gives the greater depth, so the figure stays in front for the
        // whole step: between y = 0 and y = 158 it has 205 either way.
        StandAt(std::min(place.y, object().position().y));
        PositionTween::begin(object(), step, place);
        co_await seconds(step);
    }
    HVSoundManager::Instance()->StopEffectSound(footsteps);
    dust->setActive(false);
    moveState = false;
    TurnTo(goal->index);
    Play("None", "Idle01");
    if (!clears)
        co_return;
    co_await seconds(turn);
    ObjectChange(*goal);
}

// --- Clearing

namespace
{

// The goal's reward comes with the end of the stage.
std::optional<s_RewardItemData> RewardIn(const CtntAdvTile& tile)
{
    const s_ContRewardData* row = ContRewardDataList.search(tile.ctntLocData.objectReward);
    return row && tile.objData.objectType != StageGoal ? std::optional(RewardOf(*row)) : std::nullopt;
}

} // namespace

void CtntAgent::ObjectChange(const CtntAdvTile& tile)
{
    // If the cleared tile becomes road, the walker will move onto it, so that is the place noted;
    // otherwise it is where the walker stands. The totals count from 1.
    const CtntAdvPoint place = tile.ctntLocData.roadState == 1 ? tile.index : _index;
    ctntTotalData.charPosX = place.x + 1;
    ctntTotalData.charPosY = place.y + 1;
    // The reward is worked out now and reaches the inventory through the request's callback, not
    // through the popup, which opens later.
    const auto take = [reward = RewardIn(tile)] {
        if (reward)
            AddInvenItem(*reward);
    };
    restart(clearing, ObjectChangeCor(endPoint, DBSend_RemoveObject(tile.objData, tile.ctntLocData).Then(take)));
    // Keys count from 1 like the table. An entry that is already there is kept.
    ctntTotalData.changeObjIndexDic.try_emplace({tile.index.x + 1, tile.index.y + 1}, tile.objData.objectIndex);
}

void CtntAgent::Work(bool works)
{
    constexpr float speed = 2.21f;
    if (figure->childCount() == 0)
        return;
    CharAniController& hero = ControllerOf(*figure->child(size_t(0)));
    if (works)
    {
        Play(charAllDataTable.find(ctntCharIndex).weaponType, "attack", speed);
        hero.MakeEffect("Eff_StoneMining");
    }
    else
        hero.DeleteEffect();
}

Sequence CtntAgent::ObjectChangeCor(Ref<CtntAdvTile> tile, PendingAnswer agreement)
{
    constexpr float pitch = 2.21f;
    // The blow, its sound and the shaking wait until the request has been answered.
    co_await agreement;
    Work(true);
    HVSoundManager::Instance()->StartSound(tile->objData.objectActionSound, pitch);
    co_await seconds(0.3);
    tile->Shake();
    co_await seconds(0.63);
    Work(false);
    TutorialManager::Instance()->TutorialNextStep("CtntAniEnd"_lesson);
    // With a reward this sequence ends here, and closing the popup starts the rest.
    if (!ShowReward(*tile))
        co_await ObjectChangeEndCor(tile);
}

bool CtntAgent::ShowReward(const CtntAdvTile& tile)
{
    // Must run before Clear, since RewardIn reads the object's type from objData.
    const auto reward = RewardIn(tile);
    if (!reward)
        return false;
    const auto popup = OpenScreen<UIPanelDGRewardScriptV2>();
    popup->StartCtntReward({*reward});
    popup->PanelCloseCallback = callOf(this, &CtntAgent::TakeReward);
    return true;
}

void CtntAgent::TakeReward()
{
    PlayClick();
    Map().Screen().RewardItemUiEvent(RewardOf(ContRewardDataList.find(endPoint->ctntLocData.objectReward)));
    restart(clearing, ObjectChangeEndCor(endPoint));
    TutorialManager::Instance()->TutorialNextStep("CtntRewardOk"_lesson);
}

Sequence CtntAgent::ObjectChangeEndCor(Ref<CtntAdvTile> tile)
{
    // Copied because Clear empties objData, while the object's sound and type are needed
    // afterwards.
    const s_ContObjectData cleared = tile->objData;
    const s_ContLocData row = tile->ctntLocData;
    tile->Clear();
    Map().Flash(tile->object().position());
    co_await seconds(0.5);
    Play("None", "Idle01");
    HVSoundManager::Instance()->StartSound(cleared.objectAfterActionSound);
    Map().LookClosely(*tile);
    // As long as CtntCamera::Shake lasts.
    if (row.shake > 0)
        co_await seconds(1.5);
    tile->Celebrate();
    Map().LookWhereItLeads(row.focusPos);
    // objData is empty by now, so this walk goes onto the tile itself and clears nothing. It runs
    // beside this sequence.
    if (row.roadState == 1)
        AgentStart(tile);
    co_await LiftClouds(row.deleteFogList);
    // The talk or the end waits until the map no longer looks elsewhere.
    while (Map().IsLookingElsewhere())
        co_await nextFrame();
    if (row.rewardConvIndex > 0)
        OpenTalk(row.rewardConvIndex, callOf(this, &CtntAgent::ObjEnd, cleared.objectType));
    else
        ObjEnd(cleared.objectType);
}

Sequence CtntAgent::LiftClouds(std::vector<vec2> places)
{
    constexpr int chime = 139;
    if (places.empty())
        co_await seconds(0.3);
    else
        HVSoundManager::Instance()->StartSound(chime);
    for (const vec2 place : places)
    {
        const auto hidden = Map().TileAt({int(place.x) - 1, int(place.y) - 1});
        // A place without a tile or a cloud is passed over without the pause.
        if (!hidden || !hidden->HasCloud())
            continue;
        hidden->CloseCloud();
        co_await seconds(0.15);
    }
}

void CtntAgent::ObjEnd(int objectType)
{
    // The type comes as an argument because the tile's objData is already empty; its table row is
    // still there.
    Map().ObjectChangeEnd(objectType, endPoint->ctntLocData.objectReward);
}

} // namespace quillhaven
