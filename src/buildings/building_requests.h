// The server is told that the player opens a finished building, or finishes one at once.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/answer.h"

namespace quillhaven
{

struct FieldUnit;
enum class eCouponItem;

enum class BuildEnd // as the server counts them
{
    Waited,
    AtOnce,
};

// At once, the answer tells what that has cost. Until then the building waits.
void DBSend_Get_VerifyBuild(FieldUnit&, BuildEnd, eCouponItem = {});
void DBCallBack_Get_VerifyBuild(const Answer&);

} // namespace quillhaven
