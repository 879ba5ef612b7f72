/*
 * Sets one of three animator flags, Farming01 to Farming03, and clears the other two. One
 * component draws a new number with each StartNpcAni, the other sets the first flag once, when it
 * is created.
 */
#include "town/people/fammer_citizen_script.h"

#include "engine/animation/animator.h"
#include "engine/random.h"

namespace quillhaven
{

namespace
{

constexpr int works = 3;

void Farm(const Object& farmer, int work)
{
    if (const auto animator = farmer.get<Animator>())
        for (int each = 1; each <= works; ++each)
            animator->setFlag("Farming0" + std::to_string(each), each == work);
}

} // namespace

void FammerCitizenScript::StartNpcAni()
{
    // From 3, an offset of 1 leads to (2 + 1) % 3 + 1 = 1 and one of 2 leads to 2.
    phase = phase == 0 ? randomInt(1, works + 1) : (phase - 1 + randomInt(1, works)) % works + 1;
    Farm(object(), phase);
}

const LayoutClasses fammerCitizenClasses{classOf<FammerCitizenScript>, classOf<FammerMoveScript>};

void FammerCitizenScript::describe(Class<FammerCitizenScript> c)
{
    c.field<&FammerCitizenScript::phase>();
    c.method<&FammerCitizenScript::StartNpcAni>();
}

void FammerMoveScript::on_create()
{
    Farm(object(), 1);
}

} // namespace quillhaven
