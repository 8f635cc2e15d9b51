/*
 * Moves things between owners and adds up what they cost. HandOver changes the owner on the shared
 * item, then either ends the upkeep of a thing already in the world or posts an entity for a new
 * one. Both forms of UpkeepOf read the payments attached to a thing's entity.
 */
#include "game/economy/assets/Ownership.h"

#include "game/economy/Payments.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/person/Person.h"

using namespace Components;

namespace {

// Payments that already run are cancelled by request, while those still waiting to be created are
// destroyed directly.
void EndUpkeep(ecs::World& world, ecs::Entity thing, const std::string& assetId) {
    if (const auto* bills = thing.TryGet<PaymentOwner>())
        for (const auto& payment : bills->Payments) world.Post(CancelPaymentRequest{payment->Id});
    // That of a thing which was bought in this very run has not begun yet.
    for (ecs::Entity request : ecs::Query<ecs::Inc<CreatePaymentRequest>>(world))
        if (request.At<CreatePaymentRequest>().OwnerId == assetId) request.Destroy();
}

} // namespace

bool Ownership::HandOver(ecs::World& world, const std::shared_ptr<AssetItem>& asset, const Person* to,
                         WorldDate since) {
    // Tested before anything changes, so a refusal leaves owner and upkeep as they were.
    if (!asset || (to && !asset->MayBelongTo(*to))) return false;
    asset->ChangeOwner(to ? to->Id : std::string(), since);
    if (ecs::Entity thing = Belongings::EntityOf(world, asset->Id)) {
        EndUpkeep(world, thing, asset->Id);
    } else if (to) {
        // Without a world the thing is still posted, with an empty world id.
        ecs::Entity home = ecs::Query<ecs::Inc<WorldComponent>>(world).First();
        world.Post(AssetItemComponent{home ? home.At<WorldComponent>().Id : std::string(), asset});
    }
    return true;
}

float Ownership::UpkeepOf(ecs::World& world, const AssetItem& asset) {
    float upkeep = 0;
    // A thing without bills adds nothing and gives 0.
    if (const auto* bills = Belongings::EntityOf(world, asset.Id).TryGet<PaymentOwner>())
        for (const auto& payment : bills->Payments) upkeep += payment->Value;
    return upkeep;
}

float Ownership::UpkeepOf(ecs::World& world, const std::string& ownerId) {
    float upkeep = 0;
    for (const auto& asset : Belongings::Of(world, ownerId)) upkeep += UpkeepOf(world, *asset);
    return upkeep;
}
