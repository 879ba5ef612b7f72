// Who waits on the field of the tail-catch game, and what lies in the way.
#include <algorithm>

#include "core/game_res_manager.h"
#include "engine/animation/animator.h"
#include "engine/random.h"
#include "engine/ui/sprite.h"
#include "heroes/character_models.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "minigames/tailcatch/tail_catch.h"
#include "minigames/tailcatch/ui_tail_catch.h"

namespace quillhaven
{

namespace
{

// The larger of the two distances decides, so diagonals count: (2, 3) and (3, 4) are neighbours,
// (2, 3) and (4, 3) are not.
bool AreNeighbours(TailCatch::Cell one, TailCatch::Cell other) // or the same
{
    return std::max(std::abs(one.x - other.x), std::abs(one.y - other.y)) <= 1;
}

// One that isn't there yet, if there are enough.
template <class Row>
Row AnyNew(std::vector<Row> rows, const std::vector<TailCatch::s_GroundCharInfo>& standing, int Row::*key,
           int TailCatch::s_GroundCharInfo::*shown)
{
    // Rows whose key is already shown on the field drop out. If that leaves none, the choice falls
    // back to the full list, and somebody or something appears twice.
    std::vector<Row> others = rows;
    for (const auto& thing : standing)
        std::erase_if(others, [&](const Row& row) { return row.*key == thing.*shown; });
    return anyOf(others.empty() ? rows : others);
}

} // namespace

Sequence TailCatch::GroundCharObjSet()
{
    // One person or thing is added in a frame, and the cells are looked up anew each time because
    // the leader walks on meanwhile. People come first, so that the obstacles can keep their
    // distance from them. Where no cell fits, that one is left out and the wave is smaller.
    cloverPos = -1;
    hadClover = false;
    const int people = tailCatchUI->CountOfWave(&s_TailCatchData::npcCrtRank_Amount);
    const int things = tailCatchUI->CountOfWave(&s_TailCatchData::objCrtRank_Amount);
    for (int made = 0; made < people + things; ++made)
    {
        const bool isPerson = made < people;
        const auto cells = CellsWhere(isPerson ? &TailCatch::CreatePos : &TailCatch::CreateObjPos);
        if (cells.empty())
            continue;
        if (isPerson)
            CreateChar(anyOf(cells));
        else
            CreateObj(anyOf(cells));
        co_await nextFrame();
    }
}

std::vector<TailCatch::Cell> TailCatch::CellsWhere(bool (TailCatch::*isGood)(Cell) const) const
{
    std::vector<Cell> cells;
    // The cells of the line are ruled out here for people and things alike, so the two rules
    // passed in needn't ask for them.
    for (Cell cell{0}; cell.x < areaResolutionX; ++cell.x)
        for (cell.y = 0; cell.y < areaResolutionY; ++cell.y)
            if ((this->*isGood)(cell) && std::ranges::find(snakeCoordinates, cell) == snakeCoordinates.end())
                cells.push_back(cell);
    return cells;
}

bool TailCatch::CreatePos(Cell cell) const
{
    // People never wait side by side. Each block of 2 by 2 cells can hold only one of them, so at
    // most 20 fit on the field. They may appear right beside the leader.
    const auto isNear = [cell](const s_GroundCharInfo& thing) { return AreNeighbours(thing.blockIdx, cell); };
    return std::ranges::none_of(groundCharInfoList, isNear) && std::ranges::none_of(groundObjInfoList, isNear);
}

bool TailCatch::CreateObjPos(Cell cell) const
{
    const auto isNear = [cell](const s_GroundCharInfo& thing) { return AreNeighbours(thing.blockIdx, cell); };
    const auto isThere = [cell](const s_GroundCharInfo& thing) { return thing.blockIdx == cell; };
    // No obstacle appears next to the cell the leader is heading for, which leaves time to turn,
    // nor around a waiting person, who thus stays within reach. Obstacles may stand next to each
    // other, but not two in one cell.
    return !AreNeighbours(snakeCoordinates.front(), cell) && std::ranges::none_of(groundCharInfoList, isNear) &&
           std::ranges::none_of(groundObjInfoList, isThere);
}

void TailCatch::CreateChar(Cell cell)
{
    const int character = AnyNew(tailCatchUI->tailCatchCharDataList, groundCharInfoList, &s_TailCatchCrtData::charIndex,
                                 &s_GroundCharInfo::groundCharIndex)
                              .charIndex;
    s_GroundCharInfo who = PutPerson(character, cell);
    const int size = charAllDataTable.find(character).modelSize;
    who.figure->get<Animator>()->play(size == 4   ? groundCharAniType4
                                      : size == 2 ? groundCharAniType2
                                                  : groundCharAniType1);
    Face(who, anyOf(std::vector{Up, Right, Down, Left}));
    // Kept in the entry because Join() has to remove it when the person is caught.
    who.markerEff = AddEffect(groundCharEff, who.charObj);
    who.markerEff->setScale(vec3(0.5f));
    ShowEffect(groundCharActiveEff, who.at);
    groundCharInfoList.push_back(who);
}

void TailCatch::CreateObj(Cell cell)
{
    const s_TailCatchObjData row = AnyNew(tailCatchUI->tailCatchObjDataList, groundObjInfoList,
                                          &s_TailCatchObjData::objIndex, &s_GroundCharInfo::objIdx);
    // Each thing of a wave draws again until one becomes the clover. At 30 percent and 3 things,
    // about two waves in three have one.
    const bool isClover = !hadClover && randomInt(0, 100) < tailCatchUI->cloverPercentage;
    const std::string clover = tailCatchUI->IsDoubleClover() ? "TailCatch_Clovers" : "TailCatch_Clover";
    if (isClover)
    {
        hadClover = true;
        // The size before the entry is added is the index it will get.
        cloverPos = int(groundObjInfoList.size());
    }
    const auto model = isClover || row.objAngle < 1 ? ModelOf(isClover ? clover : row.objPrf)
                                                    : GameResManager::Instance()->LoadCtntObj(row.objPrf);
    s_GroundCharInfo& thing = groundObjInfoList.emplace_back(Stand(cell));
    thing.objIdx = row.objIndex;
    thing.figure = instantiate(model, thing.charObj->child("thing"));
    if (!isClover)
        thing.figure->setAngles({0, 0, -row.objAngle});
    // Stand() has set this depth by the row. Adding it to the parts keeps their order among
    // themselves and sorts the whole thing with its row. Once is enough, as things don't move.
    const int nearness = thing.charObj->get<Sprite>()->depth;
    for (const auto& part : thing.figure->getBelow<Widget>())
        part->depth += nearness;
}

// --- What is seen of them

LayoutPtr TailCatch::ModelOf(const std::string& name)
{
    return GameResManager::Instance()->LoadObjectAssetBundle_Sub(e_ResourceType::MINIGAME, "TailCatch", name);
}

TailCatch::s_GroundCharInfo TailCatch::Stand(Cell cell) const
{
    const s_GroundCharInfo thing{
        .blockIdx = cell, .at = vec2(cell), .charObj = instantiate(ModelOf("Stand"), groundRoot)};
    Place(thing);
    return thing;
}

TailCatch::s_GroundCharInfo TailCatch::PutPerson(int character, Cell cell) const
{
    s_GroundCharInfo who = Stand(cell);
    who.groundCharIndex = character;
    who.figure = ShowFigure(who.charObj->child("frame"), GetCharacterPrefabByCharIndex(character));
    AddEffect("Eff_Char_Ctnt_Walk", who.charObj);
    return who;
}

// The nearer ones cover the others.
void TailCatch::Place(const s_GroundCharInfo& thing) const
{
    constexpr float nearest = 100, perRow = 10;
    // The middle of the field is (4.5, 3.5), so cell (0, 0) lies 4.5 cells to the left and 3.5
    // below. The depth falls from 100 in row 0 to 30 in row 7, and by fractions while somebody
    // walks between rows.
    const vec2 middle = vec2(areaResolutionX - 1, areaResolutionY - 1) / 2.f;
    thing.charObj->setPosition(vec3((thing.at - middle) * cellSize, 0));
    thing.charObj->get<Sprite>()->depth = int(nearest - thing.at.y * perRow);
}

void TailCatch::ShowEffect(const std::string& name, vec2 at) const
{
    const auto effect =
        instantiate(GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, name), groundRoot);
    const vec2 middle = vec2(areaResolutionX - 1, areaResolutionY - 1) / 2.f;
    effect->setPosition(vec3((at - middle) * cellSize, 0));
    // The effect hangs on the ground and not on whoever caused it, so it can play on when a clover
    // is removed at once.
    effect->destroyAfter(0.9);
}

Ref<Object> TailCatch::AddEffect(const std::string& name, const Ref<Object>& person)
{
    return instantiate(GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, name), person);
}

void TailCatch::Clear(std::vector<s_GroundCharInfo>& things)
{
    for (const auto& thing : std::exchange(things, {}))
        thing.charObj->destroy();
    // This holds for whichever list is emptied, so clearing the people alone would turn a clover
    // still lying there into an obstacle.
    cloverPos = -1;
}

} // namespace quillhaven
