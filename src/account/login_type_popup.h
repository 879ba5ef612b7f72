// Lets the player choose how to sign in: once the last platform was dropped, and while they make their character.
#pragma once

#include "core/game.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

// Signs in on one platform, or shows that the player is signed in there.
struct LoginButton
{
    Ref<Button> button;
    Ref<Object> notConnected, connected;
    Ref<Label> connectLabel, disconnectLabel; // one in each

    void SetTexts(const std::string& connect, const std::string& disconnect);
    void SetConnected(bool);

    static void describe(Class<LoginButton>);
};

class UIPanelPopupLoginType : public Component
{
public:
    void StartPopupLoginType(); // there is no way past it
    void StartPopupLoginTypeForCreateCharacter();

    void GuestLoginBtnClick();
    void FBLoginBtnClick();
    void PlatformLoginBtnClick();
    void AppleLoginClick();
    void GmailBtnClick();
    void ExitPanel();

    void on_create() override;
    void on_update() override;

    static void describe(Class<UIPanelPopupLoginType>);

private:
    void Show(bool forRestart);
    void StandBeforeAllElse();
    void ArrangeButtons();
    void TellChoice(const char* platform) const;

    Ref<Sprite> background, platformIcon;
    Ref<Label> titleLabel, guestLabel;
    Ref<Object> buttonGroup, touchGroup;
    Ref<Button> cancelBtn, guestBtn;
    LoginButton apple, gamePlatform, facebook;
    bool isRestart = false;
    bool guestLoginStartState = false;
};

} // namespace quillhaven
