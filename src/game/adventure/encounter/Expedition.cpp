/*
 * Carries the choice of a companion from a tap on a menu entry to the survivor who goes along. The
 * tap stores the open survivor's id, the dropdown preselects that id, and marking puts a component
 * on the survivor who has it. An offer to refill endurance for gems goes through the popup queue,
 * and its refill starts the interaction again.
 */
#include "game/adventure/encounter/Expedition.h"

#include "game/adventure/core/TextUtils.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/items/InGameShop.h"
#include "game/adventure/trip/TripForSuppliesSettings.h"
#include "game/model/TextEnriching.h"
#include "game/save/SaveEvents.h"
#include "game/ui/ScreenEvents.h"

namespace Adventure {

// With no survivor open the entry shows; with one open, only if that survivor is a specialist.
bool Expedition::CanDisplay(NavigationElementType) {
    const ecs::Entity survivor = Island().OpenSurvivor();
    return !survivor || std::ranges::count(Island().SpecsEntities(), survivor) > 0;
}

std::optional<NavigationButtonData> Expedition::GetButtonData(NavigationElementType type) {
    auto data = IslandEntry::GetButtonData(type);
    if (const ecs::Entity survivor = Island().OpenSurvivor())
        data->Description = TextEnriching::EnrichText(CommonText(_withSomebodyKey), SurvivorOf(survivor));
    return data;
}

void Expedition::StartActivity(NavigationElementType) {
    // With no survivor open the stored id stays as it is, and `Companions` preselects it if a
    // specialist still has it.
    if (const ecs::Entity survivor = Island().OpenSurvivor()) _npcId = SurvivorOf(survivor).Id;
    StartInteraction();
}

std::shared_ptr<DropdownSettings<std::string>> Expedition::Companions(std::string title, std::string alone,
                                                                      float trustThreshold) const {
    auto list = std::make_shared<DropdownSettings<std::string>>();
    list->Title = std::move(title);
    // Going alone carries an empty id and is the default until a specialist with the stored id
    // replaces it below.
    list->SetDefaultElement(list->Add(std::move(alone), {}));
    for (ecs::Entity specialist : Island().SpecsEntities()) {
        const Npc& npc = SurvivorOf(specialist);
        // Trust equal to the threshold is enough: at 50, a value of 50 gets the favourable colour
        // and 49 the other. It only colours the entry; the specialist is listed either way.
        const bool trusts = StandingOf(specialist, NpcParameterType::Trust).Value() >= trustThreshold;
        const auto colour = trusts ? &TextUtils::IncColorForm : &TextUtils::DecColorForm;
        const auto& entry =
            list->Add(npc.FirstName + " (" + colour(ProfessionName(*ProfessionOf(specialist))) + ")", npc.Id);
        if (npc.Id == _npcId) list->SetDefaultElement(entry);
    }
    return list;
}

// Searches all survivors, not just specialists, and marks nobody when no id matches.
void Expedition::MarkCompanion() const {
    for (ecs::Entity survivor : Island().NpcEntities())
        if (SurvivorOf(survivor).Id == _npcId) survivor.Put(NpcCompanion{});
}

DefaultPopup Expedition::Notice(std::string header, std::string content) const {
    return {.HeaderText = std::move(header), .ContentText = std::move(content), .Icon = EntryIcon(_type)};
}

void Expedition::OfferEnergy(std::string header, ActionButtonSettings otherWay) {
    const TextResource& words = TripForSuppliesSettings::Get()._text;
    // Worked out once and captured, so the price on the button is also the one charged, even if
    // the count of boosts changes meanwhile.
    const int price = ShopSettings::Get().EnduranceGemPrice(Island().LiveFlags().EnduranceBoosts);
    // Endurance and the count change before the save is requested, and the interaction restarts
    // last, so it meets the full value. The raised count enters the price of the next offer.
    auto refill = [this] {
        Parameter& endurance = Island().ValueOf(CharacterParameterType::Endurance);
        endurance.Set(endurance.Max);
        ++Island().LiveFlags().EnduranceBoosts;
        Home().Post(Components::Events::UpdateCurrentScreen{});
        Home().Post(Components::SaveDataRequest{});
        StartInteraction();
    };
    ActionButtonSettings forGems = Closing(words("offer_gems"), [this, price, refill] {
        // The popup is already hidden at this point, so a purchase that returns false has to
        // complete the queue itself; otherwise `refill` carries on.
        if (!Buy(price, GemPurchaseType::RestoreEnergy, refill)) _queue.Complete();
    });
    forGems.ShowIconWithValue = true;
    forGems.Icon = ShopSettings::Get().GemIcon;
    forGems.Value = static_cast<float>(price);

    DefaultPopup offer = Notice(std::move(header), words("offer_text"));
    offer.ActionsSettings = {std::move(otherWay), std::move(forGems)};
    _queue.Add(std::move(offer));
}

} // namespace Adventure
