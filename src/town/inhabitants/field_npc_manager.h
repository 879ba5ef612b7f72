// Who can work and fight in the town: everybody in the tables, and those whom the player has.
// The feature itself is still to come.
#pragma once

#include <algorithm>

#include "core/singletons.h"

namespace quillhaven
{

struct FieldNpcData_DB
{
    int npc_index = 0;
    int job_group = 0;
    std::string name;
    int buy_type = 0; // 1: for gold, 2: for cash
    int buy_gold = 0, buy_cash = 0;
};

struct FieldJobData_DB
{
    int index = 0;
    int helmet = 0, shoes = 0; // which everybody with this job wears
};

struct FieldNpc
{
    int local_guid = 0;
    FieldNpcData_DB _npc_DB;
    FieldJobData_DB _job_DB;
    int helmet = 0, shoes = 0;
};

class FieldNpcManager : public NamedManager<FieldNpcManager>
{
public:
    static constexpr const char* objectName = "FieldNpcManager";

    std::vector<FieldJobData_DB> _FieldJob_DB;
    std::vector<FieldNpc> HeroInvenList; // whom the player has

    FieldJobData_DB HeroJob(int job) const // an empty one where there is none
    {
        const auto found = std::ranges::find(_FieldJob_DB, job, &FieldJobData_DB::index);
        return found == _FieldJob_DB.end() ? FieldJobData_DB{} : *found;
    }
};

} // namespace quillhaven
