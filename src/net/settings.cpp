#include "net/settings.h"

#include "engine/answer.h"
#include "engine/files.h"

namespace quillhaven
{

namespace
{

Settings readFrom(const Folder& folder)
{
    constexpr auto file = "settings.json";
    const Answer settings = parseAnswer(folder.read(file).value_or(""), file);
    const Answer& attribution = settings["attribution"];
    Settings read{.passphrase = settings["passphrase"].AsText(), .attributionToken = attribution["token"].AsText()};
    for (const Answer& number : attribution["secret"])
        read.attributionSecret.push_back(number.AsInt());
    return read;
}

} // namespace

Settings readSettings(const std::string& contentFolder)
{
    return readFrom(Folder(contentFolder));
}

Settings readSettings()
{
    return readFrom(packageFiles());
}

} // namespace quillhaven
