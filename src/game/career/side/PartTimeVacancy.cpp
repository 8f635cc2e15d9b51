/*
 * Makes part-time offers and takes them back. A vacancy is built together with its employer, the
 * employer is posted to the world, and the vacancy is registered as a row in the main navigation
 * block. Vacancy and employer hold each other, and Withdraw lets go of the employer's side.
 */
#include "game/career/side/PartTimeVacancy.h"

#include "engine/Log.h"
#include "game/career/OrganizationComponents.h"
#include "game/core/Choice.h"
#include "game/core/text/StringUtils.h"
#include "game/model/person/Character.h"
#include "game/ui/navigation/NavigationUtils.h"

struct PartTimeJobGenerationSettings : Settings::Base {
    FIELDS(PartTimeJobGenerationSettings, VacancyCount)
    std::int32_t VacancyCount = 6;
};
REGISTER_SETTINGS(PartTimeJobGenerationSettings);

void PartTimeVacancy::OfferSome(ecs::World& world, const std::string& worldId, const Character& character) {
    const auto& settings = SettingsProvider::Get<PartTimePositionSettings>();
    if (character.AgeInYears() < settings.MinAge) return; // the list is not shown yet
    std::vector<PartTimePosition> open;
    std::set<std::string> names;
    // The name is inserted only after the requirements are met, so a position the character cannot
    // have does not use up its name. Among equal names the first in the settings stays.
    for (const auto& position : settings.Configurations)
        if (position->IsMatchVacancyRequirement(character) && names.insert(position->NameDefault()).second)
            open.push_back(position);
    // With 9 open positions and a setting of 6, six are drawn; with 4 open, all four. Fewer rows
    // appear when Offer finds no employer name.
    int count = std::min(SettingsProvider::Get<PartTimeJobGenerationSettings>().VacancyCount, int(open.size()));
    for (const PartTimePosition& position : Extensions::GetRandomElements(open, count))
        Offer(world, worldId, character, position);
}

std::shared_ptr<PartTimeVacancy> PartTimeVacancy::Offer(ecs::World& world, const std::string& worldId,
                                                        const Character& character, const PartTimePosition& position) {
    std::string name = position->DrawEmployerName();
    // Tested before anything is created or registered, so returning null leaves nothing to undo.
    if (name.empty()) {
        engine::LogWarning("Nobody employs a " + position->ID);
        return nullptr;
    }
    auto employer = std::make_shared<::Organization>(BaseObject::NewId(), character.CurrentLocation());
    employer->SetName(std::move(name));
    auto vacancy = std::make_shared<PartTimeVacancy>(position, employer);
    employer->PartTimeVacancies.push_back(vacancy);
    world.Post(Components::OrganizationComponent{worldId, employer});
    NavigationUtils::RegisterElement(NavigationUtils::Blocks(world), NavigationBlockType::Main, vacancy.get());
    return vacancy;
}

void PartTimeVacancy::Withdraw(ecs::World& world, ::Organization& employer) {
    // The exchange empties the employer's list first, while the temporary keeps the vacancies
    // alive until their rows are removed. A second call finds no offers and does nothing.
    for (const auto& vacancy : std::exchange(employer.PartTimeVacancies, {}))
        NavigationUtils::RemoveElement(NavigationUtils::Blocks(world), NavigationBlockType::Main, vacancy.get());
}

std::optional<NavigationButtonData> PartTimeVacancy::GetButtonData(NavigationElementType) {
    const auto& position = *PartTimePositionConfiguration;
    return NavigationButtonData{
        .Icon = position.IconSetting,
        .Title = position.NameDefault(),
        .Description = StringUtils::Format(CommonText("part_time_row"), {Organization->Name(), position.HoursPerWeek}),
        .MoneyValue = BaseSalary()};
}
