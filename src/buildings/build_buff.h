// The mark over a building that tells what a decoration beside it brings.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"

namespace quillhaven
{

struct FieldUnit;

class BuildBuff : public Component
{
public:
    void BuildBuffSet(const FieldUnit&, const std::string& icon, const std::string& text);
    void BuildBuffStart(); // rises, fades and goes

    static void describe(Class<BuildBuff>);

private:
    void ResetBuildBuff();
    void BuildBuffEnd() { object().destroy(); }

    Ref<Sprite> icon;
    Ref<Label> label;
    Ref<AlphaTween> mTweenAlpha;
    Ref<PositionTween> mTweenPosition;
};

} // namespace quillhaven
