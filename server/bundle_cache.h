// Bundles outlast the server: the next one takes them from the user's cache folder, as long as what they were made of
// has not changed. Servers may run side by side.
#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace quillhaven
{

// All that tells a changed, added or removed file of these folders, without reading any, and of the program.
std::string stateOf(const std::vector<std::filesystem::path>& folders);

// The bundle of this name and state, made only when the cache has none or a damaged one.
std::string cachedBundle(const std::string& name, const std::string& state, const std::function<std::string()>& make);

} // namespace quillhaven
