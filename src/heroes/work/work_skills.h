// What heroes do for the workshop that they run: they save time, now and then make two of a thing, and learn more.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"

namespace quillhaven
{

struct s_SkillData;
struct s_UserHeroData;

inline constexpr int jobOfAnyWorkshop = 12; // who has it can run all of them

enum class SkillWords
{
    OnCard,
    OfManager, // on the workshop's own card
    OfFormer,  // to compare the manager with a candidate
    OfCandidate,
    OfResearcher,
};

inline constexpr int anyWorkshop = -1; // skills that only some workshops can use count, too

// What one brings there, as "Luck +3%"; nothing when it is of no use for work.
std::string WorkSkillText(const s_SkillData&, int heroGrade);

// A label for each, about the middle of their group; its first child is the skill's sign. Returns how many there are.
size_t ShowWorkSkills(const std::vector<Ref<Label>>& labels, const s_UserHeroData&, int workshop, SkillWords,
                      int distance);

} // namespace quillhaven
