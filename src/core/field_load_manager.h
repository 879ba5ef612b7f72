// Builds the town in stages while the loading screen is up, one stage a frame at most. The stages: town_stages.h.
#pragma once

#include "core/singletons.h"
#include "core/work_state.h"

namespace quillhaven
{

class UIPanelLoading;

class FieldLoadManager : public NamedManager<FieldLoadManager>
{
public:
    static constexpr const char* objectName = "FieldLoadManager";

    Ref<UIPanelLoading> gLoadingUI; // once a loading scene has opened it
    bool isPlayFx = true;           // the fog still has to draw back, as it does once in a run
    bool isLoadFxEnd = false;       // it is doing so: the town waits

    void EnterTown(); // chooses the first stage
    void LoadingData();
    static int Progress(); // in percent

    void FinishTown(); // the last stage's work

private:
    Sequence CoFirstLoadingWork();

    Ref<Object> UIMain;
    bool isSendFirstStartEvent = false;
};

} // namespace quillhaven
