// The player's language, and the texts in it.
#include <gtest/gtest.h>

#include "ui/localization_manager.h"

#include "core/asset_bundle_manager.h"
#include "data/local_json_call_manager.h"
#include "data/table.h"
#include "engine/report.h"
#include "tests/core/label_texts.h"
#include "tests/play/player.h"

namespace
{

using namespace quillhaven;
using Manager = LocalizationManager;

// Members are built in order and destroyed in reverse, so the player and its game exist before the
// manager is fetched and outlast the reference to it.
class Languages : public testing::Test
{
protected:
    Player player{{}};
    Ref<Manager> texts = Manager::Instance();
};

TEST_F(Languages, TheFirstRunSpeaksTheDevicesLanguageIfItCan)
{
    // A stored language that is offered wins over the device's: Korean stays on an English device.
    // With nothing stored, or with "Defult", the device decides, and "ja" becomes English. A
    // stored language that isn't offered becomes English, too, even on a Korean device.
    const struct
    {
        std::string device, stored, expected, bundle;
    } cases[] = {
        {"ko", "", "Korean", "jsondata_kor.bundle"},       {"ja", "", "English", "jsondata_eng.bundle"},
        {"ko", "Defult", "Korean", "jsondata_kor.bundle"}, {"ko", "Japanese", "English", "jsondata_eng.bundle"},
        {"en", "Korean", "Korean", "jsondata_kor.bundle"},
    };
    for (const auto& [language, stored, expected, bundle] : cases)
    {
        SCOPED_TRACE(language + " " + stored);
        device().language = language;
        // Asking for the bundle also stores the language that was chosen, so what the case before
        // has left must go first.
        preferences().erase("Language");
        if (!stored.empty())
            preferences().set("Language", stored);
        EXPECT_EQ(texts->GetJsonLanguageBundleName(), bundle);
        EXPECT_EQ(preferences().text("Language"), expected);
    }
}

TEST_F(Languages, AnUnknownOneCountsAsEnglish)
{
    EXPECT_EQ(texts->GetLanguageByIndex(Manager::PORTUGUESE), "Brazilian Portuguese");
    EXPECT_EQ(texts->GetLanguageName("ChineseTraditional"), "繁體中文");
    // The letter case of a code counts: "JA" is found, while "ja" falls back to English.
    EXPECT_EQ(texts->GetLanguageIndexByNameCode("JA"), Manager::JAPANESE);
    EXPECT_EQ(texts->GetLanguageIndexByNameCode("ja"), Manager::ENGLISH);
    // Both ends lie just outside the valid range. Name and code are joined, so one comparison
    // covers both fallbacks.
    for (const int unknown : {0, int(Manager::MAX)})
        EXPECT_EQ(texts->GetLanguageByIndex(unknown) + texts->GetLanguageNameCode(unknown), "EnglishEN");
}

TEST_F(Languages, AreChosenFromAList)
{
    texts->MakeLanguageList(false);
    // Making the list again must not append to it: two entries remain, not four.
    texts->MakeLanguageList(false);
    ASSERT_EQ(texts->languageListData.size(), 2);
    EXPECT_EQ(texts->languageListData[0].text_com, "한국어");
    EXPECT_EQ(texts->GetIdxLanguageArr(Manager::ENGLISH), 1);
    // A language that isn't in the list gets 0, which is also the place of Korean, so the result
    // alone doesn't tell whether it was found.
    EXPECT_EQ(texts->GetIdxLanguageArr(Manager::GERMAN), 0);
}

TEST_F(Languages, ANumberWithoutATextTellsItself)
{
    EXPECT_FALSE(texts->IsLoadedLocalization()) << "nobody has asked yet";
    // The first question loads the table.
    EXPECT_EQ(texts->GetJsonLabelTextByIndex(89), "OK");
    EXPECT_TRUE(texts->IsLoadedLocalization());
    EXPECT_EQ(texts->GetJsonLabelTextByIndex(99998), "<99998>--index-Err--");

    // The number 1 stands there twice, which makes the whole table invalid.
    Manager::localizationData.loadText(R"([[1, "One"], [1, "Two"]])");
    EXPECT_EQ(texts->GetJsonLabelTextByIndex(89), "OK") << "a broken table leaves the old one";
    // In a table without any entries a missing number gives an empty text, not the marker seen
    // above, and the table counts as not loaded.
    setTexts({});
    EXPECT_EQ(texts->GetJsonLabelTextByIndex(89), "");
    EXPECT_FALSE(texts->IsLoadedLocalization());
}

// Tells when the download has ended. The flag belongs to the caller and has to outlive the
// sequence.
Sequence Return(bool* isBack)
{
    co_await HVAssetBundleManager::Instance()->DownloadJsonAssetBundle();
    *isBack = true;
}

TEST_F(Languages, AnotherOneComesWithTheNextStartAndInEveryTable)
{
    const auto tables = LocalJsonCallManager::Instance();
    tables->LoadTables();
    // The tables must be filled first, or finding them empty later would prove nothing.
    player.waitUntil([&] { return tables->AreTablesReady(); });
    texts->SetLanguageByIndex(Manager::KOREAN);
    // The built-in words change at once, unlike those from the table.
    EXPECT_EQ(texts->GetNowLanguageMessage_Yes(), "확인");
    EXPECT_EQ(texts->GetJsonLabelTextByIndex(89), "OK") << "the town keeps its words until it closes";

    bool isBack = false;
    texts->start(Return(&isBack));
    player.waitUntil([&] { return isBack; });
    // Each table has to be empty after the change, or it would go on telling its old language's
    // texts.
    for (const AnyTable* table : allTables())
        EXPECT_EQ(table->state(), AnyTable::Empty) << table->asset();
    EXPECT_EQ(texts->GetJsonLabelTextByIndex(89), "확인");
}

TEST(LanguagesWithoutFonts, StayAsTheyAre)
{
    Player player({.contentFolder = "tests/data/content"});
    Manager::Instance()->SetLanguageByIndex(Manager::KOREAN);
    // This folder's content can't show Korean, so the choice is refused and English stays.
    EXPECT_EQ(Manager::Instance()->GetNowLanguageEnum(), Manager::ENGLISH);
    takeReports();
}

TEST_F(Languages, WhatWentWrongIsToldInTheRightWords)
{
    // For _ERROR_ON_A05 the flag picks the ending: try later if true, a restart if false.
    // _ERROR_ON_A02 and _ERROR_ON_A07 share their English words but not their Korean ones, so each
    // language is compared by itself.
    const struct
    {
        int code;
        bool isClose;
        std::string english, korean;
    } cases[] = {
        {_ERROR_ON_A02, false, "The network status is unstable \n try again later",
         "게임 접속을 할 수 없습니다.\n게임을 다시 시작합니다"},
        {_ERROR_ON_A05, true, "Exceeded server response time.\n try again later",
         "서버와의 응답시간을 초과하였습니다.\n잠시후 다시 시도해 주세요"},
        {_ERROR_ON_A05, false, "Exceeded server response time.\n Restarting game",
         "서버와의 응답시간을 초과하였습니다.\n게임을 다시 시작합니다"},
        {_ERROR_ON_A07, true, "The network status is unstable \n try again later",
         "게임 정보를 불러오는데 실패하였습니다.\n게임을 다시 시작합니다"},
    };
    for (const auto& [code, isClose, english, korean] : cases)
        for (const auto& [language, message] : {std::pair("English", english), std::pair("Korean", korean)})
        {
            preferences().set("Language", std::string(language));
            EXPECT_EQ(texts->GetLanguageMessageByErrCode(code, isClose), message);
        }
}

} // namespace
