#pragma once

#include "game/activities/common/Activity.h"
#include "game/activities/findlove/StrangerPopups.h"

/// The forms that ask for a stranger, and the cards of whom a visit has met (`Visit::Met`).
namespace Strangers {

/// "18-25", "26-40", and the last one as "41+".
std::shared_ptr<DropdownSettings<>> AgeDropdown(std::string title, const std::vector<Range>& bands);
/// Age, gender and orientation, titled by the keys below `prefix`.
std::vector<std::shared_ptr<DropdownSettings<>>> Form(Visit& visit, const std::string& prefix,
                                                      const std::vector<Range>& bands,
                                                      const std::vector<Sexuality>& orientations);
/// Brings whom that form describes.
template<class Request, class Marker> VisitFlow AsChosen(Visit& visit) {
    return {VisitSteps::Stranger<Request, Marker>({.AgeRange = visit.Chosen<Range>(),
                                                   .Gender = visit.Chosen<Genders>(),
                                                   .Sexuality = visit.Chosen<Sexuality>()})};
}

/// A button whose title may speak of them.
ActionButtonSettings Button(Visit& visit, const std::string& key, VisitFlow steps = {});
InfoBarSettings LooksBar(const Person& person, std::string title = CommonText("parameter_looks"));
FindLovePopup Card(Visit& visit, std::vector<ActionButtonSettings> answers);
/// "{0}" in its text is the first name.
HookUpPopup NightCard(Visit& visit, std::string_view text, std::vector<ActionButtonSettings> answers);

/// Afterwards the answer is `Kept<TypeSex>()`.
DefaultPopup ProtectionChoice(Visit& visit);
std::string MorningAfter(const Npc& stranger);

} // namespace Strangers
