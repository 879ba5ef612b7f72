// Subscriptions, and what the server is asked about them.
#pragma once

#include "core/session.h"
#include "data/packages.h"
#include "net/pending_answer.h"

namespace quillhaven
{

struct Subscriptions
{
    s_FixedCharge gFixedChargePackge;
    Running gCheckFixedChargeCoroutine;
};

enum FixedChargeCall
{
    AskForSubscriptions,
    BuySubscription, // the one with the billing index
};
PendingAnswer DBSend_FixedChargeInfo(int callType, int billingIndex);

PendingAnswer DBSend_FixedChargeReward(int subscription); // today's gift

// From now on, each of them knows whether it still runs and whether today's reward was taken.
void CheckFixedCharge();

} // namespace quillhaven
