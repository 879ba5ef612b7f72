// The cards from which players choose who runs a workshop.
#pragma once

#include <stdexcept>

#include "production/queues/popup_v3_hero_scroll.h"
#include "tests/play/in_town.h"

inline engine::Object& heroCard(int stars) // the first with so many
{
    const auto list = quillhaven::FindOpenPanel(quillhaven::e_UiPanel_PopupV3HeroScroll);
    for (const auto& card : list->getBelow<quillhaven::V3HeroItem>())
        if (card->userHeroData.grade == stars)
            return card->object();
    throw std::runtime_error("nobody has so many stars");
}
