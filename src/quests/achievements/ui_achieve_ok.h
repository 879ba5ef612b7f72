// Tells that a step of an achievement is reached. Its button leads to the hall of fame, where the reward waits.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/widgets/sliding_toast.h"

namespace quillhaven
{

struct s_UserAchieveData;

class UIAchieveOK : public SlidingToast
{
public:
    void StartUIAchieveOK(const s_UserAchieveData&);
    void AchieveLink();
    void AchieveOKExit();

    static void describe(Class<UIAchieveOK>);

private:
    void Arrive() override;

    Ref<Object> rank; // its children are the stars
    Ref<Label> achieveName;
    Ref<Sprite> achieveIcon;
};

} // namespace quillhaven
