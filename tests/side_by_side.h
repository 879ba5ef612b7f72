// Runs tests side by side, each in a process of its own that begins where all have: with the program loaded, and with
// nothing that another test has done.
#pragma once

#include <ctime>
#include <string>
#include <vector>

// Those with this word in their names or parameters, and with them those that name what content/ lacks; all of them for
// none. Each has passed if `run`, which sees no other test, answers 0 in time, and so has this if all have.
int runSideBySide(const std::string& word, int (*run)());

// With the sanitizers each takes five times as long. So there is a quarter of all tests for each commit, by its number,
// and after these come those of the features that changed last, in this order, as many as can begin before `end`.
int runLatest(const std::vector<std::string>& features, size_t commit, std::time_t end, int (*run)());
