// The end of a night with trolls: kind by kind.
#pragma once

#include "adventures/night_action/night_action_end_screen.h"

namespace quillhaven
{

class ClearCharPrefabScript;

class UIPanelNightActionEndScript : public NightActionEndScreen
{
public:
    void StartNightActionEndPanel(const s_NightActionData&, const std::vector<int>& deleteCount);

    static void describe(Class<UIPanelNightActionEndScript>);

private:
    Sequence NightActionEndAni();
    void EndAniSkip() override;

    std::vector<Ref<ClearCharPrefabScript>> delCharObj;
};

} // namespace quillhaven
