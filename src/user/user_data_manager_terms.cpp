// What the player has agreed to and bought, and whom they do not want to hear from.
#include "engine/preferences.h"
#include "user/user_data_manager.h"

#include <algorithm>

namespace quillhaven
{

bool UserDataManager::GameTerms() const
{
    return preferences().number("GameTerms") == 1;
}

bool UserDataManager::PersnalTerms() const
{
    return preferences().number("PersnalTerms") == 1;
}

bool UserDataManager::PushTerms() const
{
    return preferences().number("PushAgree", 1) == 1;
}

bool UserDataManager::NightPushTerms() const
{
    return preferences().number("NightPushAgree") == 1;
}

void UserDataManager::SetGameTerms(bool agreed)
{
    preferences().set("GameTerms", agreed);
}

void UserDataManager::SetPersnalTerms(bool agreed)
{
    preferences().set("PersnalTerms", agreed);
}

void UserDataManager::SetPushTerms(bool agreed)
{
    preferences().set("PushAgree", agreed);
}

void UserDataManager::SetNightPushTerms(bool agreed)
{
    preferences().set("NightPushAgree", agreed);
}

void UserDataManager::SavePassGameTerms()
{
    SetGameTerms(true);
    SetPersnalTerms(true);
    SetPushTerms(true);
    SetNightPushTerms(false);
    preferences().set("TermsAgree", 1);
}

} // namespace quillhaven
