#pragma once

#include "game/model/occupation/EducationService.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/bars/ParameterBars.h"
#include "game/ui/kit/Effects.h"
#include "game/ui/kit/LayoutGroupSeparator.h"
#include "game/ui/popups/parts/InfoElements.h"
#include "game/ui/screens/HeaderView.h"
#include "game/ui/screens/ScreenManager.h"

class Character;

/// One school or study of my life.
class EducationElementView : public ui::View {
public:
    void Setup(const EducationService& education);

private:
    ui::Image _icon{this, "icon"};
    ui::Text _title{this, "title"};
    ui::Element _done{this, "done"}, _inProgress{this, "inProgress"};
};

/// What I am, how I am, what I learned and what I can: four pages, one at a time.
class ProfileScreenController : public ScreenController {
public:
    ProfileScreenController();
    /// 0 information, 1 indicators, 2 education, 3 skills. Other numbers change nothing.
    void SwitchPage(int index);

    using Educations = std::vector<std::shared_ptr<EducationService>>;
    /// Each study once, and of the schools only the highest beside them.
    static Educations EducationsOf(const Character& character);

private:
    struct Page : ui::Element {
        using Element::Element;
        ui::Button Tab{this, "tab"};
        LayoutGroupSeparator Rows{this, "rows"};
    };

    void OnStart() override;
    void FillInformation(const Character& character);
    void FillBars(const Character& character);

    HeaderView _headerView{this, "header"};
    PersonIcon _personIcon{this, "face"};
    ParticlesIcon _particlesIcon{this, "stars"};
    ui::Text _name{this, "name"}, _splitter{this, "splitter"}, _stage{this, "stage"};
    ui::List _data{this, "data"};
    Page _information{this, "information"}, _indicators{this, "indicators"}, _education{this, "education"},
        _skills{this, "skills"};
    Page* const _pages[4] = {&_information, &_indicators, &_education, &_skills};
};
