// How a row of the tutorial shows what to do, `finger_type`. The others tap.
#pragma once

namespace quillhaven
{

enum TutorialFingerType
{
    FingerDrag = 3, // 4, too: from the product to the building
    FingerDragToField = 5,
    FingerSweepFields = 6, // and on over the others
    FingerInQueue = 7,     // 8, too: on the screen of a workshop with a queue
    FingerNone = 9,        // only the text
    FingerDragInTown = 10,
    FingerTapsAndHolds = 11,
    FingerSweepBarns = 12,
    FingerInOven = 13,
    FingerFromOven = 14,
    FingerSwipe = 15,
    FingerRing = 16,
    FingerFeeds = 17,
    FingerRingInQueue = 20,
    FingerRingOnTile = 21,
};

} // namespace quillhaven
