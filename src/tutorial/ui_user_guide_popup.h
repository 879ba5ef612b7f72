// Somebody explains what is needed, and how much of it is missing; a button leads to where the player finds it. The
// table "user_guide" says what.
//
//     ShowUserGuide(needsRoom, missing);
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "tutorial/guided_screen.h"
#include "tutorial/tutorial_tables.h"

namespace quillhaven
{

class Speaker;

class UIUserGuidePopup : public GuidedScreen
{
public:
    void UIUserGuidePopupStart(int guideIndex, int needValue, int baseUIType); // the last: the board that asks, or 0
    void GuideLink();
    void ExitBtnClick() override;

    static void describe(Class<UIUserGuidePopup>);

private:
    void Close() override;

    enum Type
    {
        Needs = 1, // so much of something
        OnlyTells = 3,
        LeadsToUnit = 4,
        Seeds = 5,
        NeedsCastle = 6
    };

    void ShowTexts(int needValue);
    void ShowPictures();
    void GoToCastle();
    void GoToTrainingHall();
    void GoToBuildings();

    s_UserGuide userGuide;
    int baseUIType = 0;

    Ref<Speaker> character;
    Ref<Label> title, firstText, secondText, needLabel, seedText;
    Ref<Sprite> leftIcon, rightSprite;
    Ref<TextureView> rightTexture;
    Ref<Object> group_Right, group_Seed, needGroup, guideLink;
};

void ShowUserGuide(int guideIndex, int needValue);

} // namespace quillhaven
