// Orders that can be delivered are marked on the HUD and over their boards in the town.
#pragma once

namespace quillhaven
{

void NoticeItemCheck(); // the stock has changed, a delivery is back or an order is new
void MagicAcademyCheck();

} // namespace quillhaven
