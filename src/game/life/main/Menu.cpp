/*
 * Answers the navigation for the settings entries of the menu: whether an entry is shown, what a
 * tap does and what its button displays. OnClick flips a setting through Switched, which also asks
 * for a refresh of the buttons, and GetButtonData gets the current position from StateOf. The
 * class stores no switch position itself; the positions live in the providers and, for hard mode,
 * in GlobalStateComponent. Init registers the object under the Menu block, with the same _blocks
 * filter that GetButtonData uses later.
 */
#include "engine/ecs/Catalog.h"
#include "engine/platform/Device.h"
#include "game/core/LocalizationProvider.h"
#include "game/life/WhereAmI.h"
#include "game/model/parameters/HardMode.h"
#include "game/save/GlobalSaveData.h"
#include "game/services/debug/DebugConsole.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/facade/Application.h"
#include "game/ui/kit/LeftiesSettingProvider.h"
#include "game/ui/kit/ThemesProvider.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"

using namespace Components;
using Nav = NavigationElementType;

struct MenuSettings : Settings::Base {
    FIELDS(MenuSettings, SocialPage)
    std::string SocialPage; ///< the entry is hidden while there is none
};
REGISTER_SETTINGS(MenuSettings);

namespace {

/// The switches of the game menu. Other features add their own entries to it.
class Menu : public ecs::System, public INavigationElement {
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    ecs::Filter<ecs::Inc<GlobalStateComponent>> _globalStates{this};

public:
    void Init() override { NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Menu, this); }

    std::set<NavigationElementType> Types() override {
        return {NavigationElementType::Menu, Nav::MenuSound,   Nav::MenuLeftiesSetting,
                Nav::MenuAppVersion,         Nav::HardMode,    Nav::ThemeMode,
                Nav::InstagramButton,        Nav::HapticToggle};
    }
    bool IgnoreChildrenDisplayCheck(NavigationElementType type) override { return type == NavigationElementType::Menu; }

    // Entries with a condition of their own are answered first. The last line lets the rest of
    // Types() through and turns down types that are not listed there.
    bool CanDisplay(NavigationElementType type) override {
        if (type == Nav::HardMode || type == Nav::ThemeMode) return WhereAmI() != Place::Island;
        if (type == Nav::MenuLeftiesSetting) return Vitora::Application::IsLeftiesSettingEnabled();
        if (type == Nav::InstagramButton) return !SettingsProvider::Get<MenuSettings>().SocialPage.empty();
        return Types().contains(type);
    }

    bool OnClick(NavigationElementType type) override {
        switch (type) {
        case Nav::MenuSound:
            return Switched([] { SoundProvider::SwitchSoundEffectsState(); });
        case Nav::MenuLeftiesSetting:
            return Switched([] { LeftiesSettingProvider::SwitchState(); });
        case Nav::HapticToggle:
            // The state is switched before the pulse is asked for, so Haptic is called with the
            // new setting in force.
            return Switched([] {
                HapticProvider::SwitchState();
                HapticProvider::Haptic(HapticPattern::MediumImpact);
            });
        case Nav::HardMode:
            return Switched([this] { SwitchHardMode(); });
        case Nav::MenuAppVersion:
            DebugConsole::TryOpenWithCounter();
            return false;
        case Nav::InstagramButton:
            engine::Single<engine::Device>().OpenLink(SettingsProvider::Get<MenuSettings>().SocialPage);
            return false;
        default:
            // Of the types without a case, the menu itself is the one that returns true.
            return type == NavigationElementType::Menu;
        }
    }

    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Menu, type, this);
        auto text = [](std::string_view key) { return LocalizationProvider::GetRandom(key); };
        if (type == Nav::InstagramButton) data.Title = text("instagram");
        if (type == Nav::HardMode) {
            data.Title = text("nav_title_id_MenuHardMode");
            data.Description = text("nav_descr_id_MenuHardMode");
        }
        // The test is for a value being there, not for it being true: an empty optional is an
        // entry without a toggle, while false is a toggle that stands at off.
        if (std::optional<bool> on = StateOf(type)) {
            data.ToggleActive = true;
            data.ToggleState = *on;
        }
        return data;
    }

private:
    std::optional<bool> StateOf(NavigationElementType type) const {
        switch (type) {
        case Nav::MenuSound:
            return SoundProvider::IsSoundEffectsEnable();
        case Nav::MenuLeftiesSetting:
            return LeftiesSettingProvider::LeftiesSettingIsEnable();
        case Nav::HapticToggle:
            return HapticProvider::State();
        case Nav::ThemeMode:
            return ThemesProvider::isDark();
        case Nav::HardMode: {
            ecs::Entity state = _globalStates.First();
            // Without a global state entity this gives false and not nullopt, so hard mode still
            // has its toggle, standing at off.
            return state && state.At<GlobalStateComponent>().HardModeButtonState;
        }
        default:
            return std::nullopt;
        }
    }

    // The flag is flipped before HardModeStateChanged is posted, because ParameterMultiplierSystem
    // reads the flag when it meets that message. With no state entity nothing is flipped, but the
    // pulse and the message still go out.
    void SwitchHardMode() {
        for (ecs::Entity entity : _globalStates) {
            bool& state = entity.At<GlobalStateComponent>().HardModeButtonState;
            state = !state;
        }
        HapticProvider::Haptic(HapticPattern::MediumImpact);
        Home().Post(HardModeStateChanged{});
    }

    /// The tap stays on the menu, and the list shows the new state.
    template<class Work> bool Switched(Work work) {
        // The work has to come before the message: buttons refreshed ahead of it would show the
        // old position.
        work();
        Home().Post(RefreshActionScreenButtons{});
        return false;
    }
};
REGISTER_SYSTEM(Menu);

} // namespace
