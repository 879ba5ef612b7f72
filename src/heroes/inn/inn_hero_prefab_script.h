// Somebody whom the inn offers for hire.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class InnHeroPrefabScript : public Component
{
public:
    void SetHeroIcon(int kind, bool isHired);

    static void describe(Class<InnHeroPrefabScript>);

private:
    void ClickBuyHero();

    int heroCharIndex = 0; // whose figure stands there
    Ref<Object> heroModelFrame, gradeMarkGroup, heroBuyButton;
    Ref<Sprite> heroBuyIcon;
    Ref<Label> heroNameLabel, heroJobLabel, heroAtkLabel, heroBuyLabel;
};

} // namespace quillhaven
