// Runs tests side by side, each in a process of its own that begins where all have: with the program loaded, and with
// nothing that another test has done.
#pragma once

#include <string>

// Those with this word in their names or parameters; all of them for none. Each has passed if `run`, which sees no
// other test, answers 0 in time, and so has this if all have.
int runSideBySide(const std::string& word, int (*run)());
