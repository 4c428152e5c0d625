/*
 * Shows an order as a small web page on a local port and passes the answer back. A GET looks at
 * the order and a POST of the form decides it; both go through the callback given to the
 * constructor, and the HTML is built afresh from the record that it returns. The server listens on
 * a thread of its own and calls back from its workers, so the callback must do its own locking.
 * The fixed notices are served without it.
 */
#include "practice/store/pay_page.h"

#include "engine/text/format.h"
#include "practice/http_library.h"

namespace practice {
namespace {

constexpr const char* head = R"(<!doctype html>
<meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>Practice service</title>
<style>
  body { margin: 12vh auto; max-width: 26em; background: #160b10; color: #fff4e2; font: 20px sans-serif;
         text-align: center }
  h1 { color: #f2bd4b }
  button { margin: .5em; padding: .7em 2em; border: 0; border-radius: .6em; font: inherit; cursor: pointer }
  button:first-child { background: #f2bd4b; font-weight: bold }
</style>
<p>This is the practice service: no real money moves.</p>
)";

constexpr const char* buttons = R"(<form method="post">
  <button name="answer" value="pay">Pay</button><button name="answer" value="decline">Decline</button>
</form>)";

const std::map<std::string, std::string> notices{
    {"events", "<h1>News</h1><p>Take a master, collect lottery tickets, be the winner of the day.</p>"},
    {"lottery", "<h1>Midnight lottery</h1><p>Here the winning numbers would stand.</p>"},
    {"register", "<h1>Become an agent</h1><p>Here you would apply. The account <b>agent</b> is one already.</p>"},
    {"login", "<h1>Agents' office</h1><p>Here you would see your commission.</p>"},
};

// The status picks the end of the page: the form as long as it is "Created", and "Declined" for
// whatever is neither that nor "Completed", such as "Failed".
void show(const JSON& order, httplib::Response& response) {
  if (!order) {
    response.status = 404;
    return;
  }
  const std::string status = order["status"].str();
  const char* end = status == "Created"     ? buttons
                    : status == "Completed" ? "<p>Paid. You can go back to the game.</p>"
                                            : "<p>Declined.</p>";
  // The headline is the sum, so 500 gold with a bonus of 50 is shown as 550.
  const std::int64_t gold = order["gold"].l() + order["bonusGold"].l();
  const std::string sale =
      formatText("<h1>{0:N0} gold</h1><h2>{1} {2}</h2>", gold, order["currency"].str(), order["amount"].str());
  response.set_content(head + sale + end, "text/html; charset=utf-8");
}

}  // namespace

PayPage::PayPage(Visit visit) : server_(std::make_unique<httplib::Server>()) {
  // A connection occupies one of the four workers while it lasts, so it serves a single request,
  // and one that stays silent is dropped after a second.
  server_->set_keep_alive_max_count(1);
  server_->set_keep_alive_timeout(1);  // browsers open connections in advance
  server_->new_task_queue = [] { return new httplib::ThreadPool(4); };
  server_->Get("/pay/(\\w+)", [visit](const httplib::Request& request, httplib::Response& response) {
    show(visit(request.matches[1], Wish::Look), response);
  });
  server_->Post("/pay/(\\w+)", [visit](const httplib::Request& request, httplib::Response& response) {
    // Whatever is not exactly "pay", a missing answer included, declines the order.
    show(visit(request.matches[1], request.get_param_value("answer") == "pay" ? Wish::Pay : Wish::Decline), response);
  });
  server_->Get("/notice/(\\w+)", [](const httplib::Request& request, httplib::Response& response) {
    const auto notice = notices.find(request.matches[1]);
    if (notice == notices.end()) response.status = 404;
    else response.set_content(head + notice->second, "text/html; charset=utf-8");
  });
  // The system chooses the port. It is known before the thread starts, so addresses can be given
  // out as soon as the constructor returns.
  port_ = server_->bind_to_any_port("127.0.0.1");
  if (port_ < 0) throw std::runtime_error("there is no free port for the page of a payment");
  // The loop below waits until the server runs, so that a destructor that follows at once does not
  // call stop() too early and then wait in join() for a server that goes on.
  thread_ = std::thread([this] { server_->listen_after_bind(); });
  while (!server_->is_running()) std::this_thread::yield();
}

PayPage::~PayPage() {
  // stop() makes listen_after_bind() return, without which join() would not end.
  server_->stop();
  thread_.join();
}

std::string PayPage::addressOf(const std::string& key) const {
  return formatText("http://127.0.0.1:{0}/pay/{1}", port_, key);
}

std::string PayPage::addressOfNotice(const std::string& name) const {
  return formatText("http://127.0.0.1:{0}/notice/{1}", port_, name);
}

}  // namespace practice
