#pragma once
// What a player would find untidy on a screen: texts that are cut, too small or lie on each other, buttons that lie on
// each other or hang out of the window. The test of all screens asks, and so does every picture that a robot takes.

#include <string>
#include <vector>

class Object;

// Of a screen that was opened without its data (`isFilled` off), things at one and the same place are let be: it has
// not chosen between them yet.
std::vector<std::string> Untidy(const Object& screen, bool isFilled = true);

// What is drawn as a button, or is the caption of one, and hangs out of the button that takes its press. Such a part
// says touch="true" in its layout. Hidden things count too.
std::vector<std::string> DeadParts(const Object& layout);

bool IsBelow(const Object& object, const Object& above);  // at any depth, or that very one
