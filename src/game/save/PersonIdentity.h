#pragma once

class Person;

namespace Save {

struct PersonSave;

/// Notes who somebody is and what they look like, but nothing of their life.
void Identify(PersonSave& save, const Person& person);

} // namespace Save
