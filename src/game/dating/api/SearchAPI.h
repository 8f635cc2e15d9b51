/*
 * Declares the requests for browsing candidates and judging them. Each function returns a Prepared
 * typed by the answer it expects. The lists are Listed, so a caller must check that one came
 * before reading it.
 */
#pragma once

#include "game/dating/api/Records.h"

/// Candidates, likes, matches and reports.
namespace DatingSim::SearchAPI {

Prepared<SearchData> GetNextCandidatesRequest(const std::string& searchToken,
                                              RequestGroups group = RequestGroups::SearchFilterQueue);
Prepared<SearchData> GetFilterCandidatesRequest(const std::string& searchToken, const SearchFilter& filter);
// Unlike the two searches above, this one brings whole entries, so their profiles need no second
// request.
Prepared<Listed<UserInfoTemp>> GetBestChoiceListRequest(const SearchFilter& filter);
Prepared<SearchCandidateInfoTemp> GetSearchUserInfoRequest(const std::string& searchId);
Prepared<NoReply> GetSearchUserInfoBatchRequest(const SearchIds& ids);
Prepared<Listed<std::string>> GetLikesListRequest();
Prepared<NoReply> GetMyLikesListRequest();
Prepared<Listed<std::string>> GetMatchesList();
Prepared<LikeResultData> LikeRequest(const std::string& searchId);
Prepared<LikeResultData> SuperLikeRequest(const std::string& searchId);
Prepared<NoReply> DislikeRequest(const std::string& searchId);
Prepared<NoReply> BanRequest(const std::string& searchId, int reasonId);

} // namespace DatingSim::SearchAPI
