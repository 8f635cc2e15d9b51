/*
 * Lists the jobs on offer as rows of the main block, with the famous ones sorted behind doors by
 * group. The table CareersOf feeds both sides: the doors are made from its keys, and a famous row
 * looks up the open group in it. Each row calls back into NavigationElementsVacancy for its
 * visibility and its button, so both follow the present state of the character and the vacancy.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/jobs/Hiring.h"
#include "game/career/jobs/Vacancy.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/navigation/EntityRows.h"
#include "game/ui/navigation/NavigationEntry.h"

#include <map>

using namespace Components;

namespace {

using Type = NavigationElementType;

/// Which careers a category of the famous jobs lists.
const std::map<Type, std::set<VipCareerType>> CareersOf = {
    {Type::VipArmy, {VipCareerType::Army, VipCareerType::Navy, VipCareerType::AirForce}},
    {Type::VipMafia,
     {VipCareerType::Yakuza, VipCareerType::Triad, VipCareerType::SicilianMafia, VipCareerType::LatinMafia}},
    {Type::VipCelebrity, {VipCareerType::Actor, VipCareerType::Model, VipCareerType::Musician}},
    {Type::VipGuardiansOfThePeople, {VipCareerType::FBI, VipCareerType::Police, VipCareerType::Firefighter}},
    {Type::VipPolitics, {VipCareerType::Politician}},
};

/// The door to the famous careers, and those of their groups.
class VipVacanciesCategory : public NavigationDoor {
    // Built from the table, so a group added there gets its door without a change here.
    static std::set<Type> Doors() {
        std::set<Type> doors{Type::VipVacanciesCategory};
        for (const auto& [group, careers] : CareersOf) doors.insert(group);
        return doors;
    }

public:
    VipVacanciesCategory() : NavigationDoor(NavigationBlockType::Main, Doors()) {}
    // A famous row is displayed only while its group is the current point. Seen from outside, a
    // group would seem to have no rows, so the doors must not depend on them.
    bool IgnoreChildrenDisplayCheck(Type) override { return true; }
};
REGISTER_SYSTEM(VipVacanciesCategory);

/// The rows of all jobs on offer. What a tap does is up to the applications.
class NavigationElementsVacancy : public ecs::System {
    ecs::Filter<ecs::Inc<VacancyComponent>> _vacancies{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _activeBlocks{this};
    ecs::Service<Tracker> _tracker{this};
    // Must stay below _blocks, which it is constructed from, since members are initialised in the
    // order of declaration.
    EntityRows _rows{_blocks, {NavigationBlockType::Main}};

public:
    void Init() override {
        _rows.Follow(_vacancies, [this](ecs::Entity vacancy) { Add(vacancy); });
    }

private:
    // The entity must still have its VacancyComponent; callers that may come later check for that
    // first.
    static const SimpleWorkService& JobOf(ecs::Entity vacancy) {
        return *vacancy.At<VacancyComponent>().Vacancy->Service;
    }

    void Add(ecs::Entity vacancy) {
        // Famous or not is settled once, when the row is added, and fixes the type under which it
        // is asked for later.
        bool famous = JobOf(vacancy).PositionConfiguration->IsVipCareer();
        auto row = std::make_shared<EntityElement>(std::set{famous ? Type::VipVacancy : Type::Vacancy}, vacancy);
        row->IsEnableAction = [](ecs::Entity, Type) { return true; };
        row->CanDisplayAction = [this](ecs::Entity entity, Type type) { return CanDisplay(entity, type); };
        row->OnClickAction = [](ecs::Entity, Type) { return false; };
        row->GetButtonDataAction = [this](ecs::Entity entity, Type type, INavigationElement& element) {
            return Button(entity, type, element);
        };
        _rows.Add(std::move(row));
    }

    bool CanDisplay(ecs::Entity vacancy, Type type) const {
        // Alive is tested first, because IsTaken reads the component of the vacancy.
        if (!vacancy.Alive() || IsTaken(vacancy)) return false;
        // Ordinary jobs are listed at any age and without a character; the conditions below are
        // for famous ones.
        if (type == Type::Vacancy) return true;
        ecs::Entity character = _characters.First();
        if (!character || !IsAdult(*character.At<CharacterComponent>().Character)) return false;
        auto point = NavigationUtils::GetCurrentPoint(_activeBlocks, NavigationBlockType::Main);
        // Without a current point, or at one that is no group, the search ends at end() and the
        // row stays hidden. At VipArmy a Navy job is shown and a Police job is not.
        auto category = point ? CareersOf.find(point->Type) : CareersOf.end();
        return category != CareersOf.end() &&
               category->second.contains(JobOf(vacancy).PositionConfiguration->VipCareerType);
    }
    /// Nobody applies for the job they have.
    bool IsTaken(ecs::Entity vacancy) const {
        ecs::Entity character = _characters.First();
        // Compares addresses, not contents: the job counts as taken only if the character's
        // occupation is the very object on offer. An equal job elsewhere stays in the list.
        return character && character.At<CharacterComponent>().Character->CurrentOccupation.get() == &JobOf(vacancy);
    }

    NavigationButtonData Button(ecs::Entity vacancy, Type type, INavigationElement& element) const {
        auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Main, type, &element);
        // A row can be asked for its button after the vacancy has lost its component; it then gets
        // the general data, as JobOf would have nothing to read.
        if (!vacancy.Has<VacancyComponent>()) return data;
        const SimpleWorkService& job = JobOf(vacancy);
        const PositionConfiguration& position = *job.PositionConfiguration;
        ecs::Entity character = _characters.First();
        // The position's name may depend on who holds it, so the character is passed along, or
        // null when there is none.
        data.Title = position.IsVipCareer()
                         ? LocalizationProvider::GetRandom(reflect::NameOf(position.VipCareerType))
                         : position.Name(character ? character.At<CharacterComponent>().Character.get() : nullptr);
        data.MoneyValue = job.Salary * WorldDate::MonthsInYear;
        // A famous career is called like its employer, so there the rung is told.
        data.Description = position.IsVipCareer()
                               ? position.Name(character ? character.At<CharacterComponent>().Character.get() : nullptr)
                               : job.Organization->Name();
        // A job out of reach stays visible but is marked as not clickable. Without a character
        // nothing is marked.
        data.ClickableDisable =
            character && !IsWithinReach(position, *character.At<CharacterComponent>().Character, *_tracker);
        // An empty icon setting keeps the icon that came with the element's general data.
        if (!position.IconSetting.empty()) data.Icon = position.IconSetting;
        return data;
    }
};
REGISTER_SYSTEM(NavigationElementsVacancy);

} // namespace
