/*
 * Posts a request for a sex act and picks out the answer that belongs to it. Begin remembers the
 * id of the request, SexSystem resolves it and answers with a SexEvent of the same id, and Take
 * joins that event with the answer about a conception. One object awaits one act at a time. The
 * popup helpers ask for the protection beforehand and show the enjoyment afterwards.
 */
#include "game/social/romance/SexAct.h"

#include "game/core/text/StringUtils.h"
#include "game/model/person/MayCourt.h"
#include "game/social/romance/reactions/ReactionSettings.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/ShowPopup.h"

using namespace Components;

// The request is posted even if the two may not, because SexSystem then completes the popup queue.
// Setting the whole outcome anew also clears enjoyment and conception left from an earlier act.
bool SexAct::Begin(const Character& character, const Npc& npc, TypeSex type, const std::string& popupQueueId) {
    _id = Post(character, npc, type, popupQueueId);
    _characterId = character.Id;
    _awaited = {.NpcId = npc.Id, .Type = type, .PopupQueueId = popupQueueId};
    return MayCourt(character, npc);
}

std::optional<SexAct::Outcome> SexAct::Take() {
    for (ecs::Entity entity : _events) {
        const auto& event = entity.At<SexEvent>();
        if (_id.empty() || event.SexID != _id) continue;
        // Forgetting the id makes each answer count once, even if Take is called again while the
        // event still stands.
        _id.clear();
        // Somebody missing from the event keeps an enjoyment of 0.
        auto mine = event.Enjoyment.find(_characterId), theirs = event.Enjoyment.find(_awaited.NpcId);
        if (mine != event.Enjoyment.end()) _awaited.CharacterEnjoyment = mine->second;
        if (theirs != event.Enjoyment.end()) _awaited.NpcEnjoyment = theirs->second;
        // The conception carries the id of the act. Its answer has to stand in the same run as the
        // SexEvent; otherwise Conceived stays empty.
        for (ecs::Entity conception : _conceptions)
            if (const auto& answer = conception.At<ConceptionKidEvent>(); answer.ConceptionId == event.SexID)
                _awaited.Conceived = answer.isSuccesfull;
        return _awaited;
    }
    return {};
}

std::string SexAct::Post(const Character& character, const Npc& npc, TypeSex type, const std::string& popupQueueId) {
    std::string id = BaseObject::NewId();
    ecs::Entity request = Vitora::Model::Instance().World()->Post(SexRequest{character.Id, {npc.Id}, id, type});
    // An act without a queue gets no component, so there is no empty queue name to hand on.
    if (!popupQueueId.empty()) request.Put(PopupQueueComponent{popupQueueId});
    return id;
}

DefaultPopup SexAct::ProtectionPopup(const Npc& npc, std::function<void(TypeSex)> chosen) {
    const auto& settings = SettingsProvider::Get<NpcTookInitiativeReactionSettings>();
    auto words = [&](std::string_view key) {
        return TextEnriching::EnrichText(LocalizationProvider::GetRandom(settings.SexSettings.Text, key), npc);
    };
    auto answer = [&](std::string_view key, TypeSex type) {
        // Each button holds its own copy of the callback, so the popup may outlive this call.
        // Hiding comes first, so that a popup shown by the callback is not the one hidden.
        return ActionButtonSettings{.Title = words(key), .Action = [chosen, type] {
                                        Vitora::Model::Instance().Send(HideCurrentPopup{});
                                        chosen(type);
                                    }};
    };
    return {.HeaderText = words("sex_title"),
            .ContentText = words("sex_popup"),
            .Icon = settings.ChooseTypeSexIcon,
            .ActionsSettings = {answer("unprotected_btn", TypeSex::UnProtectedSex),
                                answer("protected_btn", TypeSex::ProtectedSex)},
            .CloseButtonActive = false,
            .Accent = "rose"};
}

// Enjoyment already runs from 0 to 1, so it goes to the bars unscaled.
std::vector<InfoBarSettings> SexAct::EnjoymentBars(const Outcome& outcome, const Npc& npc) {
    std::string partner = TextEnriching::EnrichText(LocalizationProvider::GetRandom("partner_enjoyment"), npc);
    return {{.Title = LocalizationProvider::GetRandom("your_enjoyment"), .Value = outcome.CharacterEnjoyment},
            {.Title = Extensions::Capitalize(partner), .Value = outcome.NpcEnjoyment}};
}
