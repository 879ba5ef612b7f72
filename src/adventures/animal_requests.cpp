#include "adventures/animal_requests.h"

#include "adventures/animal_manager.h"
#include "adventures/board/ui_panel_animal_dungeon.h"
#include "adventures/zoo/ui_panel_animal_upgrade.h"
#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "core/local_push.h"
#include "core/session.h"
#include "core/town_news.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "net/told_cost.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "town/views/unit_taps.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

Ref<AnimalManager> Animals()
{
    return AnimalManager::Instance();
}

FieldUnitPtr HouseOfKind(int kind)
{
    return FieldUnitManager::Instance()->FieldUnitByIndex(kind);
}

// [house, rank, intimacy level, points, fed until or "0"]
s_UserAnimalData AnimalOf(const Answer& row)
{
    const std::string fed = row[4].AsText();
    const Instant fedUntil = fed == "0" ? Instant() : readInstant(fed);
    const auto number = [&](size_t position) { return Number(row[position]); };
    return {.animalFieldUnitIndex = number(0),
            .animalRank = number(1),
            .animalIntimacyLevel = number(2),
            .animalIntimacyNowPoint = number(3),
            .animalFeedDelayTime =
                fedUntil.isSet() ? int(GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(fedUntil)) : 0};
}

// Also in a friend's town.
void ShowInItsHouse(const s_UserAnimalData& animal)
{
    const auto& houses = FieldUnitManager::Instance()->_fieldUnitAnimalList;
    const auto house = houses.find(animal.animalFieldUnitIndex);
    if (house == houses.end())
        return;
    const FieldUnitPtr& unit = house->second;
    if (std::exchange(unit->level, animal.animalRank) != animal.animalRank)
        PartOf<unit_model_script>(unit)->CreateUnitAnimal(unit, unit->level, true);
}

void OpenHouse(int kind)
{
    const auto screen = OpenScreen<UIPanelAnimalUpgrade>();
    if (const FieldUnitPtr house = HouseOfKind(kind))
        screen->StartUIPanelAnimalUpgrade(house);
    else
        screen->ExitBtnClick();
}

void DBCallBack_GetUserAnimalData(const Answer& answer)
{
    const Answer& pong = answer["pong"];
    std::vector<s_UserAnimalData> animals;
    for (const Answer& row : answer["data"])
        animals.push_back(AnimalOf(row));
    if (pong[1].AsInt() == TheTown)
        std::ranges::for_each(animals, ShowInItsHouse);
    Animals()->SetUserAnimalData(animals);
    for (const s_UserAnimalData& animal : animals)
        if (const FieldUnitPtr house = HouseOfKind(animal.animalFieldUnitIndex);
            house && animal.animalFeedDelayTime > GetPushMinSec(ANIMAL_FEED))
            AddLocalPushDataForFieldUnit(*house, animal.animalIndex);
    if (pong[1].AsInt() == TheirHouse)
        OpenHouse(Number(pong[2]));
}

void DBCallBack_FeedAnimal(const Answer& answer)
{
    const Answer& now = answer["data"];
    const auto house = Number(answer["pong"][1]);
    Animals()->UpdateUserAnimalDataIntimacy(house, Number(now[0]), Number(now[1]));
    Animals()->AnimalFoodCoolTimeSet(house);
}

void DBCallBack_InstantFeedWait(const Answer& answer)
{
    const auto house = Number(answer["pong"][1]);
    CorrectCash(answer["pong"][2].AsInt(), answer);
    if (const FieldUnitPtr unit = HouseOfKind(house))
        RemoveLocalPushDataForFieldUnit(*unit, Animals()->GetUserAnimalDataByFieldUnitIndex(house).animalIndex);
}

// --- The board

std::vector<s_AnimalDungeonReward> RewardsOf(const Answer& rows)
{
    std::vector<s_AnimalDungeonReward> rewards;
    for (const Answer& row : rows)
        rewards.push_back({{e_RewardType(row[0].AsInt()), Number(row[1]), Number(row[2])}, Number(row[3])});
    return rewards;
}

template <class Numbers>
Numbers NumbersOf(const Answer& row)
{
    Numbers numbers;
    for (const Answer& number : row)
        numbers.insert(numbers.end(), Number(number));
    return numbers;
}

