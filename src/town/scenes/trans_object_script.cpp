/*
 * Hides some parts at once and, when active, fades the others during the first half of acttiveTime
 * and removes the object at its end: with the default of 2, after one second and after two.
 */
#include "town/scenes/trans_object_script.h"

#include "engine/ui/tween.h"

namespace quillhaven
{

void TransObjectScript::TransPlay(bool active)
{
    for (const auto& part : hideObject)
        part->setActive(false);
    if (!active)
        return;
    for (const auto& part : targetObject)
        AlphaTween::begin(*part, acttiveTime / 2, 0);
    object().destroyAfter(acttiveTime);
}

const LayoutClasses transObjectClasses{classOf<TransObjectScript>, classOf<Undestory>};

void TransObjectScript::describe(Class<TransObjectScript> c)
{
    c.fields<&TransObjectScript::targetObject, &TransObjectScript::hideObject, &TransObjectScript::acttiveTime>();
}

} // namespace quillhaven
