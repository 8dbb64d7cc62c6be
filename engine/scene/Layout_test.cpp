// Layouts that are wrong, and lists: what a mistake in a file or an index can do.

#include "engine/scene/Layout.h"

#include <gtest/gtest.h>

#include "engine/scene/Bound.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Watch.h"
#include "engine/scene/World.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"

namespace {

// The page for the mistakes about ids and handlers. Its `Bind` knows one handler, "Close", and its
// members ask for the ids "title" and "list", so a layout that says 'tilte' or 'Colse' has a name
// that only one side knows.
class BrokenPage : public Component {
 public:
  void Bind(Binder& b) override { b.Click("Close", &BrokenPage::Close); }
  void Close() {}
  Bound<Label> title{"title"}, list{"list"};
};
REGISTER_LAYOUT(BrokenPage);

class LayoutTest : public testing::Test {
 protected:
  // The errors are static and outlive a test, so they are cleared on both sides of each one.
  void SetUp() override { Layout::ClearErrors(); }
  void TearDown() override {
    World::Clear();
    Layout::ClearErrors();
  }
  // What is wrong with a layout of that text, once it has been opened.
  static std::string Faults(const std::string& text) {
    // Cleared first, so that the returned text holds only what this call caused. An empty string
    // means that loading and opening went without an error.
    Layout::ClearErrors();
    Layout::Load(text, "page.xml");
    // `Create` with an unknown name reports an error of its own, which would mix with the one that
    // `Load` has told.
    if (Layout::Has("Page")) Layout::Create("Page", World::Root());
    std::string faults;
    for (const std::string& error : Layout::Errors()) faults += error + "\n";
    return faults;
  }
};

TEST_F(LayoutTest, MistakesAreToldWithFileLineAndName) {
  // The line breaks in each text put the mistake on the line that is expected: two of them before
  // the 'mauve' image make it "page.xml:3". Whoever edits a text must keep its breaks in step with
  // `line`.
  const struct {
    const char *text, *line, *name;
  } mistakes[] = {
      {"<Template name='Page'>\n<Buton/></Template>", "page.xml:2", "Buton"},
      {"<Template name='Page'>\n<Label style='gigantic'/></Template>", "page.xml:2", "gigantic"},
      {"<Template name='Page'>\n\n<Image color='mauve'/></Template>", "page.xml:3", "mauve"},
      {"<Template name='Page'>\n<Image sprite='no_such_thing'/></Template>", "page.xml:2", "no_such_thing"},
      {"<Template name='Page'><Widget size='12'/></Template>", "page.xml:1", "12"},
      {"<Template name='Page' class='Nobody'/>", "page.xml:1", "Nobody"},
      {"<Template name='Page'>\n<Page/></Template>", "page.xml:2", "Page"},
      {"<Template name='Page' class='BrokenPage'>\n<Label id='tilte'/></Template>", "page.xml:2", "tilte"},
      {"<Template name='Page' class='BrokenPage'><Label id='title'/>\n<Widget id='list' click='Colse'/></Template>",
       "page.xml:2", "Colse"},
      {"<Template name='Page'>\n<Label></Template>", "page.xml:2", "tag"},
      {"<Template name='Page'>\n<Label aling='left'/></Template>", "page.xml:2", "aling"},
      {"<Template name='Page'>\n<Label hidden='ture'/></Template>", "page.xml:2", "ture"},
      {"<Template name='Tag'><Object name='$word'/></Template><Template name='Page'>\n<Tag wrod='a'/></Template>",
       "page.xml:2", "wrod"},
      {"<Sceen name='Page'/>", "page.xml:1", "Sceen"},
  };
  for (const auto& mistake : mistakes) {
    const std::string faults = Faults(mistake.text);
    // Only the place and the wrong name are looked for, so the wording of a message may change
    // without breaking this test.
    EXPECT_NE(faults.find(mistake.line), faults.npos) << mistake.text << "\n" << faults;
    EXPECT_NE(faults.find(mistake.name), faults.npos) << mistake.text << "\n" << faults;
  }
}

TEST_F(LayoutTest, MistakesInRowsThatNobodyShowsAreFoundToo) {
  Layout::Load(
      "<Template name='Page'>\n<Image sprite='no_such_thing'/></Template>\n<Template name='Row'><Buton/>\n<Widget "
      "id='lost'/></Template>",
      "page.xml");
  // Nothing here calls `Create`. With a callback given, `CheckLayouts` also builds each layout
  // once, which is what brings the unbound id 'lost' to light, even though the callback does
  // nothing.
  CheckLayouts([](const Object&) {});
  const std::vector<std::string> expected = {"page.xml:2: <Image> there is no sprite 'no_such_thing'",
                                             "page.xml:3: <Buton> is no widget and no template",
                                             "page.xml:4: <Widget> id=\"lost\": no class binds this layout"};
  // The whole list is compared, so the order of the errors counts and one more error fails the
  // test too.
  EXPECT_EQ(Layout::Errors(), expected);
}

TEST_F(LayoutTest, AMemberThatWasNeverBoundIsToldByItsType) {
  try {
    // An object made by hand has no layout, so nothing has joined `title` to a label. Using it
    // must throw instead of going on with a null pointer, and the message must name the type.
    BrokenPage().title->SetText("Hải");
    ADD_FAILURE() << "went on";
  } catch (const std::logic_error& error) {
    EXPECT_TRUE(std::string_view(error.what()).starts_with("a Ref<Label> is empty")) << error.what();
  }
}

TEST_F(LayoutTest, AWatcherHearsOnceOfManyChangesAndOnlyWhileItIsShown) {
  Object& page = World::Root().NewChild();
  auto& watcher = page.Add<Component>();
  Signal<> changed;
  int told = 0;
  // Sends the signal that many times, runs two frames, then returns the count and sets it back to
  // 0. The second frame would show a call that is wrongly repeated.
  const auto toldAfterChanges = [&](int changes) {
    while (changes-- > 0) changed();
    World::Frame();
    World::Frame();
    return std::exchange(told, 0);
  };
  // Watching twice with the same component and signal, as a page does that is opened again, must
  // not add up: three changes below still give 1, not 2.
  for (int opened = 0; opened < 2; ++opened) Watch(watcher, changed, [&] { ++told; });
  EXPECT_EQ(toldAfterChanges(0), 0);
  EXPECT_EQ(toldAfterChanges(3), 1);
  EXPECT_EQ(toldAfterChanges(1), 1);
  page.SetActive(false);
  EXPECT_EQ(toldAfterChanges(2), 0);
  page.SetActive(true);
  // Nothing has changed since the page came back. The one call makes up for the two changes that
  // were sent while it was hidden.
  EXPECT_EQ(toldAfterChanges(0), 1);
  page.Destroy();
  EXPECT_EQ(toldAfterChanges(1), 0);
}

TEST_F(LayoutTest, AListShowsWhatIsSeenWhereverItIsAsked) {
  ASSERT_EQ(Faults("<Template name='Row' size='100,50'/><Template name='Page'>"
                   "<RecycleList name='list' size='100,200' row='Row' rowHeight='50'/></Template>"),
            "");
  auto* list = World::Find("list")->Get<RecycleList>();
  std::vector<int> filled;
  const auto fill = [&](Object&, int index) { filled.push_back(index); };
  for (const int count : {0, 1, 3, 5000}) {
    list->Fill(count, fill);
    // Both ends, one step outside them, and values so large that multiplied by the row height of
    // 50 they no longer fit in an int.
    for (const int index : {0, -1, 4999, 5000, 2'000'000'000, -2'000'000'000}) {
      list->ScrollToIndex(index);
      // A height of 200 with rows of 50 shows 4 at a time, and up to 6 may exist. With fewer
      // entries the count is the limit: 3 entries give at most 3 rows, none give none.
      EXPECT_LE(list->Rows().size(), std::min<size_t>(6, static_cast<size_t>(count)));
      EXPECT_EQ(list->Rows().empty(), count == 0);
    }
    // However far the scrolling was asked to go, the callback may only get indices from 0 to count
    // - 1.
    EXPECT_TRUE(std::ranges::all_of(filled, [&](int index) { return index >= 0 && index < count; }));
    filled.clear();
  }

  // An endless one goes on in both directions.
  list->minIndex = list->maxIndex = 0;
  int lowest = 0, highest = 0;
  list->onInitializeItem = [&](Object&, int, int real) {
    lowest = std::min(lowest, real);
    highest = std::max(highest, real);
  };
  list->WrapContent();
  list->ScrollToIndex(100);
  list->ScrollToIndex(-100);
  EXPECT_LE(lowest, -100);
  // One less than the 100 that was asked for, which leaves room for a difference of one row at
  // this end.
  EXPECT_GE(highest, 99);

  // A row that fails leaves the others in their places.
  list->Fill(3, [&](Object& row, int index) {
    // The first row throws while it is filled. `Fill` must still come back with all 3 rows, and
    // the next `Fill` must work as usual with 4.
    if (index == 0) throw std::runtime_error("no such hero");
    fill(row, index);
  });
  EXPECT_EQ(list->Rows().size(), 3u);
  list->Fill(4, fill);
  EXPECT_EQ(list->Rows().size(), 4u);

  // With a row size of 0 no number of rows would ever cover the view. `Fill` must still end, with
  // no more rows than entries.
  list->itemSize = 0;  // a slip in a layout
  list->Fill(5000, fill);
  EXPECT_LE(list->Rows().size(), 5000u);
}

}  // namespace
