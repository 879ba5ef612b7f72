#include "minigames/mini_games.h"

namespace quillhaven
{

namespace
{

void Empty(size_t count, auto&... lists)
{
    ((lists = std::remove_reference_t<decltype(lists)>(count)), ...);
}

} // namespace

void s_CrossMapTileData::Init(size_t models)
{
    Empty(models, modelObjNameArr, modelMinMakeCountArr, modelMaxMakeCountArr, modelMinSpeedArr, modelMaxSpeedArr,
          modelPlayerYOffsetArr, cloverYOffsetArr);
    for (auto* angles : {&modelLeftQuaArr, &modelRightQuaArr, &npcToLeftRotArr, &npcToRightRotArr})
        angles->assign(models, vec3{0});
}

void s_miniGameLevel::Init(size_t levels)
{
    Empty(levels, gameMinStepCheckArr, gameMaxStepCheckArr, levelDifferValueArr, stopObjLevelMaxArr);
}

} // namespace quillhaven
