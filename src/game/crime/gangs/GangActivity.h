#pragma once

#include "game/activities/common/Activity.h"
#include "game/crime/gangs/Gang.h"

/// An entry of the gang's menu. It is listed for members who are free and whose rank the table in GangActivity.cpp
/// names.
class GangActivity : public Activity {
public:
    using Activity::Activity;
    bool CanDisplay(Type type) override { return IsOnMenu(type); }
    static bool IsOnMenu(Type type);

protected:
    /// The steps for a member.
    virtual Steps Doing(Visit& visit, const Membership& me) = 0;

    /// `Ask`, and the end for who is no member any more when the answer comes.
    template<class Make> static Step Decide(Make make) {
        return [make](Visit&) { return Steps{Ask(make), EndUnlessMember()}; };
    }
    static Step EndUnlessMember();
    static std::vector<ActionButtonSettings> YesOrNo(Visit& visit) {
        return {visit.Button("yes"), visit.Button("no", {End()})};
    }
    /// The values as they are now, each running from where it was when the visit began.
    static std::vector<InfoBarSettings> Bars(Visit& visit, std::initializer_list<GangValue> values);
    static InfoBarSettings StressBar(Visit& visit);

    /// A visit that the year brings, in a queue of its own.
    void Happen(Steps steps);

private:
    Steps Flow(Visit& visit) final;
};

namespace Gangs {

/// It stops at its ends, as authority and notoriety don't.
InfoBarSettings Bar(std::string title, float value, float before = 0);
InfoBarSettings Bar(const Membership& member, GangValue value);
InfoTextSettings RankLine(const Membership& member);
InfoPriceSettings IncomeLine(float income);
/// The popups that follow in this visit wear the gang's patch.
void Dress(Visit& visit, const Gang& gang);
void PayOut(ecs::Entity person, float money);
/// After joining or leaving: the main screen, with its new door, and stories that fit the new life.
void BeginAnew(Visit& visit);

} // namespace Gangs
