#pragma once

class Crime;
class Person;

/// Word of a murder case gets around. Once a case, at its indictment.
void GrantAuthorityForCase(Person& defendant, const Crime& crime);
