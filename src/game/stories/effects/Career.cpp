/*
 * Turns the school and job flags of a story answer into request components put on the person's own
 * entity, without changing the occupation here. AskedBy fixes the initiator when the table is
 * filled; the target arrives only when the effect runs.
 */
#include "game/career/CareerRequests.h"
#include "game/career/school/EducationEvents.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/stories/effects/StorySubjects.h"

using namespace Components;

namespace {

template<class Request> StorySubjects::Effect AskedBy(Initiator initiator) {
    return [=](const StoryTarget& target) { target.Entity.Put(Request{initiator}); };
}

} // namespace

REGISTER_STORY_SUBJECT(Career) {
    using enum StoryResultPersonFlagChange;
    subjects.OnCharacter[Expelled] = AskedBy<StoryLeaveEducationRequest>(Initiator::Npc);
    subjects.OnCharacter[DropOut] = subjects.OnNpc[Expelled] =
        AskedBy<StoryLeaveEducationRequest>(Initiator::Character);
    subjects.OnCharacter[Fired] = AskedBy<StoryDismissalRequest>(Initiator::Boss);
    subjects.OnNpc[Fired] = AskedBy<StoryDismissalRequest>(Initiator::Character);
    subjects.OnCharacter[Promotion] = [](const StoryTarget& target) {
        auto* job = dynamic_cast<const SimpleWorkService*>(target.Person.CurrentOccupation.get());
        // Without a SimpleWorkService occupation, or in a VIP career, the flag passes without a
        // request.
        if (job && !job->PositionConfiguration->IsVipCareer()) target.Entity.Put(StoryPromotionRequest{});
    };
}
