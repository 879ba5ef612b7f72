/*
 * Asks the server what a loading town needs, holding each question back until the modes it names
 * are answered. AskForTown() starts a new list, and AskForBuiltTown() adds to it. IsTownTold() has
 * to be called again and again while the town loads, since it also sends the questions whose turn
 * has come.
 */
#include "core/town_news.h"

#include <algorithm>

#include "core/state_manager.h"

namespace quillhaven
{

namespace
{

struct AskedForTown
{
    const TownQuestion* row;
    std::optional<PendingAnswer> answer = {};

    bool isAnswered() const { return answer && answer->IsHere(); }
};

std::vector<AskedForTown> questions; // of the town that loads

bool IsShown(TownOf whose)
{
    return whose == TownOf::Anybody || whose == (IsFriendTown() ? TownOf::Friend : TownOf::Player);
}

bool IsKnown(std::string_view mode) // or not asked for in this town
{
    return std::ranges::all_of(
        questions, [mode](const AskedForTown& each) { return each.row->mode != mode || each.isAnswered(); });
}

void GoOnWithout(const TownQuestion* ended)
{
    // Found by its row, not by a kept reference: the list may have grown or been cleared since the
    // request. An ended request counts as answered, so neither the town nor later questions wait
    // for it.
    for (AskedForTown& each : questions)
        if (each.row == ended)
            each.answer = PendingAnswer::Here();
}

void AskAllThatMayBeAsked()
{
    for (AskedForTown& each : questions)
        if (!each.answer && std::ranges::all_of(each.row->after, IsKnown))
            each.answer = each.row->ask().IfEnded([row = each.row] { GoOnWithout(row); });
}

void BeginToAsk(bool onceBuilt)
{
    for (const TownQuestion& row : TownNews::all())
        if (row.onceBuilt == onceBuilt && IsShown(row.of))
            questions.push_back({&row});
    AskAllThatMayBeAsked();
}

} // namespace

void AskForTown()
{
    questions.clear();
    BeginToAsk(false);
}

void AskForBuiltTown()
{
    BeginToAsk(true);
}

bool IsTownTold()
{
    AskAllThatMayBeAsked();
    return std::ranges::all_of(questions, &AskedForTown::isAnswered);
}

void AskForOpenTown()
{
    for (const TownOpening& opening : TownOpenings::all())
        if (IsShown(opening.of))
            opening.ask();
}

} // namespace quillhaven
