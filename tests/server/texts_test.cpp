#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

#include "data/json_rows.h"
#include "engine/files.h"
#include "engine/json.h"
#include "server/content_server.h"

namespace
{

using namespace quillhaven;

// The places that the game fills: "{0}", "{1:00}"
std::multiset<std::string> placesIn(const std::string& text)
{
    std::multiset<std::string> places;
    for (size_t open = 0; (open = text.find('{', open)) != text.npos; ++open)
        places.insert(text.substr(open, text.find('}', open) - open));
    return places;
}

std::map<int, std::multiset<std::string>> readTexts(const std::string& language)
{
    std::map<int, std::multiset<std::string>> texts;
    const auto file = Folder("content/tables").read(language + "/LanguageData.json");
    readRows(file.value_or(""), {}, [&](const Json& row) { texts[row[0]] = placesIn(row[1]); });
    return texts;
}

TEST(Texts, EachIsThereInEveryLanguageWithTheSamePlaces)
{
    EXPECT_EQ(readTexts("eng"), readTexts("kor"));
}

TEST(Texts, StandInTheTablesInThePlaceOfTheirNumbers)
{
    ContentServer server("content");
    for (const char* bundle : {"Bundle/jsondata_eng.bundle", "Bundle/jsondata_kor.bundle"})
    {
        const std::string tables = server.file(bundle).value_or("");
        EXPECT_NE(tables.find("LanguageData"), tables.npos);
        const size_t left = tables.find("\"@");
        EXPECT_EQ(left, tables.npos) << tables.substr(std::min(left, tables.size()), 100);
    }
}

} // namespace
