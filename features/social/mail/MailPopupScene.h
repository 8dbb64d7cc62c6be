#pragma once
// Reads a mail: takes its gifts, or leads to the revenge on a robber.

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

  Ref<Button> btnOk;
  Ref<RewardRow> grid;
  Ref<Object> parcel;
};
