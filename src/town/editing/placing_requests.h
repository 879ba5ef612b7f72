// The server is told what the player places, moves, stores and sells in the town.
#pragma once

#include <string>

#include "net/pending_answer.h"

namespace quillhaven
{

struct FieldUnit;
struct FieldUnitShopData_DB;

// How buildings and their looks are paid for, by the server's numbers.
enum class PriceKind
{
    Free,
    Gold,
    Cash,
    SocialPoint = 4,
    Mileage = 22, // for costumes
};

struct UnitPrice
{
    PriceKind kind = PriceKind::Free;
    int amount = 0;
    int material = 0; // an animal's house costs what stands for the animal, and no money
};

UnitPrice PriceOf(const FieldUnit&);
UnitPrice PriceOf(const FieldUnitShopData_DB&); // of the next one that the player buys
int64_t OwnedMoney(PriceKind);
void TakeMoney(PriceKind, int64_t amount);
const char* IconOf(PriceKind);
void TellOfLack(const UnitPrice&);     // and of the way to more
std::string StoredGuid(int unitIndex); // of the one that has waited longest in storage; empty when there is none

enum class PlaceMode
{
    Buy,
    Move,
    In,   // from storage
    Out,  // into storage
    Sell, // only roads
};

struct PlaceOptions
{
    PriceKind price = PriceKind::Free;
    bool isReward = false;
    std::string stored;  // which one comes from storage
    int eventObject = 0; // the place in the town that has become this unit
};

// With it go the neighbours whose looks it has changed. A road or wall that the player holds stands for all that go
// along.
PendingAnswer DBSend_Get_Place(PlaceMode, const FieldUnit&, const PlaceOptions& = {});
void DBSend_Get_Place_Inven(int unitIndex); // a reward that goes straight into storage
void DBCallBack_Get_Place(const Answer&);

PendingAnswer DBSend_Sell_DecoUnit(const std::string& guid); // from storage
void DBCallBack_Sell_DecoUnit(const Answer&);

} // namespace quillhaven
