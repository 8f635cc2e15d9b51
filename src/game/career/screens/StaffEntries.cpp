#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/person/RoleComponents.h"
#include "game/ui/navigation/NavigationEntry.h"

using namespace Components;

namespace {

/// There while somebody of this role lives, and locked: the row says that they are met in the list of the class.
template<class Role, NavigationElementType Entry> class StaffEntry : public NavigationDoor {
    ecs::Filter<ecs::Inc<Role>, ecs::Exc<IsDeathEvent>> _staff{this};

public:
    StaffEntry() : NavigationDoor(NavigationBlockType::Main, {Entry}) {}
    bool CanDisplay(NavigationElementType) override { return !_staff.Empty(); }
    bool IsEnable(NavigationElementType) override { return false; }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        auto data = NavigationDoor::GetButtonData(type);
        data->Description = CommonText("occupation_staff_in_class_list");
        return data;
    }
};

using TeachersSystem = StaffEntry<TeacherComponent, NavigationElementType::OccupationTeachers>;
using ProfessorsSystem = StaffEntry<ProfessorComponent, NavigationElementType::Professors>;
REGISTER_SYSTEM_AS(TeachersSystem, "TeachersSystem");
REGISTER_SYSTEM_AS(ProfessorsSystem, "ProfessorsSystem");

} // namespace
