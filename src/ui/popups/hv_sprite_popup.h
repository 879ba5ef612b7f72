// Asks about somebody or something that is shown between two texts: a friend, a visitor, a gift. One `Start...`, then
// the callbacks.
#pragma once

#include <functional>
#include <string>

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/popups/asking_popup.h"

namespace quillhaven
{

class UIPanelHVSpritePopupScript : public AskingPopup
{
public:
    using VoidDelegateMethod = std::function<void(const std::string& returnValue)>;

    // Called before the popup closes, and forgotten when it has closed. The back key cancels.
    VoidDelegateMethod OkBtnResponse, CancelBtnResponse;
    std::string returnValue;

    void StartHVSpritePopup(const std::string& top, const std::string& bottom);
    void StartHVSpritePopup(const std::string& top, const std::string& bottom, const std::string& spriteName);
    void StartHVSpritePopupByTexture(const std::string& top, const std::string& bottom, const std::string& character);
    void StartHVSpritePopupByTexture(const std::string& top, const std::string& bottom, TexturePtr, bool lowOkBtn);
    void StartHVSpritePopupByTextureBlock(const std::string& top, const std::string& bottom, const std::string& info,
                                          TexturePtr, bool lowOkBtn);
    void ShowVisitDate(const std::string& visit); // comes later than the rest

    void OkBtnClick();
    void CancelBtnClick();
    void ExitPanel();
    void BlockObjTouch() { CancelBtnClick(); }
    void ExitBtnClick() override { CancelBtnClick(); }

    void on_hidden() override { OkBtnResponse = CancelBtnResponse = nullptr; }

    static void describe(Class<UIPanelHVSpritePopupScript>);

private:
    void Show(const std::string& top, const std::string& bottom, bool isTexture, bool lowOkBtn);
    void Answer(const VoidDelegateMethod& asker);

    Ref<Button> okBtn;
    Ref<Label> textTopLabel, textBottomLabel, textVisitInfoLabel;
    Ref<Sprite> itemSprite;
    Ref<TextureView> itemTexture;
};

} // namespace quillhaven
