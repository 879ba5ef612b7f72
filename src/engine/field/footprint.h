// The cells that something in the town stands on, centred at its object. They decide what is painted over what.
#pragma once

#include "engine/field/cells.h"
#include "engine/field/gathered.h"

namespace engine
{

class Footprint : public Gathered<Footprint>
{
public:
    int columns = 1, rows = 1; // while the object isn't turned
    bool walks = false;        // it finds its place among what stands, which needn't be put in order for it
    bool held = false;         // by the player, above the rest of the town

    CellArea area() const; // on the map
    int rank() const;      // from far to near; looked at anew once a frame

    void on_shown() override;

    static void describe(Class<Footprint>);

private:
    static void rankAll();
    static void rankWalkers(std::vector<Footprint*>);
    void findPlace();

    inline static long rankedFrame = -1;

    CellArea ranked_;
    int rank_ = 0;
    int behind_ = 0; // of a walker: the nearest thing that it covers
};

} // namespace engine
