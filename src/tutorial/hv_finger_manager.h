// The fingers that show where to touch, and from where to where to drag. A new one takes the place of those before.
//
// Whoever keeps a finger of their own makes it from the template, and it stays until they destroy it:
//
//     const auto finger = instantiate(HVFingerManager::Instance()->GetClickFingerObj(), button);
//     finger->get<TutorialClickFingerScript>()->StartTutorialClickFingerDepth(1201, 4);
#pragma once

#include "core/singletons.h"
#include "engine/layout.h"

namespace quillhaven
{

class TutorialClickFingerScript;
class TutorialFingerScript;
struct DragWay;

inline constexpr int fingerDepth = 3000; // above all screens

class HVFingerManager : public HVSingleton<HVFingerManager>
{
public:
    void DeleteAllFinger();
    bool HasFinger() const { return !fingerList.empty(); }
    LayoutPtr GetClickFingerObj() const;

    // Drags over that object, while it is shown and the tutorial lasts.
    void FingerAniMotionTypeProductionOne(const Ref<Object>& _baseObj);
    void FingerAniMotionTypeMultiProductionOne(const Ref<Object>& _baseObj); // on to a second place, as the row says
    void FingerAniMotionTypeProductionThree(const Ref<Object>& _baseObj, const Object& from, const Object& to);
    void FingerAniMotionTypeAnimalUpgrade(const Ref<Object>& _baseObj);

    // Only for players of the first levels; the first one also beside the tutorial.
    void FingerAniFieldDrag(const Ref<Object>& _baseObj);
    void FingerAniMotionTypeProductionOneEnd(const Ref<Object>& _baseObj); // there and back
    void FingerAniMotionTypeProductionTwo(const Ref<Object>& _baseObj);
    void FingerAniMotionClick(const Ref<Object>& _baseObj); // taps
    static bool FingerAniEnable();

    void Finger3DayAniMotionClick(const Ref<Object>& _baseObj); // the same, for everybody

    // In the middle of the UI, to be put where it points.
    Ref<Object> TutorialFingerAniMotionClick();
    Ref<Object> TutorialFingerAniMotionArrow(int direction);

    // A pulse over the town. It belongs to the caller.
    Ref<Object> TutorialStartUnitFingerAniMotionClick();

    void on_update() override;

private:
    Ref<Object> Add(const Ref<Object>& parent, const char* layout);
    void Drag(const Ref<Object>& _baseObj, const DragWay&);
    static bool ActiveFinger();

    std::vector<Ref<Object>> fingerList;
};

void PointAt(const Object& target); // over every screen

} // namespace quillhaven
