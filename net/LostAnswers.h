#pragma once
// A request whose answer was lost with the line is sent again, and may have been carried out already: what its second
// answer tells is not all that has happened. A store that keeps more than totals reads that anew.

#include <functional>
#include <string_view>
#include <vector>

class Referable;

// `readAnew` runs when the line is back while a request is out whose route begins like one of `routes`.
void AfterLostAnswer(const Referable* owner, std::vector<std::string_view> routes, std::function<void()> readAnew);
