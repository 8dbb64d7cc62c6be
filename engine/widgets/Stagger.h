#pragma once
// Things that come into sight one after the other. Only the picture moves: they can be touched from the start.

#include <span>

class Object;

void Stagger(std::span<Object* const> objects);
