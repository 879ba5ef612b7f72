/*
 * Asks a question around a picture, which is either a sprite or a texture, and hands the player's
 * answer to a callback. The starting methods all pass through Show, which puts the widgets into a
 * known state, and then add their own picture or third text. A button leads to Answer, which gives
 * the matching callback and returnValue to IsOverAfterTelling and closes the panel if that returns
 * true. Hiding the panel drops both callbacks, so they have to be set again for the next question.
 */
#include "ui/popups/hv_sprite_popup.h"

#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelHVSpritePopupScript> hvSpritePopupScreen{e_UiPanel_HVSpritePopup, "UIPanelHVSpritePopup"};

void UIPanelHVSpritePopupScript::describe(Class<UIPanelHVSpritePopupScript> c)
{
    using T = UIPanelHVSpritePopupScript;
    c.fields<&T::okBtn, &T::itemSprite, &T::itemTexture, &T::textTopLabel, &T::textBottomLabel,
             &T::textVisitInfoLabel>();
    c.click("okBtn", &T::OkBtnClick).click("cancelBtn", &T::CancelBtnClick).click("Cover", &T::BlockObjTouch);
}

// Exactly one of itemSprite and itemTexture is left active, and the third text is hidden. With
// lowOkBtn the OK button stands 30 units lower, at -185 instead of -155.
void UIPanelHVSpritePopupScript::Show(const std::string& top, const std::string& bottom, bool isTexture, bool lowOkBtn)
{
    BeginQuestion();
    textTopLabel->text = top;
    textBottomLabel->text = bottom;
    textVisitInfoLabel->object().setActive(false);
    itemSprite->object().setActive(!isTexture);
    itemTexture->object().setActive(isTexture);
    okBtn->object().setPosition({0, lowOkBtn ? -185 : -155, 0});
}

// Sets no sprite name, so itemSprite keeps the one it already has.
void UIPanelHVSpritePopupScript::StartHVSpritePopup(const std::string& top, const std::string& bottom)
{
    Show(top, bottom, false, false);
}

void UIPanelHVSpritePopupScript::StartHVSpritePopup(const std::string& top, const std::string& bottom,
                                                    const std::string& spriteName)
{
    Show(top, bottom, false, false);
    itemSprite->spriteName = spriteName;
}

void UIPanelHVSpritePopupScript::StartHVSpritePopupByTexture(const std::string& top, const std::string& bottom,
                                                             const std::string& character)
{
    const auto picture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, character);
    StartHVSpritePopupByTexture(top, bottom, picture, false);
}

void UIPanelHVSpritePopupScript::StartHVSpritePopupByTexture(const std::string& top, const std::string& bottom,
                                                             TexturePtr texture, bool lowOkBtn)
{
    Show(top, bottom, true, lowOkBtn);
    itemTexture->texture = std::move(texture);
}

void UIPanelHVSpritePopupScript::StartHVSpritePopupByTextureBlock(const std::string& top, const std::string& bottom,
                                                                  const std::string& info, TexturePtr texture,
                                                                  bool lowOkBtn)
{
    // The start has to come first: Show hides the third text, which ShowVisitDate then fills and
    // makes visible again.
    StartHVSpritePopupByTexture(top, bottom, std::move(texture), lowOkBtn);
    ShowVisitDate(info);
}

void UIPanelHVSpritePopupScript::ShowVisitDate(const std::string& visit)
{
    textVisitInfoLabel->text = visit;
    textVisitInfoLabel->object().setActive(true);
}

void UIPanelHVSpritePopupScript::OkBtnClick()
{
    PlayClick();
    doGuided("PopupOk"_lesson, [this] {
        Answer(OkBtnResponse);
        return false; // the guide hears of it from the server's answer
    });
}

void UIPanelHVSpritePopupScript::CancelBtnClick()
{
    PlayClick();
    doGuided("ExitButton"_lesson, [this] { Answer(CancelBtnResponse); });
}

// The panel stays open when IsOverAfterTelling returns false. The callback runs before ExitPanel,
// so it still finds the popup open.
void UIPanelHVSpritePopupScript::Answer(const VoidDelegateMethod& asker)
{
    if (IsOverAfterTelling(asker, returnValue))
        ExitPanel();
}

void UIPanelHVSpritePopupScript::ExitPanel()
{
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
}

} // namespace quillhaven
