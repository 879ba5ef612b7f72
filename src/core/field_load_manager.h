// Builds the town in stages.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class FieldLoadManager : public NamedManager<FieldLoadManager>
{
public:
    static constexpr const char* objectName = "FieldLoadManager";
};

} // namespace quillhaven
