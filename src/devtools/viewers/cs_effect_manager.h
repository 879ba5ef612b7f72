// Shows the game's effects, one at a time.
#pragma once

#include "devtools/viewers/model_browser.h"
#include "engine/ui/label.h"

namespace quillhaven
{

// effectInt is a place in effect and stays the current one between steps, choices and reloads.
class cs_EffectManager : public ModelBrowser
{
public:
    void EffectIntUp() { ShowEffect(Step(effectInt, 1, effect.size())); }
    void EffectIntDown() { ShowEffect(Step(effectInt, -1, effect.size())); }

    // Reads the names only. No effect appears until one is stepped to, chosen or reloaded.
    void on_start() override { ListModels(); }
    static void describe(Class<cs_EffectManager>);

protected:
    // The list's number can be ignored here and in Choose, since describe unfolds only list 0.
    std::vector<std::string> NamesOf(int) override { return effect; }
    void Choose(int, int place) override { ShowEffect(place); }
    void ListModels() override;
    void ShowModel() override { ShowEffect(effectInt); }

private:
    void ShowEffect(int place);

    std::vector<std::string> effect;
    int effectInt = 0;
    Ref<Object> instanceEff;
    Ref<Label> eff; // its name
};

} // namespace quillhaven
