#pragma once

/// `Nowhere` is before a life begins, and in the dating app. `LastPage` begins as soon as no health is left.
enum class Place { Nowhere, Free, Prison, LastPage, Island };

/// `Model::GetCharacter()` does not tell: on the island it is the castaway, on the last page the dead.
Place WhereAmI();
