// On the HUD of a friend's town: a row with a place for each monster slides in when one is driven off, and once all are
// gone, a button leads to the play.
#pragma once

#include "adventures/night_action/night_action_tables.h"
#include "core/game.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class NightActionMainUiPrefab : public Component
{
public:
    void SetMainUiTexture(const std::string& textureName);
    void ActiveMainUiTexture(bool lit) { enableTexture->object().setActive(lit); }

    static void describe(Class<NightActionMainUiPrefab>);

private:
    Ref<TextureView> enableTexture, backTexture;
};

class MainMenuNightActionBtnGroupScript : public Component
{
public:
    void StartNightActionGroup(const s_NightActionData&);
    void ShowTouchText(bool shown);
    vec3 ShowMonNotiGroup(int count); // it slides in; returns where that one's place will be
    void ShowUIMonAction(int count);  // lights that place, and slides away

    void ShowUIActionPlayBtn();
    void HidenUIActionPlayBtn();
    void ActionStart();

    void on_create() override;
    void on_shown() override;

    static void describe(Class<MainMenuNightActionBtnGroupScript>);

private:
    Sequence HidenUIMonAction();
    void Slide(float height);
    const Ref<NightActionMainUiPrefab>& PlaceOf(int count) const;

    Ref<Object> monNotiGroup, prefabGroup, bottomGroup, helpFingerSpr;
    Ref<Label> helpTextLabel;
    Ref<Button> actionBtn;
    Ref<TextureView> btnMonTexture;
    std::vector<Ref<NightActionMainUiPrefab>> prefabList;
    Running leaving;
};

} // namespace quillhaven
