// What a guide says of one place: an arrow, a text and a picture.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "tutorial/tutorial_tables.h"

namespace quillhaven
{

class TutorialUiArrow : public Component
{
public:
    void TutorialUiArrowSet(const s_UiTutorialInfo&, vec2 maskPosition);
    void Hide();

    void on_create() override { Hide(); }
    static void describe(Class<TutorialUiArrow>);

private:
    enum Type // what a row shows
    {
        Box = 1, // with its text
        ArrowThenPicture,
        Picture,
        Text
    };

    bool SetArrow(vec2 outward); // true: it shows one
    void SetText(vec2 outward);
    void SetImage(vec2 outward);

    s_UiTutorialInfo info;
    Ref<Sprite> arrow;
    Ref<Label> text;
    Ref<TextureView> image;
};

} // namespace quillhaven
