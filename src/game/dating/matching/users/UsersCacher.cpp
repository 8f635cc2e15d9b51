/*
 * Keeps the profiles of other users with the time they came, and merges requests for the same id.
 * The getters answer from fresh entries through TellFresh and pass the rest to Load, which queues
 * the asker under each id and requests just the ids that nobody awaits yet. A usable answer goes
 * through Arrive, which stores it and empties that id's queue; ids left over when the request
 * finishes are told as missing.
 */
#include "game/dating/matching/users/UsersCacher.h"

#include "game/dating/api/ChatsAPI.h"
#include "game/dating/api/SearchAPI.h"
#include "game/dating/model/Events.h"

namespace DatingSim {
namespace {
float CacheClock() { return static_cast<float>(engine::Single<engine::Clock>().Seconds()); }
} // namespace

void UsersCacher::GetCachedUserOrLoad(const std::string& searchId, Found found, Missing missing) {
    Load(Way::Partner, TellFresh({searchId}, found), false, {found, missing});
}

void UsersCacher::GetCachedUsersOrLoad(const SearchIds& ids, Found found, Missing missing) {
    Load(Way::PartnerBatch, TellFresh(ids, found), false, {found, missing});
}

void UsersCacher::GetCachedUserOrLoadSearchWithoutGiftsBatch(const SearchIds& ids, Found found, Missing missing) {
    // Stale users are searched for one by one, unknown ones share a batch. With A fresh, B stale
    // and C and D unknown, A is told at once, B gets a search request, and C and D go together.
    SearchIds unknown;
    for (const std::string& id : TellFresh(ids, found))
        if (_users.Has(id))
            Load(Way::Search, {id}, true, {found, missing});
        else
            unknown.push_back(id);
    Load(Way::PartnerBatch, unknown, true, {found, missing});
}

void UsersCacher::CheckForUpdate(const std::string& searchId, Found found) {
    if (_users.Has(searchId) && !IsFresh(searchId)) Load(Way::Partner, {searchId}, false, {found});
}

void UsersCacher::RefreshUser(const std::string& searchId, const Profile& profile) {
    if (IsAdultAge(profile.Age)) _users[searchId] = {profile, CacheClock()};
}

std::vector<ProfileCache> UsersCacher::GetValues() const {
    std::vector<ProfileCache> values;
    for (const auto& entry : _users) values.push_back(entry.second);
    return values;
}

bool UsersCacher::IsFresh(const std::string& searchId) const {
    const ProfileCache* entry = _users.Find(searchId);
    // An entry refreshed at 100 s is fresh at 109 s and stale at exactly 110 s.
    return entry && CacheClock() - entry->RefreshedAt < RefreshDelay;
}

SearchIds UsersCacher::TellFresh(const SearchIds& ids, const Found& found) const {
    SearchIds others;
    for (const std::string& id : ids) {
        if (id.empty()) continue;
        if (!IsFresh(id))
            others.push_back(id);
        else if (found)
            found(Profile(_users.At(id).Profile));
    }
    return others;
}

void UsersCacher::Load(Way way, const SearchIds& ids, bool dontLoadGifts, const Asker& asker) {
    SearchIds asked;
    for (const std::string& id : ids) {
        // This test must come before the next line, whose `[]` creates the queue and so marks the
        // id as in process.
        if (!_inProcess.contains(id)) asked.push_back(id);
        _inProcess[id].push_back(asker);
    }
    if (asked.empty()) return;

    // Who has arrived may be asked for again before this request has finished; that is another request's then.
    auto open = std::make_shared<std::set<std::string>>(asked.begin(), asked.end());
    // `erase` gives 0 for an id that was not asked for or has already arrived, so such entries are
    // ignored.
    auto one = [this, open, dontLoadGifts](const auto& entry) {
        if (auto profile = ToProfile(entry); profile && open->erase(profile->Id)) Arrive(*profile, dontLoadGifts);
    };
    // The outcome is ignored: whoever is still in `open` is missing. This has to run after the
    // answers, or ids about to arrive would be reported too.
    auto finish = [this, open](bool) {
        for (const std::string& id : *open)
            if (auto waiting = _inProcess.extract(id))
                for (const Asker& each : waiting.mapped())
                    if (each.Missing) each.Missing(id);
    };
    if (way == Way::Partner)
        ChatsAPI::GetPartnerInfoRequest(asked[0]).For(_life).DoOnFinish(finish).DoOnCompleteAndSend(one);
    else if (way == Way::Search)
        SearchAPI::GetSearchUserInfoRequest(asked[0]).For(_life).DoOnFinish(finish).DoOnCompleteAndSend(one);
    else
        ChatsAPI::GetPartnerInfoBatchRequest(asked).For(_life).DoOnFinish(finish).DoOnCompleteAndSend(
            [one](const Listed<SearchCandidateTemp>& entries) {
                if (entries) std::ranges::for_each(*entries, one);
            });
}

void UsersCacher::Arrive(const Profile& profile, bool dontLoadGifts) {
    EventSystem::Send(DatingSim_CandidateInitializeEvent{profile, dontLoadGifts});
    RefreshUser(profile.Id, profile);
    // Taking the queue out of the map first lets a callback ask for the same id again without
    // changing the list being walked.
    if (auto waiting = _inProcess.extract(profile.Id))
        for (const Asker& asker : waiting.mapped())
            if (asker.Found) asker.Found(profile);
}

} // namespace DatingSim
