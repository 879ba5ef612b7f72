// The notice ticker: what the operators have to tell runs over every screen, line by line.
#pragma once

#include <string>
#include <vector>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class InGameNotice : public Component
{
public:
    Ref<Object> labelGroup;
    Ref<Label> curLabel, nextLabel;
    double showTimeSec = 3;

    void StartInGameNotice(const std::vector<std::string>& lines); // after those that still wait

    static void describe(Class<InGameNotice>);

private:
    Sequence ShowLines();

    std::vector<std::string> textList; // the first one is on show
    Running showing;
};

void StartInGameNotice(const std::vector<std::string>& textList);
void StartInGameNotice(); // asks the server for notices every five minutes while the town is up
void StopInGameNotice();
void SceneChangeInGameNotice(); // takes the ticker along; the next start brings it back to the screen

} // namespace quillhaven
