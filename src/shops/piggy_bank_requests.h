// What the server is asked about the bank that deliveries fill.
#pragma once

#include <cstdint>

namespace quillhaven
{

inline void DBSend_PiggyBankData()
{}
inline void ReceivePiggyBank(int64_t /*cash*/) // it was opened
{}

} // namespace quillhaven
