/*
 * Builds the requests about candidates, likes, matches and bans by pairing an endpoint with its
 * body. Nothing is kept here: the search token comes in from the caller each time, and the answer
 * is reached through the returned Prepared. Both kinds of like go to one endpoint and differ in a
 * flag.
 */
#include "game/dating/api/SearchAPI.h"

#include "game/dating/api/Endpoints.h"

namespace DatingSim::SearchAPI {

Prepared<SearchData> GetNextCandidatesRequest(const std::string& searchToken, RequestGroups group) {
    // The empty braces stand for NoBody. The caller's group is passed on here, so a search need
    // not wait in the group that the endpoint names.
    return Prepare(Endpoints::Search, {}, group, searchToken);
}
Prepared<SearchData> GetFilterCandidatesRequest(const std::string& searchToken, const SearchFilter& filter) {
    return Prepare(Endpoints::FilteredSearch, ToBody(filter), {}, searchToken);
}
Prepared<Listed<UserInfoTemp>> GetBestChoiceListRequest(const SearchFilter& filter) {
    return Prepare(Endpoints::BestChoices, ToBody(filter));
}
Prepared<SearchCandidateInfoTemp> GetSearchUserInfoRequest(const std::string& searchId) {
    return Prepare(Endpoints::SearchUserInfo, {searchId});
}
Prepared<NoReply> GetSearchUserInfoBatchRequest(const SearchIds& ids) {
    // The list is itself the whole body, so it goes in without braces around it.
    return Prepare(Endpoints::SearchUserInfoBatch, ids);
}
Prepared<Listed<std::string>> GetLikesListRequest() { return Prepare(Endpoints::WhoLikesMe); }
Prepared<NoReply> GetMyLikesListRequest() { return Prepare(Endpoints::WhomILike); }
Prepared<Listed<std::string>> GetMatchesList() { return Prepare(Endpoints::Matches); }
Prepared<LikeResultData> LikeRequest(const std::string& searchId) {
    return Prepare(Endpoints::Like, {searchId, false});
}
Prepared<LikeResultData> SuperLikeRequest(const std::string& searchId) {
    return Prepare(Endpoints::Like, {searchId, true});
}
Prepared<NoReply> DislikeRequest(const std::string& searchId) { return Prepare(Endpoints::Dislike, {searchId}); }
Prepared<NoReply> BanRequest(const std::string& searchId, int reasonId) {
    return Prepare(Endpoints::Ban, {searchId, reasonId});
}

} // namespace DatingSim::SearchAPI
