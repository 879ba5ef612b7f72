// A place for a hero on the stage that is to be entered. An empty one invites.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

struct s_UserHeroData;
struct StageTask;

class DgCharPositionPrefabScript : public Component
{
public:
    int userHeroIndex = 0; // who stands here; 0: nobody
    std::function<void(int hero)> PrefabClickCallBack;

    void Welcome(const s_UserHeroData&, const StageTask&, int savedByOthers); // tells what the hero brings along
    void Clear();

    static void describe(Class<DgCharPositionPrefabScript>);

private:
    void PrefabClick();

    Ref<Object> guideObj, modelPosition;
    Ref<Object> savedTime, addedPower; // where texts rise
};

} // namespace quillhaven
