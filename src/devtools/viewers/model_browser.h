// The frame of a viewer that shows one model at a time. Lists of names unfold beside it, from which the developer
// chooses; meanwhile the model makes room and stands still.
#pragma once

#include "data/table.h"
#include "devtools/developer_page.h"
#include "devtools/viewers/orbit_camera.h"

namespace quillhaven
{

class NameList : public CellScroll
{
public:
    std::function<void(int place)> onChosen;

    void ShowNames(std::vector<std::string>);

    static void describe(Class<NameList>);

protected:
    void FillCell(Object& cell, int place) override;

private:
    std::vector<std::string> names;
};

class ModelBrowser : public HVUIPanelInterface
{
public:
    void InsLabelButton(int list); // unfolds it, or folds the one that is open

    void on_create() override;
    static void describe(Class<ModelBrowser>);

protected:
    // From 0: the first one names the models.
    virtual std::vector<std::string> NamesOf(int list) = 0;
    virtual void Choose(int list, int place) = 0;

    virtual void ListModels() = 0;                         // anew, as the tables and files have them by now
    virtual void ShowModel() = 0;                          // in place of the one that is shown
    virtual std::vector<AnyTable*> Tables() { return {}; } // that say what it looks like

    template <int list>
    void Unfold()
    {
        InsLabelButton(list);
    }
    void Fold();

    // The next place or the one before. Beyond an end it goes on at the other one.
    static int Step(int place, int step, size_t count);

    Ref<OrbitCamera> obitCamera;
    Ref<Object> charFrame; // in which the model stands
    Ref<Object> labelMenu;
    Ref<NameList> labelMain;

private:
    void Reload() { start(CoReload()); }
    Sequence CoReload();

    int itemInt = 0;
    bool menuUI = false;
};

} // namespace quillhaven
