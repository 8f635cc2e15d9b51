#pragma once
#include "engine/Lifetime.h"
#include "game/dating/model/Components.h"

#include <set>

namespace DatingSim {

struct GiftOrder {
    std::string SearchId; ///< whom it is for
    Gifts GiftId = Gifts::None;
    std::function<void()> OnStart, OnSuccess;
    std::function<void(const std::string&, GiftSendErrorType)> OnFailed;
};
struct DatingSim_GiftSendEvent : GiftOrder {};
/// In the public room, where only the server looks into the purse.
struct DatingSim_GeneralGiftSendEvent : GiftOrder {};

/// Gives the user's profile a record of every gift. If any was missing, their personal gifts begin anew with those.
void FillStartGifts(ecs::Entity user);

/// Asks how many of each gift somebody else has, but not twice at a time.
class ReceivedGiftsLoader {
public:
    void Reload(const Profile& profile);

private:
    std::set<std::string> _loadingIds;
    engine::Lifetime _life;
};

} // namespace DatingSim
