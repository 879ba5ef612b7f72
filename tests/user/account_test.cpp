// Which account the device plays: what a start finds, whatever happened to the file and its copy.
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/runtime.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

constexpr auto file = "QH_LUD.dat";
constexpr auto copy = "VELKORSID";

class AccountTest : public testing::Test
{
protected:
    ~AccountTest() override { std::filesystem::remove_all(folder); }

    static std::string newFolder()
    {
        std::string name = std::filesystem::temp_directory_path() / "quillhaven-XXXXXX";
        return mkdtemp(name.data());
    }

    void Save(const std::string& account)
    {
        user->qh_LUD.social_id = account;
        ASSERT_TRUE(user->SaveLocalUserData());
        user->qh_LUD.social_id.clear();
    }

    // What the next start finds; empty when it has to ask for a new account.
    std::string Loaded()
    {
        user->qh_LUD.social_id.clear();
        const bool found = user->LoadLocalUserData();
        EXPECT_EQ(found, !user->qh_LUD.social_id.empty());
        return user->qh_LUD.social_id;
    }

    const std::string folder = newFolder();
    Runtime game{{.playerFolder = folder}};
    Ref<UserDataManager> user = UserDataManager::Instance();
};

TEST_F(AccountTest, IsFoundAgainAsLongAsFileAndCopyAgree)
{
    EXPECT_EQ(Loaded(), "");
    EXPECT_FALSE(preferences().has(copy));

    const std::string longKey(120, 'k'); // its length takes two bytes
    for (const std::string& account : {std::string("QH-10094"), std::string("Zoë"), longKey})
    {
        Save(account);
        EXPECT_EQ(Loaded(), account);
    }

    preferences().erase(copy); // the game was stopped before it was stored
    EXPECT_EQ(Loaded(), longKey);
    EXPECT_TRUE(preferences().has(copy));

    const std::string copyOfLongKey = preferences().text(copy);
    Save("QH-2");
    preferences().set(copy, copyOfLongKey);
    EXPECT_EQ(Loaded(), "");
}

TEST_F(AccountTest, CannotBeReadFromADamagedFile)
{
    Save("QH-10094");
    const std::string whole = *playerFiles().read(file);
    std::string edited = whole;
    edited[5] ^= 1;
    for (const std::string& damaged : {std::string(), whole.substr(0, 10), whole.substr(1), edited,
                                       std::string("\xff\xff\xff\xff\xff\xff"), std::string("\5AAAA=")})
    {
        preferences().erase(copy);
        playerFiles().write(file, damaged);
        EXPECT_EQ(Loaded(), "") << damaged;
    }
}

TEST_F(AccountTest, IsNoneWhereNoneWasStoredOrItWasDeleted)
{
    Save("");
    EXPECT_EQ(Loaded(), "") << "the stored text for \"none\" must not sign in";

    Save("QH-10094");
    EXPECT_TRUE(user->DeleteLocalUserData());
    EXPECT_EQ(Loaded(), "");
    EXPECT_FALSE(playerFiles().exists(file));
    EXPECT_FALSE(preferences().has(copy));
}

// Files of earlier versions have to be read for ever.
TEST_F(AccountTest, IsStoredAsItAlwaysWas)
{
    Save("QH-10094");
    const std::string stored = *playerFiles().read(file);
    ASSERT_EQ(stored.size(), size_t(stored[0]) + 1);
    EXPECT_EQ(UserDataManager::DecryptString(stored.substr(1), "HARBOR"), "QH-10094");
    EXPECT_EQ(UserDataManager::DecryptString(preferences().text(copy), "QUILLS"), "QH-10094");
    EXPECT_EQ(UserDataManager::DecryptString(preferences().text(copy), "HARBOR"), std::nullopt);
}

} // namespace
