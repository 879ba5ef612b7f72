// The developers' log.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class LogManager : public HVSingleton<LogManager>
{
};

} // namespace quillhaven
