// The road from the logo to the title: whether the servers are open and this build new enough, who plays, what there is
// to download, the terms, the account. It runs from its first step whenever the game comes back to the start scene.
#pragma once

#include "core/singletons.h"
#include "data/boot_tables.h"
#include "engine/http.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class UIPopupAlert;

class StartSceneController : public Component
{
public:
    void on_start() override;

    void ChangeNextState() { isTitleLeft = true; } // the ready panel's button leaves the title
    void ChangeNextStateAddSound();

    static void describe(Class<StartSceneController>);

private:
    Sequence Road();
    Sequence ShowProgress();

    // The servers
    Sequence ServerCheck();
    Sequence WhiteIPCheck();
    void ShowBuild();
    Sequence ServerServiceCheck(); // the maintenance; there is no way past it
    Sequence ServerInfoCheck();    // no way past an update that is due

    Sequence CreateID();
    Sequence DataDownloadStart();
    Sequence AgreeToTerms();

    // The account
    Sequence Account();
    void Do_Proc_Account();
    void FindAccount();

    Sequence TitleMenu();
    void SetTitleLogo(bool entrance);
    void ActivitePanel(Ref<Object> shown); // and no other; none at all for an empty one
    void CallFieldLoadingScene();

    Sequence Try(Http::Request);
    Sequence AskToRetry(std::string message);
    static Sequence TheEnd();

    Ref<Object> panelDown, panelLoginStart, panelGameReady;
    Ref<UIPopupAlert> panelPopupAlert;
    Ref<Object> titleLogo;
    Ref<Sprite> titleLogo_img;
    Ref<Label> touchStartLabel, touchStartLabel_Login;
    Ref<Label> downloadLabel, downloadGuageLabel;
    Ref<Slider> bundleDownSliser;
    Ref<Label> serverTypeLabel, clientVerLabel, devVersionLabel, devUserIDLabel, countryLanLabel;

    s_ServerCheckData pServerData;
    bool isTitleLeft = false;
};

} // namespace quillhaven
