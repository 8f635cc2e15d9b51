/*
 * Makes and keeps the account, and builds the requests about it. The player id is stored among the
 * secrets, and IsRegistered, the login and the data requests read it from there. KeepAccount alone
 * writes it here and sets the network token in the same step, so the two change together.
 * RegisterRequest first looks for a kept account, then for a registration under way, and only then
 * starts a new one.
 */
#include "game/dating/api/UserAPI.h"

#include "engine/platform/Device.h"
#include "engine/platform/Secrets.h"
#include "game/dating/api/Endpoints.h"
#include "game/dating/net/Network.h"

namespace DatingSim::UserAPI {
namespace {

struct Registration {
    Prepared<UserData> UnderWay;
};

std::string BundleId() { return engine::Single<engine::Device>().ApplicationId; }

void KeepAccount(const std::string& playerId) {
    engine::Single<engine::Secrets>().Set(Network::SecretKey("player_id"), playerId);
    // An empty id has to give an empty token: a lone "Bearer " would still look like one to code
    // that tests Network::Token() with empty().
    Network::SetToken(playerId.empty() ? "" : "Bearer " + playerId);
}

} // namespace

std::string PlayerId() { return engine::Single<engine::Secrets>().Get(Network::SecretKey("player_id")).value_or(""); }
bool IsRegistered() { return !PlayerId().empty(); }
void Die() { KeepAccount({}); }

Prepared<UserData> RegisterRequest() {
    if (auto login = GetUserDataRequest()) return *login;
    Prepared<UserData>& underWay = engine::Single<Registration>().UnderWay;
    // Inner is null before the first registration. One that has finished is no longer pending, so
    // after a failure the next call starts afresh.
    if (underWay.Inner && underWay.Inner->IsPending()) return underWay;

    // Shared by the reader, which fills it, and the returned Prepared, so the answer outlives this
    // call.
    auto data = std::make_shared<UserData>();
    auto read = [data](const std::string& body) -> std::optional<std::string> {
        if (auto fault = ReadReply(body, true, &reflect::TypeOf<UserData>(), data.get())) return fault;
        // The id becomes part of a header, where a line break would spoil the request. Returning
        // here leaves the kept account as it was.
        if (data->PlayerId.empty() || !IsPrintable(data->PlayerId)) return "the account is not fit for a header";
        KeepAccount(data->PlayerId);
        return std::nullopt;
    };
    const auto& endpoint = Endpoints::Register;
    return underWay = {PrepareRequest(endpoint, json::Write(RegisterBody{BundleId()}), endpoint.Group, {}, read), data};
}

Prepared<UserData> ResetRegisterRequest() {
    // Has to come first, or RegisterRequest would find the old account and only ask for its data.
    Die();
    return RegisterRequest();
}

std::optional<Prepared<UserData>> GetUserDataRequest() {
    if (!IsRegistered()) return std::nullopt;
    return Prepare(Endpoints::GetUserData, {BundleId(), PlayerId()});
}

std::optional<Prepared<NoReply>> SetUserDataRequest(const std::string& userName, const std::string& data) {
    if (!IsRegistered()) return std::nullopt;
    return Prepare(Endpoints::SetUserData, {PlayerId(), userName, data});
}

Prepared<NoReply> SetUserInfoRequest(const Profile& profile) {
    ProfileSave save = ToSave(profile);
    save.Gifts.reset();
    return Prepare(Endpoints::SetUserInfo,
                   {ToProfileText(save), profile.Country, profile.City, profile.Age, profile.Sex});
}

Prepared<UserInfoTemp> GetUserInfoRequest(RequestGroups group) { return Prepare(Endpoints::GetUserInfo, {}, group); }
Prepared<NoReply> SetDeadRequest() { return Prepare(Endpoints::SetDead); }
Prepared<Listed<std::string>> GetMyTagsRequest() { return Prepare(Endpoints::MyTags); }
Prepared<Listed<std::string>> GetUserTagsRequest(const std::string& searchId) {
    return Prepare(Endpoints::UserTags, {searchId});
}
Prepared<NoReply> AddTagsRequest(const std::vector<std::string>& tags) { return Prepare(Endpoints::AddTags, {tags}); }
Prepared<NoReply> RemoveTagsRequest(const std::vector<std::string>& tags) {
    return Prepare(Endpoints::RemoveTags, {tags});
}
Prepared<NoReply> SetTagsRequest(const std::vector<std::string>& tags) { return Prepare(Endpoints::SetTags, {tags}); }
Prepared<std::optional<FameEntry>> GetFame(const std::string& searchId) { return Prepare(Endpoints::Fame, {searchId}); }

} // namespace DatingSim::UserAPI
