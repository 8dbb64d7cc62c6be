/*
 * Turns a tutorial id into a ready script: the type with that kId is made, given its id, and only
 * then builds its steps; an unknown id gives null.
 */
#include "features/tutorial/scripts/Scripts.h"

namespace {

template <class... Lists>
std::unique_ptr<TutoListStep> MakeWithId(int id) {
  std::unique_ptr<TutoListStep> list;
  ((Lists::kId == id ? void(list = std::make_unique<Lists>()) : void()), ...);
  return list;
}

}  // namespace

std::unique_ptr<TutoListStep> LoadListStep(int tutoIndex) {
  auto list =
      MakeWithId<NewbieTuto, ActivityTuto, PKTuto, RobTuto, BoiDuongTuto, DotPhaTuto, KyNangTuto, AmuletTuto, GemTuto>(
          tutoIndex);
  if (!list) return nullptr;
  list->tutoId = tutoIndex;
  list->CreateTuto();
  return list;
}
