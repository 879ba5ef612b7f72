// A hero in full view: who it is, how rare, the stars of its grade one by one, and at last its figure. It lies over the
// screens that celebrate one.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class HeroShowcase : public Component
{
public:
    // All of it begins anew, and the figure is still hidden. The first star comes after so many seconds.
    void Present(const std::string& title, int kind, int grade, double firstStar);
    void ShowJob(); // in place of the name
    void ShowModel();
    void PlayModel(const std::string& clip);

    static void describe(Class<HeroShowcase>);

private:
    void ShowRarity(int rare);
    void GradeMarkReposition_Ani(int grade, double firstStar);
    Sequence PlayStarSounds(int grade, double firstStar);

    Ref<Label> TitleLabel, heroJobLabel, heroRareLabel;
    Ref<Object> rareEff, legendEff;
    Ref<Object> StarGroup, heroModelFrame, sprite_light;
    Ref<Object> heroModel; // none where nobody has drawn one
    int heroKind = 0;
    Running starSounds;
};

} // namespace quillhaven
