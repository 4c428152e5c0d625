// Asks the operator's proxy service which agency and channel brought this device here. The answer is kept until the
// operator names another version.
//
// The service wants a page to be visited first; without a web view the page is fetched, and not shown.
#pragma once

#include "engine/layouts/component_class.h"
#include "session/web/hashed_document.h"

class proxyWeb : public Component {
public:
  static void describe(ClassTable<proxyWeb>&) {}

  // `next` is called when the agency is set, or when there is no way to learn it.
  void Install(std::function<void()> next);

private:
  void query(const JSON& proxy, const Completion& fetched);

  HashedDocument answer_{"mProxyHash", "mProxyData"};
};
