#pragma once

#include "engine/ecs/System.h"
#include "game/dating/api/Records.h"

namespace DatingSim {

struct ProfileCache {
    DatingSim::Profile Profile;
    float RefreshedAt = 0;
};

/// The profiles of the others, as one world has heard them. Nobody under 18 gets past it.
///
/// Every asker hears exactly once of each id that is not empty: `found`, at once or later, or else `missing` (the
/// request failed, the server does not know them, or they are too young).
class UsersCacher : public ecs::Shared {
public:
    /// Seconds for which an entry is served without asking again.
    static constexpr float RefreshDelay = 10;
    using Found = std::function<void(const Profile&)>;
    using Missing = std::function<void(const std::string& searchId)>;

    void GetCachedUserOrLoad(const std::string& searchId, Found found, Missing missing = {});
    void GetCachedUsersOrLoad(const SearchIds& ids, Found found, Missing missing = {});
    /// For candidates, whose gifts are not needed yet.
    void GetCachedUserOrLoadSearchWithoutGiftsBatch(const SearchIds& ids, Found found, Missing missing = {});
    /// Loads again who is known and stale; for all others nothing happens.
    void CheckForUpdate(const std::string& searchId, Found found = {});

    void RefreshUser(const std::string& searchId, const Profile& profile);
    /// In the order in which they first came.
    std::vector<ProfileCache> GetValues() const;

private:
    enum class Way { Partner, PartnerBatch, Search };
    struct Asker {
        UsersCacher::Found Found;
        UsersCacher::Missing Missing;
    };

    bool IsFresh(const std::string& searchId) const;
    /// Tells who is fresh, and gives the others.
    SearchIds TellFresh(const SearchIds& ids, const Found& found) const;
    void Load(Way way, const SearchIds& ids, bool dontLoadGifts, const Asker& asker);
    void Arrive(const Profile& profile, bool dontLoadGifts);

    engine::OrderedMap<std::string, ProfileCache> _users;
    std::map<std::string, std::vector<Asker>> _inProcess;
    engine::Lifetime _life;
};

} // namespace DatingSim
