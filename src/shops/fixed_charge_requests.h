// Subscriptions, and what the server is asked about them.
#pragma once

#include <functional>

#include "core/session.h"
#include "data/packages.h"
#include "engine/sequence.h"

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
void DBSend_FixedChargeInfo(int callType, int billingIndex);

// Today's gift of a subscription. The player has it once `received` is called.
void DBSend_FixedChargeReward(int subscription, const std::function<void()>& received);

// From now on, each of them knows whether it still runs and whether today's reward was taken.
void CheckFixedCharge();

} // namespace quillhaven
