#include "shops/offer_tables.h"
#include "data/table_reading.h"

namespace quillhaven
{

namespace
{

// Products without a kind are left out, whatever else they say.
void readProducts(const Json& cell, std::vector<s_ConditionalPeriodProductData>& products)
{
    for (size_t number = 1; const Json& product : listOf(cell))
        readAt({"item", number++}, [&] {
            std::string kind;
            readCell(product.at(1).at(0), kind);
            if (kind != "" && kind != "0")
                readCell(product, products.emplace_back());
        });
}

void readModels(const Json& cell, std::vector<int>& models)
{
    readCell(cell, models);
    std::erase_if(models, [](int model) { return model <= 0; });
}

void readAnimation(const Json& cell, std::string& animation)
{
    readCell(cell, animation);
    if (animation.empty() || animation == "0")
        animation = "None_Idle01";
}

// Each model that is turned has one.
void fitAnimations(const Json&, s_ConditionalPeriodData& offer)
{
    if (offer.modelAniList.size() < offer.modelRotList.size())
        throw TableFault("is shorter than modelRotList");
    offer.modelAniList.resize(offer.modelRotList.size());
}

// What follows the condition is the same in both tables.
template <class R>
void addOffer(Columns<R>& c)
{
    c.field("cost_google_value", &R::cost_google_value);
    c.field("cost_ios_value", &R::cost_ios_value);
    c.field("discount_rate", &R::discount_rate);
    c.field("shotcut_icon", &R::shotcut_icon);
    c.field("back_image", &R::back_image);
    c.field("bonusBoxState", &R::bonusBoxState);
    c.field("productList", &R::productList, readProducts);
    c.field("billing_index", &R::billing_index);
    c.field("post_title", &R::post_title);
    c.field("post_desc", &R::post_desc);
    c.field("freeCash", &R::freeCash);
    c.mayEnd();
    c.field("modelType", &R::modelType);
    c.field("modelIndexList", &R::modelIndexList, readModels);
    c.field("modelPosList", &R::modelPosList, forEach(flatPoint));
    c.field("modelScaleList", &R::modelScaleList);
    c.field("modelRotList", &R::modelRotList);
    c.field("modelAniList", &R::modelAniList, forEach(readAnimation));
    c.row("modelAniList", fitAnimations);
    c.template pictures<&R::shotcut_icon, &R::back_image>();
}

} // namespace

void s_ConditionalPeriodProductData::columns(Columns<s_ConditionalPeriodProductData>& c)
{
    using R = s_ConditionalPeriodProductData;
    c.fields<&R::product_image, &R::reward_data>();
    c.field<&R::product_image_pos>(flatPoint);
    c.field<&R::product_image_size>();
    c.field<&R::product_amount_pos>(flatPoint);
    c.fields<&R::product_font_size, &R::product_tooltip>();
}

void s_ConditionalPeriodData::columns(Columns<s_ConditionalPeriodData>& c)
{
    using R = s_ConditionalPeriodData;
    c.fields<&R::package_index, &R::package_sub_index, &R::package_name, &R::start, &R::end, &R::package_start_lv,
             &R::package_end_lv>();
    addOffer(c);
}
Table<s_ConditionalPeriodData> periodPackageAllData({"ConditionalPeriod", &s_ConditionalPeriodData::package_index});

void ConditionalTypeRow::columns(Columns<ConditionalTypeRow>& c)
{
    using R = ConditionalTypeRow;
    c.fields<&R::package_index, &R::package_sub_index, &R::package_name, &R::detail_type, &R::detail_type_target,
             &R::package_start_lv, &R::package_end_lv, &R::buy_time>();
    addOffer(c);
}
Table<ConditionalTypeRow> conditionalTypeAllData({"ConditionalType", &ConditionalTypeRow::package_index});

} // namespace quillhaven
