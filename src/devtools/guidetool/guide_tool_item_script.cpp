/*
 * Lets a designer arrange one place of a guide by hand and turns it into a table row. A handle
 * reacts to the mouse by moving, resizing or, for an arrow, changing its looks, and then has the
 * panel refresh its information. The item fills its four handles from a row in SetTutorialInfo and
 * reads them back in Row and Info. Sizes, corners and arrow numbers are not stored apart but
 * worked out from the widgets when asked for, so what is seen is what gets written.
 */
#include "devtools/guidetool/guide_tool_item_script.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "devtools/guidetool/text_tutorial_guide_test_script.h"
#include "engine/text.h"
#include "tutorial/guide_parts.h"
#include "tutorial/guide_places.h"

namespace quillhaven
{

namespace
{

constexpr std::array arrowNames{"type1", "type2", "type3"};

std::string PairText(vec2 pair)
{
    return formatText("{0},{1}", truncated(pair.x), truncated(pair.y));
}

// The share of the line spacing that lies above the text, rounded up: 5 gives 3 and 4 gives 2.
int UpperHalf(int spacing)
{
    return (spacing + 1) / 2;
}

} // namespace

const LayoutClasses guideToolClasses{classOf<GuideToolItemScript>, classOf<GuideToolMouseEventScript>};

// --- A handle

void GuideToolMouseEventScript::describe(Class<GuideToolMouseEventScript> c)
{
    using T = GuideToolMouseEventScript;
    c.fields<&T::isArrow, &T::selectSprite>();
}

void GuideToolMouseEventScript::on_press(bool pressed)
{
    if (pressed)
        object().getAbove<TextTutorialGuideTestScript>()->SelectGuideItem(object().getAbove<GuideToolItemScript>());
}

void GuideToolMouseEventScript::on_drag(vec2 way)
{
    if (touchEvents().current().id == rightButton)
        SetSize(Size() + way);
    else
        object().setPosition(object().position() + vec3(way, 0));
    object().getAbove<TextTutorialGuideTestScript>()->ShowInfo();
}

void GuideToolMouseEventScript::on_click()
{
    const auto panel = object().getAbove<TextTutorialGuideTestScript>();
    if (!isArrow)
        return;
    // The angle is set from the index and not added to, so it stays at whole quarters: index 3
    // goes to (3 + 1) % 4 = 0.
    if (touchEvents().current().id == rightButton)
        object().setAngles({0, 0, -90 * ((RotationIndex() + 1) % 4)});
    else if (panel->IsShiftHeld())
        object().setScale({1, -object().scale().y, 1});
    else
        object().get<Sprite>()->spriteName = arrowNames[size_t(ArrowIndex() + 1) % arrowNames.size()];
    panel->ShowInfo();
}

// An unknown picture counts as the first, so there is a valid index for the next click and for the
// table.
int GuideToolMouseEventScript::ArrowIndex() const
{
    const auto name = std::ranges::find(arrowNames, object().get<Sprite>()->spriteName);
    return name == arrowNames.end() ? 0 : int(name - arrowNames.begin());
}

int GuideToolMouseEventScript::RotationIndex() const
{
    // The same turn may be given as -90 or 270. The first yields 1 at once; the second yields -3,
    // as % keeps the sign, and adding 4 makes it 1 too.
    const int quarters = int(rounded(-object().angles().z / 90)) % 4;
    return (quarters + 4) % 4;
}

int GuideToolMouseEventScript::FlipIndex() const
{
    return object().scale().y < 0;
}

vec2 GuideToolMouseEventScript::Size() const
{
    return Part().size();
}

vec2 GuideToolMouseEventScript::LeftTop() const
{
    // An arrow turned by one or three quarters takes up its height across and its width down: 40
    // by 20 covers 20 by 40.
    const vec2 size = isArrow && RotationIndex() % 2 == 1 ? vec2(Size().y, Size().x) : Size();
    // From the centre, half the width to the left and half the height up: centre (100, 50) and
    // size (40, 20) give (80, 60).
    return vec2(object().position()) + Part().localRect().centre() + size * vec2(-0.5f, 0.5f);
}

void GuideToolMouseEventScript::SetSize(vec2 size)
{
    constexpr float smallest = 30;
    // A size set by hand ends a label's growing with its text.
    if (const auto label = object().get<Label>())
        label->overflow = Overflow::Shrink;
    // Keeps the handle large enough to grab: (12, 80) becomes (30, 80).
    size = glm::max(size, vec2(smallest));
    Part().width = int(size.x);
    Part().height = int(size.y);
    FitFrame();
}

// A label that grows keeps the size its text gives it and just gets its frame. Other parts pass
// through SetSize, which raises them to the smallest size.
void GuideToolMouseEventScript::SetLoadGuideSize()
{
    if (const auto label = object().get<Label>(); label && label->overflow == Overflow::Grow)
        FitFrame();
    else
        SetSize(Size());
}

void GuideToolMouseEventScript::FitFrame()
{
    selectSprite->width = int(Size().x);
    selectSprite->height = int(Size().y);
    // The pivot need not be in the middle, so the frame goes to the centre of the rectangle and
    // not to the origin.
    selectSprite->object().setPosition(vec3(Part().localRect().centre(), 0));
}

void GuideToolMouseEventScript::Select(bool selected)
{
    // The part may have changed since the frame was last fitted, for instance through a new text.
    FitFrame();
    selectSprite->object().setActive(selected);
}

// --- A place

void GuideToolItemScript::describe(Class<GuideToolItemScript> c)
{
    using T = GuideToolItemScript;
    c.field<&T::maskScript>("mask").field<&T::imageScript>("image").field<&T::arrowScript>("arrow");
    c.field<&T::textScript>("text").field<&T::textLabel>("text").field<&T::imageTexture>("image");
}

// The text has no switch here, as it belongs to each type.
void GuideToolItemScript::ChangeTypeBtnClick(int type)
{
    guideType = type;
    maskScript->object().setActive(type == Box);
    imageScript->object().setActive(type == ArrowAndImage || type == Image);
    arrowScript->object().setActive(type == Box || type == ArrowAndImage);
}

void GuideToolItemScript::SetSelectSprites(bool selected)
{
    for (const Handle& handle : Handles())
        handle->Select(selected);
}

void GuideToolItemScript::SetTutorialInfo(const s_UiTutorialInfo& info)
{
    ChangeTypeBtnClick(info.type);
    resolutionState = info.resolution;
    imageName = info.image;
    if (info.type == Box)
    {
        const vec2 size = PairOf(info.guide_box_scale);
        maskScript->object().setPosition(vec3(CentreFrom(info.guide_spawn_position, size), 0));
        const auto mask = maskScript->object().get<Sprite>();
        mask->width = int(size.x);
        mask->height = int(size.y);
    }
    // Kind 0 hides an arrow that the type would show, so this must come after ChangeTypeBtnClick,
    // which switches the arrow by type alone.
    if (info.guide_arrow_kind == 0)
        arrowScript->object().setActive(false);
    else
        PlaceGuideArrow(*arrowScript->object().get<Sprite>(), info);
    PlaceGuideText(*textLabel, info);
    PlaceGuideImage(*imageTexture, info);
    // Comes last, because the frames are fitted to the sizes set above.
    for (const Handle& handle : Handles())
        handle->SetLoadGuideSize();
}

void GuideToolItemScript::SetImage(const std::string& name)
{
    imageName = name;
    imageTexture->texture = GameResManager::Instance()->LoadTextureRes_Num(e_ResourceType::UI_BG, name);
}

void GuideToolItemScript::SetSpacing(int spacing)
{
    // Must be worked out before the old spacing is overwritten. From 4 to 10 the upper half goes
    // from 2 to 5, so the label moves down by 3.
    const int down = UpperHalf(spacing) - UpperHalf(textLabel->spacingY);
    textLabel->spacingY = spacing;
    textLabel->object().setPosition(textLabel->object().position() - vec3(0, down, 0));
}

// Undoes the shift that SetSpacing makes: a top edge at 100 with spacing 4 and one at 97 with
// spacing 10 both give 102.
vec2 GuideToolItemScript::TextLeftTop() const
{
    return textScript->LeftTop() + vec2(0, UpperHalf(textLabel->spacingY));
}

std::vector<std::string> GuideToolItemScript::Row() const
{
    const bool isBox = guideType == Box, hasImage = guideType == ArrowAndImage || guideType == Image;
    // For the two types that have an arrow, a hidden one is written as 0, which SetTutorialInfo
    // reads as hidden. The other types keep the arrow's number.
    const bool lacksArrow = guideType <= ArrowAndImage && !arrowScript->object().activeSelf();
    const int arrow = arrowScript->ArrowIndex() + 1;
    const Pivot side = textLabel->pivot();
    std::string text = textLabel->text;
    // A line break becomes a backslash and an n, so the text stays on one line of the table. The
    // loop ends because what it puts in holds no line break.
    for (size_t end; (end = text.find('\n')) != text.npos;)
        text.replace(end, 1, "\\n");
    // The order is that of the table's columns, and "0" fills those the type does not use. Arrow
    // picture, flip and rotation count from 0 in the handle but from 1 here, hence the added ones.
    return {toText(guideType),
            toText(resolutionState),
            isBox ? PairText(maskScript->LeftTop()) : "0",
            isBox      ? PairText(maskScript->Size())
            : hasImage ? PairText(imageScript->Size())
                       : "0",
            hasImage ? imageName : "0",
            hasImage ? PairText(imageScript->LeftTop()) : "0",
            toText(lacksArrow ? 0 : arrow),
            "type" + toText(arrow),
            toText(arrowScript->FlipIndex() + 1),
            PairText(arrowScript->Size()),
            toText(arrowScript->RotationIndex() + 1),
            PairText(arrowScript->LeftTop()),
            PairText(TextLeftTop()),
            toText(side == Pivot::Left     ? 1
                   : side == Pivot::Center ? 2
                                           : 3),
            text,
            PairText(textScript->Size()),
            toText(textLabel->spacingY)};
}

// Positions are shown with one decimal, while Row cuts the fraction off, so the two can differ
// slightly. The arrow is listed even when hidden.
std::string GuideToolItemScript::Info() const
{
    const auto pair = [](const char* format, vec2 values) { return formatText(format, values.x, values.y) + '\n'; };
    std::string info;
    if (guideType == Box)
        info = pair("GuideBoxPosition(Left,Top) : {0:F1}, {1:F1}", maskScript->LeftTop()) +
               pair("GuideBoxSize : {0}, {1}", maskScript->Size());
    else if (imageScript->object().activeSelf())
        info = pair("ImageBoxPosition(Left,Top) : {0:F1}, {1:F1}", imageScript->LeftTop()) +
               pair("ImageBoxSize : {0}, {1}", imageScript->Size());
    return info + pair("ArrowPosition(Left,Top) : {0:F1}, {1:F1}", arrowScript->LeftTop()) +
           pair("ArrowSize : {0}, {1}", arrowScript->Size()) +
           formatText("ArrowImageType : {0}\nArrowRotation : {1}\nArroFilpType : {2}\n", arrowScript->ArrowIndex() + 1,
                      arrowScript->RotationIndex() + 1, arrowScript->FlipIndex() + 1) +
           pair("TextPosition(Left,Top) : {0:F1}, {1:F1}", TextLeftTop()) +
           pair("TextBoxSize : {0}, {1}", textScript->Size()) + formatText("TextSpacingY : {0}", textLabel->spacingY);
}

} // namespace quillhaven
