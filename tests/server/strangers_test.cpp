// Whatever somebody asks in another player's name: it changes nothing of theirs, and tells nothing by which anybody
// could sign in as them.
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class AccountsOfOthers : public ServerTest
{
protected:
    struct Person
    {
        std::string socialId, sessionKey;
        int64_t guid = 0;
    };

    Person arrive(const std::string& device)
    {
        Person person{.socialId = beNew(device)};
        person.guid = signIn(person.socialId)[0];
        person.sessionKey = sessionKey;
        return person;
    }

    // As it is stored
    Json accountOf(const Person& who)
    {
        Json account;
        server.change(who.guid, [&](Account& stored) {
            Account::forEachField([&](const char* name, auto field) { account[name] = stored.*field; });
            for (const auto& [name, part] : stored.parts)
                account[name] = Json::parse(part.text);
        });
        return account;
    }
};

// Whom somebody visits, befriends, likes or writes to keeps that in mind.
const std::set<std::string_view> meetings{"map", "addfriend", "delfriend", "friendlike", "bbswrite"};

TEST_F(AccountsOfOthers, AreNobodyElsesBusiness)
{
    const Person owner = arrive("the owner's device"), stranger = arrive("another device");
    const std::string guid = std::to_string(owner.guid);
    const std::vector<Json> goods{guid, "1", "2", Json::array({"1", "1", "1", "1"}),
                                  Json::array({Json::array({"1", "1", "1", "1", "1", "1"})})};
    for (const Mode& mode : Modes::all())
    {
        SCOPED_TRACE(mode.name);
        sessionKey = owner.sessionKey;
        ask(std::string(mode.name), {guid, guid}); // there may be something to find at first
        const Json before = accountOf(owner);
        for (const Json& good : goods)
            for (const std::string& key : {stranger.sessionKey, std::string()})
            {
                sessionKey = key;
                Json data(12, good);
                data[0] = guid;
                ask(std::string(mode.name), data);
                const std::string told = reply.dump();
                for (const std::string& secret : {owner.socialId, owner.sessionKey, std::string("the owner's device")})
                    EXPECT_EQ(told.find(secret), std::string::npos) << mode.name << " tells a key";
            }
        const Json now = accountOf(owner);
        if (now != before && !meetings.contains(mode.name))
            ADD_FAILURE() << mode.name << ": " << Json::diff(before, now).dump().substr(0, 300);
    }
}

} // namespace
