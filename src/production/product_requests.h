// What the server is asked about production: what begins, what is gathered, what is finished at once; and what the
// player holds of materials and coupons. All that changes a slot leaves in turn. Fields and barns queue their work in
// the ProductManager first; screens finish and take what slots hold as slot_work.h has it.
#pragma once

#include <string>

#include "net/pending_answer.h"

namespace quillhaven
{

struct FieldUnit;

// --- What begins

PendingAnswer DBSend_Get_SetProdTask(int slot, FieldUnit&);
void DBSend_Get_SetProdTaskField();
void DBSend_SetProdTaskRanch();
void DBSend_SetProdTaskOnce(); // it gathers, too

// --- What is gathered. The slot is emptied by whoever asks.

PendingAnswer DBSend_Get_CollectProdTask(int slot, const FieldUnit&);
void DBSend_Get_CollectProdTaskField();
void DBSend_CollectProdTaskRanch();

// --- The rest

// Finishes what is made there for a price that is paid already.
PendingAnswer DBSend_SetInstantProdTask(int slot, const FieldUnit&, int price, int couponIdx);
PendingAnswer DBSend_Get_SetProdManager(const std::string& unit_guid, int64_t hero, int64_t formerHero);
PendingAnswer DBSend_Get_Mtrl(bool netLock = false);
PendingAnswer DBSend_Get_InstantItem();

} // namespace quillhaven
