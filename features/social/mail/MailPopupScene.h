#pragma once
// Reads a mail: takes its gifts, or leads to the revenge on a robber.

#include "engine/scene/Bound.h"
#include "features/social/mail/MailReader.h"

class Button;
class RewardRow;

class MailPopupScene : public MailReader {
 public:
  void Bind(Binder& b) override;

 private:
  void SetData() override;
  void ShowGifts();
  void DongY();

  Bound<Button> btnOk{"btnOk"};
  Bound<RewardRow> grid{"grid"};
  Bound<Object> parcel{"parcel"};
};
