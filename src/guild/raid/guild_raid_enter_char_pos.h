// A place for a hero who goes to a stage of the raid. An empty one invites.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

struct s_UserHeroData;

class GuildRaidEnterCharPos : public Component
{
public:
    int CharUniqueIdx = 0; // of the player's hero who stands here; 0: nobody
    std::function<void(int hero)> onClick;

    void SetChar(const s_UserHeroData&);
    void Clear();

    static void describe(Class<GuildRaidEnterCharPos>);

private:
    void CharClick();

    Ref<Object> guideObj, modelPosition;
};

} // namespace quillhaven
