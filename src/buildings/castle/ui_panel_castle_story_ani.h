// Tells a page of the town's story: its title and text come and go, and then the people speak.
#pragma once

#include "buildings/castle/castle_story.h"
#include "engine/ui/label.h"
#include "engine/ui/tween.h"
#include "town/units/field_unit.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelCastleStoryAni : public HVUIPanelInterface
{
public:
    // With a castle, its new level is told in the end.
    void StartCastleStoryAni(const s_CastleStoryData&, const FieldUnitPtr& castle);
    void CloseCastleStoryAni();
    void ExitBtnClick() override { CloseCastleStoryAni(); }

    void on_create() override;

    static void describe(Class<UIPanelCastleStoryAni>);

private:
    s_CastleStoryData castleStory;
    FieldUnitPtr fieldUnit;

    Ref<Label> titleLabel, contentLabel;
    Ref<AlphaTween> titleTweenAlpha, closeTweenAlpha, closeBGTweenAlpha;
    Ref<ScaleTween> titleTweenScale, titleCloseTweenScale;
};

} // namespace quillhaven
