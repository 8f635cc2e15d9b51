/*
 * Turns the raw pieces gathered by a failed requirement group into refusal sentences. Describe
 * chooses between list and range wording by which text keys the settings give, and age groups get
 * range wording even without keys.
 */
#include "game/model/occupation/RequirementGroup.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"

namespace {

bool BothGiven(const std::vector<std::string>& keys) {
    return keys.size() == 2 && !keys[0].empty() && !keys[1].empty();
}

} // namespace

void RequirementGroupBase::Describe(const std::vector<std::string>& data, bool ofAge,
                                    std::vector<std::string>& description) const {
    if (BothGiven(_requirementsDescriptionTextKeyForList)) description.push_back(RejectForList(data));
    if (ofAge || BothGiven(_requirementsDescriptionTextKeyForRange)) description.push_back(RejectForRange(data, ofAge));
}

// The key depends on the number of items: one takes the first key, several take the second and are
// joined with commas.
std::string RequirementGroupBase::RejectForList(const std::vector<std::string>& data) const {
    if (data.empty()) return {};
    std::string joined;
    for (const std::string& item : data) joined += (joined.empty() ? "" : ", ") + item;
    return StringUtils::Format(LocalizationProvider::GetRandom(_requirementsDescriptionTextKeyForList[data.size() > 1]),
                               {joined});
}

std::string RequirementGroupBase::RejectForRange(const std::vector<std::string>& data, bool ofAge) const {
    // Exactly one of the first two texts must be filled, otherwise there is no sentence.
    if (data.size() < 2 || data[0].empty() == data[1].empty()) return {};
    // The place of the filled text is also the place of its key: "18" and "" give 0, the wording
    // for below the range.
    std::size_t which = data[0].empty();
    const auto& keys = _requirementsDescriptionTextKeyForRange;
    std::string key;
    if (which < keys.size())
        key = keys[which];
    else if (ofAge)
        key = which ? "reject_requirements_description_age_greater" : "reject_requirements_description_age_less";
    return StringUtils::Format(LocalizationProvider::GetRandom(key), {data[which]});
}
