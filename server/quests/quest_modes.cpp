// Quests come in lines: the reward of one brings the next.
#include <algorithm>

#include "server/game_tables.h"
#include "server/modes.h"
#include "server/quests/deeds.h"
#include "server/quests/quests.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

// Rows of quest_data are plain arrays, and these are positions in them. Names without a number
// count on from the one before, so RewardAmount is 7 and Amount is 12; a name put in between
// shifts those that follow it up to the next number.
enum // columns
{
    Quest,
    RewardKind = 5,
    RewardValue,
    RewardAmount,
    Kind = 10, // of what is to be done
    Value,
    Amount,
    CashToSkip = 14,
    Next = 16,
    Line = 23,
    QuestStep = 28,
};

const Json& questRows(const Folder& tables)
{
    return tableRows(tables, "quest_data.json", "quest_data");
}

// Gives the first row with this number, or a null Json when there is none. Reading a column of
// that null with at() throws, so is_null() has to come first wherever the number may be unknown.
const Json& questRow(const Folder& tables, int64_t quest)
{
    static const Json none;
    for (const Json& row : questRows(tables))
        if (row.at(Quest) == quest)
            return row;
    return none;
}

// Keeps the row with the lowest QuestStep for each line: of steps 3, 1 and 2 the row with 1
// remains, wherever it stands in the table. A pointer is null until its line is first met.
void offerFirstOnes(Quests& quests, const Folder& tables)
{
    std::map<int, const Json*> first; // by line
    for (const Json& row : questRows(tables))
        if (const Json*& known = first[row.at(Line)]; !known || row.at(QuestStep) < known->at(QuestStep))
            known = &row;
    for (const auto& [line, row] : first)
        quests.offer(row->at(Quest));
}

// A line may have grown in its middle since the player was there.
bool hasPassed(const Quests& quests, const Folder& tables, int quest)
{
    // Follows Next until a quest turns up that the player has or had. Say 1 led to 3, and 2 was
    // put between them later: for a player with 1 rewarded and 3 known, the walk from 2 reaches 3,
    // so 2 counts as passed. A Next of 0 ends the line and means not passed.
    while (quest > 0 && !quests.known.contains(quest) && !quests.rewarded.contains(quest))
        quest = questRow(tables, quest).at(Next);
    return quest > 0;
}

// Whoever has come to the end of a line goes on once it is longer.
void offerNextOnes(Quests& quests, const Folder& tables)
{
    // Looks at the successor of each rewarded quest. Calling this again does no harm, since a
    // quest offered earlier is known by then and hasPassed() finds it.
    for (const Json& row : questRows(tables))
        if (const int next = row.at(Next);
            next > 0 && quests.rewarded.contains(row.at(Quest)) && !hasPassed(quests, tables, next))
            quests.offer(next);
}

// Those who know the game already have done them all.
Quests& questsOf(const Request& request)
{
    constexpr int knowsTheGame = 2;
    auto& quests = request.player.part<Quests>();
    // The exchange comes first, so hasBegun is set for those who know the game too, and the first
    // quests are offered once at most.
    if (!std::exchange(quests.hasBegun, true) && request.player.tutorial[0] != knowsTheGame)
        offerFirstOnes(quests, request.tables);
    return quests;
}

Reply tellQuests(const Request& request)
{
    auto& quests = questsOf(request);
    offerNextOnes(quests, request.tables);
    Json rows = Json::array();
    // Either count may be ahead of the other, and the larger is told: with 3 told by the game and
    // 5 booked here, the player sees 5.
    for (const auto& [quest, progress] : quests.known)
        rows.push_back({quest, progress.state, std::max(progress.amount, progress.booked)});
    return {.data = std::move(rows)};
}

// False when the player can't pay for what is to be done at once.
bool update(const Request& request, const Json& row, Quests::State state, int64_t amount, bool isBought)
{
    auto& quests = questsOf(request);
    // Does nothing for a rewarded quest, which is then missing from known and leaves by the early
    // return below, so late news can't bring it back.
    quests.offer(row.at(Quest));
    const auto quest = quests.known.find(row.at(Quest));
    if (quest == quests.known.end() || state == Quests::Offered) // such news are old
        return true;
    // Once a quest is stored as Done, hearing of the purchase again takes no more cash.
    if (isBought && quest->second.state != Quests::Done)
        request.player.cash -= row.at(CashToSkip).get<int>();
    quest->second.state = state;
    quest->second.amount = amount;
    return request.player.cash >= 0;
}

Reply keepProgress(const Request& request)
{
    // Each entry is [quest, state, amount, bought]. The null test stands before update(), which
    // reads columns of the row, and the range test before the cast to State.
    for (const Answer& told : request.data[1])
    {
        const Json& row = questRow(request.tables, told[0].AsInt());
        const int64_t state = told[1].AsInt();
        if (row.is_null() || state < Quests::Begun || state > Quests::Done ||
            !update(request, row, Quests::State(state), told[2].AsInt(), told[3].AsInt() > 0))
            return refused();
    }
    return {};
}

// Needs a quest stored as Done, a state that update() sets. Moving it from known to rewarded is
// what keeps the same reward from being paid twice.
Reply payReward(const Request& request)
{
    auto& quests = questsOf(request);
    const int quest = Number(request.data[1]);
    const auto done = quests.known.find(quest);
    if (!takeCheckValue(request.player, request.data[2].AsText()) || done == quests.known.end() ||
        done->second.state != Quests::Done)
        return refused();
    const Json& row = questRow(request.tables, quest);
    const Json reward{row.at(RewardKind), row.at(RewardValue), row.at(RewardAmount)};
    credit(request.player, reward);
    quests.known.erase(done);
    // Has to happen before offerNextOnes(), which looks only at rewarded quests: with 5 leading to
    // 6, 6 is offered once 5 is in here.
    quests.rewarded.insert(quest);
    offerNextOnes(quests, request.tables);
    return {.data = reward};
}

// Books a deed for quests that are UnderWay and still short of their Amount. The deed is added
// whole, so 4 of 5 plus a deed of 3 makes 7, and after that nothing more is booked. The state
// stays as it is; Done comes with questupdate.
void countForQuests(Account& player, const Folder& tables, const Deed& deed)
{
    for (auto& [quest, progress] : player.part<Quests>().known)
        if (const Json& row = questRow(tables, quest); progress.state == Quests::UnderWay && !row.is_null() &&
                                                       progress.booked < row.at(Amount) &&
                                                       deed.isFor(row.at(Kind), row.at(Value)))
            progress.booked += deed.amount;
}

void evenQuestCounts(Account& player)
{
    // Lifts both counts to the larger one, so 3 told and 5 booked become 5 and 5, and later deeds
    // add to what the game has told.
    for (auto& [quest, progress] : player.part<Quests>().known)
        progress.amount = progress.booked = std::max(progress.amount, progress.booked);
}

} // namespace

int shopTabOf(const Folder& tables, int building)
{
    // A row without unit_att_type counts as tab 0.
    return tableRow(tableRows(tables, "unitshop.json"), "unit_index", building).value("unit_att_type", 0);
}

const Modes questModes{{"myquest", tellQuests}, {"questupdate", keepProgress}, {"questreward", payReward}};
const DeedCounts questCount{{countForQuests, evenQuestCounts}};

} // namespace quillhaven
