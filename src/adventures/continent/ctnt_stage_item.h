// A stage on the map of its world: cleared, locked, or the next one, for which the player may have to wait.
#pragma once

#include "adventures/continent_tables.h"
#include "engine/ui/label.h"
#include "ui/widgets/countdown.h"

namespace quillhaven
{

class CtntStageItem : public Component
{
public:
    int playStage = 0; // its place in the world, from 1

    // `page`: of the world where the player is.
    void CtntStageItemSet(const s_ContWorldData& shown, int place, int page);

    void on_create() override;

    static void describe(Class<CtntStageItem>);

private:
    void StageIconClick();
    void HideTime();

    Ref<Object> stageIcon, stageLock, stageChk, stageTime;
    Ref<Countdown> timeLabel;
    Ref<Label> lockLevel;
};

} // namespace quillhaven
