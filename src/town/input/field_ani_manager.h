// The little scenes that are played in the town.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class FieldAniManager : public HVSingleton<FieldAniManager>
{
public:
    void ClearfieldAniCharList() {}
    void FieldAni_Start(int /*line*/, int /*animation*/) {} // while somebody talks
};

} // namespace quillhaven
