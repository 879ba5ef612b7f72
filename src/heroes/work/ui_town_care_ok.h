// Tells that a work for the castle is done. A tap leads there.
#pragma once

#include "engine/ui/label.h"
#include "ui/widgets/sliding_toast.h"

namespace quillhaven
{

class UITownCareOK : public SlidingToast
{
public:
    void StartUITownCareOK(int work);
    void TownCareLink();
    void AchieveOKExit() { StopToast(); }

    static void describe(Class<UITownCareOK>);

private:
    Ref<Label> townCareName;
};

} // namespace quillhaven
