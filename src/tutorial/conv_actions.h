// What comes of a conversation once it has ended.
#pragma once

#include "core/game.h"

namespace quillhaven
{

struct FieldConvData_DB;

struct ConvEnd
{
    int reviewState = 0;    // of the question for a review
    bool isAwaited = false; // whoever began the conversation goes on by themselves
};

void TriggerAction(const FieldConvData_DB& last, const ConvEnd&);

} // namespace quillhaven
