/*
 * Gives every person one row and lets the list now open decide what that row does. CurrentList
 * finds the open list, IsIn decides whether the person belongs there, and OpensScreen whether a
 * tap leads to the person's own screen. Button and Screen fill in the texts and bars, with special
 * forms for surrogates and for a gang squad. Nothing is stored about membership: it is worked out
 * from the person and the player's character at each call, so a new list needs its case in IsIn
 * and perhaps an entry in OpensScreen.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/outings/MayInviteOut.h"
#include "game/core/LocalizationProvider.h"
#include "game/health/fertility/clinics/SurrogatesSettings.h"
#include "game/model/CommonSettings.h"
#include "game/model/occupation/Occupation.h"
#include "game/model/occupation/underworld/GangMember.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/RelationshipProccessingSettings.h"
#include "game/ui/navigation/EntityRows.h"
#include "game/ui/screens/ScreenUtils.h"

#include <algorithm>

using namespace Components;

namespace {

// Both must have an occupation and the first a real organization. Without that last check, two
// people whose occupations both lack one would count as belonging together.
bool SameOrganization(const Person& a, const Person& b) {
    return a.CurrentOccupation && b.CurrentOccupation && a.CurrentOccupation->Organization &&
           a.CurrentOccupation->Organization == b.CurrentOccupation->Organization;
}

SliderViewData Bar(std::string_view title, float value) {
    return {.Title = LocalizationProvider::GetRandom(title), .Value = value};
}
// A parameter the person does not have is drawn as an empty bar.
SliderViewData Bar(std::string_view title, const Npc& npc, ParameterType type) {
    const Parameter* parameter = npc.Parameters->Get(type);
    return Bar(title, parameter ? parameter->NormalizedValue() : 0);
}

/// The rows of everybody in the lists of people. Each list says here whom it shows.
class NavigationElementsNpc : public ecs::System {
    ecs::Filter<ecs::Inc<PersonComponent>> _persons{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _activeBlocks{this};
    EntityRows _rows{_blocks, {NavigationBlockType::Main, NavigationBlockType::Menu}};

public:
    void Init() override {
        _rows.Follow(_persons, [this](ecs::Entity person) { Add(person); });
    }

private:
    using Type = NavigationElementType;

    // A person without NpcComponent gets a row too, but it is never displayed and a tap on it does
    // nothing. The component is looked up at each call, so the row follows later changes.
    void Add(ecs::Entity person) {
        auto row = std::make_shared<EntityElement>(std::set{Type::NpcScreen}, person);
        row->IsEnableAction = [](ecs::Entity entity, Type) { return entity.Alive(); };
        row->CanDisplayAction = [this](ecs::Entity entity, Type) {
            const auto* npc = entity.TryGet<NpcComponent>();
            return npc && IsIn(CurrentList(), entity, *npc->Npc);
        };
        row->OnClickAction = [this](ecs::Entity entity, Type) {
            const auto* npc = entity.TryGet<NpcComponent>();
            return npc && OpensScreen(CurrentList(), *npc->Npc);
        };
        row->GetButtonDataAction = [this](ecs::Entity entity, Type type, INavigationElement& element) {
            return Button(entity, type, element);
        };
        row->GetScreenDataAction = [this](ecs::Entity entity, Type type) { return Screen(entity, type); };
        _rows.Add(std::move(row));
    }

    // An open point in the Menu block wins over the one in Main. With neither the answer is
    // Unknown, which has no case in IsIn, so nobody is listed.
    Type CurrentList() const {
        auto point = NavigationUtils::GetCurrentPoint(_activeBlocks, NavigationBlockType::Menu);
        if (!point) point = NavigationUtils::GetCurrentPoint(_activeBlocks, NavigationBlockType::Main);
        return point ? point->Type : Type::Unknown;
    }

    // Several lists compare with the player, so without a character every list is empty. A type
    // with no case of its own shows nobody.
    bool IsIn(Type list, ecs::Entity entity, const Npc& npc) const {
        ecs::Entity character = _characters.First();
        if (!character) return false;
        const Person& player = *character.At<CharacterComponent>().Character;
        switch (list) {
        case Type::RelationshipsScreen:
        case Type::Gift:
            return npc.IsRelationship();
        // Teachers and professors are listed whatever their organization; anybody else must share
        // the player's.
        case Type::ColleaguesDirectory:
            return SameOrganization(npc, player) || npc.IsTeacher() || npc.IsProfessor();
        case Type::AssetItem:
            return true;
        case Type::OccupationTeachers:
            return npc.IsTeacher();
        case Type::Professors:
            return npc.IsProfessor();
        case Type::PotteryMasterClass:
        case Type::CarRide:
        case Type::Picnic:
        case Type::HorseRiding:
        case Type::MotorcycleRide:
        case Type::RooftopDate:
        case Type::DanceParty: // romantic, all of them
            return MayInviteOut(player, npc);
        case Type::Surrogate:
            return npc.IsSurrogate();
        // The person must have a GangMemberComponent. The player may lack one, so `own` is tested
        // before its GangId is read.
        case Type::GangMembersList: {
            const auto* member = entity.TryGet<GangMemberComponent>();
            const auto* own = character.TryGet<GangMemberComponent>();
            return member && member->GangId == (own ? own->GangId : std::string());
        }
        case Type::GangSquadMembersList:
            return entity.Has<GangSquadMemberComponent>();
        case Type::StartDynasty:
            return npc.IsKid();
        // The kind of occupation decides. Somebody without an occupation gives a null pointer,
        // which the cast turns into a plain no.
        case Type::Adoption:
            return dynamic_cast<const OrphanageService*>(npc.CurrentOccupation.get()) != nullptr;
        case Type::PrisonRelationshipScreen:
            return SameOrganization(npc, player);
        // Pregnancy is asked first because the next call needs the component to be there. The
        // player must also be one of the parents.
        case Type::Abortion:
            return npc.Pregnancy() && entity.At<PregnancyComponent>().HasParent(player.Id);
        default:
            return false;
        }
    }

    /// Other lists deal with the tap themselves.
    static bool OpensScreen(Type list, const Npc& npc) {
        static const std::set<Type> staying = {
            Type::PotteryMasterClass, Type::CarRide,     Type::Gift,       Type::Picnic,       Type::HorseRiding,
            Type::MotorcycleRide,     Type::RooftopDate, Type::DanceParty, Type::StartDynasty, Type::Adoption};
        // A surrogate never leads to a screen, whichever list is open.
        if (staying.contains(list) || npc.IsSurrogate()) return false;
        // IsIn lets only pregnant people into the Abortion list, so a tap on a row shown there
        // stays in the list.
        return list != Type::Abortion || !npc.Pregnancy();
    }

    // The order matters: a prisoner goes by nickname even if also a teacher. Teachers and
    // professors get a prefix, the last name and the subject, such as "Ms Reed <i>(maths)</i>".
    // All others return early with their full name.
    static std::string Title(const Npc& npc) {
        if (npc.IsPrisoner()) return npc.Nickname;
        std::string subject;
        if (npc.IsTeacher())
            subject = npc.TeacherSpeciality();
        else if (npc.IsProfessor())
            subject = LocalizationProvider::GetRandom("occupation_professor");
        else
            return npc.FullName();
        return SettingsProvider::Get<CommonSettings>().Localization().GetNamePrefix(npc.Gender) + " " + npc.LastName +
               " <i>(" + subject + ")</i>";
    }

    // Later steps overwrite earlier ones. The description starts as the relationship status, or
    // empty without a relationship; StartDynasty replaces it, and a surrogate replaces title and
    // description again. An entity without NpcComponent keeps the plain data of the element.
    NavigationButtonData Button(ecs::Entity entity, Type type, INavigationElement& element) const {
        auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Main, type, &element);
        const auto* component = entity.TryGet<NpcComponent>();
        if (!component) return data;
        const Npc& npc = *component->Npc;
        data.Title = Title(npc);
        data.Description = npc.IsRelationship() ? npc.CompositeRelationshipStatus() : std::string();
        if (CurrentList() == Type::StartDynasty) data.Description = ScreenUtils::WhoIs(npc);
        data.CanTransition = type == Type::NpcScreen;
        // Here the choice is about price, age and looks, so the card returns before the
        // relationship bars are added.
        if (npc.IsSurrogate()) {
            data.Title = npc.FullName();
            data.Description = std::to_string(npc.AgeInYears());
            data.MoneyValue = static_cast<float>(SettingsProvider::Get<SurrogatesSettings>().CalculateCost(npc));
            data.SliderViewData = {Bar("parameter_looks", npc, ParameterType::Looks)};
            return data;
        }
        const auto* squad = entity.TryGet<GangSquadMemberComponent>();
        auto point = NavigationUtils::GetCurrentPoint(_activeBlocks);
        // Strength and cunning replace the relationship bar only in the squad's own list. In other
        // lists the same person looks like everybody else.
        if (squad && point && point->Type == Type::GangSquadMembersList) {
            data.SliderViewData = {Bar("strength", squad->Strength()), Bar("cunning", squad->Cunning())};
            return data;
        }
        data.SliderViewData = {Bar("parameter_relationship", npc, ParameterType::Relationship)};
        // The sympathy bar has two conditions: the family relationship must be found in this
        // setting, and ShowsSympathy must agree. It comes second, after the relationship bar.
        const auto& withSympathy =
            SettingsProvider::Get<RelationshipProccessingSettings>()._relationShipWithoutSympathy;
        if (std::ranges::find(withSympathy, npc.FamilyRelationship) != withSympathy.end() &&
            ScreenUtils::ShowsSympathy(npc))
            data.SliderViewData.push_back(Bar("parameter_sympathy", npc, ParameterType::Sympathy));
        return data;
    }

    // An entity without NpcComponent keeps the default title and description.
    NavigationScreenData Screen(ecs::Entity entity, Type type) const {
        auto data = NavigationUtils::GetElementScreenData(_blocks, NavigationBlockType::Main, type);
        if (const auto* npc = entity.TryGet<NpcComponent>()) {
            data.Title = npc->Npc->GetFullName();
            data.Description = npc->Npc->CompositeRelationshipStatus();
        }
        return data;
    }
};
REGISTER_SYSTEM(NavigationElementsNpc);

} // namespace
