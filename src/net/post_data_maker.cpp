#include "net/post_data_maker.h"

#include <algorithm>

#include "engine/json.h"
#include "engine/text.h"

namespace quillhaven
{

namespace
{

std::vector<size_t> ReadPosition(std::string_view text)
{
    std::vector<size_t> position;
    for (size_t start = 0; start <= text.size();)
    {
        const size_t comma = std::min(text.find(',', start), text.size());
        position.push_back(readNumber<size_t>(text.substr(start, comma - start)));
        start = comma + 1;
    }
    return position;
}

void Insert(OrderedJson& list, size_t at, OrderedJson value)
{
    list.insert(list.begin() + std::min(at, list.size()), std::move(value));
}

OrderedJson& Inner(OrderedJson& list, size_t at, const OrderedJson& fresh)
{
    if (at >= list.size())
    {
        at = list.size();
        list.push_back(fresh);
    }
    return list[at];
}

void Put(OrderedJson& list, const std::vector<size_t>& position, OrderedJson value)
{
    if (position.size() == 1)
    {
        if (position[0] < list.size())
            list[position[0]] = std::move(value);
        else
            list.push_back(std::move(value));
        return;
    }
    OrderedJson* inner = &list;
    for (size_t depth = 0; depth + 1 < position.size(); ++depth)
        inner = &Inner(*inner, position[depth], OrderedJson::array());
    Insert(*inner, position.back(), std::move(value));
}

} // namespace

PostValue::PostValue(const char* text) : PostValue(std::string(text))
{}

PostValue::PostValue(std::string_view text) : PostValue(std::string(text))
{}

PostValue::PostValue(std::string text) : json(std::make_unique<OrderedJson>(std::move(text)))
{}

PostValue::PostValue(std::initializer_list<PostValue> values)
    : json(std::make_unique<OrderedJson>(OrderedJson::array()))
{
    for (const PostValue& value : values)
        Add(value);
}

PostValue::PostValue(const PostValue& other) : json(std::make_unique<OrderedJson>(*other.json))
{}

PostValue::PostValue(PostValue&&) noexcept = default;
PostValue::~PostValue() = default;

PostValue& PostValue::operator=(PostValue other) noexcept
{
    json.swap(other.json);
    return *this;
}

void PostValue::Add(const PostValue& value)
{
    json->push_back(*value.json);
}

PostDataMaker::PostDataMaker(std::initializer_list<PostValue> values) : dataList(values)
{}

std::string PostDataMaker::GetPostString() const
{
    return writeJson(GetPostData());
}

PostDataMaker PostDataMaker::None()
{
    PostDataMaker none;
    *none.dataList.json = "[]"; // a text: so the server expects it
    return none;
}

void PostDataMaker::Add(PostValue value)
{
    dataList.Add(value);
}

void PostDataMaker::Add(std::string_view position, PostValue value)
{
    Put(*dataList.json, ReadPosition(position), std::move(*value.json));
}

void PostDataMaker::Add(std::string_view base, std::string_view key, std::string_view position, PostValue value)
{
    OrderedJson& lists = Inner(*dataList.json, readNumber<size_t>(base), OrderedJson::object());
    const auto list = lists.emplace(std::string(key), OrderedJson::array()).first;
    Put(*list, ReadPosition(position), std::move(*value.json));
}

} // namespace quillhaven
