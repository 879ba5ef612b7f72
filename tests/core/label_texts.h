// A text table for tests.
#pragma once

#include "ui/localization_manager.h"

inline void setTexts(const std::map<int, std::string>& texts)
{
    for (const auto& [index, text] : texts)
        quillhaven::LocalizationManager::Instance()->localizationData[index] = {index, text};
}
