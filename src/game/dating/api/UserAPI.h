#pragma once

#include "game/dating/api/Records.h"

/// The account: who the player is, their profile, tags and fame.
namespace DatingSim::UserAPI {

/// The account's password; empty without one.
std::string PlayerId();
bool IsRegistered();
/// Forgets the account.
void Die();

/// Makes an account and keeps it before anybody else hears of it; with an account, it only asks for its data. While one
/// registration is under way every asker gets that one.
Prepared<UserData> RegisterRequest();
Prepared<UserData> ResetRegisterRequest();
/// These two are none without an account.
std::optional<Prepared<UserData>> GetUserDataRequest();
std::optional<Prepared<NoReply>> SetUserDataRequest(const std::string& userName, const std::string& data);
/// Without its gifts, which the server counts itself.
Prepared<NoReply> SetUserInfoRequest(const Profile& profile);

Prepared<UserInfoTemp> GetUserInfoRequest(RequestGroups group = RequestGroups::WithoutQueue);
Prepared<NoReply> SetDeadRequest();
Prepared<Listed<std::string>> GetMyTagsRequest();
Prepared<Listed<std::string>> GetUserTagsRequest(const std::string& searchId);
Prepared<NoReply> AddTagsRequest(const std::vector<std::string>& tags);
Prepared<NoReply> RemoveTagsRequest(const std::vector<std::string>& tags);
Prepared<NoReply> SetTagsRequest(const std::vector<std::string>& tags);
Prepared<std::optional<FameEntry>> GetFame(const std::string& searchId);

} // namespace DatingSim::UserAPI
