// One place that a guide explains, as the guide tool shows it: a lit box or a picture, an arrow and a text. Each is a
// handle: the left button moves it, the right one changes its size.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "tutorial/tutorial_tables.h"

namespace quillhaven
{

class GuideToolMouseEventScript : public Touchable
{
public:
    bool isArrow = false; // clicks change its picture, turn it and, with the shift key, flip it

    void SetLoadGuideSize(); // large enough to be touched
    void Select(bool);

    // Of an arrow, from 0
    int ArrowIndex() const;
    int RotationIndex() const;
    int FlipIndex() const;

    vec2 Size() const;
    vec2 LeftTop() const; // on the screen, as tables have it

    void on_press(bool) override;
    void on_drag(vec2) override;
    void on_click() override;

    static void describe(Class<GuideToolMouseEventScript>);

private:
    Widget& Part() const { return *object().get<Widget>(); }
    void SetSize(vec2);
    void FitFrame();

    Ref<Sprite> selectSprite;
};

class GuideToolItemScript : public Component
{
public:
    // As in the table
    enum Type
    {
        Box = 1,
        ArrowAndImage,
        Image,
        Text,
    };

    int guideType = Box, resolutionState = 0;
    std::string imageName;
    Ref<Label> textLabel;
    Ref<TextureView> imageTexture;

    void ChangeTypeBtnClick(int type);
    void SetSelectSprites(bool);
    void SetTutorialInfo(const s_UiTutorialInfo&);
    void SetImage(const std::string& name);
    void SetSpacing(int spacing); // the text's upper edge stays

    std::vector<std::string> Row() const; // the columns that s_UiTutorialInfo reads
    std::string Info() const;             // for the designer

    void on_create() override { ChangeTypeBtnClick(guideType); }
    static void describe(Class<GuideToolItemScript>);

private:
    using Handle = Ref<GuideToolMouseEventScript>;

    std::vector<Handle> Handles() const { return {maskScript, imageScript, arrowScript, textScript}; }
    vec2 TextLeftTop() const;

    Handle maskScript, imageScript, arrowScript, textScript;
};

} // namespace quillhaven
