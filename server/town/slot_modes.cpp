// One more slot for a building that makes something. They are sold one after the other.
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/quests/deeds.h"
#include "server/town/slots.h"

namespace quillhaven
{

namespace
{

struct SlotPrice
{
    int64_t amount = 0;
    bool inCash = false;
};

SlotPrice priceOf(const Json& kind, int slot)
{
    constexpr int cash = 2;
    const std::string number = std::to_string(slot), ofBarn = "slot_gold_" + number;
    if (kind.contains(ofBarn))
        return {kind.at(ofBarn), kind.value(ofBarn + "_kind", 0) == cash};
    return {kind.value("slot" + number + "_cash", int64_t()), true};
}

Reply unlockSlot(const Request& request)
{
    constexpr int barn = 7;
    Account& player = request.player;
    const auto unit = player.town.units.find(request.data[1].AsInt());
    const auto slot = request.data[2].AsInt();
    if (unit == player.town.units.end() || slot != unit->second.slots + 1)
        return refused();
    const Json& kind =
        tableRow(tableRows(request.tables, "fieldunitdata.json", "fieldunit"), "unit_index", unit->second.kind);
    const SlotPrice price = priceOf(kind, int(slot));
    int64_t& purse = price.inCash ? player.cash : player.gold;
    if (slot > kind.value("slot_num", 0) || purse < price.amount)
        return refused();
    purse -= price.amount;
    ++unit->second.slots;
    if (kind.value("unit_type", 0) == barn)
        countDeed(player, request.tables, {eMissionKind::SECOND_PRODUCTION_SLOT_ADD, unit->second.kind});
    return {};
}

} // namespace

int slotsOfNew(const Json& kind)
{
    int slots = 0;
    while (slots < kind.value("slot_num", 0) && priceOf(kind, slots + 1).amount == 0)
        ++slots;
    return slots;
}

const Modes slotModes{{"unlockslot", unlockSlot}};

} // namespace quillhaven
