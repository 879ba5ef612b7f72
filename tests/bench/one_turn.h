#pragma once

// Each benchmark is a test, too: "Benches.EnterTown/1500" runs it for one turn, however long that takes.
void addBenches();
