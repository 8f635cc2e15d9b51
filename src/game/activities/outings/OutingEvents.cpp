/*
 * Turns a request left on an NPC into a story told in popups: an opening, a branch, an ending. One
 * template serves both events, which differ in their settings, their request component and the
 * field that names the variant. Run uses up the request and opens the first popup; from there the
 * buttons' callbacks carry the story on, each with its own copy of the date.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Tables.h"
#include "game/activities/outings/OutingSettings.h"
#include "game/social/romance/reactions/RomanticReaction.h"
#include "game/ui/facade/Model.h"

using namespace Components;

namespace {

/// Tells the little story of a pottery class or a dance. The answers alone decide whether it ends well.
template<class Content, class Request, auto VariantOf> class OutingEvent : public ecs::System {
    ecs::Filter<ecs::Inc<NpcComponent, Request>> _requests{this};

public:
    void Run() override {
        for (ecs::Entity entity : _requests) {
            // Looked up before the request is removed, because the variant is read from it.
            const Tale* tale = Tables::Find(S().Tales, &Tale::Type, entity.At<Request>().*VariantOf);
            // Removed whatever comes next, so a request with no tale, or with a partner who may
            // not be courted, is dropped and not tried again on every run.
            entity.Remove<Request>();
            const Date date{entity, entity.At<NpcComponent>().Npc};
            auto me = Vitora::Model::Instance().GetCharacter();
            if (tale && me && MayCourt(*me, *date.Partner)) date.Open(*tale);
        }
    }

private:
    using Tale = typename decltype(Content::Tales)::value_type;
    static const Content& S() { return SettingsProvider::Get<Content>(); }

    // Shares ownership of the partner, so the Npc stays alive while a popup waits for an answer.
    struct Date {
        ecs::Entity Entity;
        std::shared_ptr<Npc> Partner;

        std::string Words(const std::string& key) const {
            return TextEnriching::EnrichText(LocalizationProvider::GetRandom(S().Text, key), *Partner);
        }

        void Open(const Tale& tale) const {
            std::vector<ActionButtonSettings> answers;
            // The date and the branch are copied into the callback: the date in Run is a local and
            // is gone by the time the player answers.
            for (const auto& branch : tale.Branches)
                answers.push_back({.Title = Words(branch.Button), .Action = [*this, branch] { Follow(branch); }});
            Ask(tale.Opening, std::move(answers));
        }

        void Follow(const typename Tale::Branch& branch) const {
            std::vector<ActionButtonSettings> answers;
            for (const auto& ending : branch.Endings) {
                // Counted before the answer is added, so endings are numbered from 1: a
                // BadOutcomeNumber of 2 marks the second, and 0 marks none. Reordering the endings
                // in the content changes which one is bad.
                const bool bad = std::ssize(answers) + 1 == branch.BadOutcomeNumber;
                answers.push_back(
                    {.Title = Words(ending.Button), .Action = [*this, ending, bad] { End(ending.Text, bad); }});
            }
            Ask(branch.Text, std::move(answers));
        }

        void Ask(const std::string& key, std::vector<ActionButtonSettings> answers) const {
            std::string text = Words(key);
            RomanticReaction::Ask(Words("title"), std::move(text), S().Icon, std::move(answers));
        }

        void End(const std::string& key, bool bad) const {
            // The ending sets the mood alone: a bad one draws enjoyment from 0 to 30, a good one
            // from 60 to 100, so the two never overlap.
            RomanticReaction::ShowOutcome(Entity, {.Text = Words(key),
                                                   .Face = bad ? AnimationType::Angry : AnimationType::InLove,
                                                   .Enjoyment = bad ? FloatRange(0, 30) : FloatRange(60, 100),
                                                   .Header = Words("title")});
        }
    };
};

struct PotteryMasterClubEvent : OutingEvent<PotteryMasterClubEventSettings, PotteryMasterClubComponent,
                                            &PotteryMasterClubComponent::PotteryMasterClubType> {};
REGISTER_SYSTEM(PotteryMasterClubEvent);

struct DancePartyEvent
    : OutingEvent<DancePartyEventSettings, DancePartyComponent, &DancePartyComponent::DancePartyType> {};
REGISTER_SYSTEM(DancePartyEvent);

} // namespace
