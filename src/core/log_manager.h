// The developers' log.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class LogManager : public HVSingleton<LogManager>
{
public:
    bool gIsChangeUser = false; // play as somebody else
    std::string gChangeUserSID;

    void LogChangeUser() {}
};

} // namespace quillhaven
