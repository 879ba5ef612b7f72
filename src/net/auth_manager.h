// Signs the player in with the platforms that the device offers.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class AuthManager : public HVSingleton<AuthManager>
{
public:
    void InitCI() {} // the desktop offers none
};

} // namespace quillhaven
