/*
 * Decides whether a scene may start and keeps the ordered set of scenes. Factories register by id
 * during static initialisation; Initialize then builds the configurations in a fixed order, and
 * Add appends further ones. A configuration is asked through CanTriggered, which combines its
 * cooldowns, limits and trigger handlers. Limits and cooldowns are queried by the configuration's
 * id.
 */
#include "game/stories/interactivity/Configuration.h"

#include "engine/Random.h"
#include "game/model/CommonSettings.h"
#include "game/model/person/PersonComponents.h"
#include "game/stories/interactivity/Instance.h"

#include <algorithm>

namespace TriggeredInteractivity {

bool ITriggerHandler::Passes(float chance) {
    // With MaxAutoActivityChance set the threshold is 1 whatever the chance. Otherwise a chance of
    // 0.25 passes a draw of 0.2 and fails one of 0.3.
    float threshold = SettingsProvider::Get<CommonSettings>().MaxAutoActivityChance ? 1 : chance;
    return engine::Single<engine::Random>().Real() <= threshold;
}

Configuration::Configuration(std::string configurationId) : ConfigurationId(std::move(configurationId)) {
    // The default for every scene. Limits are keyed by their type, so a derived constructor that
    // sets this limit again replaces the 1 instead of adding a second limit.
    SetLimit<InvocationLimitTriggerQueue>(1);
}

void Configuration::AddTriggerHandler(std::shared_ptr<ITriggerHandler> triggerHandler) {
    _triggerHandlers.push_back(std::move(triggerHandler));
}

void Configuration::SetNavigationPointVisitDelay(NavigationElementType elementType, int value) {
    auto& delays = _delay.NavigationPointVisitDelay;
    auto known = std::ranges::find(delays, elementType, &NavigationPointVisitDelay::NavigationElementType);
    // Each element type has one entry at most; setting it again overwrites the count.
    if (known == delays.end())
        delays.push_back({elementType, value});
    else
        known->Value = value;
}

bool Configuration::CanTriggered(TriggerData& trigger) const {
    // Handlers come last because asking them can draw a random number and change the trigger. The
    // first one that accepts ends the search, so later handlers are not asked.
    return CooldownFinished() && !IsLimitReached() &&
           std::ranges::any_of(_triggerHandlers, [&](const auto& handler) { return handler->CanTriggered(trigger); });
}

bool Configuration::CooldownFinished() const {
    // All cooldowns must have finished; a scene without one counts as finished.
    return std::ranges::all_of(_cooldowns,
                               [&](const auto& entry) { return entry.second->IsFinished(ConfigurationId); });
}

bool Configuration::IsLimitReached() const {
    // One reached limit is enough to block the scene.
    return std::ranges::any_of(_limits, [&](const auto& entry) { return entry.second->IsReached(ConfigurationId); });
}

void Configuration::StartCooldowns() const {
    for (const auto& [kind, cooldown] : _cooldowns) cooldown->ReSetup(ConfigurationId);
}

Interactivity::Entity::Interactivity Configuration::CreateInteractivityComponent(std::string uniqInteractivityId,
                                                                                 const TriggerData& trigger) const {
    const std::string& characterId = trigger.Character.At<Components::CharacterComponent>().Character->Id;
    return {std::make_shared<Instance>(std::move(uniqInteractivityId), ConfigurationId, characterId, trigger.NpcIds(),
                                       trigger.ParticipantsIds(), trigger.Payload)};
}

namespace {

// Both ends are included, which gives 34 steps, from SC_FBI_10001 to SC_FBI_10034.
constexpr int FirstScenarioStep = 10001, LastScenarioStep = 10034;

std::map<std::string, ConfigurationSet::Factory>& RegisteredConfigurations() {
    // A local static, so it exists whichever file registers first.
    static std::map<std::string, ConfigurationSet::Factory> factories; // filled before the program starts
    return factories;
}

} // namespace

const std::vector<std::string>& ConfigurationSet::MiniEventIds() {
    static const std::vector<std::string> ids = {
        "AA_ROM_00001", "AA_WRK_00002", "AA_FAM_00003", "AA_FAM_00004", "AA_FAM_00005", "AA_ROM_00006",
        "AA_ROM_00007", "AA_SCH_00008", "AA_SCH_00009", "AA_WRK_00010", "AA_FRI_00012", "AA_ROM_00013",
        "AA_RND_00015", "AA_WRK_00016", "AA_SCH_00018", "AA_WRK_00027", "AA_DOG_00028", "AA_DOG_00029",
        "AA_DOG_00030", "AA_DOG_00031", "AA_DOG_00032", "AA_DOG_00033", "AA_DOG_00034", "AA_DOG_00035"};
    return ids;
}

bool ConfigurationSet::Register(const std::string& id, Factory factory) {
    // A repeated id throws while static variables are being initialised, which ends the program at
    // launch. The returned true only gives the registering variable a value.
    if (!RegisteredConfigurations().emplace(id, factory).second) throw std::logic_error("two scenes are called " + id);
    return true;
}

void ConfigurationSet::Initialize(bool withScenario) {
    // The order of this list becomes the order of the set, so mini-events go before scenario
    // steps.
    std::vector<std::string> ids = MiniEventIds();
    for (int step = FirstScenarioStep; withScenario && step <= LastScenarioStep; ++step)
        ids.push_back("SC_FBI_" + std::to_string(step));
    // Starting from an empty set lets Initialize run again without Add finding duplicates. Plain
    // pointers from an earlier GetById must not be used after this.
    engine::Single<ConfigurationSet>()._configurations.clear();
    for (const std::string& id : ids)
        if (auto found = RegisteredConfigurations().find(id); found != RegisteredConfigurations().end())
            Add(found->second(id));
}

void ConfigurationSet::Add(std::shared_ptr<Configuration> configuration) {
    // Ids must be unique in the set, because GetById returns the first match.
    if (GetById(configuration->ConfigurationId))
        throw std::logic_error("the set already holds " + configuration->ConfigurationId);
    engine::Single<ConfigurationSet>()._configurations.push_back(std::move(configuration));
}

const std::vector<std::shared_ptr<Configuration>>& ConfigurationSet::GetByTrigger() {
    return engine::Single<ConfigurationSet>()._configurations;
}

const Configuration* ConfigurationSet::GetById(const std::string& id) {
    // A linear search; the set keeps ownership of what the returned pointer refers to.
    auto found = std::ranges::find(GetByTrigger(), id, &Configuration::ConfigurationId);
    return found == GetByTrigger().end() ? nullptr : found->get();
}

} // namespace TriggeredInteractivity
