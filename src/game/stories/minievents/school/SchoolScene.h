#pragma once

#include "game/model/occupation/EducationService.h"
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {

/// Follows anything that I do at school, once I am home again. It finds its own people: a pupil, then a parent.
class SchoolScene : public MiniEvent {
public:
    explicit SchoolScene(std::string id) : MiniEvent(std::move(id)) {
        constexpr float AnyDay = 0.35f;
        On<SchoolNurse>(AnyDay);
        On<SchoolLibrary>(AnyDay);
        On<StudyHarder>(AnyDay);
        On<OccupationSkip>(AnyDay);
        Life(1);
        BackAtHome();
    }

protected:
    bool StillFits(const Scene& s) const override { return s.Education() && s.Education()->IsSchool(); }
    static bool LikesMe(const Npc& npc) {
        return npc.Parameters->Get(Relationship)->Value() > 40 && npc.PersonalRelationship() != Status::Enemy;
    }
    static bool ListensToMe(const Scene& s) { return s.Roll() <= s.Npc(0, Relationship) * 0.5f + 20; }
};

} // namespace MiniEvents
