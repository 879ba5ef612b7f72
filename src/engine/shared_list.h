// A list inside a value record: copies of the record share it, and it can be missing.
#pragma once

#include <memory>
#include <vector>

namespace engine
{

template <class T>
using SharedList = std::shared_ptr<std::vector<T>>;

} // namespace engine
