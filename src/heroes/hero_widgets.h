// How screens show heroes: their figures and portraits, the stars of their grades, and what they can do.
#pragma once

#include "engine/layout.h"
#include "engine/pictures.h"
#include "heroes/hero_skill_item.h"

namespace quillhaven
{

struct s_UiNpc;

TexturePtr HeroPortrait(int kind);

// Whoever stood in the frame gives way. None: it stays empty.
Ref<Object> ShowFigure(const Ref<Object>& frame, const LayoutPtr&);

// The same for a kind of heroes. Returns none where there is no figure of the kind: a portrait has to do then.
Ref<Object> ShowHeroFigure(const Ref<Object>& frame, int kind);
Ref<Object> ShowArmedHero(const Ref<Object>& frame, int kind); // with its weapon in hand

// The same at its work in a building, as UiNpcDataByInteractionKind names it.
void PoseAtWork(Object& figure, const s_UiNpc&);
void ShowHeroAtWork(const Ref<Object>& frame, int kind, int building, int interaction);

// As many of the row's children as the grade says, about its middle. Empty ones are still to be earned.
void ShowStars(const Object& row, int grade, int distance, bool isEmpty = false);

// Rows without a skill are hidden.
void ShowSkills(const std::vector<Ref<HeroSkillItem>>& rows, const std::vector<int>& skills, int heroGrade);

} // namespace quillhaven
