// A place in the town where something can be done: see hv_event_objects_manager.h.
#pragma once

#include <vector>

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/classes.h"

namespace quillhaven
{

class FieldDropItemPrefab;
class HVCitizenSpeechBubbleScript;
struct s_EventObjData;
struct s_EventObjStepDataSub;
struct s_MapEventObj;

class HVEventObjectScript : public Component
{
public:
    int eventObjIndex = 0, eventObjType = 0, userEventObjID = 0;
    Ref<Object> touchIcon; // over it; none while there is nothing to do

    void StartEventObject(const s_EventObjData&, const s_MapEventObj&);

    // Begins what can be done here, or tells how long it still takes, or from which level on it can be done.
    void EventObjectTouch(int fogValue, bool playsSound);
    void ShowTouchIcon(); // until it is touched

    void EventObjEffActive(bool shown); // it shines: somebody is at work there
    Ref<Object> GetHudTarget();         // over it, where balloons hang

    // --- Its story, see place_story.h

    void ShowStep(const s_EventObjStepDataSub&, const s_RewardItemData&); // somebody comes and does it
    void TreasureBoxOpen();

    void Feel(const std::string& icon, const std::string& bubble, int ani);
    void FeelNoMore();

    static void describe(Class<HVEventObjectScript>);

private:
    s_MapEventObj Place() const; // as the server knows it

    void ShowLook();
    void Puff();
    void GoOn(const s_EventObjData&);
    void AskForMaterial();
    void TakeMaterial(bool isOwned, int material);
    Sequence Work(s_EventObjStepDataSub, s_RewardItemData);
    Sequence WaitForEnd();
    Sequence End(Ref<FieldDropItemPrefab> treasure);
    Sequence OpenTreasure();
    void Speak(const std::string&);
    void Leave();

    Ref<Object> effect, hudTarget, helper, emoticon;
    Ref<HVCitizenSpeechBubbleScript> speech;
    Running work, opening; // at its story, of its treasure: nothing else can be done meanwhile
};

} // namespace quillhaven
