/*
 * Shows a gang member the gang where others see a workplace: the occupation screen with its card,
 * a popup about standing, and the split of the gang and squad lists into sections. Button and
 * screen data are built per element type from Membership::Mine(), which tests false without a
 * membership. Once a visit starts, Doing either posts a popup itself and returns no steps, or
 * returns a step that builds one. Ranks count from zero up to TopGangRank throughout, and the
 * popup's scale and the sections both rest on that.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/screens/OccupationPopup.h"
#include "game/crime/gangs/GangActivity.h"
#include "game/crime/gangs/GangSettings.h"
#include "game/ui/facade/Application.h"
#include "game/ui/screens/ListSections.h"

using namespace Components;

struct GangStandingInfoSettings : Settings::Base {
    FIELDS(GangStandingInfoSettings, _lowRankIconSetting, _midRankIconSetting, _bossRankVT1IconSetting,
           _bossRankVT2IconSetting, _text)
    ui::Sprite _lowRankIconSetting = "🧢", _midRankIconSetting = "🕶️";
    ui::Sprite _bossRankVT1IconSetting = "🎩", _bossRankVT2IconSetting = "👑";
    LocalizedText _text{"crime/GangsCommon"};

    // Ranks 0 to 2 get the low icon, 3 to 5 the middle one, 6 and above a boss icon that depends
    // on the part of the game being played. The result refers into the settings object, so it must
    // not be kept longer than that object lives.
    const ui::Sprite& Icon(int rank) const {
        if (rank < 6) return rank < 3 ? _lowRankIconSetting : _midRankIconSetting;
        return Vitora::Application::Part() == PartVT::VT1 ? _bossRankVT1IconSetting : _bossRankVT2IconSetting;
    }
};
REGISTER_SETTINGS(GangStandingInfoSettings);

namespace {

/// What a member has instead of a job: the screen, the gang's card and the two lists of people. All that can be done
/// there lists itself.
class OrdinaryGangMenu : public GangActivity {
public:
    OrdinaryGangMenu()
        : GangActivity({Type::CurrentOccupationScreen, Type::CurrentOccupationProfile, Type::GangMembersList,
                        Type::GangSquadMembersList}) {}

    // False for the screen alone, so the card and the two lists do not depend on the check of
    // their children.
    bool IgnoreChildrenDisplayCheck(Type type) override { return type != Type::CurrentOccupationScreen; }

    std::optional<NavigationButtonData> GetButtonData(Type type) override {
        auto data = GangActivity::GetButtonData(type);
        // Without a gang, and for the other types, the base's data goes out unchanged.
        if (const Membership me = Membership::Mine(); me && type == Type::CurrentOccupationProfile) {
            data->Title = me.Gang().Name();
            // The gang's id doubles as a text key, so renaming an id in the content means renaming
            // its texts too.
            data->Description = CommonText(me.Gang().Id() + "/about");
            data->Icon = me.Gang().Icon();
        }
        return data;
    }
    std::optional<NavigationScreenData> GetScreenData(Type type) override {
        const Membership me = Membership::Mine();
        // An empty answer means there is no gang screen to show, either for lack of a membership
        // or because another type was asked about.
        if (!me || type != Type::CurrentOccupationScreen) return std::nullopt;
        return NavigationScreenData{me.Gang().Icon(), me.Gang().Name(), Extensions::Capitalize(me.RankName())};
    }

private:
    ActivityAbout About(Type) const override { return {}; }
    // Just the card starts a visit, which is why Doing can ignore what was pressed.
    bool StartsVisit(Type type) const override { return type == Type::CurrentOccupationProfile; }

    Steps Doing(Visit&, const Membership& me) override {
        const Gang gang = me.Gang();
        // Stays empty if nobody holds the top rank; the popup then shows the boss's title with no
        // name beside it. Should several hold it, the last one met is shown.
        std::string boss;
        for (ecs::Entity member : gang.Members())
            if (Membership(member).Rank() == TopGangRank) boss = member.At<PersonComponent>().Person->FullName();
        // The popup is posted straight to the home screen instead of being returned as a step. Its
        // button captures this, so the system has to outlive the popup.
        Home().Post(ShowPopup(OccupationPopup{
            .OrganizationNameText = gang.Name(),
            .InfoTextSettings = {{.Title = Extensions::Capitalize(gang.RankName(TopGangRank)), .Value = boss},
                                 {.Title = Gangs::Word("years_in_gang"),
                                  .Value = std::to_string(Gangs::YearsInCurrentGang())}},
            .InfoPriceSettings = {Gangs::IncomeLine(me.Income())},
            .InfoBarSettings = {Gangs::Bar(me, GangValue::InfluenceZone), Gangs::Bar(me, GangValue::GangAuthority),
                                Gangs::Bar(me, GangValue::GangNotoriety)},
            .ActionButtonSetting = {.Title = CommonText("ok"), .Action = [this] { Home().Post(HideCurrentPopup{}); }},
            .Icon = gang.Icon()}));
        return {};
    }
};
REGISTER_SYSTEM(OrdinaryGangMenu);

class GangStandingInfo : public GangActivity {
public:
    GangStandingInfo() : GangActivity(Type::GangStandingInfo) {}

    std::optional<NavigationButtonData> GetButtonData(Type type) override {
        auto data = GangActivity::GetButtonData(type);
        // The icon follows the rank at the time of asking, so a promotion shows the next time the
        // button data is fetched.
        if (const Membership me = Membership::Mine()) data->Icon = S().Icon(me.Rank());
        return data;
    }

private:
    static const GangStandingInfoSettings& S() { return SettingsProvider::Get<GangStandingInfoSettings>(); }
    ActivityAbout About(Type) const override { return {.Words = S()._text, .Header = "gang_standing_info_pp/header"}; }
    Steps Doing(Visit&, const Membership&) override { return {Ask(&GangStandingInfo::Standing)}; }

    // Reads the membership afresh from the visiting entity, since a step gets just the visit.
    DefaultPopup Standing(Visit& visit) {
        const Membership me(visit.MyEntity());
        // The scale counts points from one while ranks start at zero, hence the two additions:
        // rank 2 is point 3 of TopGangRank + 1. The handles below keep the bare rank, so the "me"
        // handle of that member sits at 2.
        PointProgressScaleSettings scale{.PointsCount = TopGangRank + 1,
                                         .CurrentPoint = me.Rank() + 1,
                                         .CurrentPointIsGreen = true,
                                         .Text = visit.Text("your_rank") + ": " + me.RankName(),
                                         .HandleImagesList = {{me.Rank(), "me"}}};
        // A picture's place in the settings list is its rank, so the order of that list matters:
        // the first picture goes to rank 0.
        for (int rank = 0; const ui::Sprite& picture : GangsCommonSettings::Get().HandleImagesList)
            scale.HandleImagesList.push_back({rank++, picture});
        return {.PointProgressScaleSettings = std::move(scale),
                .InfoTextSettings = {{.Title = visit.Text("years_in_gang"),
                                      .Value = std::to_string(Gangs::YearsInCurrentGang())},
                                     {.Title = visit.Text("years_in_rank"), .Value = std::to_string(me.YearsInRank())}},
                .InfoBarSettings = {Gangs::Bar(me, GangValue::Standing), Gangs::Bar(me, GangValue::PoliceConnections)}};
    }
};
REGISTER_SYSTEM(GangStandingInfo);

/// The boss, the second, then all others from the top down.
ListSections::Entries SectionOfGangMember(const ListSections::SectionQuestion& ask) {
    // Someone without a membership gets no section at all.
    const Membership member(NavigationUtils::EntityOf(ask.Point));
    if (!member) return {};
    // 0 is the boss and 1 the second; each of these ranks has a section of its own, keyed by the
    // rank's name and ordered by this distance. Everybody lower shares section 2, where the
    // distance goes along as a number to sort by: a member three ranks below the boss carries 3.
    const int fromTop = TopGangRank - member.Rank();
    if (fromTop < 2) return {{member.RankName(), Extensions::Capitalize(member.RankName()), fromTop}};
    return {{"occupation_members", CommonText("occupation_members"), 2, static_cast<float>(fromTop)}};
}

ListSections::Entries SectionOfSquad(const ListSections::SectionQuestion& ask) {
    // An entry with no NPC behind it counts as management and is placed after the squad, order 1
    // against 0.
    const bool somebody = NavigationUtils::NpcOf(ask.Point) != nullptr;
    auto section = ListSections::Titled(somebody ? "action_screen_gang_squad" : "action_screen_management");
    section.Order = somebody ? 0 : 1;
    return {section};
}

GROUPS_ENTRIES(GangMembersList, {.SectionOf = SectionOfGangMember});
GROUPS_ENTRIES(GangSquadMembersList, {.SectionOf = SectionOfSquad});

} // namespace
