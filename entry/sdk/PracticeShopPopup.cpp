/*
 * Lists packs of gold from the server, buys the one that the player presses, and reports the
 * outcome as a payment. OnSet asks for the packs, a cell passes its pack's id to Buy, and OnBought
 * stores the order's id before it closes the popup. OnHide reads that id to tell a purchase from a
 * popup that was left, so the order of these steps matters.
 */
#include "entry/sdk/PracticeShopPopup.h"

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/JsonNode.h"
#include "engine/MainQueue.h"
#include "engine/files/Codec.h"
#include "engine/network/Http.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "entry/sdk/AndroidSDKManager.h"
#include "net/GameClient.h"

class PracticeShopCell : public Component {
 public:
  void Bind(Binder& b) override { b.Click("Buy", &PracticeShopCell::Buy); }
  void SetData(const JsonNode& pack, int index) {
    constexpr int kLargestPile = 5;
    // The first six packs, 0 to 5, have pictures of their own; pack 7 shows gold_pile_5 again.
    pile->SetSprite(fmt::format("gold_pile_{}", std::min(index, kLargestPile)));
    id = pack["id"].Int();
    goldLb->SetText(Grouped(pack["gold"].Int()));
    buyBtn->SetText(Grouped(pack["price"].Int()) + "đ");
  }

 private:
  void Buy() { GetObject().GetAbove<PracticeShopPopup>()->Buy(id); }

  Bound<Image> pile{"pile"};
  Bound<Label> goldLb{"goldLb"};
  Bound<Button> buyBtn{"buyBtn"};
  int id = 0;
};

REGISTER_LAYOUT(PracticeShopCell);
REGISTER_LAYOUT(PracticeShopPopup);

void PracticeShopPopup::Open() { ScreenManager::Instance()->PopUp("PracticeShopPopup"); }

void PracticeShopPopup::OnSet(const ScreenData&) {
  // An id left from an earlier purchase would make OnHide report a second one.
  orderId.clear();
  Http::Instance().Get(GameClient::Instance()._apidomain + "/api/1.0/shop/packs",
                       OnMain(this, [this](const HttpReply& reply) { ShowPacks(reply); }));
}

void PracticeShopPopup::ShowPacks(const HttpReply& reply) {
  const JsonNode body = JsonNode::Parse(reply.text);
  if (body["packs"].Size() == 0) ShowNoticePopup(Text("msg_ko_ket_noi_duoc_may_chu"));
  packs->Fill(static_cast<int>(body["packs"].Size()),
              [body](Object& cell, int index) { cell.Get<PracticeShopCell>()->SetData(body["packs"][index], index); });
}

void PracticeShopPopup::Buy(int pack) {
  const GameClient& client = GameClient::Instance();
  // A client without a token sends an empty one and leaves the refusal to the server.
  const std::string url = fmt::format("{}/api/1.0/shop/buy?pack={}&token={}&serverGame={}", client._apidomain, pack,
                                      PercentEncode(client.token.value_or("")), PercentEncode(client.areaId));
  Http::Instance().Get(url, WithLoading(this, [this](const HttpReply& reply) { OnBought(reply); }));
}

void PracticeShopPopup::OnBought(const HttpReply& reply) {
  const JsonNode body = JsonNode::Parse(reply.text);
  // After a refusal the popup stays open and orderId stays empty, so another pack can be tried. A
  // reply without a message shows the connection text.
  if (body["status"].Int() != 1) return ShowNoticePopup(body["message"].Text(Text("msg_ko_ket_noi_duoc_may_chu")));
  orderId = body["order_id"].Text();
  OnCloseBtnTapped();
}

void PracticeShopPopup::OnHide() {
  AndroidSDKManager* manager = AndroidSDKManager::Instance();
  // The text has the two pieces that onPaymentCallback expects: order A7 gives "1|A7", a success,
  // while "2|0" is read as a payment that the player left.
  if (manager) manager->sdk.onPaymentCallback(orderId.empty() ? "2|0" : "1|" + orderId);
}
