// Fields, barns and workshops, and what they bring.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class ProductManager : public HVSingleton<ProductManager>
{
public:
    void ProductInit() {}
    void ClearSendData() {} // what was sown or gathered and is not sent yet
    void FarmProductDataLevelSet() {}
};

} // namespace quillhaven
