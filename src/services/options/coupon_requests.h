// Codes that bring a gift.
#pragma once

#include <string_view>

#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_StoreCoupon(std::string_view code);

} // namespace quillhaven
