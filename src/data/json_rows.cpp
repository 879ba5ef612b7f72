/*
 * Walks JSON text with the parser's events and hands over one finished row after another, without
 * building what lies outside the wanted place. For a value at placeDepth_, begin decides whether
 * it is that place. Within it, add, open and close assemble a row on the stack values_, with
 * starts_ marking where the open lists and objects begin, and put passes the row to the callback
 * once nothing is open.
 */
#include "data/json_rows.h"

#include "data/columns.h"
#include "engine/text.h"

namespace quillhaven
{

namespace
{

// Whoever reads a row calls itself for each list within a list.
constexpr size_t deepest = 200;

// Takes the parser's events and makes values of the rows alone.
class RowMaker
{
public:
    using Read = std::function<void(const Json&)>;

    // For a list of rows under "levelup", placeDepth_ is 1 and rowDepth_ 2; isOneRow makes
    // rowDepth_ 1 as well. Since rowDepth_ is computed from placeDepth_, it must stay declared
    // after it. The place and read are held by reference and must outlive the maker.
    RowMaker(const RowPlace& place, const Read& read)
        : under_(place.under), position_(parseNumber<size_t>(place.under)), placeDepth_(!place.under.empty()),
          rowDepth_(placeDepth_ + !place.isOneRow), read_(read)
    {}

    bool hasFoundPlace() const { return hasFoundPlace_; }

    bool null() { return add({}); }
    bool boolean(bool value) { return add(value); }
    bool number_integer(int64_t value) { return add(value); }
    bool number_unsigned(uint64_t value) { return add(value); }
    bool number_float(double value, const std::string&) { return add(value); }
    bool string(std::string& value) { return add(std::move(value)); }
    bool binary(Json::binary_t&) { return false; } // no text has any

    bool key(std::string& name)
    {
        // Inside a row the key goes on the stack right before its value, which gives end_object
        // its pairs. A repeated key keeps the last value.
        if (starts_.empty())
            name_ = std::move(name);
        else
            values_.push_back(std::move(name));
        return true;
    }

    bool start_array(size_t) { return open(true); }
    bool start_object(size_t) { return open(false); }

    bool end_array()
    {
        return close([](auto begin, auto end) {
            return Json::array_t(std::make_move_iterator(begin), std::make_move_iterator(end));
        });
    }
    bool end_object()
    {
        return close([](auto begin, auto end) {
            Json::object_t members;
            for (; begin != end; begin += 2)
                members[std::move(begin[0].template get_ref<std::string&>())] = std::move(begin[1]);
            return members;
        });
    }

    bool parse_error(size_t, const std::string&, const Json::exception& error)
    {
        // "[json.exception.parse_error.101] parse error at line 3, column 5: ..."
        const std::string_view text = error.what();
        throw TableFault(std::string(text.substr(std::min(text.find("line "), text.size()))));
    }

private:
    // A value begins: is it the one that holds the rows?
    void begin()
    {
        if (depth_ == placeDepth_)
        {
            const size_t position = count_++;
            isInPlace_ = under_.empty() || name_ == under_ || position == position_;
            hasFoundPlace_ |= isInPlace_;
        }
    }

    bool add(Json value)
    {
        begin();
        if (isInPlace_ && depth_ < rowDepth_)
            failCell("a list of rows", value);
        if (isInPlace_)
            put(std::move(value));
        return true;
    }

    bool open(bool isList)
    {
        begin();
        // The list that holds the rows gets no entry in starts_, so its items arrive at put as
        // rows of their own.
        if (isInPlace_ && depth_ >= rowDepth_)
            starts_.push_back(values_.size());
        else if (isInPlace_ && !isList)
            throw TableFault("expected a list of rows, found an object");
        if (++depth_ > deepest)
            throw TableFault("expected at most " + std::to_string(deepest) + " lists within each other");
        return true;
    }

    bool close(auto make)
    {
        // The depth is lowered first, and outside the place too, so that it equals the depth at
        // which this value was opened.
        if (--depth_ < rowDepth_ || !isInPlace_)
            return true;
        const auto start = values_.begin() + starts_.back();
        // This must come before put, which takes an empty starts_ as the sign that the row is
        // finished.
        starts_.pop_back();
        Json made = make(start, values_.end());
        values_.erase(start, values_.end());
        put(std::move(made));
        return true;
    }

    void put(Json value)
    {
        if (!starts_.empty())
            return values_.push_back(std::move(value));
        // The row is gone after this call, so read must copy what it wants to keep.
        read_(value);
        if (value.is_array())
            value.get_ref<Json::array_t&>().clear(); // the library frees a full list slowly
    }

    const std::string& under_;
    const std::optional<size_t> position_;
    const size_t placeDepth_, rowDepth_; // lists and objects around them
    const Read& read_;

    size_t depth_ = 0, count_ = 0;
    std::string name_;
    bool isInPlace_ = false, hasFoundPlace_ = false;

    // Of the row that is being made: the values so far, and where in them each open list or object starts.
    std::vector<Json> values_;
    std::vector<size_t> starts_;
};

} // namespace

// Rows reach read while parsing is still under way, so a fault late in the text comes after
// earlier rows were delivered.
void readRows(std::string_view text, const RowPlace& place, const std::function<void(const Json&)>& read)
{
    RowMaker maker(place, read);
    Json::sax_parse(text, &maker);
    if (!maker.hasFoundPlace())
        throw TableFault("there is no \"" + place.under + "\"");
}

} // namespace quillhaven
