#include "ui/ui_tables.h"

#include "ui/localization_manager.h"

namespace quillhaven
{

TableList uiTables()
{
    return {&LocalizationManager::localizationData};
}

} // namespace quillhaven
