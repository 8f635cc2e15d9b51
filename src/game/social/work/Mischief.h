#pragma once

#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/Speech.h"
#include "game/ui/popups/Popup.h"
#include "game/ui/popups/ShowPopup.h"
#include "game/ui/screens/ScreenUtils.h"

/// What the three kinds of mischief have in common.
struct MischiefSettings : Settings::Base {
    FIELDS(MischiefSettings, _overclickHealthDec, _minHealth, _overdoseReactionPool, _text)
    FloatRange _overclickHealthDec{-8, -4}; ///< of the blow for one too many
    float _minHealth = 1;
    ReactionPool _overdoseReactionPool{"hurt"};
    LocalizedText _text;
};

/// Something done to the person whose screen is open, in popups and without a communication: the player is asked once,
/// and then it is `Done`. Who has had too much of it in a row hits back instead. Nothing of it is tracked.
class Mischief : public CommunicationNavigationBase {
protected:
    /// Keys of the words, and the sound of the blow; without one the person never has enough.
    struct Kind {
        NavigationElementType Entry;
        const char *Title, *Description, *Question;
        std::optional<PopupSoundType> BlowSound;
    };
    explicit Mischief(const Kind& kind) : CommunicationNavigationBase(kind.Entry), _kind(kind) {}

    /// Who takes part. Buttons keep a copy; by then the entities may be gone.
    struct Scene {
        ecs::Entity MyEntity, VictimEntity;
        std::shared_ptr<Character> Me;
        std::shared_ptr<Npc> Victim;
    };
    virtual const MischiefSettings& Values() const = 0;
    virtual void Done(const Scene& scene) = 0;
    /// As the question calls the person.
    virtual std::string NameInQuestion(const Npc& npc) const { return NameOf(npc); }
    static std::string NameOf(const Npc& npc) { return ScreenUtils::AsISay(npc); }

    enum class Surroundings { Nowhere, School, HigherEducation, Job };
    static Surroundings SurroundingsOf(const Scene& scene);

    /// Without arguments "{0}" is the victim.
    std::string Words(const Scene& scene, const std::string& key, Speech::Arguments arguments = {}) const;
    void Diary(const Scene& scene, const std::string& key, Speech::Arguments arguments = {}) const;
    void Bubble(const Scene& scene, const std::string& key) const;
    void LookHurt(const Scene& scene) const;

    /// Hides its popup, after `action`. The three below are called from such an action.
    ActionButtonSettings Button(std::string title, std::function<void()> action = {});
    /// A popup that only these buttons close.
    void Insist(std::string content, std::vector<ActionButtonSettings> buttons);
    void Tell(std::string content);
    /// Of one that is under way. The button leads home.
    void TellOfDismissal(std::string content, ui::Sprite icon);
    /// The victim starts a fight, after `before`. Between an adult and a child there are only words.
    void FightBack(const Scene& scene, const std::function<void()>& before = {});

private:
    bool CommunicationOnClick() override;
    void ChangeButtonData(NavigationButtonData& data) override;
    void Begin(const Scene& scene);
    void HitBack(const Scene& scene);
    void Show(ShowPopup popup);
    std::string Title() const { return LocalizationProvider::GetRandom(Values()._text, _kind.Title); }
    ui::Sprite Icon() const;

    const Kind _kind;
    /// Keeps the popups of one press in their order, and ahead of a fight that follows.
    std::string _queue;
};
