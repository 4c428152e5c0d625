// The pages of the store, as rows. An entry of the store list names its page by "viewType", its place among them.
#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "models/store/gateway.h"

struct PageKind {
  // What the player goes through before the order is sent, or to choose the bank of a transfer.
  enum class Step { None, BankCheck, LogoChooser, CheckWithForm };
  // Each is the code with which the page refuses.
  enum Check { Amount = 399, Bank = 400, Bounds = 401, Name = 402, Account = 505 };
  enum class CoolDown { AfterSuccess, AfterSending, Never };
  enum class Success { Browser, BrowserElsePrompt, Prompt };
  struct Result {
    int code;
    std::string_view key;  // of a message, or of a format that takes the bounds
  };
  static constexpr std::string_view byCode = "*";

  const char* name;
  const char* layout;
  std::string_view gateway = "";  // a fixed ID; `byCode`: the entry's code is one; empty: the module of that code
  Step step = Step::None;
  const char* form = "";          // the layout of the step's form
  std::vector<Check> checks = {};
  bool inThousands = false;       // how the bounds are shown
  CoolDown coolDown = CoolDown::AfterSuccess;
  Success success = Success::Browser;
  std::vector<Result> results = {};  // other codes get the store's own messages
  bool tellsServerMessage = false;   // the "msg" that comes with code 500
  const char* texts = "Store";       // a table whose texts go before those of "Store"
  const char* waiting = "";          // the message of a box that covers the wait
  bool sellsChips = false;

  // The gateway that it would serve for that entry; null unless that is open.
  GatewayPtr gatewayFor(const std::string& code) const;
};

std::span<const PageKind> pageKinds();
