#pragma once

#include "game/ui/popups/parts/InfoFrameView.h"
#include "game/ui/second/SecondLayout.h"

class Character;
class Npc;

/// Where the first game tells about somebody in a sentence, the second one has a small table.
class PersonFacts : public InfoFrameView {
public:
    std::string Template() const override { return "InfoFrameView"; }
};

/// Who somebody is to me, their age, gender, orientation and work.
class NpcScreenInfo_VT2 : public PersonFacts {
public:
    void FillingInfo(const Npc& npc);
};

/// Age, gender and where I spend my days.
class StartPopupInfo_VT2 : public PersonFacts {
public:
    void FillingInfo(const Character& character, const std::string& occupation);
};

/// Name and age.
class SetProfileData_VT2 : public PersonFacts {
public:
    explicit SetProfileData_VT2(const Character& character);
};

/// The button on a person's screen that shows and hides their facts.
class OpenPersonInfo : public ui::Element {
public:
    OpenPersonInfo();
    void Fill(const Npc& npc);

private:
    void Show(bool shown);

    ui::Button _button{this, "infoButton"};
    ui::Element _frame{this, "infoFrame"};
    ui::List _info{&_frame, "facts"};
};
