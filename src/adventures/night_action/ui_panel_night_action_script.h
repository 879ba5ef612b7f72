// Trolls, wave after wave: each that goes home counts.
#pragma once

#include "adventures/night_action/night_action_play_screen.h"

namespace quillhaven
{

class UIPanelNightActionScript : public NightActionPlayScreen
{
public:
    void DeleteScoreUpdate(int level, int count) override;
    void LevelTimeOut(int endLevel) override;

    static void describe(Class<UIPanelNightActionScript>);

private:
    void Prepare() override;
    void NightActionEnd(bool timeout) override;

    Ref<Label> playGroupTitle;
    std::vector<Ref<TextureView>> charTexture; // for each level, as the others
    std::vector<Ref<Label>> deleteLabel;
    std::vector<Ref<Object>> deleteCheckMark;
};

} // namespace quillhaven
