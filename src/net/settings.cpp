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
    Settings settings{.passphrase = stored["passphrase"].AsText(),
                      .localKey = stored["localKey"].AsText(),
                      .prefabsKey = stored["prefabsKey"].AsText(),
                      .addressEcho = stored["addressEcho"].AsText(),
                      .introMovies = stored["introMovies"].AsText(),
                      .agreementPage = pages["agreement"].AsText(),
                      .termsPage = pages["terms"].AsText(),
                      .privacyPage = pages["privacy"].AsText(),
                      .attributionToken = attribution["token"].AsText()};
    for (const Answer& server : stored["servers"])
        settings.servers[int(server["build"].AsInt())] = {server["game"].AsText(), server["content"].AsText()};
    for (const Answer& number : attribution["secret"])
        settings.attributionSecret.push_back(number.AsInt());
    return settings;
}

} // namespace quillhaven
