#include "net/post_data_maker.h"

#include <algorithm>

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

PostValue::PostValue(const char* text) : json(text)
{}

PostValue::PostValue(std::string_view text) : json(text)
{}

PostValue::PostValue(std::string text) : json(std::move(text))
{}

PostValue::PostValue(std::initializer_list<PostValue> values) : json(OrderedJson::array())
{
    for (const PostValue& value : values)
        Add(value);
}

void PostValue::Add(const PostValue& value)
{
    json.push_back(value.json);
}

PostDataMaker::PostDataMaker(std::initializer_list<PostValue> values) : dataList(PostValue(values).json)
{}

std::string PostDataMaker::GetPostString() const
{
    return writeJson(dataList);
}

PostDataMaker PostDataMaker::None()
{
    PostDataMaker none;
    none.dataList = "[]"; // a text: so the server expects it
    return none;
}

void PostDataMaker::Add(PostValue value)
{
    dataList.push_back(std::move(value.json));
}

void PostDataMaker::Add(std::string_view position, PostValue value)
{
    Put(dataList, ReadPosition(position), std::move(value.json));
}

void PostDataMaker::Add(std::string_view base, std::string_view key, std::string_view position, PostValue value)
{
    OrderedJson& lists = Inner(dataList, readNumber<size_t>(base), OrderedJson::object());
    const auto list = lists.emplace(std::string(key), OrderedJson::array()).first;
    Put(*list, ReadPosition(position), std::move(value.json));
}

} // namespace quillhaven
