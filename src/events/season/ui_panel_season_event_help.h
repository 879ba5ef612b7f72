// What the season's event is about, on three pages.
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "events/season/season_events.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelSeasonEventHelp : public HVUIPanelInterface
{
public:
    // Close empties it before calling it, so it has to be set again for each opening that should
    // report back.
    std::function<void()> CloseCallback; // once

    void StartSeasonEventHelp(const s_SeasonEvent_UIInfo&, int page);

    static void describe(Class<UIPanelSeasonEventHelp>);

private:
    void Close() override;
    void ShowPage();
    void Turn(int way);
    void PrevBtnClick() { Turn(-1); }
    void NextBtnClick() { Turn(1); }

    // A copy, so turning pages does not depend on the caller's entry. ShowPage reads it together
    // with page, which counts from 0.
    s_SeasonEvent_UIInfo season;
    int page = 0;
    Ref<Label> title, helpLabel;
    Ref<TextureView> helpTexture;
    Ref<Object> prevBtn, nextBtn;
    std::vector<Ref<Sprite>> dots;
};

} // namespace quillhaven
