/*
 * Registers the components of this model that last for one frame. LikeMatchedAlreadyComponent is
 * not among them, because it has to stay to mark a match as announced.
 */
#include "game/dating/model/Components.h"

#include "engine/ecs/Catalog.h"

namespace DatingSim {

REGISTER_ONE_FRAME(InitializedComponent);
REGISTER_ONE_FRAME(PreInitializedComponent);
REGISTER_ONE_FRAME(CurrencySaveComponent);
REGISTER_ONE_FRAME(AdsShowInterstitialComponent);
REGISTER_ONE_FRAME(LikeComponent);
REGISTER_ONE_FRAME(DislikeComponent);
REGISTER_ONE_FRAME(LikeResultComponent);
REGISTER_ONE_FRAME(LikeMutualComponent);
REGISTER_ONE_FRAME(BanComponent);
REGISTER_ONE_FRAME(GiftComponent);
REGISTER_ONE_FRAME(GiftSendingComponent);
REGISTER_ONE_FRAME(GeneralGiftSendingComponent);
REGISTER_ONE_FRAME(GiftSentComponent);

} // namespace DatingSim
