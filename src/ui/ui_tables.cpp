/*
 * Gathers the localization and sound tables into one list, by address and not by copy.
 */
#include "ui/ui_tables.h"

#include "ui/localization_manager.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

TableList uiTables()
{
    return {&LocalizationManager::localizationData, &HVSoundManager::soundAllDataDic};
}

} // namespace quillhaven
