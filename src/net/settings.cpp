#include "net/settings.h"

#include "engine/answer.h"

namespace quillhaven
{

Settings readSettings(const Folder& content)
{
    constexpr auto file = "settings.json";
    const Answer stored = parseAnswer(content.read(file).value_or(""), file);
    const Answer& attribution = stored["attribution"];
    const Answer& pages = stored["pages"];
    const Answer& points = stored["points"];
    const Answer& logMail = stored["logMail"];
    Settings settings{.passphrase = stored["passphrase"].AsText(),
                      .localKey = stored["localKey"].AsText(),
                      .prefabsKey = stored["prefabsKey"].AsText(),
                      .addressEcho = stored["addressEcho"].AsText(),
                      .introMovies = stored["introMovies"].AsText(),
                      .agreementPage = pages["agreement"].AsText(),
                      .termsPage = pages["terms"].AsText(),
                      .privacyPage = pages["privacy"].AsText(),
                      .facebookPage = pages["facebook"].AsText(),
                      .points = {.accounts = points["accounts"].AsText(),
                                 .pages = points["pages"].AsText(),
                                 .log = points["log"].AsText(),
                                 .companyNumber = points["companyNumber"].AsInt(),
                                 .gameNumber = points["gameNumber"].AsInt(),
                                 .accountKey = points["accountKey"].AsText(),
                                 .firstPointKey = points["firstPointKey"].AsText(),
                                 .app = points["app"].AsText(),
                                 .appOfMarket5 = points["appOfMarket5"].AsText(),
                                 .store = points["store"].AsText()},
                      .attributionToken = attribution["token"].AsText(),
                      .developer = stored["developer"].AsInt() != 0,
                      .logMail = {.address = logMail["address"].AsText(),
                                  .server = logMail["server"].AsText(),
                                  .password = logMail["password"].AsText()}};
    for (const Answer& server : stored["servers"])
        settings.servers[Number(server["build"])] = {server["game"].AsText(), server["content"].AsText(),
                                                     server["chat"].AsText()};
    for (const Answer& number : attribution["secret"])
        settings.attributionSecret.push_back(number.AsInt());
    return settings;
}

} // namespace quillhaven