void DBCallBack_GetUserAnimalDungeonInfo(const Answer& answer)
{
    const Answer& data = answer["data"];
    Animals()->userAnimalDungeonInfo = {.refreshTime = readInstant(data[0].AsText(), "yyyyMMddHHmmss"),
                                        .index = Number(data[1]),
                                        .keyAmount = Number(data[2]),
                                        .openAmount = Number(data[3]),
                                        .openStageList = NumbersOf<std::set<int>>(data[4]),
                                        .openStageLegendaryList = NumbersOf<std::set<int>>(data[9]),
                                        .adState = data[5].AsInt() == 0,
                                        .cashCostList = NumbersOf<std::vector<int>>(data[6]),
                                        .rewardList = RewardsOf(data[7]),
                                        .rewardLegendaryList = RewardsOf(data[8])};
    ShowKeysInTown();
    if (answer["pong"][1].AsInt() == 1)
        OpenScreen<UIPanelAnimalDungeon>()->StartUIPanelAnimalDungeonCallback(data[10].AsInt() == 1);
}

void DBCallBack_GetUserAnimalDungeonStageReward(const Answer& answer)
{
    const Answer& data = answer["data"];
    const int64_t spent = data[0].AsInt();
    const auto user = UserDataManager::Instance();
    OrderedJson values = UserValues();
    values["User_Current_Exp"] = user->GetExp();
    values["TILE_INDEX"] = answer["pong"][1].AsInt();
    values["BUY_TYPE"] = spent > 0 ? "캐시" : "티켓";
    values["BUY_VALUE"] = spent;
    SendAllAnalyticsCustomEvent("ANIMAL_EXPLOR", values);

    if (spent > 0)
        user->SpendCash(spent);
    Animals()->UpdateAnimalDungeonKeyAmount(Number(data[1]));
    Animals()->UpdateAnimalDungeonOpenAmount(Number(data[2]));
    ShowKeysInTown();
}

} // namespace

const ServerModes animalModes{
    {"myanimal", Script::Animal, DBCallBack_GetUserAnimalData, {.beginsWith = HostId}},
    {"feedanimal", Script::Animal, DBCallBack_FeedAnimal},
    {"instantfeedwait", Script::Animal, DBCallBack_InstantFeedWait},
    {"levelupanimal", Script::Animal},
    {"animaldungeon", Script::Animal, DBCallBack_GetUserAnimalDungeonInfo},
    {"animalstage", Script::Animal, DBCallBack_GetUserAnimalDungeonStageReward},
};

// What the game has booked for them may never have reached the server.
const SessionEnds knownAnimalsEnd{{[] { Animals()->userAnimalDataList.clear(); }}};

PendingAnswer DBSend_GetUserAnimalData(AnimalsFor asker, int house, bool netLock)
{
    return Send("myanimal", {}, {.ping = {asker, house}, .netLock = netLock});
}

PendingAnswer DBSend_FeedAnimal(int house)
{
    return Send("feedanimal", {house}, {.ping = {house}});
}

void DBSend_InstantFeedWait(int house, int price)
{
    Send("instantfeedwait", {house}, {.ping = {house, price}});
}

PendingAnswer DBSend_LevelupAnimal(int house)
{
    return Send("levelupanimal", {house});
}

void ShowKeysInTown()
{
    const auto board = PartOf<FieldUnitObject>(FieldUnitManager::Instance()->GetUnitOfType(FIELD_ANIMAL_BOARD));
    if (!board)
        return;
    if (Animals()->userAnimalDungeonInfo.keyAmount > 0)
        board->ShowAnimalDungeonIconBalloon();
    else
        board->DeleteBalloonVisible();
    if (const auto hud = FindOpenPanel(e_UiPanel_Main))
        hud->get<UIMain>()->UpdateDGShortcut();
}

namespace
{

PendingAnswer AskForAnimalBoard()
{
    const bool isOpen = UserDataManager::Instance()->UserLevel() >= GameDataManager::animalDungeonLevel;
    return isOpen ? DBSend_GetUserAnimalDungeonInfo(0) : PendingAnswer::Here();
}

} // namespace

const TownNews animalNews{{.mode = "animaldungeon", .ask = AskForAnimalBoard}};

const UnitTaps animalBoardTaps{{FIELD_ANIMAL_BOARD, [](const FieldUnitPtr&) {
                                    constexpr int opensAt = 24;
                                    if (UserDataManager::Instance()->UserLevel() >= opensAt)
                                        DBSend_GetUserAnimalDungeonInfo(1, true);
                                }}};

PendingAnswer DBSend_GetUserAnimalDungeonInfo(int uiOpenState, bool netLock)
{
    return Send("animaldungeon", {uiOpenState}, {.ping = {uiOpenState}, .netLock = netLock});
}

PendingAnswer DBSend_GetUserAnimalDungeonStageReward(const AnimalTile& tile)
{
    return Send("animalstage", {tile.index, int(tile.isPaidInCash), int(tile.legend >= 0), tile.rewards},
                {.ping = {tile.index, tile.legend, tile.rewards}});
}

} // namespace quillhaven
