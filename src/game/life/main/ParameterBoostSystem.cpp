/*
 * Offers boosts for parameters in need and pays them out after a reward video. In a new year Offer
 * drops the old offers and activates a random few of the boosters that are due. A click stores the
 * type, the owner and the ID of a free video, and from then on Run asks after that video through
 * CheckVideo until it has a result. Success leads to Reward, which finds the owner by ID among
 * characters, NPCs and animals, and Boost changes the parameter and shows the popup. Without a
 * video or a success, Refuse shows a message instead.
 */
#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "game/core/Choice.h"
#include "game/model/WorldDateModule.h"
#include "game/model/animals/AnimalMessages.h"
#include "game/model/animals/DogComponents.h"
#include "game/model/parameters/ParameterBoost.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/services/RewardVideo.h"
#include "game/social/communication/Speech.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/popups/ShowPopup.h"

#include <set>

REGISTER_SETTINGS(ParameterBoostSettings);

using namespace Components;

namespace {

const ParameterBoostSettings& Boosts() { return SettingsProvider::Get<ParameterBoostSettings>(); }
std::string BoostText(std::string_view key) { return LocalizationProvider::GetRandom(Boosts().Text, key); }

/// What the character has to say about it changes with the years.
std::string CharacterText(ParameterType type, const Person& me) {
    const std::string plain = "text/" + reflect::NameOf(type), inside = AsToldTo(me, Boosts().Text, plain);
    // A key that AsToldTo has changed is used as it is. The plain key goes on to be split by age.
    if (inside != plain) return BoostText(inside);
    const int age = me.AgeInYears();
    struct Ages {
        int Below;
        const char* Name;
    };
    static constexpr Ages All[] = {{5, "5"}, {10, "10"}, {18, "18"}, {60, "60"}, {INT32_MAX, "inf"}};
    // The first bound above the age wins, so a birthday on the bound moves one group up: age 9
    // gives "10", age 10 gives "18", age 60 gives "inf". INT32_MAX closes the list so that the
    // search finds an entry and its result can be dereferenced.
    const Ages& ages = *std::ranges::find_if(All, [age](const Ages& candidate) { return age < candidate.Below; });
    // Stress at the ages 5 to 9 draws its number from Whole(3), everything else from Whole(5). The
    // number ends the key, as in text/Stress_up_to_10_ and then the number, so the texts must have
    // an entry for each number that can be drawn.
    bool few = type == ParameterType::Stress && ages.Below == 10;
    return BoostText("text/" + reflect::NameOf(type) + "_up_to_" + ages.Name + "_" +
                     std::to_string(engine::Single<engine::Random>().Whole(few ? 3 : 5)));
}

/// Each year some low parameters get a helping hand, for a video.
class ParameterBoostSystem : public ecs::System, public EventListener {
    template<class... T> using Filter = ecs::Filter<ecs::Inc<T...>>;

    Filter<CharacterComponent> _characters{this};
    ecs::Filter<ecs::Inc<NpcComponent>, ecs::Exc<IsDeathEvent>> _npcs{this};
    Filter<AnimalComponent> _animals{this};
    Filter<NextWorldDateIteration> _years{this};
    Filter<ParameterBoostComponent> _boosters{this};
    Filter<RewardVideo, RewardVideoStatus> _claimedVideos{this};
    // Videos without a status can still be taken; one that has a RewardVideoStatus is found in
    // _claimedVideos instead.
    ecs::Filter<ecs::Inc<RewardVideo>, ecs::Exc<RewardVideoStatus>> _freeVideos{this};

    // Type and owner are kept from the click because Reward is reached from CheckVideo, where the
    // click is no longer at hand.
    ParameterType _type{};
    std::string _ownerId;
    std::string _videoId; ///< empty while no video is awaited

public:
    void Init() override {
        EventSystem::Subscribe<Messages::ParameterBooster_OnClick>(this, &ParameterBoostSystem::OnClick);
    }
    void Run() override {
        if (!_years.Empty()) Offer();
        if (!_videoId.empty()) CheckVideo();
    }

private:
    static bool IsOfNpcs(ParameterType type) {
        return type == ParameterType::Relationship || type == ParameterType::Sympathy;
    }
    static bool IsDue(const ParameterBoostComponent& booster) {
        // With a last view in year 30 and a wait of 3, the booster is due from year 33 on.
        return WorldDateModule::CurrentDate().TotalYears() - booster.LastView.TotalYears() >= booster.YearsToNextView;
    }
    // Stress is in need above the boundary, the other types below it, and a value right on the
    // boundary is in need of nothing. A person who lacks the parameter is passed over, and so is
    // anyone not adult when it comes to Sympathy.
    static bool IsNeeded(const Person& person, ParameterType type) {
        const Parameter* parameter = person.Parameters->Get(type);
        if (!parameter || (type == ParameterType::Sympathy && !IsAdult(person))) return false;
        auto boundary = static_cast<float>(Boosts().BoundaryParameterValue);
        return type == ParameterType::Stress ? parameter->Value() > boundary : parameter->Value() < boundary;
    }
    void Collect(const Person& person, bool npc, std::vector<ParameterType>& candidates) const {
        // Runs once per person, so a type can end up in the list several times: three NPCs with a
        // low Relationship give three entries. The set in Offer folds repeated picks into one.
        for (ecs::Entity entity : _boosters) {
            const auto& booster = entity.At<ParameterBoostComponent>();
            if (IsOfNpcs(booster.Type) == npc && IsDue(booster) && IsNeeded(person, booster.Type))
                candidates.push_back(booster.Type);
        }
    }

