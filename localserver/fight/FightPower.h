#pragma once

// How strong the monsters of a fight are, in percent of their rows.
struct FightPower {
    int life = 100;
    int damage = 100;
};
