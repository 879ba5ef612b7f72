// All tables of the game. A folder with tables declares its list in a header of its own and is added here:
//
//     // heroes/hero_tables.h
//     TableList heroTables(); // returns {&summonAllData, &skillAllData, ...}
#include "data/data_tables.h"
#include "data/shared_tables.h"
#include "data/table_loading.h"
#include "ui/ui_tables.h"

namespace quillhaven
{

TableList allTables()
{
    const std::vector<TableList> folders = {
        dataTables(),
        sharedTables(),
        uiTables(),
    };
    TableList all;
    for (const TableList& folder : folders)
        all.insert(all.end(), folder.begin(), folder.end());
    return all;
}

} // namespace quillhaven