    void Offer() {
        // An offer nobody took ends with the year, before the new ones are drawn.
        for (ecs::Entity entity : _boosters) entity.At<ParameterBoostComponent>().IsActive = false;
        std::vector<ParameterType> ofCharacter, ofNpcs;
        for (ecs::Entity entity : _characters) Collect(*entity.At<CharacterComponent>().Character, false, ofCharacter);
        for (ecs::Entity entity : _npcs) {
            const Npc& npc = *entity.At<NpcComponent>().Npc;
            if (npc.PersonalRelationship() != PersonalRelationshipType::None) Collect(npc, true, ofNpcs);
        }
        std::set<ParameterType> chosen;
        for (const auto& candidates : {ofCharacter, ofNpcs}) {
            // The limit holds for each group by itself: with MaxActiveBoosters at 2, character and
            // NPCs together can get up to four. The minimum keeps the request within the list, and
            // an empty list asks for 0.
            int count = std::min(static_cast<int>(candidates.size()), Boosts().MaxActiveBoosters);
            for (ParameterType type : Extensions::GetRandomElements(candidates, count)) chosen.insert(type);
        }
        for (ecs::Entity entity : _boosters) {
            auto& booster = entity.At<ParameterBoostComponent>();
            if (!chosen.contains(booster.Type)) continue;
            // Only a chosen booster starts a new wait. One that was due but not drawn keeps its
            // old LastView and is still due next year.
            booster.LastView = WorldDateModule::CurrentDate();
            booster.YearsToNextView = Boosts().YearsToNextBoost.GetRandom();
            booster.IsActive = true;
        }
    }

    void OnClick(const std::shared_ptr<Messages::ParameterBooster_OnClick>& click) {
        _type = click->Type;
        _ownerId = click->ParametersOwnerId;
        // The booster goes off before a video is looked for, so the click uses up the offer even
        // when it ends in Refuse.
        for (ecs::Entity entity : _boosters)
            if (auto& booster = entity.At<ParameterBoostComponent>(); booster.Type == _type) booster.IsActive = false;
        if (ecs::Entity video = _freeVideos.First()) {
            Home().Post(ShowRewardVideoRequest{});
            _videoId = video.At<RewardVideo>().ID;
        } else {
            Refuse("header/ad_not_load", "ad_not_load");
        }
    }

    void Refuse(std::string_view header, std::string_view content) {
        PopupExtensions::PopupOk(Home(), BoostText(header), BoostText(content), Boosts().ActivityIcon.Value(),
                                 HapticPattern::Selection);
    }

    void CheckVideo() {
        for (ecs::Entity entity : _claimedVideos) {
            if (entity.At<RewardVideo>().ID != _videoId) continue;
            VideoShowSuccess success = entity.At<RewardVideoStatus>().VideoSuccess;
            // No result yet: _videoId stays set and the next Run asks again.
            if (success == VideoShowSuccess::None) continue;
            // Cleared before the payout, or the next Run would find the same finished video and
            // pay again.
            _videoId.clear();
            if (success == VideoShowSuccess::Success) return Reward();
            return Refuse("header/unsuccessful", "ad_not_watched");
        }
    }

    void Reward() {
        for (ecs::Entity entity : _characters) {
            const auto& character = entity.At<CharacterComponent>().Character;
            if (character->Id != _ownerId) continue;
            Boost(*character, Boosts().CharacterParameterReward, CharacterText(_type, *character));
            // Sent after Boost, so that a listener finds the new value already in the parameter.
            EventSystem::Send(Messages::MainScreen_ParameterChanged(character, _type));
        }
        for (ecs::Entity entity : _npcs) {
            const auto& npc = entity.At<NpcComponent>().Npc;
            if (npc->Id != _ownerId) continue;
            const Character& me = *_characters.First().At<CharacterComponent>().Character;
            Boost(*npc, Boosts().NpcParameterReward, ToldTo(me, Boosts().Text, "text/" + reflect::NameOf(_type)));
            EventSystem::Send(Messages::NpcScreen_ParameterChanged(npc, _type));
        }
        for (ecs::Entity entity : _animals) {
            const auto& animal = entity.At<AnimalComponent>().Animal;
            if (animal->Id != _ownerId) continue;
            Boost(*animal, Boosts().AnimalParameterReward, BoostText("text/" + reflect::NameOf(_type)));
            EventSystem::Send(Messages::AnimalScreen_ParameterChanged(animal, _type));
        }
    }

    void Boost(const IParametersOwner& owner, const Range& range, std::string content) {
        Parameter* parameter = owner.Parameters->Get(_type);
        // An owner without this parameter gets neither a change nor a popup.
        if (!parameter) return;
        // Read before the change, as the status bar needs the old value beside the new one.
        float before = parameter->NormalizedValue();
        auto change = static_cast<float>(range.GetRandom());
        bool lower = _type == ParameterType::Stress;
        if (lower)
            parameter->Dec(change);
        else
            parameter->Inc(change);

        ResultPopup popup;
        popup.HeaderText = BoostText("header/successful");
        popup.ContentText = std::move(content);
        popup.Icon = Boosts().ActivityIcon.Value();
        popup.AddStatusBar({.Title = BoostText("slider/frame"),
                            .Value = parameter->NormalizedValue(),
                            .PreviousValue = before,
                            .InvertValue = lower});
        // The action holds this, so the system must still exist when the button is pressed.
        popup.AddButton(
            {.Title = LocalizationProvider::GetRandom("ok"), .Action = [this] { Home().Post(HideCurrentPopup{}); }});
        Home().Post(ShowPopup(std::move(popup)));
    }
};
REGISTER_SYSTEM(ParameterBoostSystem);

} // namespace
