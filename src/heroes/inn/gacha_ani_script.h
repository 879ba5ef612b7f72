// The stage on which a box full of heroes falls from the sky. Three of the town's people watch it. The stage's clip
// tells by its calls when something happens.
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class GachaAniScript : public Component
{
public:
    std::function<void(bool isSkipped)> BoxCallback; // it opens

    void GachaAniScriptStartInit(bool isGoldBox);
    void SkipRewardAni(); // it stands there, open

    void on_create() override;

    static void describe(Class<GachaAniScript>);

private:
    void BoxOpen() { BoxOpenStart(false); }
    void BoxOpenStart(bool isSkipped);
    void BoxParentChange(); // from where it fell to where it is opened
    void DownEff();
    void BoxDownEffEnable();
    void BoxDownEffDisable();

    void CharHello() { PlayAll("Hello"); }
    void CharCheer() { PlayAll("Comp"); }
    void CharWark() { PlayAll("Walk"); }
    void CharDance() { PlayAll("Dance"); }
    void CharIlde() { PlayAll("Idle01"); }
    void PlayAll(const std::string& clip);

    Ref<Object> boxPos, boxFix, rewardBox;
    Ref<Object> downEff, boxDownBoomEff;
    std::vector<Ref<Object>> characterObj; // each holds whom its name tells
};

} // namespace quillhaven
