#include "net/settings.h"

#include <fstream>
#include <iterator>

#include "engine/answer.h"

namespace quillhaven
{

Settings readSettings(const std::string& contentFolder)
{
    const std::string path = contentFolder + "/settings.json";
    std::ifstream file(path);
    const std::string text(std::istreambuf_iterator<char>(file), {});
    const Answer settings = parseAnswer(text, path);
    return {.passphrase = settings["passphrase"].AsText()};
}

} // namespace quillhaven
