// Each achievement has a counter, step 0, and steps that are reached one after the other. They all count alike.
#include "quests/quest_manager.h"

#include <algorithm>

#include "account/auth_manager.h"
#include "core/state_manager.h"
#include "engine/services.h"
#include "net/db_send_manager.h"
#include "quests/achievements/achievement_requests.h"
#include "town/units/field_unit_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

bool IsBetween(int first, int tab, int last)
{
    return tab >= first && tab <= last;
}

// Whether a building of that tab belongs to the category.
bool SubTypeCheck(int category, int tab)
{
    switch (category)
    {
    case 0:
        return true;
    case 1:
        return IsBetween(1, tab, 4);
    case 2:
    case 3:
    case 4:
        return tab == category + 3;
    case 5:
        return IsBetween(10, tab, 12) || tab == 14 || tab == 16 || tab == 17;
    default:
        return false;
    }
}

using Types = std::initializer_list<FIELD_UNIT_TYPE>;

Types TypesOf(int category)
{
    static constexpr Types all{FIELD_CASTLE,     FIELD_POTAL,      FIELD_STORAGE, FIELD_HOUSE,    FIELD_CRAFT,
                               FIELD_FACTORY_V1, FIELD_FACTORY_V2, FIELD_INN,     FIELD_TRAINING, FIELD_ACHIEVE};
    static constexpr Types homes{FIELD_CASTLE, FIELD_POTAL, FIELD_STORAGE, FIELD_HOUSE}, crafts{FIELD_CRAFT},
        workshops{FIELD_FACTORY_V1}, barns{FIELD_FACTORY_V2}, halls{FIELD_INN, FIELD_TRAINING, FIELD_ACHIEVE};
    static constexpr std::array categories{all, homes, crafts, workshops, barns, halls};
    return IsBetween(0, category, int(categories.size()) - 1) ? categories[size_t(category)] : Types();
}

struct Gain
{
    int64_t amount = 0;
    bool isWhole = false; // else it adds to what was done
};

struct ArchiveReport
{
    e_ArchiveKind kind;
    int target, objValue, value;

    bool IsFor(const s_AchieveData& step) const
    {
        const bool isTargetCategory = kind == ARCHIVE_FieldUnitUpgradeLevelCategory;
        return step.archiv_kind == kind &&
               (step.archiv_target == 0 || step.archiv_target == target || isTargetCategory);
    }

    Gain GainFor(const s_AchieveData& step) const
    {
        const auto town = FieldUnitManager::Instance();
        const bool isOfCategory = SubTypeCheck(step.archiv_sub_target, objValue);
        switch (kind)
        {
        case ARCHIVE_FieldUnitGet:
        case ARCHIVE_FieldUnitUpgrade:
            return {isOfCategory};
        case ARCHIVE_FieldUnitHave:
            return {step.archiv_target != 0 ? town->HaveUnitCountByIndex(step.archiv_target)
                                            : town->HaveUnitCountByType(TypesOf(step.archiv_sub_target)),
                    true};
        case ARCHIVE_FieldUnitUpgradeLevel:
            return {isOfCategory ? value : 0, isOfCategory};
        case ARCHIVE_FieldUnitUpgradeLevelCategory:
            return {town->HaveUnitCountByTypeAndLevel(TypesOf(step.archiv_target), step.archiv_sub_target), true};
        case ARCHIVE_MtrlProduct:
            return {isOfCategory ? value : 0};
        case ARCHIVE_HeroGetGradeByJob:
            return {objValue >= step.archiv_sub_target};
        default:
            return {value};
        }
    }
};

void Queue(const s_UserAchieveData& step)
{
    DBSendManager::Instance()->_achieveData_buff.Add(
        {step.achieveIndex, step.achieveSubIndex, step.uiActive, step.progress});
}

void RefreshHallOfFame()
{
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->ShowAchieveTagCheck();
}

} // namespace

void QuestManager::ArchiveStateChange(e_ArchiveKind kind, int target, int objValue, int value)
{
    const ArchiveReport report{kind, target, objValue, value};
    std::map<std::pair<int, int>, Gain> gains; // the same for all steps of an achievement
    for (s_UserAchieveData& step : userArchiveData)
    {
        const s_AchieveData& goal = step.achieveDBData;
        if (!report.IsFor(goal) || step.IsReached())
            continue;
        const auto [gain, isNew] = gains.try_emplace({goal.archiv_target, goal.archiv_sub_target});
        if (isNew)
            gain->second = report.GainFor(goal);
        const int64_t before = step.progress;
        step.progress = gain->second.amount + (gain->second.isWhole ? 0 : before);
        if (step.progress == before)
            continue;
        Queue(step);
        ReportGoogleAchieveProgress(step);
        isProgressDue = true;
    }
}

