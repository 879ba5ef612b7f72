// One quest of the column on the HUD.
// The feature itself is still to come.
#pragma once

#include "engine/object.h"
#include "quests/quest_tables.h"

namespace quillhaven
{

class QuestItem : public Component
{
public:
    void itemMenuSet(const s_QuestData&) {} // as far as it has come
};

} // namespace quillhaven
