#include <gtest/gtest.h>

#include <algorithm>
#include <regex>
#include <set>

#include "engine/joined_files.h"
#include "engine/report.h"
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

// A particle that fits only some of the values before it. Texts write it in its pair, and the game chooses: 을(를)
std::string loneParticleIn(const std::string& text)
{
    static const std::regex lone(R"(\}["')\]]*(을|를|이|가|은|는|과|와|으로)([\s.,!?]|$))");
    std::smatch found;
    return std::regex_search(text, found, lone) ? found[1].str() : "";
}

// For a text whose number was taken. The report tells of it after the name of its file.
int nextFreeNumber(const std::string& report, const OrderedJson& texts)
{
    int number = std::atoi(report.c_str() + report.find(": ") + 2);
    while (texts.contains(std::to_string(number)))
        ++number;
    return number;
}

TEST(Texts, AreThereOnceInEveryLanguageWithTheSamePlaces)
{
    takeReports();
    const OrderedJson texts = readJoinedFiles("content/texts", 1);
    for (const auto& [number, text] : texts.items())
    {
        EXPECT_EQ(placesIn(text.at("eng")), placesIn(text.at("kor"))) << number;
        EXPECT_EQ(loneParticleIn(text.at("kor")), "") << number << " fits only some values";
    }
    for (const std::string& report : takeReports())
        ADD_FAILURE() << report << "; the next free number is " << nextFreeNumber(report, texts);
}

TEST(Texts, StandInTheTablesInThePlaceOfTheirNumbers)
{
    takeReports();
    ContentServer server("content");
    EXPECT_EQ(takeReports(), std::vector<std::string>()) << "a number stands twice, or a language is missing";
    for (const char* bundle : {"Bundle/jsondata_eng.bundle", "Bundle/jsondata_kor.bundle"})
    {
        const std::string tables = server.file(bundle).value_or("");
        EXPECT_NE(tables.find("LanguageData"), tables.npos);
        const size_t left = tables.find("\"@");
        EXPECT_EQ(left, tables.npos) << tables.substr(std::min(left, tables.size()), 100);
    }
}

} // namespace
