/*
 * Keeps its state in which child is active: Press reads that, flips it and returns what it was
 * before the flip.
 */
#include "ui/widgets/ask_twice.h"

namespace quillhaven
{

const LayoutClasses askTwiceClass{classOf<AskTwice>};

bool AskTwice::Asks() const
{
    return object().child("confirm")->activeSelf();
}

bool AskTwice::Press()
{
    const bool counts = Asks();
    Ask(!counts);
    return counts;
}

void AskTwice::Ask(bool asks)
{
    object().child("contents")->setActive(!asks);
    object().child("confirm")->setActive(asks);
}

} // namespace quillhaven
