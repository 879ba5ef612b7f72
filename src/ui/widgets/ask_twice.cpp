#include "ui/widgets/ask_twice.h"

namespace quillhaven
{

const LayoutClasses askTwiceClass{classOf<AskTwice>};

void AskTwice::describe(Class<AskTwice> c)
{
    c.fields<&AskTwice::contents, &AskTwice::confirm>();
}

bool AskTwice::Asks() const
{
    return confirm->activeSelf();
}

bool AskTwice::Press()
{
    const bool counts = Asks();
    Ask(!counts);
    return counts;
}

void AskTwice::Ask(bool asks)
{
    contents->setActive(!asks);
    confirm->setActive(asks);
}

} // namespace quillhaven
