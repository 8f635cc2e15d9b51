/*
 * Shows the standing job offers as rows in the main navigation block. `EntityRows` follows the
 * vacancy entities and calls `Add` for one that appears; the row keeps that entity, and its texts,
 * pay and picture are read from the offer when the button data is asked for.
 */
#include "engine/ecs/Catalog.h"
#include "game/crime/prison/jobs/PrisonJobSettings.h"
#include "game/ui/navigation/EntityRows.h"

using namespace Components;

namespace {

/// A row for each job on offer. What a tap does is up to `PrisonJobSystem`.
class NavigationElementsPrisonJobVacancy : public ecs::System {
    using Type = NavigationElementType;
    ecs::Filter<ecs::Inc<PrisonVacancyComponent>> _vacancies{this};
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    // Declared after `_blocks`, because members are initialised in the order of declaration and
    // this one is built from it.
    EntityRows _rows{_blocks, {NavigationBlockType::Main}};

public:
    void Init() override {
        _rows.Follow(_vacancies, [this](ecs::Entity vacancy) { Add(vacancy); });
    }

private:
    void Add(ecs::Entity vacancy) {
        // The row carries the vacancy itself; `PrisonJobSystem::Answer` takes it from there to
        // know which offer was tapped.
        auto row = std::make_shared<EntityElement>(std::set{Type::PrisonJobVacancy}, vacancy);
        row->IsEnableAction = row->CanDisplayAction = [](ecs::Entity, Type) { return true; };
        row->GetButtonDataAction = [this](ecs::Entity entity, Type type, INavigationElement& element) {
            auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Main, type, &element);
            // The offer may be gone by the time the row is asked; the block's general data then
            // stands as it is.
            if (const auto* offer = entity.TryGet<PrisonVacancyComponent>()) Describe(*offer, data);
            return data;
        };
        _rows.Add(std::move(row));
    }

    static void Describe(const PrisonVacancyComponent& offer, NavigationButtonData& data) {
        const auto& settings = PrisonJobSettings::Get();
        const PrisonJobConfiguration& job = settings.PrisonJobConfigurationByType(offer.PrisonJobType);
        data.Title = job.Name();
        data.Description =
            LocalizationProvider::GetRandom(settings.Text, reflect::NameOf(job.PrisonJobType) + "/about");
        data.MoneyValue = offer.DayIncome;
        // A job without a picture keeps the one from the block's data.
        if (!job.Icon.empty()) data.Icon = job.Icon;
    }
};
REGISTER_SYSTEM(NavigationElementsPrisonJobVacancy);

} // namespace
