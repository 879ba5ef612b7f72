// What a hero can do, beside the hero's icon.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct s_HeroData;
struct s_UserHeroData;

struct SkillToolTipPlace
{
    Ref<Object> target, parent;
    int type = 0, margin = 0; // on which side of the target, and how far away
};

class TooltipSkill : public Component
{
public:
    void SetToolTipSkill(const s_HeroData&, const s_UserHeroData&, const SkillToolTipPlace& place,
                         bool /*showHeroInfo*/, int /*grade*/, int /*boardIndex*/)
    {
        object().setParent(place.parent); // and goes with it
    }
};

Ref<TooltipSkill> GetTooltipSkill(); // a new one: whoever asks keeps it

} // namespace quillhaven
