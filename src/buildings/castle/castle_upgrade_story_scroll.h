// The pages of the town's story, in the order in which the castle opens them.
#pragma once

#include "buildings/castle/castle_story.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class CastleUpgradeStoryItem : public Component
{
public:
    void Show(const s_CastleStoryData&, int castleLevel, bool isFocused);
    void Click(); // tells the page

    static void describe(Class<CastleUpgradeStoryItem>);

private:
    s_CastleStoryData storyData;
    Ref<Object> textGroup, lockObj, selectObj;
    Ref<Label> storyTitleLabel, storyDescLabel, lockLabel;
    Ref<TextureView> storyTexture;
    Ref<ScaleTween> tweenAni;
};

class CastleUpgradeStoryWrapContent : public VKScroll
{
public:
    int FocusIndex = -1; // the page that stands out; -1: none

    void SetStoryGruop(int castleLevel);

    static void describe(Class<CastleUpgradeStoryWrapContent>);

private:
    void itemCustom(Object& row, int realIndex) override;
    void ScrollTo(int place);

    std::vector<const s_CastleStoryData*> castleStoryList;
    int castleLevel = 0;
};

} // namespace quillhaven
