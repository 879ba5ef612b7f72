// The story of a place in the town: its steps stand in `eventObjStepData`. Each asks for a material, which the player
// drags onto the place, or for gold, or for nothing but a hand. After the last one a treasure is found, and the player
// may choose a gift.
#pragma once

#include <functional>

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "events/places/event_object_tables.h"

namespace quillhaven
{

struct s_MapEventObj;

bool HasStory(const s_EventObjData&);
const s_EventObjStepDataSub* NextStep(const s_MapEventObj&); // null: all are done

// Asks whether to take a step that needs no material.
class EventStepBalloon : public Component
{
public:
    static void Ask(const Ref<Object>& place, const s_EventObjStepDataSub&, std::function<void()> agreed);

    static void describe(Class<EventStepBalloon>);

private:
    void OkBtnClick();

    int price = 0;
    std::function<void()> agreed;
    Ref<Label> titleLabel, contentLabel, priceLabel, okLabel;
    Ref<Object> priceGroup;
};

// The player takes one of several. It ends when the server knows which, or that there is nothing to take: whoever tries
// where to put a building and ends the game meanwhile is offered the choice again.
Sequence OfferStoryReward(int row);

} // namespace quillhaven
