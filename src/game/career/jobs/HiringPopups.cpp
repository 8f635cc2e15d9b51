/*
 * Builds the popups for an accepted and a refused application and returns them unposted, so that
 * callers can add lines first. The world is used later, when a button posts to it.
 */
#include "game/career/jobs/HiringPopups.h"

#include "game/core/text/StringUtils.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/ResultPopupView.h"
#include "game/ui/popups/ShowPopup.h"

ResultPopup HiringPopups::Hired(ecs::World& world, const std::string& employer, PopupSoundType sound,
                                std::function<void()> begin) {
    // Holds only a reference to the world, which has to outlive the popup, but owns the begin
    // callback, which runs before the popup is hidden.
    auto ok = [&world, begin = std::move(begin)] {
        begin();
        world.Post(HideCurrentPopup{});
        world.Post(Components::NavigationHome{});
    };
    return {.HeaderText = CommonText("vacancy_accept"),
            .ContentText = StringUtils::Format(CommonText("vacancy_accept_organization"), {employer}),
            .Icon = SettingsProvider::Get<ResultSpriteSet>().SuccessImage,
            .ActionsSettings = {{.Title = CommonText("ok"), .Action = ok}},
            .SoundType = sound,
            .HapticType = HapticPattern::SoftImpact};
}

ResultPopup HiringPopups::TurnedDown(ecs::World& world, const std::vector<std::string>& reasons, PopupSoundType sound) {
    std::string content;
    // Empty reasons are skipped, line break included: two reasons with an empty one between them
    // make two lines, and a list of empty ones leads to the usual text.
    for (const std::string& reason : reasons)
        if (!reason.empty()) content += (content.empty() ? "" : "\n") + reason;
    return {.HeaderText = CommonText("vacancy_denied"),
            .ContentText = content.empty() ? CommonText("vacancy_denied_description") : content,
            .Icon = SettingsProvider::Get<ResultSpriteSet>().UnsuccessImage,
            .ActionsSettings = {{.Title = CommonText("ok"), .Action = [&world] { world.Post(HideCurrentPopup{}); }}},
            .SoundType = sound,
            .HapticType = HapticPattern::HeavyImpact};
}
