/*
 * Shows one area of the list and hides the others, beginning with the first; a place past the end
 * hides all.
 */
#include "devtools/testscenes/nature_test_script.h"

namespace quillhaven
{

const LayoutClasses natureTestClass{classOf<NatureTestScript>};

void NatureTestScript::describe(Class<NatureTestScript> c)
{
    c.field<&NatureTestScript::expandArea>();
}

void NatureTestScript::ShowArea(size_t area)
{
    for (size_t i = 0; i < expandArea.size(); ++i)
        expandArea[i]->setActive(i == area);
}

} // namespace quillhaven
