// Codes that bring a gift.
#pragma once

#include <string_view>

namespace quillhaven
{

void DBSend_StoreCoupon(std::string_view code);

} // namespace quillhaven