// What the player has reached

void QuestManager::SetUserArchiveData(std::vector<s_UserAchieveData> steps)
{
    userArchiveData = std::move(steps);
    RefreshHallOfFame();
}

const s_AchieveData& QuestManager::GetArchiveData(int index, int subIndex) const
{
    for (const s_AchieveData* step : archiveAllData.findAll(index))
        if (step->archiv_sub_index == subIndex)
            return *step;
    return archiveAllData.none();
}

int QuestManager::GetArchiveCount() const
{
    const auto& steps = archiveAllData.rows();
    return int(std::ranges::count_if(steps, [](const s_AchieveData& step) { return step.archiv_sub_index != 0; }));
}

namespace
{

std::vector<s_UserAchieveData> StepsThat(bool (*fit)(const s_UserAchieveData&))
{
    std::vector<s_UserAchieveData> steps;
    std::ranges::copy_if(QuestManager::Instance()->userArchiveData, std::back_inserter(steps), fit);
    return steps;
}

} // namespace

std::vector<s_UserAchieveData> QuestManager::ArchiveShowList() const
{
    return StepsThat([](const auto& step) { return step.uiActive == 1 && step.achieveRewardComplete == 0; });
}

std::vector<s_UserAchieveData> QuestManager::ArchiveCompleteList() const
{
    return StepsThat([](const auto& step) { return step.achieveRewardComplete == 1; });
}

int QuestManager::ArchiveCompleteCount() const
{
    return int(std::ranges::count_if(userArchiveData, [](const s_UserAchieveData& step) {
        return step.achieveSubIndex != 0 && step.achieveRewardComplete == 1;
    }));
}

void QuestManager::ArchiveComplete(int index, int subIndex)
{
    for (s_UserAchieveData& step : userArchiveData)
        if (subIndex != 0 && step.achieveIndex == index && step.achieveSubIndex == subIndex)
        {
            step.achieveRewardComplete = 1;
            RefreshHallOfFame();
            return DBSend_GetAchvReward(step);
        }
}

void QuestManager::ActiveArchiveDataChange(int index, int subIndex)
{
    for (s_UserAchieveData& step : userArchiveData)
        if (const int after = step.achieveSubIndex - subIndex;
            step.achieveIndex == index && step.achieveSubIndex != 0 && (after == 0 || after == 1))
        {
            step.uiActive = after;
            Queue(step);
            isProgressDue = true;
        }
}

void QuestManager::ShowReachedAchievement()
{
    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    if (!hud || StateManager::Instance()->IsTownCovered() || hud->notiAchieve->activeSelf() ||
        hud->notiSocialMarket->activeSelf())
        return;
    const auto isNews = [](const s_UserAchieveData& step) {
        return step.achieveSubIndex != 0 && step.IsReached() && step.achieveRewardComplete == 0 && step.showNoti == 0;
    };
    const auto step = std::ranges::find_if(userArchiveData, isNews);
    if (step == userArchiveData.end())
        return;
    hud->NotiAchieveActive(*step);
    step->showNoti = hud->notiAchieve->activeSelf(); // a town without a hall of fame has no banner
}

// On the game platform

void QuestManager::UpdateGoogleAchieveState(const std::string& id, bool unlocked)
{
    googleAchieveStateTable[id] = unlocked;
}

void QuestManager::SetAchieveKeyList()
{
    for (const s_UserAchieveData& step : userArchiveData)
        if (step.achieveSubIndex == 0)
            for (const s_GoogleAchieveData& one : googleAchieveKeyListTable[step.achieveIndex])
                googleAchieveStateTable[one.id] = step.progress >= one.value;
}

void QuestManager::ReportGoogleAchieveProgress(const s_UserAchieveData& counter)
{
    if (counter.achieveSubIndex != 0 || !AuthManager::Instance()->IsGamePlatformLogin())
        return;
    for (const s_GoogleAchieveData& one : googleAchieveKeyListTable[counter.achieveIndex])
        if (counter.progress >= one.value)
        {
            services().achievements->complete(one.id);
            googleAchieveStateTable[one.id] = true;
        }
}

} // namespace quillhaven
