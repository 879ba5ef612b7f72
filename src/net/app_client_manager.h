// Which build this is, and so which servers it talks to.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class AppClientManager : public HVSingleton<AppClientManager>
{
public:
    int buildType = 100; // the live one
};

} // namespace quillhaven
