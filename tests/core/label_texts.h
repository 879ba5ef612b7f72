// A text table for tests.
#pragma once

#include "data/table.h"
#include "engine/json.h"
#include "ui/localization_manager.h"

inline void setTexts(const std::map<int, std::string>& texts)
{
    quillhaven::LocalizationManager::localizationData.loadText(quillhaven::Json(texts).dump());
}
